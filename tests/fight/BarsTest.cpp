/*
 * Stages small fights and checks where health bars and damage texts stand, how long they last and
 * what they look like. Most tests put fighters on a FightBench, let seconds pass with bench.Run,
 * and then read places and texts through the fighter's HealthCalculatingHandler or by searching
 * floor 0. Pause is set on fighters whose own acting would disturb a measurement. Texts are shown
 * directly with ShowDamageText where just their place matters, and through ShowDamage, mostly
 * after LoseHealth, where the kind of blow counts. Places are compared with the bar or the seen
 * figure, so a test holds wherever the fighter has moved.
 */
#include <gtest/gtest.h>

#include <cmath>
#include <vector>

#include "combat/figure/CharacterFigure.h"
#include "combat/look/DamageText.h"
#include "combat/look/HealthBar.h"
#include "fight/Fight.h"
#include "platform/draw/Camera.h"
#include "platform/draw/Renderer.h"
#include "platform/draw/Text.h"
#include "platform/engine/Engine.h"
#include "platform/object/Scenes.h"
#include "rooms/Room.h"

namespace {

/// With its bar on its head.
BaseData WithBar(BaseData kind) {
    // The kind came in by value, so kSoldier and kBeast themselves keep their own bar position for
    // the other tests.
    kind.HPBarPosition = {0, 1.5f};
    return kind;
}

}  // namespace

TEST_F(Fight, HealthBarsOfACrowdDontLieOnEachOther) {
    FightBench bench(1);
    // The outermost two are 0.6 apart, less than the 0.7 that bars at one height need below, so
    // bars that simply stayed over these places would fail.
    for (const float x : {0.0f, 0.2f, 0.4f, 0.6f}) {
        CharacterCore& hero = bench.PutHero(kSoldier, {x, -4});
        hero.CharacterStatusHandler.Set(StatusTime::Pause, 10);
        hero.baseAbility.SetHealthpoint(100);
    }
    bench.Run(2);
    std::vector<Vec2> places;
    for (const HealthBar* bar : bench.Floor(0).Object().GetAllBelow<HealthBar>())
        places.push_back(bar->Object().World() * bar->Bounds().Centre());
    // With an empty list the loops below would compare nothing and pass.
    ASSERT_EQ(places.size(), 4u);
    // As j stays below i, a bar isn't compared with itself. Two bars may share a height if they
    // are more than 0.7 apart sideways, or stand over each other if more than 0.1 apart in height;
    // 0.6 and 0.05 together fail.
    for (std::size_t i = 0; i < places.size(); i++)
        for (std::size_t j = 0; j < i; j++)
            EXPECT_TRUE(std::abs(places[i].x - places[j].x) > 0.7f || std::abs(places[i].y - places[j].y) > 0.1f)
                << places[i].x << " " << places[i].y << ", " << places[j].x << " " << places[j].y;
}

TEST_F(Fight, ABarMakesWayForTheFaceOfWhoStandsBehind) {
    // The scene is mirrored by side. With -1 the hero in front stands at x = -0.4 and his bar must
    // give way to the left; aside * side makes that positive again, so one pair of bounds serves
    // both rounds.
    for (const float side : {-1.0f, 1.0f}) {
        FightBench bench(1);
        CharacterCore& behind = bench.PutHero(kSoldier, {0, -4});
        CharacterCore& before = bench.PutHero(WithBar(kSoldier), {0, -5});
        for (CharacterCore* hero : {&behind, &before}) hero->CharacterStatusHandler.Set(StatusTime::Pause, 10);
        // Both figures are put back before each frame, so that their own movement can't add up
        // during the half second the bar has to give way.
        for (int frame = 0; frame < 30; frame++) {
            behind.Figure.StepTo({0, -4});
            before.Figure.StepTo({0.4f * side, -5});
            bench.Run(1 / 60.0f);
        }
        const float aside = before.HealthCalculatingHandler.Bar()->Place().Centre().x - before.Figure.SeenTop().x;
        EXPECT_GT(aside * side, 0.2f);
        EXPECT_LT(aside * side, 0.5f) << "nobody would know whose it is";
    }
}

