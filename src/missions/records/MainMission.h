#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "missions/records/MissionFields.h"
#include "rewards/Grant.h"

/// What a main mission was about, for who wants to follow it up.
enum class RewardGetAction {
    None,
    DiamondGacha,
    OpenPatrol,
    PutTrap,
    OpenOnlineMode,
    OpenBattleScene,
    OpenChallengeMode,
    OpenFloor2,
    OpenFloor3,
};

/// One step of the main missions, or the bonus of a summoning level.
struct MainMission {
    std::string Text;
    int BonusID = 0;
    int BonusValue = 0;
    int NowValue = 0;
    MissionRewardType RewardType{};
    std::string RewardID;
    int RewardQuantity = 0;
    RewardGetCheck GetCheck{};
    SceneID MoveSceneID{};
    ::RewardGetAction RewardGetAction{};

    MainMission() = default;
    /// Fields with "," between them. What isn't a number reads as 0; a text of the wrong length is logged and gives an
    /// empty record.
    explicit MainMission(std::string_view text);

    /// Records with ";" between them.
    static std::vector<MainMission> ReadList(std::string_view text);
};
