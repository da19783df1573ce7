#pragma once

#include <array>
#include <filesystem>
#include <string_view>
#include <vector>

#include "platform/text/Table.h"
#include "server/tables/GameData.h"

/// One reader for each file of the game's data. They run in this order, so that a row that names something unknown is
/// refused where it stands.
namespace Server::Readers {

inline constexpr std::array<std::string_view, 5> kCharacterTypes = {"MELEE", "SPEED", "RANGED", "ANGEL", "DEMON"};

void ReadSkills(GameData& data, const std::filesystem::path& folder);
void ReadKinds(GameData& data, const std::filesystem::path& folder);
void ReadItems(GameData& data, const std::filesystem::path& folder);
void ReadDetails(GameData& data, const std::filesystem::path& folder);
void ReadStages(GameData& data, const std::filesystem::path& folder);
void ReadHeadHunts(GameData& data, const std::filesystem::path& folder);
void ReadIdleDungeon(GameData& data, const std::filesystem::path& folder);
void ReadRuler(GameData& data, const std::filesystem::path& folder);
void ReadMonsterCare(GameData& data, const std::filesystem::path& folder);
void ReadMissions(GameData& data, const std::filesystem::path& folder);
void ReadGrowth(GameData& data);
void ReadRivals(GameData& data, const std::filesystem::path& folder);
void ReadOrdeals(GameData& data, const std::filesystem::path& folder);
void ReadDraws(GameData& data, const std::filesystem::path& folder);
void ReadShop(GameData& data, const std::filesystem::path& folder);

/// A text and its translation, free of the characters that separate values in replies.
Text ReadText(const Table::Row& row, std::string_view column, std::string_view separators);

/// A number that is only a part of the cell.
int NumberIn(const Table::Row& row, std::string_view column, std::string_view text);
float DecimalIn(const Table::Row& row, std::string_view column, std::string_view text);

/// "13:20 99:5" as items with quantities. Every item must have a definition.
std::vector<ItemAmount> ReadAmounts(const Table::Row& row, std::string_view column, const GameData& data);

/// The skills of one column with the levels of another.
void ReadSkillList(const Table::Row& row, const GameData& data, std::vector<int>& skills, std::vector<int>& levels);

/// Adds a record under its key, or refuses the second row of the same key.
template <class Map>
void Add(Map& map, const typename Map::key_type& key, typename Map::mapped_type record, const Table::Row& row,
         std::string_view column) {
    if (!map.emplace(key, std::move(record)).second) row.Refuse(column, "stands in an earlier row too");
}

}  // namespace Server::Readers
