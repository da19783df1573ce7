#include "stages/StageDownload.h"

#include "core/DataStorageHandler.h"
#include "core/records/JsonConverter.h"
#include "net/ServerRequest.h"
#include "platform/text/Numbers.h"
#include "stages/StageDetails.h"
#include "stages/StageText.h"

namespace {

std::vector<int> NamedHeroes(const Stage& stage) {
    std::vector<int> numbers;
    for (const SpawnEnemyInfo& entry : stage.SpawnEnemyInfos)
        if (entry.EnemyDetailNo != 0) numbers.push_back(entry.EnemyDetailNo);
    return numbers;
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
        StageDetails::AttachHeroes(result.stage, StageDetails::ReadKinds(heroReply[3]),
                                   JsonConverter::GetEnemyItemList(heroReply[4]));
    }
    DataStorageHandler::SetLoadingBossBattleStageInfo(result.stage);
    done(result);
}

}  // namespace

void StageDownload::HTTP_GetStageInfo(Component& owner, StageType type, int stageNo,
                                      std::function<void(const Result&)> done, std::function<void()> failed) {
    owner.Run(Download(type, stageNo, std::move(done), std::move(failed)));
}
