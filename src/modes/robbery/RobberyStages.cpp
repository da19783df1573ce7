#include "modes/robbery/RobberyStages.h"

#include <algorithm>

#include "core/DataStorageHandler.h"
#include "net/ServerRequest.h"
#include "platform/text/Split.h"
#include "stages/StageDownload.h"
#include "stages/StageText.h"

namespace {

using Stages = std::vector<Stage>;

/// Each number once, in the order in which the stages name them.
template <class Entry>
std::vector<int> DetailNumbers(const Stages& stages, std::vector<Entry> Stage::* entries, int Entry::* detail) {
    std::vector<int> numbers;
    for (const Stage& stage : stages)
        for (const Entry& entry : stage.*entries)
            if (const int number = entry.*detail; number != 0 && std::ranges::find(numbers, number) == numbers.end())
                numbers.push_back(number);
    return numbers;
}

Routine Load(StageType kind, std::function<void()> done) {
    const ServerReply reply =
        co_await ServerRequest(URLCommon::URL_GetStageInfo,
                               {{"stage_type", std::to_string(static_cast<int>(kind))}, {"stage_no", "-1"}})
            .Sent();
    StageDownload::Check(reply);
    Stages stages;
    for (const auto text : Split(std::string_view(reply[3]), "@")) stages.push_back(StageText::ReadStage(text));
    StageDownload::Details details;
    co_await StageDownload::GetDetails(
        DetailNumbers(stages, &Stage::SpawnMonsterInfos, &SpawnMonsterInfo::MonsterDetailNo),
        DetailNumbers(stages, &Stage::SpawnEnemyInfos, &SpawnEnemyInfo::EnemyDetailNo), details);
    for (Stage& stage : stages) {
        StageDetails::AttachMonsters(stage.SpawnMonsterInfos, details.monsterKinds, details.monsters);
        StageDetails::AttachHeroes(stage.SpawnEnemyInfos, details.heroKinds, details.heroes);
    }
    DataStorageHandler::SetLoadingRobberyStageListInfo(stages);
    done();
}

}  // namespace

void HTTP_GetRobberyStages(Component& owner, StageType kind, std::function<void()> done, std::function<void()> failed) {
    StageDownload::Run(owner, Load(kind, std::move(done)), std::move(failed));
}
