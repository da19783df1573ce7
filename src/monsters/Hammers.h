#pragma once

#include <string>

/// Every hammer beats one personality into a monster: a skill that takes the place of its third one.
namespace Hammers {

/// 0 for what is no hammer.
int SkillOf(int item);
/// The item's name without the word for a hammer.
std::string PersonalityName(int item);

}  // namespace Hammers
