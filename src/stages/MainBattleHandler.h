#pragma once

#include <functional>
#include <memory>
#include <string>

#include "combat/BattleRoster.h"
#include "core/records/Stage.h"
#include "platform/object/Event.h"

class SceneObject;

/// The referee of the main battle and the challenges. The player loses when no monster is left or the ruler falls, and
/// wins when the last wave is due and no hero is left.
class MainBattleHandler : public BattleRoster {
public:
    std::shared_ptr<Stage> LoadingStage;  ///< the one being fought
    std::vector<int> UsedTrapList;        ///< a trap's number each time it was used up
    bool IsWin = false;
    bool IsLose = false;
    bool IsFinalEnemySpawned = false;
    Ref<SceneObject> BossComeAnimation;

    /// The heroes are on their way.
    Event<> StageLoadedEvent;
    /// Raised once, with the seconds that a victory took; 0 is a defeat.
    Event<float> BattleDecided;

    /// That of the open scene, or none.
    static MainBattleHandler* Instance();

    ::GameStageMode Mode() const override { return ::GameStageMode::StageMode; }
    void LoadStage() override;
    void OnRulerFallen() override { SetStageLose(); }

    void SetStageWin();
    void SetStageLose();
    /// Announces a boss; nothing once the battle is decided.
    void SetBossComeAnimation(bool show);
    /// "5,2;7,1": each trap in the order of its first use, with how often it was used up.
    std::string GetUsedTrapListInfo() const;

    void OnStart() override;
    void OnFrame() override;

private:
    bool IsDecided() const { return IsWin || IsLose; }
    void Decide(float clearTime);
};
