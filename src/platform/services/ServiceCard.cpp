/*
 * Shows cards under the persistent root and passes on their answer. A button or the end of the
 * countdown leads to Answer, which closes the card; CallLater hangs its calls on a component under
 * the same root.
 */
#include "platform/services/ServiceCard.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "platform/assets/Templates.h"
#include "platform/draw/Text.h"
#include "platform/object/ClassInfo.h"
#include "platform/object/Scenes.h"
#include "platform/object/Time.h"

SCENE_COMPONENT(ServiceCard, countdown, seconds, Btn_Yes, Btn_No)

namespace {

/// Owns the calls that belong to no scene.
class ServiceCalls : public Component {};

}  // namespace

ServiceCard& ServiceCard::Show(std::string_view templateName, std::function<void(bool yes)> answered) {
    SceneObject& object = Templates::Create(templateName, Scenes::PersistentRoot());
    // The template must hold a ServiceCard, as the result is used unchecked.
    ServiceCard& card = *object.GetBelow<ServiceCard>();
    card.answered = std::move(answered);
    return card;
}

void ServiceCard::CallLater(std::function<void()> call) {
    static Ref<ServiceCalls> calls;
    if (!calls) calls = &Scenes::PersistentRoot().AddChild("ServiceCalls").Add<ServiceCalls>();
    calls->AfterReal(0, std::move(call));
}

void ServiceCard::OnFrame() {
    if (seconds <= 0) return;
    seconds -= Time::RealDelta();
    // Rounded up, so 2.3 seconds show as 3 and 0 appears only at the end.
    if (countdown) countdown->text = std::to_string(static_cast<int>(std::ceil(std::max(seconds, 0.0f))));
    if (seconds <= 0) Answer(true);
}

void ServiceCard::Answer(bool yes) {
    // Taken out first: the callback outlives the card, and a second answer finds nothing to call.
    const auto call = std::exchange(answered, {});
    Object().Destroy();
    if (call) call(yes);
}