TEST_F(Fight, AHerosBarIsSmallerThanAMonsters) {
    FightBench bench(1);
    // Bounds() is the bar's size before its object's transform, so the scale of whatever carries
    // the bar doesn't enter the comparison.
    const auto widthOf = [](const CharacterCore& fighter) {
        return fighter.HealthCalculatingHandler.Bar()->Bounds().size.x;
    };
    EXPECT_NEAR(widthOf(bench.PutHero(kSoldier, {0, -4})), 0.7f * widthOf(bench.AddMonster(kBeast, {0, -6})), 0.001f);
}

TEST_F(Fight, ABarDoesntTrembleWhileItsRoomChanges) {
    FightBench bench(1);
    HealthBar& bar = *bench.PutHero(kSoldier, {0, -4}).HealthCalculatingHandler.Bar();
    // The bar gets a second to come to rest, so the loop sees just the movement that Move brings
    // about.
    bench.Run(1);
    for (int frame = 0; frame < 60; frame++) {
        const float before = bar.Place().corner.x;
        // The wanted offset jumps between 0.5 and 0. A bar that followed at once would go half a
        // unit a frame, while 0.03 is the most it may go.
        bar.Move({frame % 2 == 0 ? 0.5f : 0, 0});  // as in a crowd
        // The bar's frame is called directly and not through bench.Run, so nothing else can set
        // another offset between Move and this step.
        bar.OnFrame();
        ASSERT_NEAR(bar.Place().corner.x, before, 0.03f) << "in frame " << frame;
    }
}

TEST_F(Fight, QuickNumbersClimb) {
    FightBench bench(1);
    HealthCalculatingHandler& health = bench.PutHero(kSoldier, {0, -4}).HealthCalculatingHandler;
    bench.Run(0.2f);
    // Expected heights over the bar, less 0.05, with no time passing in between. Each number
    // stands 0.3 above the last one until 0.9, where the climb ends: the fifth gets the height of
    // the fourth.
    for (const float height : {0.0f, 0.3f, 0.6f, 0.9f, 0.9f}) {
        health.ShowDamageText("12", {{1, 1, 1, 1}, 1});
        EXPECT_NEAR(health.LastText()->Place().corner.y - health.Bar()->Place().End().y, height + 0.05f, 0.01f);
    }
    // Five were shown and there are four heights, so one had to go when the fifth came.
    EXPECT_EQ(bench.Floor(0).Object().GetAllBelow<DamageText>().size(), 4u);
    bench.Run(1);
    health.ShowDamageText("12", {{1, 1, 1, 1}, 1});
    EXPECT_LT(health.LastText()->Place().corner.y, health.Bar()->Place().End().y + 0.1f) << "it is alone again";
}

TEST_F(Fight, InRowsANumberStandsAtAHerosFeetAndAtAMonstersWhereItWouldHideOthers) {
    FightBench bench(1);
    CharacterCore &monster = bench.AddMonster(WithBar(kBeast), {0, -3}),
                  &hero = bench.PutHero(WithBar(kSoldier), {0, -4});
    PutIdlers(bench, 10, {0, -6});
    bench.Run(2);
    for (CharacterCore* fighter : {&monster, &hero}) fighter->CharacterStatusHandler.Set(StatusTime::Pause, 10);
    bench.Run(1);  // their last numbers are gone
    // Asking has a side effect, as each call shows another number. That is why a second passes
    // before the monster is asked again.
    const auto heightOfNumber = [](CharacterCore& fighter) {
        fighter.HealthCalculatingHandler.ShowDamageText("12", {{1, 1, 1, 1}, 1});
        return fighter.HealthCalculatingHandler.LastText()->Place().corner.y;
    };
    EXPECT_GT(heightOfNumber(monster), monster.HealthCalculatingHandler.Bar()->Place().End().y);
    EXPECT_LT(heightOfNumber(hero), hero.Figure.SeenBody().Centre().y);
    bench.Run(1);
    hero.Figure.StepTo(monster.HealthCalculatingHandler.Bar()->Place().Centre() + Vec2{0, 0.6f});
    EXPECT_LT(heightOfNumber(monster), monster.Figure.SeenBody().Centre().y) << "it would touch his disc";
}

