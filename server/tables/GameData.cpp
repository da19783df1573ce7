#include "server/tables/GameData.h"

#include "platform/Folders.h"
#include "server/tables/Readers.h"

namespace Server {

GameData ReadGameData(const std::filesystem::path& folder) {
    GameData data;
    Readers::ReadSkills(data, folder);
    Readers::ReadKinds(data, folder);
    Readers::ReadItems(data, folder);
    Readers::ReadDetails(data, folder);
    Readers::ReadStages(data, folder);
    Readers::ReadHeadHunts(data, folder);
    Readers::ReadIdleDungeon(data, folder);
    Readers::ReadRuler(data, folder);
    Readers::ReadMonsterCare(data, folder);
    Readers::ReadShop(data, folder);
    Readers::ReadMissions(data, folder);
    // Costs stand beside the gains, in tables that the game reads too.
    Readers::ReadGrowth(data, Folders::Assets() / "tables");
    Readers::ReadRivals(data, folder);
    Readers::ReadOrdeals(data, folder);
    Readers::ReadDraws(data, folder, Folders::Assets() / "tables");
    Readers::ReadMerges(data, Folders::Assets() / "tables");
    return data;
}

}  // namespace Server
