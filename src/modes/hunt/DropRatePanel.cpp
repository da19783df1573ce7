/*
 * Lists the kinds of monsters on a head-hunting stage as tabs and shows level, number and drop
 * rates of the selected one. SetMonsterShardDropRate has to run first, as it stores the icons from
 * which the numbers are taken and builds the tabs. It then selects the first tab itself, and later
 * selections go through Select as well.
 */
#include "modes/hunt/DropRatePanel.h"

#include <algorithm>
#include <cmath>

#include "cards/MonsterAvatar.h"
#include "core/BaseDataLoadingHandler.h"
#include "modes/hunt/MonsterDropRate.h"
#include "platform/text/Numbers.h"

SCENE_COMPONENT(DropRatePanel, HeadHuntingInfo_Content, Tab, MonsterNameText, MonsterLevelText, MonsterQuantityText,
                Shard_DropRateText, Monster_DropRateText, DropMonster)

namespace {

/// At most two decimals.
std::string Percent(float rate) {
    // A rate of 0.12344 becomes 1234.4, is rounded to 1234 and gives 12.34.
    return Numbers::Text(std::round(rate * 10'000) / 100);
}

/// The first entry of each kind, bosses first.
std::vector<SpawnHeadHuntingMonsterInfo> Kinds(const HeadHuntingStage& stage) {
    std::vector<SpawnHeadHuntingMonsterInfo> kinds;
    // A boss is put before the first entry that isn't one, the rest at the end. Kinds A, boss B,
    // C, boss D thus become B, D, A, C. A kind already listed is skipped, even if its later entry
    // is the boss.
    for (const auto& info : stage.SpawnHeadHuntingMonsterInfos)
        if (std::ranges::find(kinds, info.MonsterNo, &SpawnHeadHuntingMonsterInfo::MonsterNo) == kinds.end())
            kinds.insert(
                info.IsBoss != 0 ? std::ranges::find(kinds, 0, &SpawnHeadHuntingMonsterInfo::IsBoss) : kinds.end(),
                info);
    return kinds;
}

/// A character of its own, or one of its kind.
std::shared_ptr<const BaseData> WhoIs(const SpawnHeadHuntingMonsterInfo& info) {
    return info.baseData ? info.baseData : BaseDataLoadingHandler::Instance()->GetMonsterBaseData(info.MonsterNo);
}

}  // namespace

void DropRatePanel::SetMonsterShardDropRate(const HeadHuntingStage& stage) {
    // Stored before Select below, which looks up the number of monsters here.
    icons = stage.SpawnHeadHuntingMonsterIcons;
    HeadHuntingInfo_Content->DestroyChildren();
    for (const auto& info : Kinds(stage)) Tab.Create(*HeadHuntingInfo_Content).Get<MonsterDropRate>()->SetMonster(info);
    // Others of its kind may stand before it.
    for (const auto& info : stage.SpawnHeadHuntingMonsterInfos)
        if (info.IsBoss != 0) Boss = WhoIs(info);
    // Since bosses come first, the panel opens on one if Kinds has kept any. A stage without
    // monsters selects nothing.
    if (HeadHuntingInfo_Content->ChildCount() > 0) Select(*HeadHuntingInfo_Content->Child(0).Get<MonsterDropRate>());
}

void DropRatePanel::Select(MonsterDropRate& tab) {
    // Goes through every tab, so the one selected before is reset along with marking the new one.
    for (SceneObject* each : HeadHuntingInfo_Content->Children())
        each->Get<MonsterDropRate>()->SetIsSelectTab(each == &tab.Object());
    SetMonsterDropRate(tab.MonsterInfo);
}

void DropRatePanel::SetMonsterDropRate(const SpawnHeadHuntingMonsterInfo& info) {
    MonsterNameText->text = WhoIs(info)->Name;
    MonsterLevelText->text = std::to_string(info.Level);
    const auto icon = std::ranges::find(icons, info.MonsterNo, &SpawnHeadHuntingMonsterIcon::MonsterID);
    // A boss counts as one whatever the icons say; the others take the number of the icon with the
    // same monster.
    if (info.IsBoss != 0)
        MonsterQuantityText->text = "1";
    else if (icon != icons.end())
        MonsterQuantityText->text = std::to_string(icon->MonsterQuantity);
    Shard_DropRateText->text = Terms::Fill("HeadHuntScene/HeadHunt_Info_PieceDroprate", "xx", Percent(info.DropRate));
    Monster_DropRateText->text =
        Terms::Fill("HeadHuntScene/HeadHunt_Info_MonsterDropRate", "xx", Percent(info.HuntRate));
    // The picture is that of the kind, even when the name above belongs to a character of its own.
    DropMonster->SetAvatar(*BaseDataLoadingHandler::Instance()->GetMonsterBaseData(info.MonsterNo));
}
