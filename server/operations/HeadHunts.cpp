/*
 * Lists the stages of the head hunts with their difficulties and settles a hunt that has been
 * fought. A result passes through fixed steps: the stage must be open and the hunt paid, the
 * fallen defenders are matched against the stage, and the fallen heroes leave the player. After
 * that a victory is noted, the loot is drawn and PayForBattle makes the reply. The victory noted
 * here is what OpenHunt later reads to admit the next level.
 */
#include <fmt/format.h>

#include <algorithm>

#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "protocol/ItemNumbers.h"
#include "server/World.h"
#include "server/operations/BattlePay.h"
#include "server/operations/FallenHeroes.h"
#include "server/operations/Lists.h"
#include "server/operations/Operations.h"
#include "server/operations/ReplyTexts.h"
#include "server/requests/Refusal.h"
#include "server/state/Amounts.h"
#include "server/state/Dice.h"
#include "server/state/Player.h"

namespace Server {

namespace {

/// The map shows every stage once; its difficulties follow when it is entered.
Reply GetHeadHuntStageInfo(Call& call) {
    std::vector<std::string> stages;
    for (const auto& [key, hunt] : call.world.data.headHunts)
        if (hunt.level == 1) stages.push_back(HeadHuntText(hunt));
    return {fmt::format("{}", fmt::join(stages, "@"))};
}

Reply GetHeadHuntStageDetail(Call& call) {
    const int stage = call.form.Number("stage_no");
    std::vector<std::string> levels;
    // An event stage is found with type 1 and an ordinary one with 0; a stage asked for with the
    // wrong type yields no levels and is refused.
    for (const auto& [key, hunt] : call.world.data.headHunts)
        if (hunt.stage == stage && int{hunt.isEvent} == call.form.Number("stage_type"))
            levels.push_back(HeadHuntText(hunt));
    if (levels.empty()) throw Refusal("no such stage");
    return {fmt::format("{}", fmt::join(levels, "@"))};
}

// The reference points into the world's own table, so nothing is copied.
const HeadHunt& OpenHunt(const Call& call) {
    const int stage = call.form.Number("stage_no"), level = call.form.Number("stage_level");
    const auto found = call.world.data.headHunts.find({stage, level});
    if (found == call.world.data.headHunts.end()) throw Refusal("no such stage");
    // Besides the ruler's level, the level may be at most one above the highest won on this stage:
    // after a victory on level 1, level 2 is open and 3 is refused. Victories are kept under
    // kHeadHuntVictories plus the stage number.
    if (call.player.account.level < found->second.rulerLevel ||
        level > call.player.HighestVictory(kHeadHuntVictories + stage) + 1)
        throw Refusal("the stage isn't open yet");
    return found->second;
}

/// The stage's defenders among the monsters that fell, given as "floor,number;…". What they had summoned counts for
/// nothing.
std::vector<const Defender*> Fallen(const HeadHunt& hunt, const std::string& list) {
    // Both lists hold pointers into hunt.defenders, so the result is good for as long as the hunt
    // is.
    std::vector<const Defender*> standing, fallen;
    for (const Defender& each : hunt.defenders) standing.push_back(&each);
    for (const auto entry : SplitFilled(std::string_view(list), ";")) {
        const auto fields = Split(entry, ",");
        const auto floor = Numbers::TryInt(fields.front()), monster = Numbers::TryInt(fields.back());
        // The number of fields is tested too, because in an entry like "7" front and back are the
        // same field and both parse.
        if (fields.size() != 2 || !floor || !monster) throw Refusal("malformed list");
        const auto found = std::ranges::find_if(
            standing, [&](const Defender* each) { return each->floor == *floor && each->monster == *monster; });
        if (found == standing.end()) continue;
        fallen.push_back(*found);
        // A defender that is matched can't be matched again: if two of a kind stand on a floor, a
        // third entry for them finds nobody.
        standing.erase(found);
    }
    return fallen;
}

Reply GetHeadHuntStageResult(Call& call) {
    Player& player = call.player;
    const HeadHunt& hunt = OpenHunt(call);
    // Comes before the steps that change the player, so a hunt that isn't paid costs no heroes and
    // brings no loot.
    CheckPaid(call, kUnpaidHunts);
    const bool hasWon = ReadClearTime(call.form) > 0;
    const auto fallen = Fallen(hunt, call.form.Text("monster_id_list"));
    // Heroes are lost whether or not the hunt was won.
    const std::string heroes = LoseHeroes(player, call.form.Text("hero_id_list"));
    if (hasWon) player.AddVictory(kHeadHuntVictories + hunt.stage, hunt.level);

    std::vector<ItemAmount> shards;
    std::vector<Monster> caught;
    for (const Defender* defender : fallen) {
        // Two separate draws, so one defender can leave a shard, a monster, both or nothing. A
        // lost hunt draws as well for those that fell.
        if (Dice::Share() < defender->shardChance) shards.push_back({ItemNumbers::kShards + defender->monster, 1});
        if (Dice::Share() < defender->monsterChance) caught.push_back(player.AddMonster(defender->monster));
    }
    // Three of four defenders make 0.75. Without the casts the division would be one of integers
    // and give 0 until the last had fallen.
    const float share = static_cast<float>(fallen.size()) / static_cast<float>(hunt.defenders.size());
    return PayForBattle(player, player.Give(Merged(shards)), {hunt.coins, hunt.experience, hasWon, share},
                        ReplyTexts::Monsters(player, caught), heroes);
}

}  // namespace

// The levels end at 3 here; clear_time is taken as text and left to ReadClearTime.
std::span<const Operation> HeadHuntOperations() {
    static const Operation kOperations[] = {
        {"get_headhunt_stage_info", {}, GetHeadHuntStageInfo},
        {"get_headhunt_stage_detail",
         {NumberField("stage_type", 0, 1), NumberField("stage_no", 1, 999)},
         GetHeadHuntStageDetail},
        {"get_headhunt_stage_result",
         {NumberField("stage_no", 1, 999), NumberField("stage_level", 1, 3), TextField("clear_time", 32),
          TextField("monster_id_list", 4096), TextField("hero_id_list", 1024)},
         GetHeadHuntStageResult},
    };
    return kOperations;
}

}  // namespace Server
