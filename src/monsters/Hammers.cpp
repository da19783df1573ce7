/*
 * Gives each hammer's skill by item number, and a personality's name from the item's own.
 */
#include "monsters/Hammers.h"

#include <array>

#include "core/state/Items.h"
#include "platform/text/Terms.h"
#include "protocol/ItemNumbers.h"

namespace {

// Entry n belongs to item kFirstHammer + n, so the order must follow the item numbers up to
// kLastHammer.
constexpr std::array kSkills = {56, 57, 58, 59, 60, 61, 62, 63, 64, 65, 96, 97, 98, 101, 102};

}  // namespace

int Hammers::SkillOf(int item) {
    return item >= ItemNumbers::kFirstHammer && item <= ItemNumbers::kLastHammer
               ? kSkills[static_cast<std::size_t>(item - ItemNumbers::kFirstHammer)]
               : 0;
}

std::string Hammers::PersonalityName(int item) {
    std::string name = DataStorageHandler::GetItemInfo(item).InventoryName;
    const std::string& hammer = Terms::Find("MonsterInfoScene/HammerInName");
    // A name without the word stays whole.
    if (const auto place = name.find(hammer); place != std::string::npos) name.erase(place, hammer.size());
    return name;
}
