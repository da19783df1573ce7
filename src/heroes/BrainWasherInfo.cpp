/*
 * Builds the list of brain washers from a table, joining each row with the base data of its
 * monster and a text for its style.
 */
#include "heroes/BrainWasherInfo.h"

#include "core/BaseDataLoadingHandler.h"
#include "platform/Folders.h"
#include "platform/text/Table.h"
#include "platform/text/Terms.h"

namespace {

constexpr int kHighestMonster = 999;
constexpr float kLongestHours = 100;

const char* EffectTerm(CharacterType style) {
    switch (style) {
        case CharacterType::MELEE:
            return "BrainWash/Melee";
        case CharacterType::SPEED:
            return "BrainWash/Speed";
        case CharacterType::RANGED:
            return "BrainWash/Ranged";
        default:
            // Every style without a text of its own ends here, not just DEMON.
            return "BrainWash/Demon";
    }
}

}  // namespace

std::vector<BrainWasherInfo> BrainWasherInfo::All() {
    std::vector<BrainWasherInfo> washers;
    for (const Table::Row& row : Table(Folders::Assets() / "tables/brain-washers.tsv")) {
        // Fetched before the entry is built, because the style in the base data picks the effect
        // text.
        const auto kind =
            BaseDataLoadingHandler::Instance()->GetMonsterBaseData(row.Whole("Monster", 1, kHighestMonster));
        washers.push_back({kind, Terms::Find(EffectTerm(kind->CharacterType)), row.Decimal("Hours", 0, kLongestHours)});
    }
    return washers;
}
