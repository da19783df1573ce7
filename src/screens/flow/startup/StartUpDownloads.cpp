/*
 * Downloads the data that the game needs before play and puts them in their holders: base data and
 * skills in their own classes, stages and character details in StageInfoHandler, difficulty
 * factors and events through DataStorageHandler. Every request goes through StartUp::Ask, so a
 * reader reports unusable data by throwing, and the request is repeated. OrKeepOlder changes that
 * where earlier data can serve. Readers parse first and store afterwards, so that a bad reply does
 * as little as possible to what is there.
 */
#include "screens/flow/startup/StartUpDownloads.h"

#include <algorithm>
#include <span>
#include <stdexcept>

#include "core/MasterData.h"
#include "core/records/JsonConverter.h"
#include "core/state/Battles.h"
#include "core/state/Events.h"
#include "net/URLCommon.h"
#include "platform/Log.h"
#include "platform/store/Store.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "protocol/replies/Battles.h"
#include "screens/flow/startup/StartUp.h"
#include "stages/StageDetails.h"
#include "stages/StageInfoHandler.h"
#include "stages/StageText.h"

namespace {

using Fields = ServerRequest::Fields;
using Texts = std::span<const std::string>;

/// What is there from an earlier start of this program or device serves when the new data can't be used.
StartUp::Reader OrKeepOlder(bool hasOlder, StartUp::Reader read) {
    // Captures by value, since the returned reader is called after this function has ended.
    return [=](const ServerReply& reply) {
        try {
            read(reply);
        } catch (const std::exception& fault) {
            // Thrown on, the exception reaches Ask, which tells the player and asks again.
            // Swallowed, the reply counts as read and the start goes on with the older data.
            if (!hasOlder) throw;
            Log::Error("The older data stay ({}): Content => {}", fault.what(), reply.Failure());
        }
    };
}

// The reply is a single field whose records are divided by "@": "a@b@c" hands three texts to
// update. Callers work out hasOlder before the request is sent, so it describes the state before
// this download.
Routine GetMasterData(Operation operation, Fields fields, bool hasOlder, std::function<void(Texts)> update) {
    co_await StartUp::Ask(operation, fields, OrKeepOlder(hasOlder, [update](const ServerReply& reply) {
                              StartUp::Require(reply);
                              // Empty data count as a failure, so update isn't called with them.
                              if (reply.Only().empty()) throw std::runtime_error("no data");
                              // The texts live only until this call returns; update must copy what
                              // it wants to keep.
                              update(Split(std::string(reply.Only()), "@"));
                          }));
    co_await Seconds(StartUp::kPauseSeconds);
}

struct Details {
    StageDetails::Kinds kinds;
    std::string characters;
};
// Serves enemies and monsters alike, as both replies have the same two fields.
Details ReadDetails(const ServerReply& reply) {
    Details details{StageDetails::ReadKinds(reply[Characters::Kinds]), reply[Characters::Owned]};
    // A single null among the kinds fails the whole reply, so the holder never gets a list with
    // gaps.
    if (std::ranges::find(details.kinds, nullptr) != details.kinds.end())
        throw std::runtime_error("a record can't be read");
    return details;
}

// Pointers to members tell ReadSeries which two lists of the holder a stage type fills, so one
// function serves every difficulty.
struct Series {
    StageType type;
    std::vector<Stage> StageInfoHandler::* stages;
    std::vector<ChallengeStageClearInfo> StageInfoHandler::* clearInfos;
};
// PHP_GetChallengeStageInfo sends one request for each row, in this order.
constexpr Series kSeries[] = {
    {StageType::CHALLENGE_BATTLE_NORMAL, &StageInfoHandler::Loading_NormalChallengeStageList,
     &StageInfoHandler::NormalStageClearInfoList},
    {StageType::CHALLENGE_BATTLE_HARD, &StageInfoHandler::Loading_HardChallengeStageList,
     &StageInfoHandler::HardStageClearInfoList},
    {StageType::CHALLENGE_BATTLE_EXTREME, &StageInfoHandler::Loading_ExtremeChallengeStageList,
     &StageInfoHandler::ExtremeStageClearInfoList},
};

// Builds both lists aside and moves them into the holder at the end. If any stage or victory
// throws, the holder keeps its former lists and Ask repeats the request.
void ReadSeries(const Series& series, const ServerReply& reply) {
    StartUp::Require(reply);
    StageInfoHandler& holder = *StageInfoHandler::Instance();
    std::vector<Stage> stages;
    // The details go to the element inside the vector, because emplace_back returns a reference to
    // it; that reference is used before the next stage can move the elements.
    for (const auto text : Split(reply[StageList::Stages], "@"))
        holder.AttachDetails(stages.emplace_back(StageText::ReadStage(text)));
    std::vector<ChallengeStageClearInfo> clearInfos;
    for (const auto line : Split(reply[StageList::Victories], ";")) clearInfos.emplace_back(line);
    holder.*series.stages = std::move(stages);
    holder.*series.clearInfos = std::move(clearInfos);
}

}  // namespace

