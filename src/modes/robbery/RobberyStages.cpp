/*
 * Downloads the stages of one robbery kind, completes them with character details and stores the
 * list. Load is the routine that does this in order; HTTP_GetRobberyStages runs it for the owner
 * and passes the failure callback along.
 */
#include "modes/robbery/RobberyStages.h"

#include "core/state/Battles.h"
#include "net/ServerRequest.h"
#include "net/URLCommon.h"
#include "platform/text/Split.h"
#include "stages/StageDownload.h"
#include "stages/StageText.h"

namespace {

using Stages = std::vector<Stage>;

Routine Load(StageType kind, std::function<void()> done) {
    const ServerReply reply =
        co_await ServerRequest(URLCommon::URL_GetStageInfo,
                               {{"stage_type", std::to_string(static_cast<int>(kind))}, {"stage_no", "-1"}})
            .Sent();
    // The reply is checked before its text is split at "@" into stages.
    StageDownload::Check(reply);
    Stages stages;
    for (const auto text : Split(std::string_view(reply.Only()), "@")) stages.push_back(StageText::ReadStage(text));
    StageDownload::Details details;
    // The detail numbers of all stages are gathered first, so one GetDetails call serves the whole
    // list.
    co_await StageDownload::GetDetails(
        StageDetails::NumbersIn(stages, &Stage::SpawnMonsterInfos, &SpawnMonsterInfo::MonsterDetailNo),
        StageDetails::NumbersIn(stages, &Stage::SpawnEnemyInfos, &SpawnEnemyInfo::EnemyDetailNo), details);
    for (Stage& stage : stages) {
        StageDetails::AttachMonsters(stage.SpawnMonsterInfos, details.monsterKinds, details.monsters);
        StageDetails::AttachHeroes(stage.SpawnEnemyInfos, details.heroKinds, details.heroes);
    }
    // Stored before done runs, so the callback already finds the completed list.
    DataStorageHandler::SetLoadingRobberyStageListInfo(stages);
    done();
}

}  // namespace

void HTTP_GetRobberyStages(Component& owner, StageType kind, std::function<void()> done, std::function<void()> failed) {
    StageDownload::Run(owner, Load(kind, std::move(done)), std::move(failed));
}
