/*
 * Answers requests for the game's tables, for details of heroes and monsters, for the weekly
 * events and for the time. Whole tables come as finished texts from the downloads in the caller's
 * language, while details are put together for the numbers that the game names. Events and time go
 * by the clock of the calling player.
 */
#include <fmt/format.h>

#include "platform/text/Dates.h"
#include "protocol/replies/Battles.h"
#include "server/World.h"
#include "server/operations/Lists.h"
#include "server/operations/Operations.h"
#include "server/requests/Refusal.h"
#include "server/state/Player.h"

namespace Server {

namespace {

/// What asks for everything in a field that can also name one entry.
constexpr int kAll = -1;

/// Details are read with empty fields left out: the message and both lists must hold something.
constexpr const char* kFilled = "OK";
// Takes the place of an empty list in a reply with details.
constexpr const char* kNoRecords = "@";

// The language of the call chooses the set, so the table requests below differ only in the text
// that they take from it.
const Downloads& DownloadsFor(const Call& call) {
    return call.world.DownloadsIn(call.language);
}

Reply GetStaticMonsterData(Call& call) {
    return {DownloadsFor(call).monsters};
}

Reply GetGeneralHeroInfo(Call& call) {
    return {DownloadsFor(call).heroes};
}

Reply GetStaticSkillInfo(Call& call) {
    return {DownloadsFor(call).skills};
}

Reply GetStaticItemData(Call& call) {
    return {DownloadsFor(call).items};
}

Reply GetOnlineSpawnEnemyInfo(Call& call) {
    return Reply::Bare(DownloadsFor(call).idleWaves);
}

Reply GetChallengeDifficulty(Call& call) {
    return Reply::Bare(DownloadsFor(call).challengeFactors);
}

/// "-1" asks for all, which the readers of the tables take as no numbers.
std::vector<int> DetailNumbers(const std::string& text) {
    std::vector<int> numbers = ReadNumbers(text);
    // Has to come before the list is cleared: no numbers mean everything to the readers, so an
    // empty list from the game would otherwise bring the whole table.
    if (numbers.empty()) throw Refusal("no numbers");
    // Only the first number is looked at, so "-1,5" asks for all as well, while "5,-1" goes on as
    // two numbers.
    if (numbers.front() == kAll) numbers.clear();
    return numbers;
}

Reply DetailReply(const DetailRecords& records) {
    // Each list is filled by itself: a reply may have records in one and the sign for none in the
    // other.
    const auto filled = [](const std::string& list) { return list.empty() ? kNoRecords : list; };
    return Reply{{Characters::Kinds, filled(records.baseData)}, {Characters::Owned, filled(records.owned)}}.WithMessage(
        kFilled);
}

Reply GetSpecificHeroInfo(Call& call) {
    return DetailReply(HeroDetails(call.world.data, call.language, DetailNumbers(call.form.Text("hero_id_array"))));
}

Reply GetSpecificMonsterInfo(Call& call) {
    return DetailReply(
        MonsterDetails(call.world.data, call.language, DetailNumbers(call.form.Text("monster_id_array"))));
}

/// The game looks at the first one only.
Reply GetEventList(Call& call) {
    std::vector<std::string> events;
    for (const WeeklyEvent& event : call.world.data.events) {
        const bool isRunning = event.IsRunning(call.player.now);
        // A running event goes to the front, the others keep their order behind it. With A over
        // and B and C running, the list grows from A to B, A and then to C, B, A; of several
        // running ones the last in the data leads.
        events.insert(isRunning ? events.begin() : events.end(), event.Text(call.player.now));
    }
    return {fmt::format("{}", fmt::join(events, ";"))};
}

Reply GetGmt(Call& call) {
    return {Dates::Text(call.player.now)};
}

}  // namespace

std::span<const Operation> MasterDataOperations() {
    // Fields that reach from kAll to kAll admit nothing but -1, which is why those handlers
    // needn't read them. The table is static because the span that is returned points into it.
    static const Operation kOperations[] = {
        {"get_static_monster_data", {NumberField("monster_id", kAll, kAll)}, GetStaticMonsterData},
        {"get_general_hero_info", {}, GetGeneralHeroInfo},
        {"get_static_skill_info",
         {NumberField("skill_serial_number", kAll, kAll), NumberField("skill_level", kAll, kAll)},
         GetStaticSkillInfo},
        {"get_static_item_data", {NumberField("item_id", kAll, kAll)}, GetStaticItemData},
        {"get_online_spawn_enemy_info_test", {}, GetOnlineSpawnEnemyInfo},
        {"test_get_challenge_difficulty", {}, GetChallengeDifficulty},
        {"get_specific_hero_info", {TextField("hero_id_array", 4096)}, GetSpecificHeroInfo},
        {"get_specific_monster_info", {TextField("monster_id_array", 4096)}, GetSpecificMonsterInfo},
        {"get_event_list", {}, GetEventList},
        {"get_gmt", {}, GetGmt, Access::Anybody},
        {"get_gmt_daychange_test", {}, GetGmt, Access::Anybody},
    };
    return kOperations;
}

}  // namespace Server