TEST_F(Fight, AmongFewANumberStandsAtTheFeetWhereItWouldHideOthersButQuickOnesStayTogether) {
    FightBench bench(1);
    CharacterCore &other = bench.AddMonster(WithBar(kBeast), {0, -3}),
                  &hero = bench.PutHero(WithBar(kSoldier), {2, -5});
    bench.Run(0.2f);
    for (CharacterCore* fighter : {&other, &hero}) fighter->CharacterStatusHandler.Set(StatusTime::Pause, 10);
    // Puts the other fighter onto the hero's bar or well away from it, shows one more number and
    // tells whether that starts below the middle of the hero's body. Numbers of earlier calls may
    // still be there, so the order of the four expectations matters.
    const auto isAtFeet = [&](bool isOtherBehind) {
        const Rect bar = hero.HealthCalculatingHandler.Bar()->Place();
        other.Figure.StepTo(isOtherBehind ? bar.Centre() : Vec2{-2, -3});
        hero.HealthCalculatingHandler.ShowDamageText("12", {{1, 1, 1, 1}, 1});
        return hero.HealthCalculatingHandler.LastText()->Place().corner.y < hero.Figure.SeenBody().Centre().y;
    };
    EXPECT_FALSE(isAtFeet(false));
    // No time has passed since the number before, so this one joins it above although somebody
    // stands there by now.
    EXPECT_FALSE(isAtFeet(true));
    bench.Run(1.5f);  // they are gone
    EXPECT_TRUE(isAtFeet(true));
    // The place was chosen afresh at the feet a moment ago, and a quick follower stays there even
    // though the space above is free again.
    EXPECT_TRUE(isAtFeet(false));
}

TEST_F(Fight, InACrowdANumberMakesWayWhenItHasBeenSeenButNotForAFarLesserOne) {
    FightBench bench(1);
    CharacterCore& hero = bench.PutHero(kSoldier, {0, -4});
    PutIdlers(bench, 14, {0, -6});
    bench.Run(1);
    // Lets time pass, shows one more number and joins the texts that are left. Both the survivors
    // and their order are compared.
    const auto numbersAfter = [&](float seconds, const char* next) {
        bench.Run(seconds);
        hero.HealthCalculatingHandler.ShowDamageText(next, {{1, 1, 1, 1}, 1});
        std::string all;
        for (const DamageText* shown : bench.Floor(0).Object().GetAllBelow<DamageText>())
            all += shown->Get<Text>()->text + " ";
        return all;
    };
    EXPECT_EQ(numbersAfter(0, "12"), "12 ");
    EXPECT_EQ(numbersAfter(0.05f, "13"), "12 13 ");
    // By now 12 is 0.25 seconds old and makes way, while 13, at 0.2 seconds, stays.
    EXPECT_EQ(numbersAfter(0.2f, "107"), "13 107 ");
    // 13 is 0.35 seconds old and goes. 107 has been there for 0.15 seconds and stays beside the
    // far lesser 9.
    EXPECT_EQ(numbersAfter(0.15f, "9"), "107 9 ");
}

TEST_F(Fight, ABarWarnsOfTheLastHealth) {
    FightBench bench(1);
    CharacterCore& monster = bench.AddMonster(kBeast, {0, -4});
    const auto colour = [&](float health) {
        monster.baseAbility.SetHealthpoint(monster.baseAbility.MaxHealthpoint * health);
        return monster.HealthCalculatingHandler.Bar()->RimColour();
    };
    EXPECT_EQ(colour(1), colour(0.5f));
    EXPECT_NE(colour(0.1f), colour(0.5f));
}

