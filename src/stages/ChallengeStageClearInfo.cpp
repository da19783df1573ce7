/*
 * Turns one comma-separated line about a challenge stage into a record, or logs why it can't and
 * leaves the defaults.
 */
#include "stages/ChallengeStageClearInfo.h"

#include "core/records/ReadEnum.h"
#include "platform/Log.h"
#include "platform/text/Split.h"

ChallengeStageClearInfo::ChallengeStageClearInfo(std::string_view line) {
    const auto fields = Split(line, ",");
    if (line.empty()) {
        Log::Error("ChallengeStageClearInfo string is null or empty.");
    } else if (fields.size() < 7) {
        Log::Error("ChallengeStageClearInfo string is not in the correct format.");
    } else {
        // The "::" picks the enum, since the member of the same name hides it here. Fields after
        // the seventh are ignored.
        StageType = ReadEnum<::StageType>(fields[0]);
        StageNo = Numbers::IntOr(fields[1]);
        ClearCheck = ReadEnum<::ClearCheck>(fields[2]);
        ItemID1 = Numbers::IntOr(fields[3]);
        ItemQuantity1 = Numbers::IntOr(fields[4]);
        ItemID2 = Numbers::IntOr(fields[5]);
        ItemQuantity2 = Numbers::IntOr(fields[6]);
    }
}
