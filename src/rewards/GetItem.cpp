/*
 * Fills one card with an item, shards, a monster or a hero. Four views share the card: a setter
 * shows one and hides the others through ShowOnly, while a single quantity text serves them all.
 * Other words for the quantity must come after the setter, because SetQuantityText looks at which
 * view is shown and the setters write the text anew.
 */
#include "rewards/GetItem.h"

#include "cards/EnemyAvatar.h"
#include "cards/MonsterAvatar.h"
#include "core/BaseDataLoadingHandler.h"
#include "core/InventoryManager.h"
#include "platform/object/ClassInfo.h"
#include "platform/text/Numbers.h"
#include "protocol/ItemNumbers.h"
#include "rewards/CurrencyUI.h"

SCENE_COMPONENT(GetItem, ItemNo, ItemImage, Quantity, MonsterShard, ShardImage, EnemyAvatar, MonsterAvatar)

void GetItem::SetItem(int itemNo, int quantity) {
    const int monsterNo = ItemNumbers::MonsterOfShard(itemNo);
    const auto* kinds = BaseDataLoadingHandler::Instance();
    // Shards come this way too when there is no base data handler to ask for their monster.
    if (monsterNo == 0 || !kinds) {
        SetPicture(InventoryManager::GetIcon(itemNo), quantity);
    } else {
        ShowMonsterShard();
        ShardImage->picture = kinds->GetMonsterBaseData(monsterNo)->SpriteAddress;
        Quantity->text = CurrencyUI::QuantityText(quantity);
    }
    ItemNo = itemNo;
}

void GetItem::SetPresent(int itemNo, int quantity) {
    const int monsterNo = ItemNumbers::WholeMonster(itemNo, quantity);
    const auto* kinds = BaseDataLoadingHandler::Instance();
    // Shards that don't make a whole monster are still shown as shards by SetItem.
    if (monsterNo == 0 || !kinds) return SetItem(itemNo, quantity);
    SetMonster(*kinds->GetMonsterBaseData(monsterNo));
}

void GetItem::SetPicture(const Picture& picture, int quantity) {
    ShowItem();
    // An empty picture leaves the one before in place.
    if (picture) ItemImage->picture = picture;
    Quantity->text = CurrencyUI::QuantityText(quantity);
}

void GetItem::SetMonster(const BaseData& monster) {
    // The card may have shown an item before, so its number is reset here and its quantity cleared
    // below.
    ItemNo = 0;
    ShowMonsterAvatar();
    MonsterAvatar->SetAvatar(monster);
    Quantity->text.clear();
}

void GetItem::SetHero(const BaseData& hero, int quantity) {
    ShowEnemyAvatar();
    EnemyAvatar->SetAvatar(hero);
    Quantity->text = CurrencyUI::QuantityText(quantity);
}

void GetItem::SetQuantityText(std::string text) {
    if (!MonsterAvatar->Object().IsShown()) Quantity->text = std::move(text);
}

// Goes through SetQuantityText, so a monster stays without text. 9,999 gives "x9999", 20,000 gives
// "x20K".
void GetItem::SetTimes(int quantity) {
    constexpr int kInWords = 10'000;
    const float thousands = static_cast<float>(quantity) / 1000;
    SetQuantityText("x" +
                    (quantity < kInWords ? std::to_string(quantity) : Numbers::OneDecimalAtMost(thousands) + "K"));
}

void GetItem::ShowItem() {
    ShowOnly(ItemImage->Object());
}
void GetItem::ShowMonsterShard() {
    ShowOnly(*MonsterShard);
}
void GetItem::ShowEnemyAvatar() {
    ShowOnly(EnemyAvatar->Object());
}
void GetItem::ShowMonsterAvatar() {
    ShowOnly(MonsterAvatar->Object());
}

void GetItem::ShowOnly(const SceneObject& view) {
    for (SceneObject* each :
         {&ItemImage->Object(), MonsterShard.Get(), &EnemyAvatar->Object(), &MonsterAvatar->Object()}) {
        // Addresses are compared, so view must be one of these four; another object would leave
        // them all hidden.
        each->SetShown(each == &view);
    }
}
