/*
 * Measures the drawing of a full stage, and the cost of objects that have nothing to draw.
 * FillStage registers painted blobs as pictures, shares them between still sprites and playing
 * figures, and adds lines of text on a screen. FullPicture then times whole frames and splits off
 * the renderer's own time and the driver's.
 */
#include <benchmark/benchmark.h>

#include "platform/Random.h"
#include "platform/draw/Canvas.h"
#include "platform/draw/Pictures.h"
#include "platform/draw/Renderer.h"
#include "platform/draw/Screen.h"
#include "platform/draw/Sprite.h"
#include "platform/draw/Text.h"
#include "platform/engine/Engine.h"
#include "platform/object/Scenes.h"

namespace {

constexpr int kPictures = 60;
constexpr int kFramesOfClip = 8;

// Paints a disc of radius 55 around the middle of the picture. The top byte of the colour is fixed
// at full, the other three are random.
Pixels Blob(Random& random) {
    Pixels blob(120, 140);
    const std::uint32_t colour = 0xFF000000 | static_cast<std::uint32_t>(random.Int(0, 0xFFFFFF));
    for (int y = 0; y < blob.height; ++y)
        for (int x = 0; x < blob.width; ++x)
            if ((x - 60) * (x - 60) + (y - 70) * (y - 70) < 55 * 55) blob.At(x, y) = colour;
    return blob;
}

/// Changes its picture a dozen times a second.
class PlayingFigure : public Sprite {
public:
    int first = 0;
    int frame = 0;
    void OnFrame() override {
        // Counts from 0 to 39 and holds a picture for five frames, which makes twelve changes a
        // second at 60 frames. With first at 58 and frame at 12 the index is 60, which wraps to
        // picture 0.
        frame = (frame + 1) % (kFramesOfClip * 5);
        picture = pictures[static_cast<std::size_t>((first + frame / 5) % kPictures)];
    }
    // Shared by all figures. FillStage must put kPictures entries here before a figure gets its
    // first frame, since OnFrame indexes without a check.
    static inline std::vector<Picture> pictures;
};

template <class T>
T& AddAt(SceneObject& parent, Vec2 position, Vec2 size = {}) {
    SceneObject& object = parent.AddChild("object");
    object.SetPosition(position);
    object.SetSize(size);
    return object.Add<T>();
}

void FillStage() {
    // A fixed seed gives the same stage in each run, so that times can be compared.
    Random random(1);
    // The benchmark library may call FullPicture more than once to find its number of iterations,
    // so the list starts anew.
    PlayingFigure::pictures.clear();
    for (int i = 0; i < kPictures; ++i) {
        const std::string address = "bench/" + std::to_string(i);
        Pictures::Put(address, Blob(random));
        PlayingFigure::pictures.emplace_back(address);
    }
    const auto place = [&] { return Vec2{random.Float(-5, 5), random.Float(-11, 11)}; };
    for (int i = 0; i < 1000; ++i)
        AddAt<Sprite>(Scenes::Root(), place()).picture =
            PlayingFigure::pictures[static_cast<std::size_t>(i % kPictures)];
    for (int i = 0; i < 100; ++i) {
        auto& figure = AddAt<PlayingFigure>(Scenes::Root(), place());
        figure.first = i;
        figure.order = i;
    }
    SceneObject& screen = Scenes::Root().AddChild("screen");
    screen.Add<Screen>();
    for (int i = 0; i < 200; ++i) {
        // Two columns of a hundred lines: even numbers left, odd ones right. They start at 1100
        // and go down by 22, so the last pair stands at -1078.
        const Vec2 at{i % 2 == 0 ? -270.0f : 270.0f, 1100 - static_cast<float>(i / 2) * 22};
        auto& text = AddAt<Text>(screen, at, {520, 22});
        text.text = "Line " + std::to_string(i) + " of a long list 魔王的地城";
        text.fontSize = 20;
        text.outline = 2;
    }
}

/// 1,000 sprites, 100 figures with playing clips and 200 lines of text in 540 x 1140 pixels.
void FullPicture(benchmark::State& state) {
    Engine::Start({});
    FillStage();
    Renderer::TakePicture();
    double own = 0;
    double driver = 0;
    for (auto _ : state) {
        Engine::Frame(1.0 / 60);
        own += Renderer::LastStatistics().ownMilliseconds;
        driver += Renderer::LastStatistics().driverMilliseconds;
    }
    // The count of the last frame, while the two times below are averages over the iterations.
    state.counters["submissions"] = Renderer::LastStatistics().submissions;
    state.counters["own ms"] = benchmark::Counter(own, benchmark::Counter::kAvgIterations);
    state.counters["driver ms"] = benchmark::Counter(driver, benchmark::Counter::kAvgIterations);
    Engine::Stop();
}
BENCHMARK(FullPicture)->Unit(benchmark::kMillisecond)->MinTime(1);

/// What objects that show nothing and do nothing cost in a frame.
void IdleObjects(benchmark::State& state) {
    Engine::Start({});
    for (int i = 0; i < state.range(0); ++i) AddAt<Canvas>(Scenes::Root(), {});
    for (auto _ : state) Engine::Frame(1.0 / 60);
    Engine::Stop();
}
// The run with no objects is the base; the difference to 2,000 shows what the objects add.
BENCHMARK(IdleObjects)->Arg(0)->Arg(2000)->Unit(benchmark::kMicrosecond);

}  // namespace
