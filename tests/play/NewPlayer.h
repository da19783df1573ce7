/*
 * Puts a test's player where registration, the start-up downloads and the choice of a first team
 * would have left him, without touching a screen. Prepare hangs a component into the running
 * scene; its coroutine sends one request after the other while the test lets frames pass, until
 * isReady tells that all replies are stored. The replies go into the master data singletons and
 * into DataStorageHandler, where the modes under test look for them. PlaceMonster builds on the
 * team stored that way, so it comes after Prepare.
 */
#pragma once

#include "core/DataStorageHandler.h"
#include "core/MasterData.h"
#include "core/records/JsonConverter.h"
#include "core/records/MonsterItem.h"
#include "net/LoginResults.h"
#include "net/ServerRequest.h"
#include "net/URLCommon.h"
#include "platform/Guid.h"
#include "platform/object/Scenes.h"
#include "platform/text/Split.h"
#include "play/Player.h"
#include "screens/flow/startup/NewAccount.h"
#include "screens/flow/startup/StartUpDownloads.h"

/// Goes the way of a new player by requests alone: an account, the master data and a first team. He needs no lessons.
class NewPlayer : public Component {
public:
    // Needs a Player whose program already runs, because the component is added to the active
    // scene. If a reply never comes, isReady stays false and WaitFor throws after 30 seconds of
    // game time, naming "a new player".
    static void Prepare(Player& player) {
        auto& way = Scenes::Root().AddChild("NewPlayer").Add<NewPlayer>();
        way.Run(way.Go());
        player.WaitFor([&] { return way.isReady; }, "a new player");
        KnowEverything();
        // The coroutine belongs to this component, so the object may go only after isReady has
        // been seen.
        way.Object().Destroy();
    }

    /// The first monster waits on that floor for the main battle.
    static void PlaceMonster(int floor = 0) {
        using namespace DataStorageHandler;
        // Five places, each as "monster,level-like number" pairs parted by semicolons; -1,-1
        // leaves a place empty. With a MonsterNo of 4 the text begins "4,1;-1,-1". Monster item 1
        // must exist, since it is dereferenced unchecked.
        const auto places = fmt::format("{},1;-1,-1;-1,-1;-1,-1;-1,-1", GetMonsterItem(1)->MonsterNo);
        SetMainBattleModeRoomMonsterInfo(floor, places);
    }

    /// As one who has had every lesson.
    static void KnowEverything() {
        using namespace DataStorageHandler;
        // The list holds plain function pointers, so a setter fits in only if it takes no
        // parameters at all, not even defaulted ones. The unlocking of scenes is not part of it: a
        // test that needs the battle scene or PvP sets those flags itself.
        for (void (*learn)() : {SetHasTutorialOver,
                                SetHasFirstClickMainMission,
                                SetHasBeginningThreeMonster,
                                SetHasBossBattleTutorialOver,
                                SetHasUnlockMonsterScene,
                                SetHasMonsterLevelingUpTutorialOver,
                                SetHasDeleteMonsterTurtorialOver,
                                SetHasMonsterSkillLevelupTurtorialOver,
                                SetHasCoinGachaIntro,
                                SetHasDiamondGachaIntro,
                                SetHasFromDiamondSceneToMainScene,
                                SetHasPutMoreMonsterTutorial,
                                SetHasMoveMonsterTurtorialOver,
                                SetHasRobberyIntroOver,
                                SetHasPvPIntroOver,
                                SetHasHeadHuntingIntroOver,
                                SetHasCanPlayHeadHunting,
                                SetHasHeadHuntingChooseEnemyOver,
                                SetHasBlackMarketTurtorialOver,
                                SetHasOnlineModeIntroOver,
                                SetHasChallengeModeIntroOver,
                                SetHasTreasureTutorialOver,
                                SetHasTalentIntroOver,
                                SetHasPatrolIntroOver})
            learn();
    }

private:
    Routine Go() {
        const std::string uuid = NewGuid();
        const ServerReply account =
            co_await ServerRequest(URLCommon::URL_Register, {{"uuid", uuid}, {"os", "test"}, {"app_version", "1.32"}})
                .WithoutAccount()
                .Sent();
        // Registration is the one request here sent WithoutAccount. Its reply has to be stored
        // before the next request goes out.
        NewAccount::Store(account, uuid);
        const ServerReply monsters =
            co_await ServerRequest(URLCommon::URL_GetMonsterBaseData, {{"monster_id", "-1"}}).Sent();
        // The records stand in field 3 of the reply, joined by "@"; the heroes and skills below
        // come in the same form.
        MonsterBaseDatasCommon::GetInstance().UpdateMonstersBaseDataJson(Split(std::string(monsters[3]), "@"));
        const ServerReply heroes = co_await ServerRequest(URLCommon::URL_GetEnemyBaseData).Sent();
        EnemyBaseDatasCommon::GetInstance().UpdateEnemiesBaseDataJson(Split(std::string(heroes[3]), "@"));
        const ServerReply skills = co_await ServerRequest(URLCommon::URL_GetSkillStaticInfo,
                                                          {{"skill_serial_number", "-1"}, {"skill_level", "-1"}})
                                       .Sent();
        SkillCommon::GetInstance().UpdateSkillData(Split(std::string(skills[3]), "@"));
        LoginResults::GetStaticItemInfoResult(
            co_await ServerRequest(URLCommon::URL_GetStaticItemInfo, {{"item_id", "-1"}}).Sent());
        co_await StartUpDownloads::PHP_GetChallengeStageDifficulty();
        const ServerReply team = co_await ServerRequest(URLCommon::URL_GetBeginnerMonster, {{"list_id", "1"}}).Sent();
        for (const auto& monster : JsonConverter::GetMonsterItemList(team[3])) {
            DataStorageHandler::SetMonsterItem(*monster, true);
            DataStorageHandler::SetMonsterItemsMaxBagIndex(monster->BagIndex);
        }
        // Comes last, so that whoever waits for it finds the master data and the team complete.
        isReady = true;
    }

    bool isReady = false;
};
