/*
 * Plays the feast for a treasure whose level has just risen. Show fills the window, hides the
 * treasure's own window and starts the routine that writes the effect; Btn_ClosePopUp brings the
 * hidden window back and ends the feast.
 */
#include "screens/ruler/treasures/LevelingUpAnimation.h"

#include "core/popups/PopUpManager.h"
#include "core/records/Treasure.h"
#include "platform/text/Utf8.h"
#include "ruler/OwnedTreasure.h"
#include "ruler/TreasureStaticInfo.h"
#include "skills/SkillText.h"

SCENE_COMPONENT(LevelingUpAnimation, TreasureImage, Level_Bef, Level_Aft, Arrow, Description, OkBtn, Btn_ClosePopUp)

namespace {

constexpr float kLightSeconds = 3.3f;

}  // namespace

void LevelingUpAnimation::Show(int treasure, Ref<SceneObject> window) {
    auto& feast =
        *Templates::Create("treasure-level-up", *PopUpManager::Instance()->TargetCanvas).Get<LevelingUpAnimation>();
    const int level = OwnedTreasure::Of(treasure).level;
    feast.TreasureImage->picture = OwnedTreasure::Icon(treasure);
    // The new level is already stored, so the old one is one less: level 3 shows "+2" and "+3". At
    // level 1 the old level and the arrow are hidden.
    feast.Level_Bef->text = "+" + std::to_string(level - 1);
    for (SceneObject* part : {&feast.Level_Bef->Object(), feast.Arrow.Get()}) part->SetShown(level > 1);
    feast.Level_Aft->text = "+" + std::to_string(level);
    if (window) window->SetShown(false);
    feast.LevelingUpPopup = window;
    feast.Run(feast.SetTreasureLevelup(
        SkillText::Plain(TreasureStaticInfo::GetInstance().GetTreasureDescription(treasure, level))));
}

// The text is taken by value so that the routine owns it across its waits; a reference to the
// caller's temporary would dangle.
Routine LevelingUpAnimation::SetTreasureLevelup(std::string text) {
    co_await Seconds(kLightSeconds);
    for (std::size_t end = 0; end < text.size();) {
        // Moves on by whole UTF-8 characters, since cutting inside one of several bytes would give
        // broken text. One more character appears each frame, and OkBtn follows after the last.
        end = Utf8::Next(text, end);
        Description->text = text.substr(0, end);
        co_await NextFrame();
    }
    OkBtn->SetShown(true);
}

void LevelingUpAnimation::Btn_ClosePopUp() {
    if (LevelingUpPopup) LevelingUpPopup->SetShown(true);
    Object().Destroy();
}
