/*
 * Reads mission lists from text and orders them for display. Read splits the text into records,
 * whose constructors check the field count before reading by position, and then stamps each with
 * the type of its list. Sorted copies such a list by what can be claimed. Both are templates that
 * serve ordinary and beginner missions.
 */
#include "missions/records/Mission.h"

#include <algorithm>

#include "core/records/ReadEnum.h"
#include "platform/Log.h"
#include "platform/text/Split.h"

namespace {

using Fields = std::vector<std::string_view>;

constexpr std::size_t kMission = 9;
constexpr std::size_t kBeginnerShort = 10, kBeginnerLong = 13;

// Takes three fields from position `at` on; the caller must have checked that they exist.
MissionReward ReadReward(const Fields& fields, std::size_t at) {
    return {ReadEnum<MissionRewardType>(fields[at]), std::string(fields[at + 1]), Numbers::IntOr(fields[at + 2])};
}

// The overloads let Read treat both records alike: in a BeginnerMission the name BonusType is
// taken by the day's number, so the list's type goes into Type.
void SetType(Mission& mission, BonusType type) {
    mission.BonusType = type;
}
void SetType(BeginnerMission& mission, BonusType type) {
    mission.Type = type;
}

}  // namespace

Mission::Mission(std::string_view text) {
    const Fields fields = Split(text, ",");
    if (text.empty()) {
        Log::Error("Mission string is null or empty.");
    } else if (fields.size() < kMission) {
        Log::Error("Mission string is not in the correct format.");
    } else {
        Text = fields[0];
        BonusID = Numbers::IntOr(fields[1]);
        BonusValue = Numbers::IntOr(fields[2]);
        NowValue = Numbers::IntOr(fields[3]);
        Reward = ReadReward(fields, 4);
        GetCheck = ReadEnum<RewardGetCheck>(fields[7]);
        MoveSceneID = ReadEnum<SceneID>(fields[8]);
    }
}

BeginnerMission::BeginnerMission(std::string_view text) {
    const Fields fields = Split(text, ",");
    // The long form has a second reward in fields 8 to 10, which moves the check from 8 to 11 and
    // the scene from 9 to 12.
    const bool isLong = fields.size() >= kBeginnerLong;
    if (text.empty()) {
        Log::Error("BeginnerMission string is null or empty.");
    } else if (!isLong && fields.size() != kBeginnerShort) {
        Log::Error("BeginnerMission string is not in the correct format.");
    } else {
        Text = fields[0];
        BonusID = Numbers::IntOr(fields[1]);
        BonusType = Numbers::IntOr(fields[2]);
        BonusValue = Numbers::IntOr(fields[3]);
        NowValue = Numbers::IntOr(fields[4]);
        Reward = ReadReward(fields, 5);
        // In the short form Reward2 keeps its defaults, ID "-1" and quantity -1.
        if (isLong) Reward2 = ReadReward(fields, 8);
        GetCheck = ReadEnum<RewardGetCheck>(fields[isLong ? 11 : 8]);
        MoveSceneID = ReadEnum<SceneID>(fields[isLong ? 12 : 9]);
    }
}

template <class Record>
std::vector<Record> MissionLists::Read(std::string_view text, BonusType type) {
    std::vector<Record> missions;
    for (const std::string_view entry : Split(text, ";")) SetType(missions.emplace_back(entry), type);
    return missions;
}

template <class Record>
std::vector<Record> MissionLists::Sorted(const std::vector<Record>& missions) {
    constexpr RewardGetCheck kOrder[] = {RewardGetCheck::Claimable, RewardGetCheck::Unachieved,
                                         RewardGetCheck::Claimed};
    std::vector<Record> sorted;
    // One pass for each state keeps the given order within a state: claimed A, claimable B,
    // unachieved C, claimable D become B, D, C, A.
    for (const RewardGetCheck check : kOrder)
        std::ranges::copy_if(missions, std::back_inserter(sorted),
                             [check](const Record& mission) { return mission.GetCheck == check; });
    return sorted;
}

// The template bodies stand in this source file, so each record type used elsewhere must be
// instantiated here, or linking fails.
template std::vector<Mission> MissionLists::Read(std::string_view, BonusType);
template std::vector<BeginnerMission> MissionLists::Read(std::string_view, BonusType);
template std::vector<Mission> MissionLists::Sorted(const std::vector<Mission>&);
template std::vector<BeginnerMission> MissionLists::Sorted(const std::vector<BeginnerMission>&);
