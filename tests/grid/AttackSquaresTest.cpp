/*
 * Checks from which square a fighter attacks its target and when it may keep one it has already
 * claimed. The tests place a monster, a hero and further occupants on a small drawn grid and
 * compare the chosen square by name, column before row. Rows count downwards while y goes up, so
 * position {3, -4} is column 3, row 4. Monsters and heroes follow different rules: a monster may
 * come from above or below, a hero needs a square below his target.
 */
#include <gtest/gtest.h>

#include "grid/AttackSquares.h"
#include "grid/Squares.h"
#include "protocol/Floors.h"
#include "rooms/RoomBoundary.h"
#include "rooms/RoomSquares.h"

namespace {

constexpr auto alone = SquareSharing::Alone;
constexpr auto shared = SquareSharing::UpToFive;

/// A monster and a hero on an open floor of 7 x 7 squares, one unit apart.
struct AttackSquares : testing::Test {
    GridSystem grid = DrawnGrid({".......", ".......", ".......", ".......", ".......", ".......", "..K...."});
    GridFighter monster{1, CharacterGroup::DRUVAN, {3, 0}, 2};
    GridFighter hero{2, CharacterGroup::ENEMY, {3, -4}, 1.5f};

    std::string Choice(const GridFighter& self, const GridFighter& target, GridSquare* present = nullptr,
                       SquareSharing sharing = alone, bool amongOpponents = false) {
        // No limit on the distance, so a "none" is due to the rules for squares and never to a way
        // that is too long.
        constexpr float anyDistance = std::numeric_limits<float>::infinity();
        GridSquare* square = GetAttackableSquare(grid, present, self, target, sharing, anyDistance, amongOpponents);
        return square ? Names({square}) : "none";
    }
    void Put(std::uint64_t id, CharacterGroup group, int col, int row) { grid.GetSquare(col, row)->Add({id, group}); }
};

}  // namespace

TEST_F(AttackSquares, MonstersTakeTheNearestSquareButNotTheTwoInTheTargetsFace) {
    // 3,3 is straight before the hero in row 4 and is passed over. 3,2 is two rows above him, just
    // within the range of 2.
    EXPECT_EQ(Choice(monster, hero), "3,2");
    monster.AttackRange = 0.5f;
    EXPECT_EQ(Choice(monster, hero), "3,2") << "two rows above always serves";
    monster.Position = {3, -6};
    monster.AttackRange = 2;
    EXPECT_EQ(Choice(monster, hero), "3,6") << "from below too";
}

TEST_F(AttackSquares, HeroesTakeASquareBelowTheirTarget) {
    EXPECT_EQ(Choice(hero, monster), "3,1");
    monster.Position = {3, -6};
    EXPECT_EQ(Choice(hero, monster), "none") << "nothing below the last row";
    monster.Position = {2, -5};
    // Straight below column 2, row 5 is the ruler's square. 3,6 lies diagonally at a distance of
    // about 1.41, within the hero's range of 1.5.
    EXPECT_EQ(Choice(hero, monster), "3,6") << "never the ruler's own square";
}

TEST_F(AttackSquares, OfTwoEquallyNearSquaresTheLaterOneIsChosen) {
    // With 3,2 taken, 2,2 and 4,2 are left at the same distance from the monster, and the later
    // column wins.
    Put(9, CharacterGroup::DRUVAN, 3, 2);
    EXPECT_EQ(Choice(monster, hero), "4,2");
}

TEST_F(AttackSquares, ASquareWithAnOpponentIsTheLastResort) {
    Put(monster.Id, CharacterGroup::DRUVAN, 3, 2);
    Put(hero.Id, CharacterGroup::ENEMY, 3, 2);
    EXPECT_EQ(Choice(monster, hero), "3,2") << "the two themselves don't count";
    Put(9, CharacterGroup::ENEMY, 3, 2);
    EXPECT_EQ(Choice(monster, hero), "4,2");
    // Fills every other square with an ally of the monster, so the one held by the opponent is the
    // only one left. It is refused until the last argument of Choice allows it.
    for (GridSquare& square : grid.Squares())
        if (!square.Holds(9)) Put(10, CharacterGroup::DRUVAN, square.Col, square.Row);
    EXPECT_EQ(Choice(monster, hero), "none");
    EXPECT_EQ(Choice(monster, hero, grid.GetSquare(3, 2)), "none") << "not even where it stands already";
    EXPECT_EQ(Choice(monster, hero, nullptr, alone, true), "3,2");
}

