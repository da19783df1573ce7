/*
 * Plays whole main battles without their screen, from the start button to victory or defeat. Open
 * fills the storage, builds the scene's components, supplies the base data and starts the stage;
 * Seconds then lets frames run. BossBattleProgress holds the battle's time in DueTime, and
 * MainBattleHandler holds both sides and the verdict. The tests steer the outcome through the
 * waves, the monster's health and the time scale.
 */
#include <gtest/gtest.h>

#include "combat/CharacterCore.h"
#include "core/BaseDataLoadingHandler.h"
#include "core/DataStorageHandler.h"
#include "core/GameTest.h"
#include "modes/GameCoreSystem.h"
#include "modes/LoadStageHandler.h"
#include "modes/main/MainBattleHandler.h"
#include "modes/main/StageModeRoomManager.h"
#include "platform/assets/Templates.h"
#include "platform/object/Time.h"
#include "rooms/DefaultLayouts.h"
#include "rooms/DruvanCharacterCore.h"
#include "rooms/OwnMonster.h"
#include "rooms/Room.h"
#include "stages/BossBattleProgress.h"

namespace {

// Both sides share these values and differ in number and health. With 100'000 against 30 the
// monster outlasts the heroes; a health of 1 turns that round.
BaseData Kind(int number, float health) {
    BaseData kind;
    kind.No = number;
    kind.PrefabAddress = "hero/2";
    kind.HealthPoint = health;
    kind.Attack = 50;
    kind.Defense = 10;
    kind.AttackRange = 1.5f;
    kind.SearchRange = 8;
    kind.AttackInterval = 0.5f;
    kind.AttackAnimationSpeed = 1;
    kind.MoveSpeed = 40;
    kind.RunSpeed = 80;
    return kind;
}

SpawnEnemyInfo Wave(float time, int quantity, bool isBoss = false) {
    SpawnEnemyInfo wave;
    wave.SpawnTime = time;
    wave.EnemyNo = 1;
    wave.Quantity = quantity;
    wave.Level = 1;
    wave.IsBoss = isBoss ? 1 : 0;
    return wave;
}

/// The parts of the main battle's scene without its screen: one strong monster against what a test sends.
class MainBattleHandlerTest : public GameTest {
protected:
    // The order matters: storage first, then the components, then the kinds, and one frame before
    // the start button, so that everything the stage draws on is there when it begins.
    void Open(std::vector<SpawnEnemyInfo> waves, float monsterHealth = 100'000) {
        DataStorageHandler::SetHasTutorialOver();
        OwnMonster(1, 1);
        // The storage is shared by the tests, so rooms left over from an earlier one are cleared
        // before this layout is set.
        RoomPathingHelper::ResetRoomMonsterInfo();
        RoomPathingHelper::ResetRoomMonsterPosInfo();
        // The first place holds the monster, and the other four are empty.
        DataStorageHandler::SetMainBattleModeRoomMonsterInfo(0, "1,1;-1,-1;-1,-1;-1,-1;-1,-1");
        Stage stage;
        stage.StageNo = 1;
        stage.SpawnEnemyInfos = std::move(waves);
        DataStorageHandler::SetLoadingBossBattleStageInfo(stage);

        SceneObject& scene = NewObject();
        auto& kinds = scene.Add<BaseDataLoadingHandler>();
        scene.Add<LoadStageHandler>();
        clock = &scene.Add<BossBattleProgress>();
        battle = &scene.Add<MainBattleHandler>();
        auto& floors = scene.Add<StageModeRoomManager>();
        floors.StaticDruvanRoom = room = Templates::Create("ruler-room", scene).Get<Room>();
        game = &scene.Add<GameCoreSystem>();
        kinds.MonsterBaseDatas = {std::make_shared<BaseData>(Kind(1, monsterHealth))};
        kinds.EnemyBaseDatas = {std::make_shared<BaseData>(Kind(1, 30))};
        game->SetState(GameState::MainBattleMode_Edit);
        Frames(1);
        game->Btn_StartStage();
    }

    // Counts frames at 60 a second, so the time scale decides how much battle time they bring: 20
    // seconds at scale 2 are 40.
    void Seconds(float seconds) { Frames(static_cast<int>(seconds * 60)); }

    Room* room = nullptr;
    GameCoreSystem* game = nullptr;
    BossBattleProgress* clock = nullptr;
    MainBattleHandler* battle = nullptr;
};

}  // namespace

TEST_F(MainBattleHandlerTest, IsWonWhenTheLastWaveIsDueAndNobodyIsLeft) {
    // The wave at 10 has no heroes; it must neither hold up the battle nor count as the last one.
    Open({Wave(0, 2), Wave(10, 0), Wave(12, 1)});
    EXPECT_EQ(battle->Monsters.size(), 1u);
    Seconds(11.5f);
    EXPECT_TRUE(battle->Enemies.empty()) << "the first wave has fallen";
    EXPECT_FALSE(battle->IsWin) << "and another one is still to come";
    // This reaches 16.5 seconds. The last wave is due at 12 and the win comes no earlier than five
    // seconds later, at 17, even if nobody is left before.
    Seconds(5);
    EXPECT_FALSE(battle->IsWin);
    Seconds(3);
    ASSERT_TRUE(battle->IsWin);
    EXPECT_GE(clock->DueTime, 17);
    // One entry for every fallen hero, 2 + 1; the empty wave adds none.
    EXPECT_EQ(battle->DefeatedEnemiesIDList, (std::vector{1, 1, 1}));
    EXPECT_FALSE(clock->IsStart);
}

