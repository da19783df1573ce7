/*
 * Shows a kind of monster as a tab of DropRatePanel. A press hands the tab itself to the panel's
 * Select, and SetIsSelectTab switches between the highlighted and the masked look.
 */
#include "modes/hunt/MonsterDropRate.h"

#include "cards/MonsterAvatar.h"
#include "core/BaseDataLoadingHandler.h"
#include "modes/hunt/DropRatePanel.h"
#include "platform/animation/Tween.h"

SCENE_COMPONENT(MonsterDropRate, MonsterAvatar, SelectBg, Mask, IsBossImage, Btn_Selected)

namespace {

constexpr float kSelectedScale = 0.9f;
constexpr float kOtherScale = 0.75f;
constexpr float kScaleSeconds = 0.1f;

}  // namespace

void MonsterDropRate::SetMonster(const SpawnHeadHuntingMonsterInfo& info) {
    MonsterInfo = info;
    MonsterAvatar->SetAvatar(*BaseDataLoadingHandler::Instance()->GetMonsterBaseData(info.MonsterNo));
    IsBossImage->SetShown(info.IsBoss != 0);
}

void MonsterDropRate::SetIsSelectTab(bool selected) {
    SelectBg->SetShown(selected);
    Mask->SetShown(!selected);
    Tween::Scale(MonsterAvatar->Object(), selected ? kSelectedScale : kOtherScale, kScaleSeconds);
}

void MonsterDropRate::Btn_Selected() {
    // The panel is looked up among the parents, so a tab has to be placed beneath one.
    Object().GetInParents<DropRatePanel>()->Select(*this);
}
