/*
 * Feeds randomly damaged texts to the readers of server data and lets them either cope or throw.
 * Each sample is first read whole, then over and over with new damage from Damaged(). The readers
 * share one player state, so later rounds also run on whatever earlier ones left in the store. A
 * crash, an endless loop or an exception outside std::exception is what the test is meant to bring
 * to light.
 */
#include <functional>

#include "core/BaseDataLoadingHandler.h"
#include "core/PlayerState.h"
#include "core/records/EnemyItem.h"
#include "core/records/JsonConverter.h"
#include "core/records/MonsterItem.h"
#include "net/DamagedText.h"
#include "net/LoginResults.h"
#include "platform/Log.h"
#include "protocol/Reply.h"
#include "protocol/ServerReply.h"
#include "skills/Skill.h"

/// Whatever arrives, the game goes on: a reader refuses with an exception that the request catches, or makes do.
TEST(MalformedRepliesTest, NoReplyBreaksTheGame) {
    const PlayerState player;
    // Tens of thousands of damaged texts would flood the log; the level is set back at the end for
    // the tests that follow.
    Log::SetLevel(Log::Level::None);
    // The fixed seed repeats the same damage in the next run, so a failure can be found again. The
    // readers draw from it in turn: a new entry or another number of rounds changes the damage for
    // those after it.
    Random random(20250213);

    const std::string monster =
        R"({"BagIndex":2,"MonsterNo":8,"SkillLevels":[1,2,3],"HealthPointRate":0.5,"RevivalDateTime":"2025-02-13 07:05:09"})";
    const std::string kind =
        R"({"No":12,"Name":"x","CharacterType":3,"HealthPoint":100,"HPBarPosition":{"x":0,"y":1}})";
    const std::string skill =
        "7,2,Name,icon,Short,Long,Memo;1,1,0;1,0,15,0;44;10,20;1,2,3;4,5;60,25,0,100,17,2.5;3,0,7";
    const auto reply = [](std::vector<std::string> payload) { return Protocol::SuccessReply(payload); };

    // An undamaged sample, the function that reads it and how many damaged copies it gets.
    struct Reader {
        std::string text;
        std::function<void(const std::string&)> read;
        int rounds;
    };
    using Apply = void (*)(const ServerReply&);
    // Builds the ServerReply inside the reader, so damage to the frame of the reply is tested in
    // the same round as damage to its payload.
    const auto applying = [](Apply apply) { return [apply](const std::string& text) { apply(ServerReply(text)); }; };
    const Reader readers[] = {
        {monster + "@" + monster, [](const std::string& text) { JsonConverter::GetMonsterItemList(text); }, 30'000},
        {kind, [](const std::string& text) { JsonConverter::GetBaseData(text); }, 30'000},
        {skill, [](const std::string& text) { Skill{text}; }, 35'000},
        {reply({"0;120;30;5", "2025-02-14", "3", "", "2-3", "7-1"}), applying(LoginResults::SetLoginResult), 1'000},
        {reply({"100,1;111,3;5,7"}), applying(LoginResults::GetItemResult), 1'000},
        {reply({"0,3;1,4", "1,2,17,305,1.5,-20.0", "3,0;0,0"}), applying(LoginResults::GetStageRoomInfoResult), 500},
        {reply({monster}), applying(LoginResults::GetMonsterItemResult), 500},
        {reply({"501,1,0;502,3,4"}), applying(LoginResults::GetTreasureResult), 500},
        {reply({"5,1;7,2"}), applying(LoginResults::GetHeroItemResult), 500},
        {reply({"24,Ticket,Text,3,1,5,6,7"}), applying(LoginResults::GetStaticItemInfoResult), 500},
        {"1,\"3,50;4,50\",2\r\n2,\"3,1\",4", LoginResults::GetIdleModeSpawnEnemyInfoResult, 500},
        {"50;0",
         [](const std::string& text) { DataStorageHandler::ServerDataCheck_SetCurrency(text, text + ";7", false); },
         1'000},
        {"24,1;900003,1",
         [](const std::string& text) { DataStorageHandler::ServerDataCheck_SetItemQuantity(text, text, false); },
         1'000},
        {"1,5,1;2,5,1",
         [](const std::string& text) { DataStorageHandler::ServerDataCheck_SetRewardItemQuantity(text, text, true); },
         1'000},
    };
    int refused = 0;
    for (const auto& reader : readers) {
        // Outside of the try block: a reader that refuses its own sample fails the test instead of
        // being counted as a refusal.
        reader.read(reader.text);
        for (int round = 0; round < reader.rounds; ++round) {
            try {
                reader.read(Damaged(reader.text, random));
            } catch (const std::exception&) {
                ++refused;
            }
        }
    }
    // Of 103,000 rounds in all, more than 1,000 must be refused; otherwise the damage hardly
    // reached the readers and the test would prove little.
    EXPECT_GT(refused, 1'000);
    // Reads the monsters once more, since a damaged reply that was accepted must not leave a store
    // that can't be read.
    DataStorageHandler::GetAllMonsterItems();
    Log::SetLevel(Log::Level::Info);
}
