#pragma once

#include <map>
#include <vector>

/// What game and server both have to know of the kinds of fighters: which numbers there are, and the skills that each
/// brings along. Read from assets/tables/monsters.tsv and heroes.tsv.
namespace Kinds {

struct Skills {
    std::vector<int> numbers;
    std::vector<int> levels;      // one for each of them
    std::vector<int> asServants;  // what monsters can do instead that come from nobody's bag
};

const std::map<int, Skills>& Monsters();
const std::map<int, Skills>& Heroes();
/// None for an unknown number.
Skills Find(const std::map<int, Skills>& kinds, int number);

}  // namespace Kinds
