#include "tutorials/LessonTools.h"

#include "platform/draw/Canvas.h"
#include "platform/object/SceneObject.h"
#include "platform/ui/PointerRouting.h"
#include "platform/web/Web.h"
#include "tutorials/Guide.h"

namespace {

constexpr float kUntilNews = 0.7f;  // after that all that the last battle brought is up or asked for
constexpr float kAfterNews = 0.3f;

bool IsQuiet() {
    if (Web::IsBusy()) return false;
    // Whatever is open has a veil over the whole screen.
    const SceneObject* uppermost = PointerRouting::HitAt({});
    const Canvas* canvas = uppermost ? uppermost->GetInParents<Canvas>() : nullptr;
    return !canvas || canvas->sortingLayer != SortingLayer("Popup");
}

}  // namespace

Routine LessonTools::QuietScene() {
    Guide::Block(true);
    co_await Seconds(kUntilNews);
    Guide::Block(false);
    if (IsQuiet()) co_return;
    co_await Until(IsQuiet);
    co_await Seconds(kAfterNews);
}