TEST_F(AttackSquares, AlliesShareSquaresOnlyInACrowd) {
    // With these four the hero would be the fifth on the square, which sharing still allows. The
    // ally added below makes him the sixth, and he has to go to 4,1.
    for (std::uint64_t ally = 10; ally < 14; ally++) Put(ally, CharacterGroup::ENEMY, 3, 1);
    EXPECT_EQ(Choice(hero, monster), "4,1");
    EXPECT_EQ(Choice(hero, monster, nullptr, shared), "3,1");
    Put(14, CharacterGroup::ENEMY, 3, 1);
    EXPECT_EQ(Choice(hero, monster, nullptr, shared), "4,1");
}

TEST_F(AttackSquares, ThePresentSquareIsKeptOnTheFightersOwnSideOfItsTarget) {
    // Kept although 3,2 would be chosen afresh: row 3 is above the hero, on the monster's side,
    // and in reach. 1,1 is about 3.6 away from him, beyond the range of 2.
    EXPECT_EQ(Choice(monster, hero, grid.GetSquare(4, 3)), "4,3");
    EXPECT_EQ(Choice(monster, hero, grid.GetSquare(4, 4)), "3,2") << "same row";
    EXPECT_EQ(Choice(monster, hero, grid.GetSquare(1, 1)), "3,2") << "out of reach";
}

TEST_F(AttackSquares, ASearchKeepsAClaimedSquare) {
    struct Case {
        int Col, Row;
        SquareSharing Sharing;
        std::uint64_t OthersOnIt;
        bool Kept;
    };
    // 3,1 is 3 away and out of reach. Beside the target, 4,4 holds only in a crowd, and 4,5 is on
    // the far side. Four others on a shared square still leave room, five don't.
    for (const auto& [col, row, sharing, others, kept] : std::vector<Case>{{3, 2, alone, 0, true},
                                                                           {3, 1, alone, 0, false},
                                                                           {4, 4, alone, 0, false},
                                                                           {4, 4, shared, 0, true},
                                                                           {4, 5, shared, 0, false},
                                                                           {3, 3, alone, 1, false},
                                                                           {2, 3, shared, 4, true},
                                                                           {4, 3, shared, 5, false}}) {
        // Occupants stay for the cases that follow, which does no harm because squares that get
        // some appear only once.
        for (std::uint64_t other = 0; other < others; other++) Put(20 + other, CharacterGroup::ENEMY, col, row);
        EXPECT_EQ(IsGridSquareStillValid(grid, *grid.GetSquare(col, row), monster, hero, sharing), kept)
            << col << "," << row;
    }
    EXPECT_FALSE(IsGridSquareStillValid(grid, *grid.GetSquare(4, 0), hero, monster, shared)) << "beside a monster";
}

TEST_F(AttackSquares, AMonsterGoesOnBesideItsTargetAHeroDoesNot) {
    monster.Position = {3, -3};
    hero.Position = {4, -3};
    EXPECT_TRUE(IsClaimedSquareUsable(grid, *grid.GetSquare(3, 3), monster, hero, alone));
    EXPECT_FALSE(IsClaimedSquareUsable(grid, *grid.GetSquare(4, 3), hero, monster, alone));
    // One row below the monster and about 1.41 away, so it is within the hero's range of 1.5,
    // unlike in kind to 4,3, which is in the monster's own row.
    EXPECT_TRUE(IsClaimedSquareUsable(grid, *grid.GetSquare(4, 4), hero, monster, alone));
    Put(9, CharacterGroup::ENEMY, 4, 4);
    EXPECT_FALSE(IsClaimedSquareUsable(grid, *grid.GetSquare(4, 4), hero, monster, alone));
    EXPECT_TRUE(IsClaimedSquareUsable(grid, *grid.GetSquare(4, 4), hero, monster, shared));
}

TEST_F(AttackSquares, AHeroFindsOneAgainstWhoeverStandsOnAFloor) {
    for (int roomType = 1; roomType <= Floors::kRoomTypes; ++roomType) {
        grid = GridSystem(RoomSquares(0, roomType));
        for (const GridSquare& square : grid.Squares()) {
            // The monster is put where the room's boundary lets a fighter stand for this square,
            // not blindly at its centre. The hero stays where he is, since the distance doesn't
            // limit the choice.
            monster.Position = RoomBoundaryHelper::CheckStandingPlace(square.Position, 0, roomType);
            EXPECT_NE(Choice(hero, monster), "none")
                << "room " << roomType << ", column " << square.Col << ", row " << square.Row;
        }
    }
}
