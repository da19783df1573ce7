#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <vector>

#include "protocol/CharacterType.h"

struct BaseData;

enum class TemplateState : std::int32_t {
    None,
    RecommandTemplate,
    EachTemplate,
    MeleeRangedTemplate,
    SpeedTemplate,
};

/// The rules by which the rows of a hero team fill themselves.
namespace TeamTemplates {

/// One entry for each hero that the player holds; all of a kind share one record.
using Heroes = std::vector<std::shared_ptr<BaseData>>;

inline constexpr int kRowLength = 5;

/// Front, middle and back: five hero numbers each, 0 for an empty place. A row without a value keeps its heroes.
struct Choice {
    std::array<std::optional<std::vector<int>>, 3> rows;
    /// For some row nobody was found.
    bool areHeroesMissing = false;
};

/// Rows of one fighting style each; nothing for RecommandTemplate.
Choice OfStyles(TemplateState style, const Heroes& heroes);

/// Against the defenders of a stage: the front row meets the small monsters, the others the boss. Without small
/// monsters the boss stands for them.
Choice AgainstStage(std::span<const CharacterType> smallMonsters, CharacterType boss, const Heroes& heroes);

/// Angels first, then the rarest; only for whoever can fill all rows.
Choice OfTheBest(const Heroes& heroes);

}  // namespace TeamTemplates
