/*
 * Celebrates a risen talent. Open fills a new window from kTalents and starts SetPopupAnimation,
 * which fades the parts in one after another and finally shows TouchToClose. Until that is
 * visible, Btn_ClosePopup does nothing.
 */
#include "screens/ruler/talents/TalentLevelupPopup.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>

#include "core/SoundBase.h"
#include "core/popups/PopUpManager.h"
#include "platform/animation/Tween.h"
#include "ruler/TalentTable.h"

SCENE_COMPONENT(TalentLevelupPopup, Group, TalentImage, TalentName, TalentAbility, TouchToClose, Btn_ClosePopup)

namespace {

constexpr float kFadeSeconds = 0.5f;
constexpr float kStepSeconds = 0.2f;

}  // namespace

void TalentLevelupPopup::Open(int talent) {
    const TalentKind& kind = kTalents.at(static_cast<std::size_t>(talent - 1));
    auto* popup =
        Templates::Create("talent-level-up", *PopUpManager::Instance()->TargetCanvas).Get<TalentLevelupPopup>();
    popup->TalentImage->picture = kind.icon;
    popup->TalentName->text = Terms::Find(kind.name);
    // The new level must already be stored when Open is called, as the old one is derived from it:
    // level 5 reads "Lv 4 → Lv 5". The max keeps level 0 from showing -1.
    popup->TalentAbility->text = fmt::format("Lv {} → Lv {}", std::max(0, kind.level() - 1), kind.level());
    SoundBase::PlaySound(SoundBase::MonsterLevelingUp);
    popup->Run(popup->SetPopupAnimation());
}

// Takes 0.5 seconds for the group and 0.2 for each of the three parts, 1.1 in all. Tweens and
// waits both use real time so that they stay in step.
Routine TalentLevelupPopup::SetPopupAnimation() {
    const std::array<Drawable*, 3> parts{TalentImage.Get(), TalentName.Get(), TalentAbility.Get()};
    Group->alpha = 0;
    for (Drawable* part : parts) part->colour.a = 0;
    Tween::Alpha(*Group, 1, kFadeSeconds).OnRealTime();
    co_await RealSeconds(kFadeSeconds);
    for (Drawable* part : parts) {
        Tween::Alpha(*part, 1, kStepSeconds).OnRealTime();
        co_await RealSeconds(kStepSeconds);
    }
    TouchToClose->SetShown(true);
}

void TalentLevelupPopup::Btn_ClosePopup() {
    if (!TouchToClose->IsShown()) return;
    // Hidden at once, so a second tap during the fade is ignored and the window is not destroyed
    // twice.
    TouchToClose->SetShown(false);
    SoundBase::PlaySound(SoundBase::ButtonClick_01);
    Tween::Alpha(*Group, 0, kFadeSeconds).OnRealTime().Then([this] { Object().Destroy(); });
}
