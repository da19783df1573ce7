#include <gmock/gmock.h>

#include "core/records/BaseData.h"
#include "heroes/TeamTemplates.h"

using namespace TeamTemplates;
using enum CharacterType;
using testing::ElementsAre;
using testing::Optional;

namespace {

struct Held {
    int number;
    CharacterType style;
    int rarity;
    int quantity;
};

Heroes Pool(std::initializer_list<Held> kinds) {
    Heroes heroes;
    for (const Held& held : kinds) {
        const auto kind = std::make_shared<BaseData>();
        kind->No = held.number;
        kind->CharacterType = held.style;
        kind->Rarity = held.rarity;
        heroes.insert(heroes.end(), static_cast<std::size_t>(held.quantity), kind);
    }
    return heroes;
}

}  // namespace

TEST(TeamTemplates, FillRowsByStyle) {
    const Heroes heroes = Pool({{1, MELEE, 1, 4}, {2, MELEE, 3, 3}, {4, SPEED, 1, 2}});
    const Choice each = OfStyles(TemplateState::EachTemplate, heroes);
    EXPECT_THAT(each.rows, ElementsAre(Optional(ElementsAre(2, 2, 2, 1, 1)), Optional(ElementsAre(4, 4, 0, 0, 0)),
                                       Optional(ElementsAre(0, 0, 0, 0, 0))));
    EXPECT_TRUE(each.areHeroesMissing) << "nobody fights from afar";

    EXPECT_THAT(OfStyles(TemplateState::MeleeRangedTemplate, heroes).rows[1], Optional(ElementsAre(1, 1, 0, 0, 0)));
    const Choice speed = OfStyles(TemplateState::SpeedTemplate, Pool({{5, SPEED, 2, 12}}));
    EXPECT_THAT(speed.rows[2], Optional(ElementsAre(5, 5, 0, 0, 0)));
    EXPECT_FALSE(speed.areHeroesMissing);
    EXPECT_THAT(OfStyles(TemplateState::None, heroes).rows[0], std::nullopt);
}

TEST(TeamTemplates, MeetAStageWithTheStylesThatBeatIt) {
    const Heroes heroes = Pool({{1, MELEE, 1, 5}, {4, SPEED, 1, 5}, {7, RANGED, 1, 5}, {29, ANGEL, 3, 2}});
    struct Case {
        std::vector<CharacterType> monsters;
        CharacterType boss;
        int front, middle;
    };
    for (const auto& [monsters, boss, front, middle] : {
             Case{{MELEE}, RANGED, 4, 29}, Case{{SPEED, SPEED}, MELEE, 7, 29}, Case{{RANGED, MELEE}, SPEED, 1, 29},
             Case{{SPEED, RANGED}, SPEED, 7, 29}, Case{{MELEE, SPEED, RANGED}, SPEED, 4, 29},
             Case{{DEMON, RANGED}, SPEED, 4, 29}, Case{{}, SPEED, 7, 29},  // the boss stands for them
             Case{{}, DEMON, 29, 1},  // no style is better than another: the rarest first
         }) {
        const Choice choice = AgainstStage(monsters, boss, heroes);
        EXPECT_EQ(choice.rows[0]->front(), front);
        EXPECT_EQ(choice.rows[1]->front(), middle);
    }
    const Choice few = AgainstStage(std::array{MELEE}, MELEE, Pool({{4, SPEED, 1, 5}}));
    EXPECT_THAT(few.rows[1], Optional(ElementsAre(0, 0, 0, 0, 0))) << "whoever stands in front can't stand behind too";
    EXPECT_TRUE(few.areHeroesMissing);
}

TEST(TeamTemplates, SendTheBestOnlyWhenThereAreEnough) {
    const Choice best = OfTheBest(Pool({{1, MELEE, 5, 16}, {29, ANGEL, 3, 2}}));
    EXPECT_THAT(best.rows[0], Optional(ElementsAre(29, 29, 1, 1, 1)));
    const Choice few = OfTheBest(Pool({{1, MELEE, 5, 14}}));
    EXPECT_TRUE(few.areHeroesMissing);
    EXPECT_FALSE(few.rows[0]);
}