TEST_F(Fight, ABarShowsLateBlowsAndWhetherSomebodyIsAlive) {
    Scenes::Root().AddChild("Camera").Add<Camera>().size = 9.5f;
    auto& bar = Scenes::Root().AddChild("Bar").Add<HealthBar>();
    bar.Setup(CharacterGroup::ENEMY, CharacterType::MELEE, 100, 100);
    // Two seconds pass before the picture is taken, so that what still moves after SetHealthPoint
    // can settle and the pictures differ by health, not by moment.
    const auto picture = [&](float health) {
        bar.SetHealthPoint(health);
        for (int frame = 0; frame < 120; frame++) Engine::Frame(1 / 60.0);
        return Renderer::TakePicture().data;
    };
    // EXPECT_TRUE instead of EXPECT_NE keeps a failure from printing the data of both pictures.
    EXPECT_TRUE(picture(12) != picture(7));
    // 0.1 of 100 is a thousandth of the bar's length, yet it must look different from an empty
    // bar.
    EXPECT_TRUE(picture(0.1f) != picture(0));
}

TEST_F(Fight, WordsAtTheWallStayOnTheScreen) {
    FightBench bench(1);
    // At 4.1 there is 0.4 left to the edge at 4.5, so a word centred over him would have to be
    // narrower than 0.8 to fit.
    bench.PutHero(kSoldier, {4.1f, -4}).HealthCalculatingHandler.ShowDamageText("Invincible", {{1, 1, 1, 1}, 1});
    bench.Run(0.02f);
    const Text& word = *bench.Floor(0).Object().GetBelow<DamageText>()->Get<Text>();
    EXPECT_LT((word.Object().World() * (word.PreferredSize() / 2)).x, 4.5f) << "half of what a phone shows";
}

TEST_F(Fight, NumbersDontFallWithTheirFighter) {
    FightBench bench(1);
    CharacterCore& hero = bench.PutHero(kSoldier, {0, -4});
    hero.HealthCalculatingHandler.ShowDamageText("123", {{1, 1, 1, 1}, 1});
    bench.Run(0.2f);
    // The reference is taken before the hero dies and read a frame later, so this text must
    // outlive his death.
    const DamageText& number = *hero.HealthCalculatingHandler.LastText();
    const float height = number.Place().corner.y;
    hero.LoseHealth(1e9f, nullptr);
    bench.Run(1 / 60.0f);
    EXPECT_NEAR(number.Place().corner.y, height, 0.1f);
}

TEST_F(Fight, TheKillingNumberStandsWhereItsFighterFell) {
    FightBench bench(1);
    CharacterCore& hero = bench.PutHero(kSoldier, {0, -4});
    bench.Run(0.2f);
    const Vec2 bar = hero.HealthCalculatingHandler.Bar()->Place().Centre();
    hero.LoseHealth(1e9f, nullptr);
    hero.HealthCalculatingHandler.ShowDamageText("423", {{1, 1, 1, 1}, 1});
    bench.Run(0.3f);
    ASSERT_NE(hero.HealthCalculatingHandler.LastText(), nullptr) << "it can be read";
    EXPECT_LT(Distance(hero.HealthCalculatingHandler.LastText()->Place().Centre(), bar), 0.2f);
}

/// Else they would hide each other: his bar still moves.
TEST_F(Fight, TheNumbersOfAFallenHeroStandInAColumn) {
    FightBench bench(1);
    CharacterCore &monster = bench.AddMonster(kBeast, {0, -3}), &hero = bench.PutHero(WithBar(kSoldier), {0, -4});
    PutIdlers(bench, 10, {0, -6});
    bench.Run(1);
    hero.Figure.FeelBlowOf(&monster);
    hero.Figure.Recoil(1);
    bench.Run(0.1f);
    hero.LoseHealth(1e9f, nullptr);
    const auto numberNow = [&] {
        bench.Run(0.08f);
        hero.HealthCalculatingHandler.ShowDamageText("58", {{1, 1, 1, 1}, 1});
        return hero.HealthCalculatingHandler.LastText()->Place().corner;
    };
    // Separate declarators are evaluated from left to right, so second is shown 0.08 seconds after
    // first. As two arguments of one call their order wouldn't be certain.
    const Vec2 first = numberNow(), second = numberNow();
    EXPECT_NEAR(second.x, first.x, 0.01f);
    EXPECT_GT(second.y, first.y + 0.25f);
}

