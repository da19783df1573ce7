#pragma once

#include <functional>

#include "core/records/Stage.h"
#include "platform/object/Component.h"
#include "stages/StageDetails.h"

class ServerReply;

/// Gets a stage of the main battle or of a challenge, with the heroes that have a name of their own, and keeps it as
/// the one that the next battle plays.
namespace StageDownload {

struct Result {
    Stage stage;
    /// What the first victory brings: item numbers and quantities, as the server lists them.
    std::string clearInfo;
};

/// `done` is called when everything is there, `failed` when something can't be had or read, or the player looks
/// elsewhere before it is there.
void HTTP_GetStageInfo(Component& owner, StageType type, int stageNo, std::function<void(const Result&)> done,
                       std::function<void()> failed = {});

// What the downloads of all modes are made of.

/// Whatever the download throws is logged and counts as a failure.
void Run(Component& owner, Routine download, std::function<void()> failed);
/// Throws when the server has refused.
void Check(const ServerReply& reply);

/// Characters with records of their own.
struct Details {
    StageDetails::Kinds monsterKinds;
    std::vector<std::shared_ptr<MonsterItem>> monsters;
    StageDetails::Kinds heroKinds;
    std::vector<std::shared_ptr<EnemyItem>> heroes;
};
Routine GetDetails(std::vector<int> monsters, std::vector<int> heroes, Details& details);

}  // namespace StageDownload
