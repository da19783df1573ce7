#pragma once

#include <string_view>

struct BaseData;

/// What a monster's measures are called, as terms.
namespace MonsterWords {

std::string_view AttackSpeed(const BaseData& kind);
std::string_view AttackRange(const BaseData& kind);
std::string_view SearchRange(const BaseData& kind);
std::string_view RunSpeed(const BaseData& kind);

}  // namespace MonsterWords
