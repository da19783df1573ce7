/*
 * Hands a component's switching to ObjectLife and its routines to Routines, building delayed calls
 * as small routines of the component itself.
 */
#include "platform/object/Component.h"

#include "platform/object/ObjectLife.h"
#include "platform/object/Routines.h"

namespace {

// Both parameters are taken by value because they must live in the coroutine's own frame until the
// wait is over.
Routine CallAfter(Wait wait, std::function<void()> call) {
    co_await wait;
    call();
}

}  // namespace

void Component::SetEnabled(bool on) {
    enabled = on;
    ObjectLife::SetLive(*this, on && object->IsShownInTree());
}

RoutineHandle Component::Run(Routine routine) {
    return Routines::Start(*this, std::move(routine));
}
void Component::StopRoutines() {
    Routines::StopAllOf(*this);
}
RoutineHandle Component::After(float seconds, std::function<void()> call) {
    return Run(CallAfter(Seconds(seconds), std::move(call)));
}
RoutineHandle Component::AfterReal(float seconds, std::function<void()> call) {
    return Run(CallAfter(RealSeconds(seconds), std::move(call)));
}

const std::vector<std::unique_ptr<Component>>& ComponentsOf(const SceneObject& object) {
    return object.Components();
}
