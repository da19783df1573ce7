/*
 * Measures the layout of a grid of buttons and the search for what lies under a touch. MakeBag
 * starts the engine and builds the grid; the benchmark that called it must stop the engine.
 */
#include <benchmark/benchmark.h>

#include "platform/draw/Screen.h"
#include "platform/engine/Engine.h"
#include "platform/object/Scenes.h"
#include "platform/ui/Button.h"
#include "platform/ui/Grid.h"
#include "platform/ui/PointerRouting.h"

namespace {

/// A bag with many cards, nothing of which moves.
SceneObject& MakeBag(int cards) {
    Engine::Start({.window = false});
    SceneObject& screen = Scenes::Root().AddChild("screen");
    screen.Add<Screen>();
    SceneObject& bag = screen.AddChild("bag");
    bag.SetSize({1000, 1000});
    bag.Add<Grid>();
    for (int i = 0; i < cards; ++i) bag.AddChild("card").Add<Button>();
    // One frame before the measurement lets the new objects be laid out once.
    Engine::Frame(1 / 60.0);
    return bag;
}

void LayoutOfABag(benchmark::State& state) {
    MakeBag(static_cast<int>(state.range(0)));
    // Runs the layout alone, without the rest of a frame.
    for (auto _ : state) Layout::Frame();
    Engine::Stop();
}
BENCHMARK(LayoutOfABag)->Arg(100)->Arg(1000);

void FindingWhatIsTouched(benchmark::State& state) {
    MakeBag(static_cast<int>(state.range(0)));
    for (auto _ : state) benchmark::DoNotOptimize(PointerRouting::HitAt({0, 0}));
    Engine::Stop();
}
BENCHMARK(FindingWhatIsTouched)->Arg(100)->Arg(1000);

}  // namespace
