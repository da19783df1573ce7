#pragma once

#include <vector>

/// How a monster becomes another one: it takes up monsters of other kinds, one of each.
struct MonsterMergeData {
    struct NeedMonsterItem {
        int NeedMonsterNo = 0;
        int NeedMonsterQuantity = 0;
    };

    int MonsterNo = 0;
    std::vector<NeedMonsterItem> NeedMonsterItems;
    int NewMonsterNo = 0;
};

/// As they stand in assets/tables/monster-merge.csv.
namespace MergeRecipes {

const std::vector<MonsterMergeData>& All();
std::vector<MonsterMergeData> Of(int monsterNo);

}  // namespace MergeRecipes
