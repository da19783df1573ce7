/*
 * Turns the server's text into main mission records, checking the number of fields before any is
 * read.
 */
#include "missions/records/MainMission.h"

#include "core/records/ReadEnum.h"
#include "platform/Log.h"
#include "platform/text/Split.h"

namespace {

constexpr std::size_t kShort = 8, kLong = 10;

}  // namespace

MainMission::MainMission(std::string_view text) {
    if (text.empty()) {
        Log::Error("MainMission string is null or empty.");
        return;
    }
    const auto fields = Split(text, ",");
    // Exactly 8 fields, or 10 and more. Nine are refused, since the last two come only as a pair.
    if (fields.size() != kShort && fields.size() < kLong) {
        Log::Error("MainMission string is not in the correct format.");
        return;
    }
    Text = fields[0];
    BonusID = Numbers::IntOr(fields[1]);
    BonusValue = Numbers::IntOr(fields[2]);
    NowValue = Numbers::IntOr(fields[3]);
    RewardType = ReadEnum<MissionRewardType>(fields[4]);
    RewardID = fields[5];
    RewardQuantity = Numbers::IntOr(fields[6]);
    GetCheck = ReadEnum<RewardGetCheck>(fields[7]);
    if (fields.size() < kLong) return;
    MoveSceneID = ReadEnum<SceneID>(fields[8]);
    // The member hides the enum of the same name, hence the leading colons.
    RewardGetAction = ReadEnum<::RewardGetAction>(fields[9]);
}

std::vector<MainMission> MainMission::ReadList(std::string_view text) {
    std::vector<MainMission> missions;
    // A malformed entry still adds an empty record, so the list doesn't close up over it.
    for (const std::string_view entry : Split(text, ";")) missions.emplace_back(entry);
    return missions;
}
