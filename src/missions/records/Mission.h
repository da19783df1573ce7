#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "missions/records/MissionFields.h"
#include "rewards/Grant.h"

struct MissionReward {
    MissionRewardType Type{};
    /// An item number, or "14-15-16" for one of these.
    std::string ID;
    int Quantity = 0;
};

/// One line of a list of missions.
struct Mission {
    std::string Text;
    /// What a claim sends; follows from the list that the mission stands in.
    ::BonusType BonusType{};
    int BonusID = 0;
    int BonusValue = 0;
    int NowValue = 0;
    MissionReward Reward;
    RewardGetCheck GetCheck{};
    SceneID MoveSceneID{};

    Mission() = default;
    /// Fields with "," between them. What makes no sense reads as 0; a text of the wrong length is logged and gives an
    /// empty record.
    explicit Mission(std::string_view text);
};

/// A mission of the beginner's week, or a step of its star rewards.
struct BeginnerMission {
    std::string Text;
    ::BonusType Type{};
    int BonusID = 0;
    /// 10 and the day: 11 to 17.
    int BonusType = 0;
    int BonusValue = 0;
    int NowValue = 0;
    /// Missions give stars first, and then what they show.
    MissionReward Reward;
    MissionReward Reward2{.ID = "-1", .Quantity = -1};
    RewardGetCheck GetCheck{};
    SceneID MoveSceneID{};

    BeginnerMission() = default;
    explicit BeginnerMission(std::string_view text);

    int Day() const { return BonusType - 10; }
};

namespace MissionLists {

/// Records with ";" between them.
template <class Record>
std::vector<Record> Read(std::string_view text, BonusType type);

/// What can be claimed comes first, what was claimed last.
template <class Record>
std::vector<Record> Sorted(const std::vector<Record>& missions);

template <class Record>
const Record* Find(const std::vector<Record>& missions, int bonusId) {
    for (const Record& mission : missions)
        if (mission.BonusID == bonusId) return &mission;
    return nullptr;
}

template <class Record>
bool HasClaimable(const std::vector<Record>& missions) {
    for (const Record& mission : missions)
        if (mission.GetCheck == RewardGetCheck::Claimable) return true;
    return false;
}

}  // namespace MissionLists
