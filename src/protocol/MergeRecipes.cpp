/*
 * Reads the merge recipes once, on first use, and hands out all of them or those of one monster.
 * Each row passes through ReadRecipe, which looks up its monsters in Kinds, so the table of
 * monsters gets loaded along the way.
 */
#include "protocol/MergeRecipes.h"

#include "platform/Folders.h"
#include "platform/text/Table.h"
#include "protocol/Kinds.h"

namespace {

MonsterMergeData ReadRecipe(const Table::Row& row) {
    const auto kind = [&row](std::string_view column) {
        const int number = row.Whole(column, 1, 999);
        // A number within the range can still belong to no monster, so it is looked up as well.
        if (!Kinds::Monsters().contains(number)) row.Refuse(column, "is no monster");
        return number;
    };
    MonsterMergeData recipe{.MonsterNo = kind("MonsterNo"), .NewMonsterNo = kind("NewMonsterNo")};
    // The quantity may only be 1, as a merge takes one monster of each kind.
    recipe.NeedMonsterItems = {{kind("NeedMonsterNo"), row.Whole("NeedMonsterQuantity", 1, 1)}};
    // The second ingredient is optional; its quantity is read only if its number is there.
    if (!row.Text("NeedMonsterNo2").empty())
        recipe.NeedMonsterItems.push_back({kind("NeedMonsterNo2"), row.Whole("NeedMonsterQuantity2", 1, 1)});
    return recipe;
}

}  // namespace

const std::vector<MonsterMergeData>& MergeRecipes::All() {
    static const auto all = [] {
        std::vector<MonsterMergeData> recipes;
        for (const Table::Row& row : Table(Folders::Assets() / "tables/monster-merge.csv", ','))
            recipes.push_back(ReadRecipe(row));
        return recipes;
    }();
    return all;
}

std::vector<MonsterMergeData> MergeRecipes::Of(int monsterNo) {
    // Works on a copy, since All hands out the shared list. A monster without recipes gets an
    // empty list.
    std::vector<MonsterMergeData> recipes = All();
    std::erase_if(recipes, [monsterNo](const MonsterMergeData& recipe) { return recipe.MonsterNo != monsterNo; });
    return recipes;
}
