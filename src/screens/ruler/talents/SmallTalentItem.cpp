/*
 * Shows one talent of kTalents by its number. SetTalent stores the number and fills in icon and
 * name; ShowLevel and both buttons then look the talent up by it again.
 */
#include "screens/ruler/talents/SmallTalentItem.h"

#include "core/DeveloperTools.h"
#include "ruler/TalentTable.h"
#include "screens/ruler/talents/TalentHandler.h"
#include "screens/ruler/talents/TalentInfoPopup.h"

SCENE_COMPONENT(SmallTalentItem, Icon, Name, LevelText, SelectBg, DebugLevelUp, Btn_OpenTalentInfo, Btn_DebugLevelUp)

void SmallTalentItem::SetTalent(int newTalent) {
    // Numbers start at 1 and the table at 0, so talent 3 is entry 2. The initial 0 would be out of
    // range, so this has to run before ShowLevel.
    talent = newTalent;
    const TalentKind& kind = kTalents.at(static_cast<std::size_t>(talent - 1));
    Icon->picture = kind.icon;
    Name->text = Terms::Find(kind.name);
    DebugLevelUp->SetShown(DeveloperTools::AreAsked());
}

void SmallTalentItem::ShowLevel() {
    LevelText->text = "Lv " + std::to_string(kTalents.at(static_cast<std::size_t>(talent - 1)).level());
}

void SmallTalentItem::Btn_OpenTalentInfo() {
    TalentInfoPopup::Open(talent);
}

void SmallTalentItem::Btn_DebugLevelUp() {
    const TalentKind& kind = kTalents.at(static_cast<std::size_t>(talent - 1));
    if (kind.level() < kind.highest) kind.setLevel(kind.level() + 1);
    TalentHandler::Instance()->ShowLevels();
}
