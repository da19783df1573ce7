#pragma once

#include <string>
#include <string_view>

#include "server/requests/Form.h"
#include "server/requests/Reply.h"
#include "server/state/Player.h"

namespace Server {

struct Call;

/// What counts the battles that have ended without a payment: of lives, or of a hunting ticket; and the lists of
/// opponents that came without their diamonds.
inline constexpr std::string_view kUnpaidBattles = "unpaid battles", kUnpaidHunts = "unpaid hunts",
                                  kUnpaidLists = "unpaid lists";

/// The payment comes first, with a request of its own, so that one battle or list may follow, on whatever day.
void NotePayment(Player& player, std::string_view unpaid);
/// Refuses what wasn't paid for.
void CheckPaid(Call& call, std::string_view unpaid);
/// The last payment still waits for its battle, since the game has never heard of it. It isn't made twice.
bool IsPaid(const Call& call, std::string_view unpaid);
/// Whoever fetches the dungeon to another device in the middle of a battle doesn't begin it again for nothing.
void EndBattles(Database& database, Player& player);

/// What a battle is worth, and how it has ended.
struct BattlePay {
    int coins = 0, experience = 0;
    bool hasWon = false;
    float fallen = 0;  ///< the part of the foes that fell, from 0 to 1
};

/// The seconds that a victory took; 0 after a defeat.
float ReadClearTime(const Form& form);

/// Pays coins and experience on top of what was already given, and answers as every battle does: six fields with all
/// gains and totals, then two of the battle's own. A lost battle pays half of what the fallen would be worth.
Reply PayForBattle(Player& player, Gains gains, const BattlePay& pay, const std::string& seventh,
                   const std::string& eighth);

}  // namespace Server
