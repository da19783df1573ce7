/*
 * Shows one talent from the talent table, and a tap opens its popup by the same number.
 */
#include "ruler/talents/SmallTalentItem.h"

#include "ruler/talents/TalentInfoPopup.h"
#include "ruler/talents/TalentTable.h"

SCENE_COMPONENT(SmallTalentItem, Icon, Name, LevelText, SelectBg, Btn_OpenTalentInfo)

void SmallTalentItem::SetTalent(int newTalent) {
    talent = newTalent;
    // Numbers run from 1 to 6. The initial 0 wraps to a huge index and throws, so SetTalent must
    // come before ShowLevel.
    const TalentKind& kind = kTalents.at(static_cast<std::size_t>(talent - 1));
    Icon->picture = kind.icon;
    Name->text = Terms::Find(kind.name);
}

void SmallTalentItem::ShowLevel() {
    LevelText->text = "Lv " + std::to_string(kTalents.at(static_cast<std::size_t>(talent - 1)).level());
}

void SmallTalentItem::Btn_OpenTalentInfo() {
    TalentInfoPopup::Open(talent);
}
