#pragma once

#include <string_view>
#include <vector>

/// How a monster becomes another one: it takes up monsters of other kinds.
struct MonsterMergeData {
    struct NeedMonsterItem {
        int NeedMonsterNo = 0;
        int NeedMonsterQuantity = 0;
    };

    int MonsterNo = 0;
    std::vector<NeedMonsterItem> NeedMonsterItems;
    int NewMonsterNo = 0;

    /// The kind, pairs of needed kind and quantity, and the new kind. Without any pair it is no recipe.
    explicit MonsterMergeData(const std::vector<std::string_view>& row);
};

namespace MergeRecipes {

/// From a text with a recipe on each line after the first.
std::vector<MonsterMergeData> Read(std::string_view text);
/// Those of assets/tables/monster-merge.csv for one kind.
std::vector<MonsterMergeData> Of(int monsterNo);

}  // namespace MergeRecipes
