/*
 * Turns the player's monster list into cards and passes a tap on a card on to whoever listens to
 * CardTapped. SetSlots destroys the old cards and clears the vector together, so
 * upgradeMonsterSlot refers to the latest cards, which HideSummoningMasks then goes through.
 */
#include "screens/monsters/bag/MonsterBag.h"

#include "cards/UpgradeMonsterSlot.h"
#include "core/BaseDataLoadingHandler.h"
#include "core/ItemManager.h"
#include "core/state/Values.h"
#include "screens/monsters/bag/BossBattleTeamHandler.h"

SCENE_COMPONENT(MonsterBag, Card, BagContent, NowBagNum, MaxBagNum, Hint)

namespace {

constexpr std::size_t kFewMonsters = 10;

}  // namespace

void MonsterBag::SetSlots() {
    BagContent->DestroyChildren();
    upgradeMonsterSlot.clear();
    const auto* team = BossBattleTeamHandler::Instance();
    for (const ItemManager::Monster& monster : ItemManager::Instance()->monster_items) {
        // Without a team handler nobody counts as placed, and each monster with a number gets a
        // card.
        if (monster->MonsterNo == 0 || (team && team->IsPlaced(*monster))) continue;
        auto* card = Card.Create(*BagContent).Get<UpgradeMonsterSlot>();
        card->ShowItem(monster, BaseDataLoadingHandler::Instance()->GetMonsterBaseData(monster->MonsterNo));
        card->Tapped.Subscribe(*this, [this](UpgradeMonsterSlot& tapped) { CardTapped.Raise(tapped); });
        upgradeMonsterSlot.push_back(card);
    }
    // Ten cards still show the hint, eleven hide it.
    Hint->SetShown(upgradeMonsterSlot.size() <= kFewMonsters);
    UpdateBagNum();
}

void MonsterBag::HideSummoningMasks() {
    for (const auto& card : upgradeMonsterSlot) {
        if (card) card->ShowOpen(false);
    }
}

// Counts the whole monster list, so placed monsters, which have no card here, take up room too.
void MonsterBag::UpdateBagNum() {
    NowBagNum->text = std::to_string(ItemManager::Instance()->monster_items.size());
    MaxBagNum->text = "/ " + std::to_string(DataStorageHandler::GetMaxBagNumCount());
}
