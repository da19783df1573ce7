/*
 * Builds the whole GameData by handing one object to each reader in turn. Monsters and heroes come
 * from a folder of their own, by default the tables among the assets; merge recipes come from the
 * protocol's code.
 */
#include "server/tables/GameData.h"

#include "platform/Folders.h"
#include "server/tables/Readers.h"

namespace Server {

GameData ReadGameData(const std::filesystem::path& folder) {
    return ReadGameData(folder, Folders::Assets() / "tables");
}

// The data is local until the end, so a reader that throws leaves the caller no half-filled
// tables.
GameData ReadGameData(const std::filesystem::path& folder, const std::filesystem::path& shared) {
    GameData data;
    Readers::ReadSkills(data, folder);
    Readers::ReadKinds(data, shared);
    Readers::ReadItems(data, folder);
    Readers::ReadDetails(data, folder);
    Readers::ReadStages(data, folder);
    Readers::ReadHeadHunts(data, folder);
    Readers::ReadIdleDungeon(data, folder);
    Readers::ReadRuler(data, folder);
    Readers::ReadMonsterCare(data, folder);
    Readers::ReadShop(data, folder);
    Readers::ReadMissions(data, folder);
    Readers::ReadGrowth(data);
    Readers::ReadRivals(data, folder);
    Readers::ReadOrdeals(data, folder);
    Readers::ReadDraws(data, folder);
    data.merges = MergeRecipes::All();
    return data;
}

}  // namespace Server
