/*
 * Turns shards into a monster in one chain: the box shows shard count and price, the button sends
 * the request, and the reply updates the shards and the bag. Then the box hides, a coroutine plays
 * the summoning and the details sheet opens. The kind set at the start and the monster stored from
 * the reply are shared by the later steps, so both must be set before the coroutine runs.
 */
#include "monsters/bag/MergeShardPopup.h"

#include "core/BaseDataLoadingHandler.h"
#include "core/DataStorageHandler.h"
#include "core/SoundBase.h"
#include "core/art/ScreenFigure.h"
#include "core/records/JsonConverter.h"
#include "core/records/MonsterItem.h"
#include "flow/popups/Message.h"
#include "flow/popups/PopUpManager.h"
#include "flow/popups/PopupMotion.h"
#include "missions/items/ItemInfoPopup.h"
#include "missions/items/ItemNumbers.h"
#include "monsters/bag/ItemBagManager.h"
#include "monsters/bag/MonsterSheet.h"
#include "monsters/bag/SkillSlot.h"
#include "monsters/growth/PriceText.h"
#include "net/ServerRequest.h"
#include "platform/animation/Tween.h"

SCENE_COMPONENT(MergeShardPopup, Popup, MonsterImage, Quantity, AnimationContent, RirekiContent, Rireki, Btn_MergeShard,
                Btn_Close, Btn_CloseRireki)

namespace {

constexpr float kCircleSeconds = 0.8f;
constexpr float kGrowSeconds = 0.3f;
constexpr float kFigureSeconds = 1.5f;
constexpr float kFigureZoom = 420;

}  // namespace

void MergeShardPopup::Open(int shard) {
    auto* popup = Templates::Create("shard-merge", *PopUpManager::Instance()->ShardCanvas).Get<MergeShardPopup>();
    popup->SetPopup(shard);
    PopupMotion::Open(*popup->Popup);
}

void MergeShardPopup::SetPopup(int shard) {
    item = shard;
    // Also needed long after this, for the figure and the sheet.
    BaseData = BaseDataLoadingHandler::Instance()->GetMonsterBaseData(ItemNumbers::MonsterOfShard(shard));
    MonsterImage->picture = BaseData->SpriteAddress;
    PriceText::Show(*Quantity, kShards, DataStorageHandler::GetItemValue(item));
}

void MergeShardPopup::Btn_MergeShard() {
    SoundBase::PlaySound(SoundBase::ButtonClick_01);
    // Only a failure clears the flag. After a success it stays set, so one popup makes at most one
    // monster.
    if (isWaiting) return;
    if (DataStorageHandler::GetItemValue(item) < kShards) return Message::Show(Terms::Find("ItemBag/TooFewShards"));
    isWaiting = true;
    ServerRequest(URLCommon::URL_SetMonsterItemComposition, {{"item_id", std::to_string(item)}})
        .Success([this](const ServerReply& reply) { SetMonsterItemCompositionResult(reply); })
        .Failure([this] { isWaiting = false; })
        .Send(*this);
}

void MergeShardPopup::SetMonsterItemCompositionResult(const ServerReply& reply) {
    // The new quantity is taken from the reply, not worked out here from the price.
    DataStorageHandler::ServerDataCheck_SetItemQuantity(reply[4], reply[5], false);
    if (auto* bag = ItemBagManager::Instance()) bag->SetItemSlot();
    const auto monster = JsonConverter::GetMonsterItem(reply[3]);
    // Without a readable monster there is nothing to summon, so the popup gives way to the item's
    // details; the quantity set above remains.
    if (!monster) return Btn_Close();
    MonsterItem = ItemManager::CreateMonsterItemInfo(*monster);
    Popup->SetShown(false);
    Run(SpawnMonster());
}

Routine MergeShardPopup::SpawnMonster() {
    AnimationContent->SetShown(true);
    SoundBase::PlaySound(SoundBase::GachaMagicCircleShine);
    ScreenFigure::PlayEffect(*AnimationContent, "summon_particle", kFigureZoom);
    co_await RealSeconds(kCircleSeconds);
    SoundBase::PlaySound(SoundBase::GachaMonsterAppear);
    ScreenFigure::PlayEffect(*AnimationContent, "summon_skill_particle", kFigureZoom);
    SceneObject& monster = ScreenFigure::Create(*AnimationContent, BaseData->PrefabAddress, kFigureZoom);
    // Starts at nothing, so that the figure grows into view instead of standing there at full size
    // first. The growth takes 0.3 of the 1.5 seconds before the sheet opens.
    monster.SetScale(0);
    Tween::Scale(monster, 1, kGrowSeconds).Ease(Ease::OutBack).OnRealTime();
    co_await RealSeconds(kFigureSeconds);
    SpawnRireki();
}

void MergeShardPopup::SpawnRireki() {
    AnimationContent->SetShown(false);
    RirekiContent->SetShown(true);
    Rireki->ShowKind(*BaseData, "Lv 1/100");
    // The sheet was filled from the kind alone; the skills come from the very monster that was
    // received.
    for (int index = 0; index < static_cast<int>(Rireki->SkillSlots.size()); ++index)
        Rireki->SkillSlots[static_cast<std::size_t>(index)]->SetGachaResultMonsterSkillInfo(*MonsterItem, index);
    PopupMotion::Open(Rireki->Object());
}

void MergeShardPopup::Btn_Close() {
    Object().Destroy();
    ItemInfoPopup::Open(item);
}

void MergeShardPopup::Btn_CloseRireki() {
    PopupMotion::Close(Rireki->Object(), [this] { Object().Destroy(); });
}