TEST_F(Fight, TheKillingNumberStaysWhenALesserBlowFollowsAtOnce) {
    for (const int others : {0, 12}) {
        FightBench bench(1);
        CharacterCore& hero = bench.PutHero(kSoldier, {0, -4});
        bench.AddMonster(kBeast, {0, -3}).CharacterStatusHandler.Set(StatusTime::Pause, 10);
        PutIdlers(bench, others, {0, -6});
        bench.Run(0.5f);
        // Makes sure that the two rounds differ: a row below 0 means that the hero stands in none.
        ASSERT_EQ(hero.Figure.Crowd.row >= 0, others > 0);
        // The first blow kills. The second hits somebody already dead, without a frame in between,
        // and must not replace the 9999.
        for (const float damage : {9999.0f, 3.0f}) {
            hero.LoseHealth(damage, nullptr);
            hero.HealthCalculatingHandler.ShowDamage(AnimationDamageType::NormalDamage, damage, 1);
        }
        EXPECT_EQ(bench.Floor(0).Object().GetBelow<DamageText>()->Get<Text>()->text, "9999");
    }
}

TEST_F(Fight, InARowTheNumberThatFellsSomebodyStandsAlone) {
    FightBench bench(1);
    CharacterCore& hero = bench.PutHero(kSoldier, {0, -4});
    hero.HealthCalculatingHandler.ShowDamageText("107", {{1, 1, 1, 1}, 1});
    bench.Run(0.2f);
    // The row is set by hand and no frame runs afterwards, so nothing can work it out anew before
    // ShowDamage reads it.
    hero.Figure.Crowd.row = 0;
    hero.LoseHealth(1e9f, nullptr);
    hero.HealthCalculatingHandler.ShowDamage(AnimationDamageType::NormalDamage, 9, 1);
    const std::vector<DamageText*> numbers = bench.Floor(0).Object().GetAllBelow<DamageText>();
    // The 107 has to go although 9 is far less, since this blow was the one that felled him.
    ASSERT_EQ(numbers.size(), 1u);
    EXPECT_EQ(numbers[0]->Get<Text>()->text, "9");
}

TEST_F(Fight, TheBarOfWhoLiesAfterAFallIsAboveTheBody) {
    FightBench bench(1);
    CharacterCore& hero = bench.PutHero(WithBar(kSoldier), {-2, -4});
    bench.Run(0.1f);
    // The height is taken from the feet, so the throw to another place cancels out.
    const auto aboveFeet = [&] {
        return hero.HealthCalculatingHandler.Bar()->Place().corner.y - hero.Figure.SeenFeet().y;
    };
    const float standing = aboveFeet();
    hero.Figure.Hurl({2, -7});
    bench.Run(0.5f);
    hero.Figure.SetHidden(false);
    hero.CharacterStatusHandler.Set(StatusTime::Pause, 1);
    bench.Run(0.3f);
    EXPECT_GT(aboveFeet(), standing - 0.1f);
}

TEST_F(Fight, BlowsOnAnInvincibleFighterShowOneWord) {
    FightBench bench(1);
    CharacterCore& hero = bench.PutHero(kSoldier, {0, -4});
    hero.CharacterStatusHandler.Set(StatusTime::Invincible, 60);
    const auto strike = [&] {
        hero.HealthCalculatingHandler.ShowDamage(AnimationDamageType::NormalDamage, 5, 1);
        return hero.HealthCalculatingHandler.LastText();
    };
    const DamageText* word = strike();
    ASSERT_NE(word, nullptr);
    EXPECT_EQ(strike(), word) << "it doesn't begin anew with each blow";
    bench.Run(2);
    EXPECT_EQ(hero.HealthCalculatingHandler.LastText(), nullptr);
    // Compared with null and not with word, because a new text might by chance get the address of
    // the old one.
    EXPECT_NE(strike(), nullptr) << "another one when the first has gone";
}
