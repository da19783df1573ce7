/*
 * Turns the server's text about head-hunting stages into records whose characters are filled in,
 * then hands them to a callback. Both requests share the coroutine Load: it awaits the reply,
 * parses it, collects the detail numbers, fetches those details together and writes them back into
 * the entries. The stage request also puts the result into DataStorageHandler, where
 * HeadHuntingManager looks for it; the map request passes it straight to its caller.
 */
#include "modes/hunt/HeadHuntDetailStageLoadingHandler.h"

#include "core/records/BaseData.h"
#include "core/records/EnemyItem.h"
#include "core/records/MonsterItem.h"
#include "core/state/Battles.h"
#include "net/ServerRequest.h"
#include "net/URLCommon.h"
#include "platform/Log.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "stages/StageDownload.h"
#include "stages/StageText.h"

namespace {

using HeadHuntDetailStageLoadingHandler::Stages;

/// A difficulty that can't be read is left out.
Stages ReadStages(const std::string& text) {
    Stages stages;
    for (const auto difficulty : Split(std::string_view(text), "@")) {
        // The try sits inside the loop, so a bad part costs only itself: "a@b@c" with an
        // unreadable b yields a and c. HeadHuntingManager turns back when fewer than three stages
        // arrive.
        try {
            stages.push_back(StageText::ReadHeadHuntingStage(difficulty));
        } catch (const Numbers::FormatError& error) {
            Log::Error("格式轉換錯誤：{}", error.what());
        }
    }
    return stages;
}

// Both parameters are taken by value because the coroutine outlives the call that started it.
// References to the callers' locals would dangle after the first co_await.
Routine Load(ServerRequest request, std::function<void(const Stages&)> action) {
    using namespace HeadHuntDetailStageLoadingHandler;
    const ServerReply reply = co_await request.Sent();
    StageDownload::Check(reply);
    Stages stages = ReadStages(reply.Only());
    StageDownload::Details details;
    co_await StageDownload::GetDetails(GetHeadHuntingStageDetailMonsterNoList(stages),
                                       GetHeadHuntingStageDetailEnemyNoList(stages), details);
    SetHeadHuntingStageDetailMonsterInfo(stages, details.monsterKinds, details.monsters);
    SetHeadHuntingStageDetailEnemyInfo(stages, details.heroKinds, details.heroes);
    // Comes last, so the callback gets the entries with their records already set. An exception
    // from a step above skips it.
    action(stages);
}

}  // namespace

namespace HeadHuntDetailStageLoadingHandler {

void HTTP_GetHeadHuntingStageDetail(Component& owner, const HeadHuntingStage& stage, std::function<void()> action,
                                    std::function<void()> failed) {
    const auto store = [action = std::move(action)](const Stages& stages) {
        // Stored before the action runs, since the action may open the scene whose OnStart reads
        // this list.
        DataStorageHandler::SetLoadingHeadHuntingStageListInfo(stages);
        if (action) action();
    };
    const ServerRequest request(URLCommon::URL_GetHeadHuntingStageDetail,
                                {{"stage_type", std::to_string(static_cast<int>(stage.StageType))},
                                 {"stage_no", std::to_string(stage.StageNo)}});
    StageDownload::Run(owner, Load(request, store), std::move(failed));
}

void HTTP_GetHeadHuntingMap(Component& owner, std::function<void(const Stages&)> action, std::function<void()> failed) {
    StageDownload::Run(owner, Load(ServerRequest(URLCommon::URL_GetHeadHuntingMap), std::move(action)),
                       std::move(failed));
}

std::vector<int> GetHeadHuntingStageDetailMonsterNoList(const Stages& stages) {
    return StageDetails::NumbersIn(stages, &HeadHuntingStage::SpawnHeadHuntingMonsterInfos,
                                   &SpawnHeadHuntingMonsterInfo::MonsterDetailNo);
}

std::vector<int> GetHeadHuntingStageDetailEnemyNoList(const Stages& stages) {
    return StageDetails::NumbersIn(stages, &HeadHuntingStage::SpawnEnemyInfos, &SpawnEnemyInfo::EnemyDetailNo);
}

void SetHeadHuntingStageDetailMonsterInfo(Stages& stages, const std::vector<std::shared_ptr<BaseData>>& baseDatas,
                                          const std::vector<std::shared_ptr<MonsterItem>>& monsterItems) {
    for (HeadHuntingStage& stage : stages)
        for (auto& entry : stage.SpawnHeadHuntingMonsterInfos) {
            // Zero means that the entry has no record of its own; HeadHuntingRoomManager then
            // builds the monster from MonsterNo and Level.
            if (entry.MonsterDetailNo == 0) continue;
            entry.monsterItem = StageDetails::Find(monsterItems, &MonsterItem::MonsterNo, entry.MonsterDetailNo);
            entry.baseData = StageDetails::FindKind(baseDatas, entry.MonsterDetailNo, entry.MonsterNo);
            // The entry stays in the stage all the same: SpawnMonster falls back to the ordinary
            // kind when baseData is null.
            if (!entry.baseData) Log::Error("head_hunting_stage: no monster {}", entry.MonsterDetailNo);
        }
}

void SetHeadHuntingStageDetailEnemyInfo(Stages& stages, const std::vector<std::shared_ptr<BaseData>>& baseDatas,
                                        const std::vector<std::shared_ptr<EnemyItem>>& enemyItems) {
    for (HeadHuntingStage& stage : stages)
        for (SpawnEnemyInfo& entry : stage.SpawnEnemyInfos) {
            // Zero names no record, so both pointers stay as they are.
            if (entry.EnemyDetailNo == 0) continue;
            entry.baseData = StageDetails::Find(baseDatas, &BaseData::No, entry.EnemyDetailNo);
            entry.enemyItem = StageDetails::Find(enemyItems, &EnemyItem::EnemyNo, entry.EnemyDetailNo);
        }
}

}  // namespace HeadHuntDetailStageLoadingHandler
