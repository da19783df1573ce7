/*
 * Parses merge recipes from comma-separated text and hands out those of one kind. The table is
 * read once, at the first request; each call filters its own copy.
 */
#include "monsters/MergeRecipes.h"

#include <fstream>
#include <iterator>

#include "platform/Folders.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"

MonsterMergeData::MonsterMergeData(const std::vector<std::string_view>& row) {
    // Returning early leaves the needs empty, and by that Read knows to drop the row.
    if (row.size() < 2 || row[1].empty()) return;
    MonsterNo = Numbers::Int(row.front());
    // Stopping two short of the end keeps the new kind out of the pairs: "1,5,20,9" gives 20 of
    // kind 5, then 9 as the new kind.
    for (std::size_t i = 1; i + 2 < row.size(); i += 2) {
        if (!row[i].empty() && !row[i + 1].empty())
            NeedMonsterItems.push_back({Numbers::Int(row[i]), Numbers::Int(row[i + 1])});
    }
    NewMonsterNo = Numbers::Int(row.back());
}

std::vector<MonsterMergeData> MergeRecipes::Read(std::string_view text) {
    std::vector<MonsterMergeData> recipes;
    const auto lines = Split(text, "\n");
    for (std::size_t i = 1; i < lines.size(); ++i) {
        MonsterMergeData recipe(Split(lines[i], ","));
        if (!recipe.NeedMonsterItems.empty()) recipes.push_back(std::move(recipe));
    }
    return recipes;
}

std::vector<MonsterMergeData> MergeRecipes::Of(int monsterNo) {
    static const auto all = [] {
        std::ifstream file(Folders::Assets() / "tables/monster-merge.csv");
        return Read(std::string{std::istreambuf_iterator<char>(file), {}});
    }();
    std::vector<MonsterMergeData> recipes = all;
    std::erase_if(recipes, [monsterNo](const MonsterMergeData& recipe) { return recipe.MonsterNo != monsterNo; });
    return recipes;
}
