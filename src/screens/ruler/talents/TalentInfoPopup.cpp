/*
 * Opens a window that sets a talent's present level beside the next one. Open creates it from a
 * template on the popup canvas, fills it from kTalents and starts the opening motion;
 * Btn_ClosePopup plays the closing motion and then destroys it.
 */
#include "screens/ruler/talents/TalentInfoPopup.h"

#include <fmt/format.h>

#include "core/popups/PopUpManager.h"
#include "core/popups/PopupMotion.h"
#include "platform/text/Numbers.h"
#include "ruler/TalentTable.h"

SCENE_COMPONENT(TalentInfoPopup, Popup, TalentIcon, TalentTitle, NowLevel, NextLevel, NowLevelInfo, NextLevelInfo,
                MaxLevelDontShow, MaxLevelContent, Btn_ClosePopup)

std::string TalentInfoPopup::Effect(const TalentKind& talent, int level) {
    // The effect grows in proportion to the level: with perLevel 2, level 3 gives 6%. The coloured
    // number replaces "xx" in the translated sentence.
    const std::string percent =
        fmt::format("<color=#EB0000>{}%</color>", Numbers::Text(static_cast<float>(level) * talent.perLevel));
    return Terms::Fill(talent.effect, "xx", percent);
}

void TalentInfoPopup::Open(int talent) {
    const TalentKind& kind = kTalents.at(static_cast<std::size_t>(talent - 1));
    const int level = kind.level();
    auto* popup = Templates::Create("talent-info", *PopUpManager::Instance()->TargetCanvas).Get<TalentInfoPopup>();
    popup->TalentIcon->picture = kind.icon;
    popup->TalentTitle->text = Terms::Find(kind.name);
    popup->NowLevel->text = "Lv" + std::to_string(level);
    popup->NextLevel->text = "Lv" + std::to_string(level + 1);
    popup->NowLevelInfo->text = Effect(kind, level);
    // Filled even at the highest level, where level + 1 does not exist; the two SetShown calls
    // below then swap the next-level part for the other one.
    popup->NextLevelInfo->text = Effect(kind, level + 1);
    const bool isHighest = level >= kind.highest;
    popup->MaxLevelDontShow->SetShown(!isHighest);
    popup->MaxLevelContent->SetShown(isHighest);
    PopupMotion::Open(*popup->Popup);
}

void TalentInfoPopup::Btn_ClosePopup() {
    PopupMotion::Close(*Popup, [this] { Object().Destroy(); });
}