// The first entry speaks for the whole set: when it is filled, older data are there and a failed
// download doesn't stop the start. The enemy and skill downloads decide in the same way.
Routine StartUpDownloads::PHP_GetMonsterBaseDatas() {
    auto& data = MonsterBaseDatasCommon::GetInstance();
    co_await GetMasterData(URLCommon::URL_GetMonsterBaseData, {{"monster_id", "-1"}},
                           !data.BaseDataJson_Monsters[0].empty(),
                           [&data](Texts texts) { data.UpdateMonstersBaseDataJson(texts); });
}

Routine StartUpDownloads::PHP_GetEnemyBaseDatas() {
    auto& data = EnemyBaseDatasCommon::GetInstance();
    co_await GetMasterData(URLCommon::URL_GetEnemyBaseData, {}, !data.BaseDataJson_Enemies[0].empty(),
                           [&data](Texts texts) { data.UpdateEnemiesBaseDataJson(texts); });
}

Routine StartUpDownloads::PHP_GetSkillDatas() {
    auto& data = SkillCommon::GetInstance();
    co_await GetMasterData(URLCommon::URL_GetSkillStaticInfo, {{"skill_serial_number", "-1"}, {"skill_level", "-1"}},
                           !data.skill_content[0].empty(), [&data](Texts texts) { data.UpdateSkillData(texts); });
}

// Enemies first, then monsters; the second request waits until the first reply has been read.
// Older data aren't accepted here, so each request is repeated until its reply can be used.
Routine StartUpDownloads::PHP_LoadDetailCharacterInfo() {
    StageInfoHandler& holder = *StageInfoHandler::Instance();
    co_await StartUp::Ask(URLCommon::URL_GetDetailEnemyInfo, {{"hero_id_array", "-1"}}, [&](const ServerReply& reply) {
        const Details details = ReadDetails(reply);
        holder.DetailEnemy_BaseDataList = details.kinds;
        holder.DetailEnemy_EnemyItemList = JsonConverter::GetEnemyItemList(details.characters);
    });
    co_await StartUp::Ask(
        URLCommon::URL_GetDetailMonsterInfo, {{"monster_id_array", "-1"}}, [&](const ServerReply& reply) {
            const Details details = ReadDetails(reply);
            holder.DetailMonster_BaseDataList = details.kinds;
            holder.DetailMonster_MonsterItemList = JsonConverter::GetMonsterItemList(details.characters);
        });
}

Routine StartUpDownloads::PHP_GetChallengeStageDifficulty() {
    // The order is that of the fields in the reply: field 0 is stored as "Level", field 1 as
    // "Attack". Moving a name would store factors under the wrong attribute. The names are also
    // the keys for reading them back.
    constexpr std::string_view kAttributes[] = {"Level",
                                                "Attack",
                                                "Defense",
                                                "HealthPoint",
                                                "Evasion",
                                                "AttackIntervalData",
                                                "AttackAnimationSpeedData",
                                                "CriticalRateData"};
    // A first "Level" factor of 0 is taken to mean that nothing has been stored yet.
    const bool hasOlder = DataStorageHandler::GetChallengeDifficulty(kAttributes[0], 1) != 0;
    co_await StartUp::Ask(
        URLCommon::URL_GetChallengeDifficulty, {}, OrKeepOlder(hasOlder, [&](const ServerReply& reply) {
            std::vector<std::vector<float>> factors;
            for (std::size_t i = 0; i < std::size(kAttributes); ++i)
                for (factors.emplace_back(); const auto factor : Split(reply[i], ","))
                    factors.back().push_back(Numbers::Float(factor));
            // Opened after every field has been parsed, so a factor that throws leaves the stored
            // ones alone. Stored numbering starts at 1: "1,1.5,2" in field 0 becomes "Level" 1 =
            // 1, 2 = 1.5 and 3 = 2.
            const Store::Transaction together(Store::Player());
            for (std::size_t i = 0; i < factors.size(); ++i)
                for (std::size_t k = 0; k < factors[i].size(); ++k)
                    DataStorageHandler::SetChallengeDifficulty(kAttributes[i], static_cast<int>(k) + 1, factors[i][k]);
        }));
    co_await Seconds(StartUp::kPauseSeconds);
}

Routine StartUpDownloads::PHP_GetChallengeStageInfo() {
    // Each series is stored before the next is asked for, so a failure in a later one repeats only
    // that request.
    for (const Series& series : kSeries) {
        const std::string type = std::to_string(static_cast<int>(series.type));
        co_await StartUp::Ask(URLCommon::URL_GetStageInfo, {{"stage_type", type}, {"stage_no", "-1"}},
                              [&](const ServerReply& reply) { ReadSeries(series, reply); });
    }
}

Routine StartUpDownloads::PHP_GetEventList() {
    co_await StartUp::Ask(URLCommon::URL_GetEventList, {}, [](const ServerReply& reply) {
        StartUp::Require(reply);
        // No events is a valid answer: returning without an exception lets Ask finish, and
        // SetEventInfoList isn't called.
        if (reply.Only().empty()) return;
        // Filled completely before it is handed over, so an event that throws stores nothing.
        std::vector<EventInfo> events;
        for (const auto text : Split(reply.Only(), ";")) events.emplace_back(text);
        DataStorageHandler::SetEventInfoList(events);
    });
}
