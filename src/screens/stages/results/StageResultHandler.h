#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/SingletonTool.h"
#include "core/records/Stage.h"
#include "net/ServerRequest.h"
#include "rewards/Grant.h"

class StageResultPopup;

/// Reports how a stage of the main battle, a challenge or a robbery has ended, stores what it has brought and opens the
/// result screen.
class StageResultHandler : public SingletonTool<StageResultHandler> {
public:
    Ref<::StageResultPopup> StageResultPopup;

    /// `clearTime` in seconds; 0 is a defeat. A scene reports one result. `action` runs when its reply has been
    /// applied, also for a later call.
    void PHP_GetStageResult(StageType stageType, int stage_no, float clear_time,
                            const std::vector<int>& defeated_enemies_id_list, const std::string& trap_list,
                            std::function<void()> action = {});

    /// What tells the server of a defeat when the player has left, where nobody looks at the result.
    static ServerRequest Defeat(const Stage& stage, const std::vector<int>& defeated_enemies_id_list,
                                const std::string& trap_list);

    // On the result screen
    void Btn_GetRewardItem();
    void Btn_GoToImproveTalent();
    void Btn_GoToImproveMonster();
    void Btn_GoToGacha();

private:
    struct Battle {
        StageType type{};
        int number = 0;
        bool isWon = false;
    };

    void ShowResult(const Battle& battle);
    void RunActions();

    bool isSubmitted = false;
    bool isAnswered = false;
    std::vector<std::function<void()>> actions;
    Grant rewards;
};
