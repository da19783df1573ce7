/*
 * Fetches the robbery stages of one kind and stores them with the details of their fighters. Load
 * gets the stage list first, then asks for the monsters and heroes that the stages name, and
 * attaches each reply to the stages. The list is stored only at the end, so after a failure the
 * earlier one is still there. The routine runs on the owner and reports through `done` or
 * `failed`.
 */
#include "flow/hub/RobberyStages.h"

#include <algorithm>

#include "core/DataStorageHandler.h"
#include "core/records/JsonConverter.h"
#include "net/ServerRequest.h"
#include "platform/Log.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "stages/StageDetails.h"
#include "stages/StageText.h"

namespace {

// Details are read up to index 4, so a reply with fewer than five parts counts as failed.
constexpr std::size_t kFields = 5;

using Stages = std::vector<Stage>;

/// Each number once, in the order in which the stages name them.
template <class Entry>
std::vector<int> DetailNumbers(const Stages& stages, std::vector<Entry> Stage::* entries, int Entry::* detail) {
    // Zero is skipped and never requested: entries with 7, 0, 3 and 7 give 7, 3.
    std::vector<int> numbers;
    for (const Stage& stage : stages)
        for (const Entry& entry : stage.*entries)
            if (const int number = entry.*detail; number != 0 && std::ranges::find(numbers, number) == numbers.end())
                numbers.push_back(number);
    return numbers;
}

// Gives nothing for a failed or short reply. One number that can't be read discards the whole
// list, not just its stage.
std::optional<Stages> ReadStages(const ServerReply& reply) {
    if (!reply.IsSuccess() || reply.Count() < kFields) return {};
    try {
        Stages stages;
        for (const auto text : Split(std::string_view(reply[3]), "@")) stages.push_back(StageText::ReadStage(text));
        return stages;
    } catch (const Numbers::FormatError& error) {
        Log::Error("格式轉換錯誤：{}", error.what());
        return {};
    }
}

// The callbacks are taken by value, because the coroutine goes on after the call that started it
// has returned.
Routine Load(StageType kind, std::function<void()> done, std::function<void()> failed) {
    const ServerReply reply =
        co_await ServerRequest(URLCommon::URL_GetStageInfo,
                               {{"stage_type", std::to_string(static_cast<int>(kind))}, {"stage_no", "-1"}})
            .Sent();
    auto read = ReadStages(reply);
    if (!read) co_return failed();
    Stages& stages = *read;

    // Both run at the same time.
    std::optional<ServerRequest::Pending> monsters, heroes;
    // Without numbers no request is sent; the optional stays empty and the step that waits for it
    // is skipped.
    if (const auto numbers = DetailNumbers(stages, &Stage::SpawnMonsterInfos, &SpawnMonsterInfo::MonsterDetailNo);
        !numbers.empty())
        monsters =
            ServerRequest(URLCommon::URL_GetDetailMonsterInfo, {{"monster_id_array", Numbers::List(numbers)}}).Sent();
    if (const auto numbers = DetailNumbers(stages, &Stage::SpawnEnemyInfos, &SpawnEnemyInfo::EnemyDetailNo);
        !numbers.empty())
        heroes = ServerRequest(URLCommon::URL_GetDetailEnemyInfo, {{"hero_id_array", Numbers::List(numbers)}}).Sent();
    if (monsters) {
        const ServerReply details = co_await *monsters;
        if (details.Count() < kFields) co_return failed();
        // One reply serves all stages, since the numbers were gathered from all of them.
        for (Stage& stage : stages)
            StageDetails::AttachMonsters(stage.SpawnMonsterInfos, StageDetails::ReadKinds(details[3]),
                                         JsonConverter::GetMonsterItemList(details[4]));
    }
    if (heroes) {
        const ServerReply details = co_await *heroes;
        if (details.Count() < kFields) co_return failed();
        for (Stage& stage : stages)
            StageDetails::AttachHeroes(stage.SpawnEnemyInfos, StageDetails::ReadKinds(details[3]),
                                       JsonConverter::GetEnemyItemList(details[4]));
    }
    // Stored before `done` runs, so that the callback can already read the new list.
    DataStorageHandler::SetLoadingRobberyStageListInfo(stages);
    done();
}

}  // namespace

void HTTP_GetRobberyStages(Component& owner, StageType kind, std::function<void()> done, std::function<void()> failed) {
    owner.Run(Load(kind, std::move(done), std::move(failed)));
}
