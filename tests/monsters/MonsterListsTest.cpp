/*
 * Tests how monsters and items are arranged for the player: sorting and filtering of cards, the
 * places of a team and the tabs of the item bag. The fixture's cards carry their own data, so
 * sorting can be checked on plain vectors and the filter on a list made from its template. The
 * team test goes through the player's stored monsters instead, and the bag test needs no stage at
 * all.
 */
#include "cards/ListedMonster.h"
#include "cards/SearchHandler.h"
#include "core/BaseDataLoadingHandler.h"
#include "core/GameTest.h"
#include "core/records/BaseData.h"
#include "core/records/MonsterItem.h"
#include "platform/ui/Button.h"
#include "screens/monsters/bag/BossBattleTeam.h"
#include "screens/monsters/bag/ItemBagManager.h"

namespace {

class MonsterLists : public GameTest {
protected:
    // Holds the item and the kind itself, so a test can set bag place, level and rarity directly
    // without loading master data.
    struct Card : ListedMonster {
        MonsterItem item;
        BaseData kind;
        const MonsterItem* ListedItem() const override { return &item; }
        const BaseData* ListedKind() const override { return &kind; }
    };

    Card& AddCard(int bagIndex, int rarity, int level) {
        auto& card = NewObject().Add<Card>();
        card.item.BagIndex = bagIndex;
        card.item.Level = level;
        card.kind.Rarity = rarity;
        return card;
    }
};

TEST_F(MonsterLists, EqualsStandAsInTheBagWhicheverWayTheListRuns) {
    std::vector<ListedMonster*> cards = {&AddCard(3, 5, 1), &AddCard(1, 2, 7), &AddCard(2, 5, 7)};
    const auto order = [&cards] {
        std::vector<int> places;
        for (const ListedMonster* card : cards) places.push_back(card->ListedItem()->BagIndex);
        return places;
    };
    // True puts the highest first. Cards 3 and 2 share rarity 5 and come out as 2, 3 in both
    // directions, so a descending list can't be made by reversing an ascending one: that would
    // give 3, 2.
    SearchHandler::Arrange(cards, ArrangeState::Rarity, true);
    EXPECT_EQ(order(), (std::vector{2, 3, 1}));
    SearchHandler::Arrange(cards, ArrangeState::Rarity, false);
    EXPECT_EQ(order(), (std::vector{1, 2, 3}));
    SearchHandler::Arrange(cards, ArrangeState::Level, true);
    EXPECT_EQ(order(), (std::vector{1, 2, 3}));
}

TEST_F(MonsterLists, ShowTheChosenStyleTheBestFirst) {
    auto& list = *Templates::Create("monster-list", NewObject()).Get<SearchHandler>();
    SceneObject& content = *list.ContentScrollRect->content;
    for (const auto& [bagIndex, type, level] :
         {std::tuple(1, CharacterType::SPEED, 3), {2, CharacterType::MELEE, 5}, {3, CharacterType::SPEED, 7}}) {
        Card& card = AddCard(bagIndex, 1, level);
        card.kind.CharacterType = type;
        // The list works on the children of its content, and shown() reads their order and
        // visibility from there too.
        card.Object().SetParent(content);
    }
    const auto shown = [&content] {
        std::string places;
        for (const SceneObject* card : content.Children())
            if (card->IsShown()) places += std::to_string(card->Get<Card>()->item.BagIndex);
        return places;
    };
    const auto click = [&list](const char* button) { list.Object().FindBelow(button)->Get<Button>()->Click(); };
    click("Speed");
    EXPECT_EQ(shown(), "13");
    // The filter outlasts the sorting: card 2 is of another style and stays hidden while 1 and 3,
    // at levels 3 and 7, change places.
    click("Level");
    EXPECT_EQ(shown(), "31");
    click("Level");
    EXPECT_EQ(shown(), "13") << "and the other way round";
}

TEST_F(MonsterLists, ATeamTakesOnlyMonstersThatAreStillThere) {
    NewObject().Add<BaseDataLoadingHandler>();
    MonsterItem monster;
    monster.BagIndex = 4;
    monster.MonsterNo = 12;
    monster.SkillSerialNumbers = monster.SkillLevels = {1, 1, 1};
    // The monster must be in the store before SetSlotsInfo runs, as the team finds it there by the
    // numbers in its text.
    DataStorageHandler::SetMonsterItem(monster, true);
    DataStorageHandler::SetIdleModeRoomID(1, 3);
    auto* team = Templates::Create("team-page", NewObject()).Get<BossBattleTeam>();
    // A place is written as monster number and bag index. The pair 12,4 fits the stored monster,
    // whereas nothing is stored for 7,9, so a single slot gets filled; -1,-1 is an empty place and
    // the x is no pair at all.
    team->SetSlotsInfo("-1,-1;7,9;12,4;-1,-1;x", 1);
    // An ASSERT, because the lines below index into the list.
    ASSERT_EQ(team->MonsterItems.size(), 3);
    EXPECT_FALSE(team->MonsterItems[0]);
    EXPECT_EQ(team->MonsterItems[1]->BagIndex, 4);
    ASSERT_EQ(team->UpgradeMonsterSlots.size(), 1);
    int closed = 0;
    for (SceneObject* place : team->SlotsPosition->Children()) closed += place->Find("Closed")->IsShown();
    EXPECT_EQ(closed, 3);
}

TEST(ItemBag, KnowsWhereThingsBelong) {
    struct Case {
        int item;
        bool isListed;
        ItemTabState tab;
    };
    // TabOf answers All both for listed things without a tab of their own, such as 34, and for
    // things that aren't listed, such as 405. The tab alone therefore doesn't tell whether an item
    // belongs in the bag.
    for (const auto& [item, isListed, tab] : {
             Case{5998, true, ItemTabState::MonsterShard},
             Case{5900, true, ItemTabState::All},
             Case{314, true, ItemTabState::Others},
             Case{13, true, ItemTabState::LevelUp},
             Case{34, true, ItemTabState::All},
             Case{97, false, ItemTabState::All},  // lives
             Case{405, false, ItemTabState::All},
             Case{520, false, ItemTabState::All},
             Case{900003, false, ItemTabState::All},
         }) {
        EXPECT_EQ(ItemBag::IsListed(item), isListed) << item;
        EXPECT_EQ(ItemBag::TabOf(item), tab) << item;
    }
}

}  // namespace