TEST_F(MainBattleHandlerTest, IsLostWithTheLastMonster) {
    Open({Wave(0, 3)}, 1);
    // The player may have sped the battle up; its end must set the scale back to 1.
    Time::SetScale(2);
    Seconds(20);
    EXPECT_TRUE(battle->IsLose);
    EXPECT_EQ(Time::Scale(), 1);
}

TEST_F(MainBattleHandlerTest, IsLostWhenAHeroStaysWithTheRuler) {
    Open({Wave(0, 1), Wave(3, 2)});
    // The ruler is struck directly, which spares the hero's walk and ends the battle while the
    // wave at 3 is still to come.
    room->DruvanCharacterCore->BeAttacked();
    EXPECT_TRUE(battle->IsLose);
    EXPECT_FALSE(clock->IsStart);
    Seconds(6);
    // The two heroes of the second wave would make the list longer than one.
    EXPECT_LE(battle->Enemies.size(), 1u) << "nobody comes after the end";
}

TEST_F(MainBattleHandlerTest, HeroesClimbThroughAnEmptyFloor) {
    // Stored before Open, since the stage is started in there. The hero then appears in the room
    // with Index 1, for which no monster was placed.
    DataStorageHandler::SetItemDictionary({{200, 1}});
    Open({Wave(0, 1)});
    // Nobody is there directly after the start; the wave needs a few frames to appear.
    ASSERT_EQ(battle->Enemies.size(), 0u);
    Frames(3);
    ASSERT_EQ(battle->Enemies.size(), 1u);
    EXPECT_EQ(battle->Enemies.front()->Room->Index, 1);
    Seconds(40);
    EXPECT_TRUE(battle->IsWin) << "the monster on the ruler's floor has met it";
}

TEST_F(MainBattleHandlerTest, StandsStillWhileTimeDoes) {
    Open({Wave(0, 1)});
    Seconds(1.5f);
    const Vec2 place = battle->Enemies.front()->Position();
    const float dueTime = clock->DueTime;
    Time::SetScale(0);
    // The frames go on at scale 0, yet neither the hero nor DueTime may move.
    Seconds(30);
    EXPECT_EQ(battle->Enemies.front()->Position(), place);
    EXPECT_EQ(clock->DueTime, dueTime);
    // The battle must go on from where it stood, here with 20 * 1.8 = 36 seconds of battle time.
    Time::SetScale(1.8f);
    Seconds(20);
    EXPECT_TRUE(battle->IsWin);
}

TEST_F(MainBattleHandlerTest, ABossIsAnnouncedBeforeItComes) {
    Open({Wave(1, 1, true)});
    SceneObject& banner = NewObject("banner");
    // Hidden by hand, so that its later appearance can only come from the battle.
    banner.SetShown(false);
    battle->BossComeAnimation = &banner;
    Seconds(0.9f);
    EXPECT_FALSE(banner.IsShown());
    // The wave is due at 1. By 1.1 the banner is up but the boss is not there, and by 2.1 it has
    // come.
    Seconds(0.2f);
    EXPECT_TRUE(banner.IsShown());
    EXPECT_TRUE(battle->Enemies.empty());
    Seconds(1);
    EXPECT_EQ(battle->Enemies.size(), 1u);
}

TEST_F(MainBattleHandlerTest, UsedTrapsAreCounted) {
    Open({Wave(0, 1)});
    EXPECT_EQ(battle->GetUsedTrapListInfo(), "");
    battle->UsedTrapList = {5, 7, 5};
    // Uses of the same trap are added up even when another lies between them: 5,7,5 gives 5 twice.
    EXPECT_EQ(battle->GetUsedTrapListInfo(), "5,2;7,1");
}

TEST_F(MainBattleHandlerTest, ALongBattleTurnsViolentInThreeSteps) {
    // A wave at 500 keeps the battle undecided and the floor free of heroes while the steps are
    // tried.
    Open({Wave(500, 1)});
    // Held by reference, so the checks below see the rates as each frame leaves them.
    const BaseAbility& stats = room->Characters(CharacterGroup::DRUVAN).front()->baseAbility;
    // The steps come after 120, 135 and 155 seconds, and the first two are tried just before and
    // just after.
    const struct {
        float seconds, attack, defense;
    } steps[] = {{119.9f, 1, 1}, {120.1f, 1.5f, 0.6f}, {134.9f, 1.5f, 0.6f}, {135.1f, 2.2f, 0.2f}, {155.1f, 4, 0}};
    for (const auto& step : steps) {
        // The time is set directly instead of being played, and one frame is enough for the rates
        // to follow it.
        clock->DueTime = step.seconds;
        Frames(1, 0);
        EXPECT_EQ(stats.Attack.Rate(), step.attack) << step.seconds;
        EXPECT_EQ(stats.Defense.Rate(), step.defense) << step.seconds;
    }
}
