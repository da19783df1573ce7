/*
 * Lets two players meet on one server: Grim raids Sooty, who changes something meanwhile and then
 * finds the raid in the history. Each side runs a game of its own, and Tell and Hear keep them in
 * step. The messages go in a fixed order: the server's address, the victim's id, the beginning of
 * the raid, the change, the winner's id and the end of reading. Leaving one out would make the
 * other side wait.
 */
#include <gmock/gmock.h>

#include "core/DataStorageHandler.h"
#include "core/records/GameStageMode.h"
#include "flow/HubReturn.h"
#include "flow/UserName.h"
#include "modes/attack/AttackOtherDruvanHandler.h"
#include "modes/attack/PlayerInfoList.h"
#include "modes/attack/PvPHistoryInfo.h"
#include "play/GrownRuler.h"
#include "play/NewPlayer.h"
#include "play/OtherDevice.h"
#include "rooms/SendLayout.h"
#include "server/GameServer.h"
#include "wallet/CurrencyManager.h"
#include "wallet/GetItemHandler.h"

using namespace DataStorageHandler;

namespace {

/// With a name, one monster that defends the ruler, and raids.
void Settle(Player& player, const std::string& name) {
    NewPlayer::Prepare(player);
    SetHasUnlockBattleScene();
    SetHasUnlockPvP();
    auto& owner = Scenes::Root().AddChild("Owner").Add<GetItemHandler>();
    WinStages(player, owner, 10);
    // The monster is placed before the layout is sent, so that the server hears of a ruler who is
    // defended.
    NewPlayer::PlaceMonster();
    SendLayout(owner, GameStageMode::StageMode, [] {});
    UserName::Change(owner, name, [] {});
    player.Frames(5);
}

void OpenRaids(Player& player) {
    // Has to be set before the scene is opened, which then shows the opponents.
    HubReturn::isPvpUIBackBtnPressed = true;
    player.GoTo("BattleScene");
    player.WaitForShown("Opponents");
    player.Seconds(1);
}

template <class Entry>
Entry* Find(const std::string& user) {
    // Looks only at entries that are shown, and gives null when the user isn't among them.
    const auto entries = Scenes::FindShown<Entry>();
    const auto found = std::ranges::find(entries, user, &Entry::UserID);
    return found == entries.end() ? nullptr : *found;
}

}  // namespace

/// Two whole games on one server.
TEST(Neighbours, OneRaidsTheOtherWhoBuildsMeanwhileAndReadsOfIt) {
    OtherDevice neighbour([](OtherDevice& raider) {
        Player player("Showroom", raider.Hear());
        Settle(player, "Sooty");
        raider.Tell(GetUserID());
        raider.Hear();  // the raid has begun
        // Changes the victim's belongings while the raid is going on, which must not disturb its
        // result.
        Scenes::Root().AddChild("Builder").Add<GetItemHandler>().PHP_SetItem(200, 1);
        player.Frames(5);
        raider.Tell("built");
        const std::string winner = raider.Hear();
        OpenRaids(player);
        player.Tap("OpenHistory");
        player.Seconds(1);
        const auto* visit = Find<PvPHistoryInfo>(winner);
        ASSERT_TRUE(visit);
        EXPECT_EQ(visit->Name->text, "Grim");
        EXPECT_TRUE(visit->ChallengeBtn->IsShown());
        raider.Tell("read");
    });
    Player player("Showroom", true);
    // The other side waits for this address before it creates its player, so both games use the
    // server that belongs to this one.
    neighbour.Tell(player.Server().Address());
    const std::string victim = neighbour.Hear();
    Settle(player, "Grim");
    for (const int hero : {1, 2, 3, 5, 7, 9, 17, 22, 29, 33, 32}) SetNewEnemyQuantity(hero, 3);
    Scenes::Root().AddChild("Gifts").Add<GetItemHandler>().PHP_SetItem(25, 5);
    OpenRaids(player);
    auto* opponent = Find<PlayerInfoList>(victim);
    ASSERT_TRUE(opponent);
    opponent->Btn_ChooseThisPlayer();
    player.WaitForShown("GoRaiding");
    player.Tap("GoRaiding");
    player.WaitForScene("GameScene_AttackOtherDruvan");
    player.Seconds(1);
    player.Tap("FillTeam");
    player.Tap("BestTeam");
    player.Tap("Start");
    player.Seconds(1);
    neighbour.Tell("begun");
    neighbour.Hear();
    // Read before the end is awaited, since the reward of 15 is counted from here.
    const int diamonds = CurrencyManager::Instance()->GetDiamond();
    player.WaitFor([] { return AttackOtherDruvanHandler::Instance()->IsDecided(); }, "the end", 100);
    EXPECT_TRUE(AttackOtherDruvanHandler::Instance()->IsWin);
    player.WaitForShown("Ok");
    EXPECT_EQ(CurrencyManager::Instance()->GetDiamond(), diamonds + 15) << "for the ruler's floor";
    neighbour.Tell(GetUserID());
    // Waits until the history has been read. The server goes with this player, and must last until
    // then.
    neighbour.Hear();
}
