#include "stages/StageDownload.h"

#include "core/DataStorageHandler.h"
#include "core/records/JsonConverter.h"
#include "net/ServerRequest.h"
#include "platform/Log.h"
#include "platform/text/Numbers.h"
#include "stages/StageDetails.h"
#include "stages/StageText.h"

namespace {

constexpr std::size_t kStageFields = 5;

std::vector<int> NamedHeroes(const Stage& stage) {
    std::vector<int> numbers;
    for (const SpawnEnemyInfo& entry : stage.SpawnEnemyInfos)
        if (entry.EnemyDetailNo != 0) numbers.push_back(entry.EnemyDetailNo);
    return numbers;
}

std::optional<StageDownload::Result> ReadStage(const ServerReply& reply) {
    if (!reply.IsSuccess() || reply.Count() < kStageFields) return {};
    try {
        return StageDownload::Result{StageText::ReadStage(reply[3]), reply[4]};
    } catch (const Numbers::FormatError& error) {
        Log::Error("格式轉換錯誤：{}", error.what());
        return {};
    }
}

Routine Download(StageType type, int stageNo, std::function<void(const StageDownload::Result&)> done,
                 std::function<void()> failed) {
    const ServerReply stageReply =
        co_await ServerRequest(URLCommon::URL_GetStageInfo, {{"stage_type", std::to_string(static_cast<int>(type))},
                                                             {"stage_no", std::to_string(stageNo)}})
            .Sent();
    auto result = ReadStage(stageReply);
    const auto heroes = result ? NamedHeroes(result->stage) : std::vector<int>();
    if (!heroes.empty()) {
        const ServerReply heroReply =
            co_await ServerRequest(URLCommon::URL_GetDetailEnemyInfo, {{"hero_id_array", Numbers::List(heroes)}})
                .Sent();
        if (heroReply.IsSuccess() && heroReply.Count() >= kStageFields)
            StageDetails::AttachHeroes(result->stage.SpawnEnemyInfos, StageDetails::ReadKinds(heroReply[3]),
                                       JsonConverter::GetEnemyItemList(heroReply[4]));
        else
            result.reset();
    }
    if (result) {
        DataStorageHandler::SetLoadingBossBattleStageInfo(result->stage);
        done(*result);
    } else if (failed) {
        failed();
    }
}

}  // namespace

void StageDownload::HTTP_GetStageInfo(Component& owner, StageType type, int stageNo,
                                      std::function<void(const Result&)> done, std::function<void()> failed) {
    owner.Run(Download(type, stageNo, std::move(done), std::move(failed)));
}
