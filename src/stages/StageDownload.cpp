#include "stages/StageDownload.h"

#include <algorithm>

#include "core/DataStorageHandler.h"
#include "core/records/BaseData.h"
#include "core/records/EnemyItem.h"
#include "core/records/JsonConverter.h"
#include "net/ServerRequest.h"
#include "platform/text/Numbers.h"
#include "stages/StageText.h"

namespace {

std::vector<int> NamedHeroes(const Stage& stage) {
    std::vector<int> numbers;
    for (const SpawnEnemyInfo& entry : stage.SpawnEnemyInfos)
        if (entry.EnemyDetailNo != 0) numbers.push_back(entry.EnemyDetailNo);
    return numbers;
}

template <class Record>
std::shared_ptr<Record> FindRecord(const std::vector<std::shared_ptr<Record>>& records, int Record::* number, int no) {
    const auto found = std::ranges::find_if(records, [&](const auto& each) { return each && (*each).*number == no; });
    return found == records.end() ? nullptr : *found;
}

void AttachHeroes(Stage& stage, const ServerReply& reply) {
    const auto kinds = JsonConverter::GetBaseDataList(reply[3]);
    const auto heroes = JsonConverter::GetEnemyItemList(reply[4]);
    for (const auto& kind : kinds)
        if (kind) kind->AttackType = AttackType::Normal;
    for (SpawnEnemyInfo& entry : stage.SpawnEnemyInfos) {
        if (entry.EnemyDetailNo == 0) continue;
        entry.baseData = FindRecord(kinds, &BaseData::No, entry.EnemyDetailNo);
        entry.enemyItem = FindRecord(heroes, &EnemyItem::BagIndex, entry.EnemyDetailNo);
    }
}

Routine Download(StageType type, int stageNo, std::function<void(const StageDownload::Result&)> done,
                 std::function<void()> failed) {
    const ServerReply stageReply =
        co_await ServerRequest(URLCommon::URL_GetStageInfo, {{"stage_type", std::to_string(static_cast<int>(type))},
                                                             {"stage_no", std::to_string(stageNo)}})
            .Sent();
    if (!stageReply.IsSuccess() || stageReply.Count() < 5) {
        if (failed) failed();
        co_return;
    }
    StageDownload::Result result{StageText::ReadStage(stageReply[3]), stageReply[4]};
    const auto heroes = NamedHeroes(result.stage);
    if (!heroes.empty()) {
        const ServerReply heroReply =
            co_await ServerRequest(URLCommon::URL_GetDetailEnemyInfo, {{"hero_id_array", Numbers::List(heroes)}})
                .Sent();
        if (!heroReply.IsSuccess() || heroReply.Count() < 5) {
            if (failed) failed();
            co_return;
        }
        AttachHeroes(result.stage, heroReply);
    }
    DataStorageHandler::SetLoadingBossBattleStageInfo(result.stage);
    done(result);
}

}  // namespace

void StageDownload::HTTP_GetStageInfo(Component& owner, StageType type, int stageNo,
                                      std::function<void(const Result&)> done, std::function<void()> failed) {
    owner.Run(Download(type, stageNo, std::move(done), std::move(failed)));
}
