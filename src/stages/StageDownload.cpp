/*
 * Downloads a stage, then the records of the heroes it names, joins the two and stores the stage
 * for the next battle. HTTP_GetStageInfo hands Download to Run, which wraps it in Guard and starts
 * it on the owner. A refused or unusable reply throws inside the download; Guard logs that and
 * sees to it that `failed` is called.
 */
#include "stages/StageDownload.h"

#include "core/records/JsonConverter.h"
#include "core/state/Battles.h"
#include "net/ServerRequest.h"
#include "net/URLCommon.h"
#include "platform/Finally.h"
#include "platform/Log.h"
#include "platform/text/Numbers.h"
#include "platform/ui/Button.h"
#include "protocol/replies/Battles.h"
#include "stages/StageText.h"

namespace {

// A hero in two entries is listed twice; only 0, an ordinary hero, is left out.
std::vector<int> NamedHeroes(const Stage& stage) {
    std::vector<int> numbers;
    for (const SpawnEnemyInfo& entry : stage.SpawnEnemyInfos)
        if (entry.EnemyDetailNo != 0) numbers.push_back(entry.EnemyDetailNo);
    return numbers;
}

Routine Download(StageType type, int stageNo, std::function<void(const StageDownload::Result&)> done) {
    const ServerReply reply =
        co_await ServerRequest(URLCommon::URL_GetStageInfo, {{"stage_type", std::to_string(static_cast<int>(type))},
                                                             {"stage_no", std::to_string(stageNo)}})
            .Sent();
    StageDownload::Check(reply);
    StageDownload::Result result{StageText::ReadStage(reply[StageList::Stages]), reply[StageList::Victories]};
    StageDownload::Details details;
    // No monsters are asked for. `details` lives in this coroutine, so the reference stays valid
    // while GetDetails waits.
    co_await StageDownload::GetDetails({}, NamedHeroes(result.stage), details);
    StageDetails::AttachHeroes(result.stage.SpawnEnemyInfos, details.heroKinds, details.heroes);
    DataStorageHandler::SetLoadingBossBattleStageInfo(result.stage);
    // Reads the stage back, so that one which wasn't kept ends as a failure before `done` is
    // called.
    if (!DataStorageHandler::GetLoadingBossBattleStageInfo()) throw std::runtime_error("a number is out of range");
    done(result);
}

/// The button that leads to the stage is darker until then.
Routine Guard(Routine download, std::function<void()> failed, std::shared_ptr<void> /*button*/) {
    bool isDone = false;
    // Stands outside the try, so it runs after the fault is logged, and also when the coroutine is
    // destroyed while it waits. An exception from `done` counts as a failure, too.
    const Finally release([&] {
        if (!isDone && failed) failed();
    });
    try {
        co_await download;
        isDone = true;
    } catch (const std::exception& fault) {
        Log::Error("格式轉換錯誤：{}", fault.what());
    }
}

}  // namespace

void StageDownload::HTTP_GetStageInfo(Component& owner, StageType type, int stageNo,
                                      std::function<void(const Result&)> done, std::function<void()> failed) {
    Run(owner, Download(type, stageNo, std::move(done)), std::move(failed));
}

void StageDownload::Run(Component& owner, Routine download, std::function<void()> failed) {
    Button* button = Button::Clicked();
    // What Wait returns becomes a parameter of Guard and is held until that coroutine is gone;
    // without a button it is null.
    owner.Run(Guard(std::move(download), std::move(failed), button ? button->Wait() : nullptr));
}

void StageDownload::Check(const ServerReply& reply) {
    if (!reply.IsSuccess()) throw std::runtime_error(reply.Failure());
}

// The caller's `details` must outlive the coroutine. An empty list sends no request and leaves its
// part of `details` as it was.
Routine StageDownload::GetDetails(std::vector<int> monsters, std::vector<int> heroes, Details& details) {
    // Both run at the same time.
    std::optional<ServerRequest::Pending> monsterReply, heroReply;
    if (!monsters.empty())
        monsterReply =
            ServerRequest(URLCommon::URL_GetDetailMonsterInfo, {{"monster_id_array", Numbers::List(monsters)}}).Sent();
    if (!heroes.empty())
        heroReply = ServerRequest(URLCommon::URL_GetDetailEnemyInfo, {{"hero_id_array", Numbers::List(heroes)}}).Sent();
    if (monsterReply) {
        const ServerReply reply = co_await *monsterReply;
        // Throws before the heroes' reply is looked at, so a refusal for the monsters ends the
        // whole download.
        Check(reply);
        details.monsterKinds = StageDetails::ReadKinds(reply[Characters::Kinds]);
        details.monsters = JsonConverter::GetMonsterItemList(reply[Characters::Owned]);
    }
    if (heroReply) {
        const ServerReply reply = co_await *heroReply;
        Check(reply);
        details.heroKinds = StageDetails::ReadKinds(reply[Characters::Kinds]);
        details.heroes = JsonConverter::GetEnemyItemList(reply[Characters::Owned]);
    }
}
