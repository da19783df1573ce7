/*
 * Reads the server's comma-separated lines into records. The two constructors log a line that is
 * empty or too short and keep the default values, whereas reading the day throws if a field is
 * missing.
 */
#include "modes/trial/TrialRecords.h"

#include "core/records/ReadEnum.h"
#include "platform/Log.h"
#include "platform/text/Split.h"

TrialStageClearInfo::TrialStageClearInfo(std::string_view line) {
    const auto fields = Split(line, ",");
    if (line.empty()) {
        Log::Error("TrialStageClearInfo string is null or empty.");
    } else if (fields.size() < 3) {
        Log::Error("TrialStageClearInfo string is not in the correct format.");
    } else {
        StageType = ReadEnum<TrialStageType>(fields[0]);
        StageNumber = Numbers::IntOr(fields[1]);
        ClearCheck = ReadEnum<::ClearCheck>(fields[2]);
    }
}

TrialDamageRewardInfo::TrialDamageRewardInfo(std::string_view line) {
    const auto fields = Split(line, ",");
    if (line.empty()) {
        Log::Error("DamageRewardInfo string is null or empty.");
    } else if (fields.size() < 6) {
        Log::Error("DamageRewardInfo string is not in the correct format.");
    } else {
        // The order of these pointers is the order of the fields in the line.
        int* const values[] = {&StageType, &StageNumber, &RewardID, &RewardDamage, &RewardItemID, &RewardItemQuantity};
        for (std::size_t i = 0; i < std::size(values); ++i) *values[i] = Numbers::IntOr(fields[i]);
    }
}

TrialDay TrialDay::Read(std::string_view text) {
    const auto fields = Split(text, ",");
    // Field 0, the kind, is skipped: "1,2,5000,3" gives stage 2, damage 5000 and 3 attempts.
    return {Numbers::IntOr(fields.at(1)), Numbers::IntOr(fields.at(2)), Numbers::IntOr(fields.at(3))};
}
