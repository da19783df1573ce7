/*
 * Offers to turn shards into a new monster. The popup shows the monster and the price beside the
 * shards owned, and fills itself again whenever a reply has been stored. On a tap it checks the
 * quantity, sends the request, takes over the new item totals and the monster from the reply, and
 * at last gives way to the display of that monster.
 */
#include "screens/monsters/bag/MergeShardPopup.h"

#include "core/BaseDataLoadingHandler.h"
#include "core/SoundBase.h"
#include "core/popups/Message.h"
#include "core/popups/PopUpManager.h"
#include "core/popups/PopupMotion.h"
#include "core/records/JsonConverter.h"
#include "core/state/Items.h"
#include "core/state/Reconciliation.h"
#include "net/ServerRequest.h"
#include "net/URLCommon.h"
#include "protocol/Growth.h"
#include "protocol/ItemNumbers.h"
#include "protocol/replies/Monsters.h"
#include "screens/monsters/bag/ItemInfoPopup.h"
#include "screens/monsters/bag/NewMonster.h"
#include "screens/monsters/growth/PriceText.h"

SCENE_COMPONENT(MergeShardPopup, Popup, MonsterImage, Quantity, Btn_MergeShard, Btn_Close)

namespace {

ItemManager::Monster TakeMonster(const ServerReply& reply) {
    // The totals are taken over before the monster is read, so they count even when no monster can
    // be read from the reply and null is returned.
    DataStorageHandler::ServerDataCheck_SetItemQuantity(reply[MonstersForItems::Items],
                                                        reply[MonstersForItems::ItemTotals], false);
    const auto monster = JsonConverter::GetMonsterItem(reply[MonstersForItems::Monsters]);
    return monster ? ItemManager::CreateMonsterItemInfo(*monster) : nullptr;
}

}  // namespace

void MergeShardPopup::Open(int shard) {
    auto* popup = Templates::Create("shard-merge", *PopUpManager::Instance()->ShardCanvas).Get<MergeShardPopup>();
    popup->SetPopup(shard);
    // SetPopup therefore runs many times on the same popup, and may only overwrite what it shows,
    // never add to it.
    ServerRequest::Stored().Subscribe(*popup, [popup, shard] { popup->SetPopup(shard); });
    PopupMotion::Open(*popup->Popup);
}

void MergeShardPopup::SetPopup(int shard) {
    item = shard;
    BaseData = BaseDataLoadingHandler::Instance()->GetMonsterBaseData(ItemNumbers::MonsterOfShard(shard));
    MonsterImage->picture = BaseData->SpriteAddress;
    PriceText::Show(*Quantity, Protocol::kShardsToSummon, DataStorageHandler::GetItemValue(item));
}

void MergeShardPopup::Btn_MergeShard() {
    SoundBase::PlaySound(SoundBase::ButtonClick_01);
    // Having exactly the price is enough. With fewer shards a message appears and no request is
    // sent.
    if (DataStorageHandler::GetItemValue(item) < Protocol::kShardsToSummon)
        return Message::Show(Terms::Find("ItemBag/TooFewShards"));
    ServerRequest(URLCommon::URL_SetMonsterItemComposition, {{"item_id", std::to_string(item)}})
        .Once()
        .Any(Message::ShowRefusal)
        .Keep(TakeMonster,
              [popup = Ref<MergeShardPopup>(this)](const ItemManager::Monster& born, const ServerReply&) {
                  // Popup and monster are checked apart: a new monster is shown even if the box is
                  // already gone, and the box goes even if no monster came.
                  if (popup) popup->Object().Destroy();
                  if (born) NewMonster::Show(born);
              })
        .Send(*PopUpManager::Instance());  // also seen when this box was closed meanwhile
}

void MergeShardPopup::Btn_Close() {
    // Leads back to the popup of the same shard.
    Object().Destroy();
    ItemInfoPopup::Open(item);
}
