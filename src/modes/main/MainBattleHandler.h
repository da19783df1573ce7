#pragma once

#include <functional>
#include <memory>
#include <string>

#include "combat/BattleRoster.h"
#include "core/records/Stage.h"

class SceneObject;

/// The referee of the main battle and the challenges. The player loses when no monster is left or the ruler falls, and
/// wins when the last wave is due and no hero is left.
class MainBattleHandler : public BattleRoster {
public:
    std::shared_ptr<Stage> LoadingStage;  ///< the one being fought
    Ref<SceneObject> BossComeAnimation;

    /// That of the open scene, or none.
    static MainBattleHandler* Instance();

    ::GameStageMode Mode() const override { return ::GameStageMode::StageMode; }
    void LoadStage() override;
    void OnRulerFallen() override {
        if (!IsDecided()) SetStageLose();
    }
    std::string TimeText() const override;

    /// The result goes to the server; `action` runs when it has been applied.
    void SetStageWin(std::function<void()> action = {}, float TimeScale = 1);
    void SetStageLose(std::function<void()> action = {}, float TimeScale = 1);
    /// Announces a boss; nothing once the battle is decided.
    void SetBossComeAnimation(bool show);

    void OnStart() override;
    void OnFrame() override;

protected:
    std::optional<ServerRequest> Defeat() const override;

private:
    void Decide(float clearTime, std::function<void()> action, float timeScale);
};
