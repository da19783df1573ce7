/*
 * Plays the game in a player's place: it asks the account for what a visit needs, lets the arena
 * fight, and reports the outcome back. Play runs a mode's method between two snapshots of the
 * account and fills in the visit from the difference. Those methods return nothing when the visit
 * can't take place. Defeats are kept by the stage's name and steer whether he tries again, with
 * which line and with which traps. LevelFor and VictoriesWithout stand apart: they fight in the
 * arena to measure the balance and report no result to the account.
 */
#include "balance/SimulatedPlayer.h"

#include <fmt/format.h>

#include <algorithm>
#include <numeric>

#include "platform/text/Numbers.h"
#include "protocol/Growth.h"
#include "protocol/ItemNumbers.h"
#include "protocol/TrialStageType.h"
#include "protocol/Unlocks.h"
#include "protocol/WWWFormHelper.h"
#include "ruler/TalentTable.h"
#include "server/state/Dungeon.h"
#include "server/state/Ordeals.h"
#include "server/state/Raids.h"

namespace {

using Mode = SimulatedPlayer::Mode;
using Visit = SimulatedPlayer::Visit;

constexpr int kLives = 97, kLivesPerBattle = 5;
constexpr int kBomb = 8, kTrapdoor = 7;

constexpr float kSpeed = 1.35f;      // the battle's double arrow
constexpr float kAroundAFight = 45;  // choosing, walking in, looking at the result
constexpr float kPatrolSeconds = 10;

std::string Text(int number) {
    return std::to_string(number);
}

/// "0" is a defeat.
std::string ClearTime(const Arena::Outcome& outcome) {
    return outcome.isWon ? fmt::format("{:.1f}", outcome.seconds) : "0";
}

/// A ticket is the way in, as lives are elsewhere: what it was worth isn't taken from what the visit paid.
Visit Describe(std::string stage, const Arena::Outcome& outcome, float ticket = 0) {
    // A battle of 135 seconds takes 100 at this speed and 145 with what surrounds it.
    return {.stage = std::move(stage),
            .isWon = outcome.isWon,
            .survivors = outcome.survivors,
            .seconds = outcome.seconds / kSpeed + kAroundAFight,
            .worth = ticket};
}

GameState StateOf(int stageType) {
    // Types 1 to 3 are robberies. Anything else, such as 0 or a challenge, is fought like a main
    // battle, and FightStage takes the number of floors from that too.
    const bool isRobbery = stageType >= 1 && stageType <= 3;
    return isRobbery ? GameState::RobberyBattleMode_Battle : GameState::MainBattleMode_Battle;
}

}  // namespace

// Returns nothing, and leaves clock and earnings alone, when the mode's method makes no visit.
std::optional<Visit> SimulatedPlayer::Play(Mode mode) {
    using Way = std::optional<Visit> (SimulatedPlayer::*)();
    // Each mode needs its entry here, because the lookup below doesn't check whether it found one.
    constexpr std::pair<Mode, Way> kWays[] = {{Mode::MainBattle, &SimulatedPlayer::FightMainBattle},
                                              {Mode::Home, &SimulatedPlayer::DefendHome},
                                              {Mode::Coins, &SimulatedPlayer::RobCoins},
                                              {Mode::Treasures, &SimulatedPlayer::RobTreasures},
                                              {Mode::Materials, &SimulatedPlayer::RobMaterials},
                                              {Mode::Challenge, &SimulatedPlayer::TakeChallenge},
                                              {Mode::Trial, &SimulatedPlayer::TakeTrial},
                                              {Mode::Hunt, &SimulatedPlayer::Hunt},
                                              {Mode::Raid, &SimulatedPlayer::Raid},
                                              {Mode::Patrol, &SimulatedPlayer::CollectPatrol}};
    // Worth, holdings and lives have to be read before the method runs, as it changes the account.
    const float worth = prices.Of(account.Now());
    const Earnings::Holdings before = earnings.Of(account.Now());
    const int lives = account.Lives();
    auto visit = (this->*std::ranges::find(kWays, mode, &std::pair<Mode, Way>::first)->second)();
    if (!visit) return visit;
    visit->mode = mode;
    visit->lives = lives - account.Lives();
    // Added, not set, since the method may have put in a ticket or a reward still to come. A hunt
    // that uses a ticket worth 300 and brings 900 shows a difference of 600; with the ticket put
    // in by Describe it pays 900.
    visit->worth += prices.Of(account.Now()) - worth;
    earnings.Add(before, earnings.Of(account.Now()));
    // The clock moves by whole seconds: a visit of 111.7 seconds takes 111. This comes last, so
    // what passing time brings isn't taken for pay.
    account.SetTime(account.Time() + std::chrono::seconds(static_cast<int>(visit->seconds)));
    return visit;
}

// Gifts and draws are booked as two separate gains. With a single comparison, what a draw uses up
// would be set off against what the gifts have just brought. Training follows the last snapshot
// and so doesn't touch the earnings.
void SimulatedPlayer::Prepare(bool trains) {
    const Earnings::Holdings before = earnings.Of(account.Now());
    steward.OpenGifts();
    const Earnings::Holdings withGifts = earnings.Of(account.Now());
    steward.Draw();
    earnings.Add(before, withGifts);
    earnings.Add(withGifts, earnings.Of(account.Now()));
    if (!trains) return;
    steward.TrainMonsters();
    steward.RaiseTheRest();
}

// Gives stars and level for each monster of one floor, such as "4*30 3*28 ", with a space at the
// end.
std::string SimulatedPlayer::TeamText() {
    std::string text;
    for (const Server::Monster& monster : steward.Team(Steward::kFloorSize))
        text += fmt::format("{}*{} ", account.Data().Monster(monster.kind)->rarity, monster.level);
    return text;
}

SimulatedPlayer::Counts SimulatedPlayer::Unspent() {
    struct Shelf {
        std::string_view name;
        int first, last;
    };
    using namespace ItemNumbers;
    // Both ends of a range belong to it, so a single item stands there twice. The quantities of a
    // range are added up under one name.
    constexpr Shelf kShelves[] = {{"phoenix blood", 0, 0},
                                  {"ruler's draughts", kRulersDraught, kRulersDraught},
                                  {"traps", kFirstTrap, kLastTrap},
                                  {"experience stones", Protocol::kExperienceStone, Protocol::kExperienceStone},
                                  {"crimson crystals", 14, 14},
                                  {"verdant crystals", 15, 15},
                                  {"azure crystals", 16, 16},
                                  {"violet crystals", 17, 17},
                                  {"hunting tickets", kHuntingTicket, kHuntingTicket},
                                  {"raid tickets", kRaidTicket, kRaidTicket},
                                  {"summoning tickets", kCoinDrawTicket, kDrawTicket},
                                  {"monster potions", kMonsterPotion, kMonsterPotion},
                                  {"talent stars", kTalentStar, kTalentStar},
                                  {"hammers", kFirstHammer, kLastHammer},
                                  {"treasure pieces", kTreasures + 1, kTreasures + kTreasureKinds},
                                  {"shards", kShards + 1, kLastShard}};
    const Server::Player player = account.Now();
    Counts unspent{{"coins", player.account.coins}, {"diamonds", player.account.diamonds}};
    for (const Shelf& shelf : kShelves)
        for (int item = shelf.first; item <= shelf.last; ++item) unspent[shelf.name] += player.Quantity(item);
    for (const auto& [hero, kind] : account.Data().heroes) unspent["heroes"] += player.HeroQuantity(hero);
    return unspent;
}

// Totals up to now, from which the diary takes the difference week by week. The names must stay
// the same from call to call, since it looks each one up in the older snapshot.
SimulatedPlayer::Counts SimulatedPlayer::Milestones() {
    const Server::Player player = account.Now();
    // Adds the highest stage won of each type, both ends included: 2, 1 and 0 make 3.
    const auto victories = [&player](int first, int last) {
        int sum = 0;
        for (int type = first; type <= last; ++type) sum += player.HighestVictory(type);
        return sum;
    };
    constexpr int kDays = 7, kHunts = 5;
    int features = 0, costumes = 0, treasures = 0, skills = 0;
    for (const Unlocks::Feature& feature : Unlocks::kAll) features += int{account.Has(feature)};
    for (int item = ItemNumbers::kFirstCostume; item <= ItemNumbers::kLastCostume; ++item)
        costumes += int{account.Has(item)};
    for (int treasure = 1; treasure <= ItemNumbers::kTreasureKinds; ++treasure)
        treasures += player.TreasureLevel(treasure) + 1;
    for (const Server::Monster& monster : steward.Team())
        for (const int level : monster.skillLevels) skills += level - 1;
    const auto talents = player.Talents();
    return {{"features", features},
            {"main battles", player.HighestVictory(0)},
            {"robberies", victories(1, 3)},
            {"challenges", victories(11, 13)},
            {"trials", victories(Server::kOrdealVictories + 1, Server::kOrdealVictories + kDays)},
            {"hunts", victories(Server::kHeadHuntVictories + 1, Server::kHeadHuntVictories + kHunts)},
            {"levels of the ruler", player.account.level},
            {"kinds of monsters", static_cast<int>(player.MetKinds().size())},
            {"costumes", costumes},
            {"levels of treasures", treasures},
            {"talents", std::accumulate(talents.begin(), talents.end(), 0)},
            {"skill levels of the team", skills},
            {"goals", steward.Goals()},
            {"letters", steward.Letters()}};
}

// Counts victories over the next ten stages, three tries each, while one kind of help is taken
// away. The changes go to copies of the player and the team, so the account keeps its own. Near
// the last stage there are fewer battles than 30, so compare results from the same stage.
int SimulatedPlayer::VictoriesWithout(Help missing, int skillLevel) {
    constexpr int kStages = 10, kTries = 3;
    Server::Player player = account.Now();
    auto team = steward.Team();
    for (Server::Monster& monster : team) {
        // Takes a quarter off the level and rounds down: 40 becomes 30, and 30 becomes 22.
        if (missing == Help::Training) monster.level = monster.level * 3 / 4;
        // A skill level of 0 leaves the skills as they are.
        if (skillLevel > 0) std::ranges::fill(monster.skillLevels, skillLevel);
    }
    if (missing == Help::Treasures) player.account.equippedTreasures = "0,0,0,0,0,0";
    // The treasures have to be off the copy before the arena is equipped with it.
    arena.Equip(player);
    if (missing == Help::Talents) Arena::ForgetTalents();
    const std::vector<int> traps = missing == Help::Traps ? std::vector<int>() : std::vector{kBomb, kTrapdoor};
    int victories = 0;
    for (int number = Stage() + 1; number <= Stage() + kStages && account.Data().FindStage(0, number); ++number) {
        const auto& shares = account.Data().FindStage(0, number)->typeShares;
        // The types are chosen anew for each stage, because its shares decide which are the worst.
        const auto fighters = missing == Help::Types ? steward.OfWorstTypes(team, shares) : team;
        for (int i = 0; i < kTries; ++i)
            victories += int{arena
                                 .Defend(fighters, GameKinds::Stage(StageType::BOSS_BATTLE, number),
                                         GameState::MainBattleMode_Battle, steward.Floors(), traps)
                                 .isWon};
    }
    return victories;
}

// Finds the monster level at which a made-up team wins a stage about half of the time. The team,
// its skills and the talents follow from the stage alone, not from what this player owns.
float SimulatedPlayer::LevelFor(int stage) {
    // One after the other five stars take the place of three and four.
    constexpr int kNovices[] = {51, 43, 28, 30, 24, 50, 38, 36, 31, 32, 35, 43, 45, 40, 46},
                  kMasters[] = {22, 57, 38, 54, 34, 50, 56, 41, 48, 58, 53, 36, 55, 47, 59};
    // Place i changes from novice to master at stage 30 + 5 * i: the first at 30, the fifteenth at
    // 100. Skills are at level 1 up to stage 39 and at 2 from stage 40.
    constexpr int kFirstMaster = 30, kStagesForAMaster = 5, kStagesForATalent = 15, kStagesForASkill = 40;
    // The talents rise in turn, not all at once: at stage 5 index 0 is at 5 / 15 = 0, while index
    // 5 is at (5 + 12) / 15 = 1. The levels are set in a shared table and stay there after the
    // call.
    for (std::size_t i = 0; i < kTalents.size(); ++i)
        kTalents[i].setLevel((stage + static_cast<int>(i) * kStagesForATalent / 6) / kStagesForATalent);
    // One floor, and one more past each of the two unlocking stages. The lists above hold 15
    // kinds, which must be enough for three floors.
    const int floors = 1 + int{stage > Unlocks::kSecondFloor.stage} + int{stage > Unlocks::kThirdFloor.stage};
    const auto isWon = [&](int level) {
        std::vector<Server::Monster> team;
        for (int i = 0; i < floors * Steward::kFloorSize; ++i) {
            const int kind = (stage < kFirstMaster + i * kStagesForAMaster ? kNovices : kMasters)[i];
            const Server::Kind& each = *account.Data().Monster(kind);
            team.push_back({.kind = kind,
                            .level = level,
                            .skills = each.skills,
                            .skillLevels = std::vector(each.skills.size(), 1 + stage / kStagesForASkill)});
        }
        return arena
            .Defend(team, GameKinds::Stage(StageType::BOSS_BATTLE, stage), GameState::MainBattleMode_Battle, floors)
            .isWon;
    };
    // After a victory it is tried with less, after a defeat with more: that ends around what wins every other time.
    constexpr int kFirstStep = 16, kSteps = 16, kCounted = 10;
    int level = Protocol::kHighestLevel / 2, sum = 0;
    // The step shrinks from 16 over 12, 9, 6, 4 and 3 to 2 and stays there. The last ten of the 16
    // rounds are those with a step of 2, so the coarse search at the start doesn't enter the
    // average.
    for (int i = 0, step = kFirstStep; i < kSteps; ++i, step = std::max(step * 3 / 4, 2)) {
        // A stage that is lost at any level ends near the highest one, so a result there may mean
        // that it can't be won.
        level = std::clamp(level + (isWon(level) ? -step : step), 1, Protocol::kHighestLevel);
        if (i >= kSteps - kCounted) sum += level;
    }
    return static_cast<float>(sum) / kCounted;
}

// --- what he dares

bool SimulatedPlayer::Dares(const std::string& stage) {
    constexpr float kGrown = 1.12f;
    const auto lost = defeats.find(stage);
    return lost == defeats.end() || steward.Power() > lost->second.power * kGrown;
}

void SimulatedPlayer::Remember(const std::string& stage, bool isWon) {
    if (isWon) {
        // A victory wipes out the count too, so Line and Traps treat the stage as if it had never
        // been lost.
        defeats.erase(stage);
        return;
    }
    Defeats& lost = defeats[stage];
    // Each defeat sets the mark anew, so the growth is measured from the latest try and not from
    // the first.
    lost.power = steward.Power();
    ++lost.count;
}

// Changes who stands in front after every second defeat. With 15 monsters, defeats 0 and 1 keep
// the order, 2 and 3 bring the sixth to the front, 4 and 5 the eleventh, and 6 starts over.
std::vector<Server::Monster> SimulatedPlayer::Line(const std::string& stage, int floors) {
    constexpr int kPatience = 2, kParts = 3;
    std::vector<Server::Monster> team = steward.Team(floors * Steward::kFloorSize);
    const auto lost = defeats.find(stage);
    const int turns = lost == defeats.end() ? 0 : lost->second.count / kPatience % kParts;
    std::ranges::rotate(team, team.begin() + std::ssize(team) / kParts * turns);
    return team;
}

// Sets traps just where he has lost before. A trap that can't be stocked is left out, so there may
// be fewer than two for each floor.
std::vector<int> SimulatedPlayer::Traps(const std::string& stage, int floors) {
    constexpr int kCoinsToKeep = 1000;
    if (!defeats.contains(stage) || !account.Has(Unlocks::kTraps)) return {};
    std::vector<int> traps;
    for (int floor = 1; floor <= floors; ++floor)
        for (const int trap : {kBomb, kTrapdoor})
            if (steward.Stock(trap, floor, kCoinsToKeep)) traps.push_back(trap);
    return traps;
}

// --- battles with his monsters

bool SimulatedPlayer::PayLives() {
    return account.Ask("life_info", {{"changed_life", Text(-kLivesPerBattle)}, {"event_no", "0"}}).has_value();
}

// Asks for the lives among the rewards by a request of their own, and passes over the other
// entries.
void SimulatedPlayer::TakeLives(const std::string& rewards) {
    for (const auto reward : Entries(rewards))
        if (Part(reward, 0) == kLives)
            account.Ask("life_info", {{"changed_life", Text(Part(reward, 1))}, {"event_no", "0"}});
}

// Fights and reports a stage whose lives the caller has already paid.
Visit SimulatedPlayer::FightStage(int type, int number) {
    // Main battles are named like "12", the rest like "11-3". Dares is asked with the same
    // spelling; if the two differed, a defeat would not be found again.
    const std::string name = type == 0 ? Text(number) : fmt::format("{}-{}", type, number);
    const GameState state = StateOf(type);
    const int floors = state == GameState::MainBattleMode_Battle ? steward.Floors() : 1;
    arena.Equip(account.Now());
    // Line and Traps read the earlier defeats, so Remember has to wait until the battle is over.
    const auto outcome = arena.Defend(Line(name, floors), GameKinds::Stage(static_cast<StageType>(type), number), state,
                                      floors, Traps(name, floors));
    const auto reply = account.Ask(
        "get_stage_result", {{"stage_type", Text(type)},
                             {"stage_no", Text(number)},
                             {"clear_time", outcome.isWon ? ClearTime(outcome) : ""},
                             {"hero_list", WWWFormHelper::SetDefeatedEnemiesIDListToPHPString(outcome.fallenHeroes)},
                             {"trap_list", outcome.usedTraps}});
    // The first field of the reply holds the rewards. A refused request has no value, and value()
    // then throws.
    TakeLives(reply.value()[0]);
    Remember(name, outcome.isWon);
    return Describe(name, outcome);
}

// He goes on to the next stage whatever happened there before, without asking Dares. The stage is
// looked up first, so that no lives are paid after the last one.
std::optional<Visit> SimulatedPlayer::FightMainBattle() {
    const int next = Stage() + 1;
    if (!account.Data().FindStage(0, next) || !PayLives()) return {};
    return FightStage(0, next);
}

std::optional<Visit> SimulatedPlayer::Rob(int kind) {
    constexpr int kBold[] = {8, 24, 46};  // a little less than the game recommends
    const int won = account.Now().HighestVictory(kind), next = won + 1;
    // The lookup has to come first, as the number of stages won serves as an index into the three
    // levels. With one stage won, the first monster must have reached level 24 before he tries the
    // second.
    const bool triesNext = account.Data().FindStage(kind, next) &&
                           steward.Team(1).front().level >= kBold[static_cast<std::size_t>(won)] &&
                           Dares(fmt::format("{}-{}", kind, next));
    // Without a victory there is no stage to fall back on, so he stays away until he dares the
    // first one.
    if (!account.Has(Unlocks::kBattleField) || (won == 0 && !triesNext) || !PayLives()) return {};
    return FightStage(kind, triesNext ? next : won);
}

/// The easiest of the three next ones.
std::optional<Visit> SimulatedPlayer::TakeChallenge() {
    const Server::GameData& data = account.Data();
    const auto harder = std::ranges::find(data.challengeFactors, "Level", &Server::ChallengeFactor::attribute);
    // Type 0 means that nothing was found; a stage has to lie below level 1000 to take its place.
    std::pair<float, std::pair<int, int>> easiest{1000, {}};
    for (const int type : {11, 12, 13}) {
        const int next = account.Now().HighestVictory(type) + 1;
        const Server::Stage* stage = data.FindStage(type, next);
        if (!stage || !Dares(fmt::format("{}-{}", type, next))) continue;
        const float level =
            static_cast<float>(stage->heroes.front().level) + harder->values[static_cast<std::size_t>(type - 11)];
        // Pairs are compared from left to right, so at equal levels the lower type wins.
        easiest = std::min(easiest, {level, {type, next}});
    }
    const auto [type, number] = easiest.second;
    if (!account.Has(Unlocks::kChallenges) || type == 0 || !PayLives()) return {};
    return FightStage(type, number);
}

std::optional<Visit> SimulatedPlayer::TakeTrial() {
    const Server::Player player = account.Now();
    const int day = Server::DayOfWeek(player.GameDay());
    const auto today = Server::FindOrdealDay(account.World().database, player);
    // A second attempt on the same day repeats the level of the first. Otherwise it is one above
    // the highest won, up to 3: after level 1 comes 2, after level 3 again 3.
    const int level = today ? today->level : std::min(player.HighestVictory(Server::kOrdealVictories + day) + 1, 3);
    const Account::Fields attempt = {{"stage_type", Text(day)}, {"stage_number", Text(level)}};
    // The lives are checked before the attempt is registered and paid after it, so he doesn't
    // register one that he can't pay for.
    if (!account.Has(Unlocks::kBattleField) || account.Lives() < kLivesPerBattle ||
        !account.Ask("set_ordeal_stage", attempt, {TrialStageTypeName(day), Text(level)}) || !PayLives())
        return {};
    arena.Equip(player);
    const auto outcome = arena.Defend(steward.Team(), GameKinds::Trial(day, level), GameState::Trial_Battle, 1);
    account.Ask("set_ordeal_result",
                {{"stage_type", Text(day)},
                 {"stage_number", Text(level)},
                 {"clear_time", ClearTime(outcome)},
                 {"hero_detail_id_list", WWWFormHelper::SetDefeatedEnemiesIDListToPHPString(outcome.fallenHeroes)},
                 {"total_damage", Numbers::Text(outcome.damage)},
                 {"monster_id_list", ""},
                 {"treasure_id_list", ""}});
    account.Ask("set_ordeal_reward", {{"check_date", ""}});
    Visit visit = Describe(fmt::format("{}-{}", day, level), outcome);
    // The ranking is read after the result was sent, so that it contains this attempt.
    const auto ranking = Server::OrdealRanking(account.World(), player.GameDay(), Server::Language::English);
    const auto own = std::ranges::find(ranking, Server::UserId(player.account.number), &Server::Ranked::ruler);
    visit.rank = static_cast<int>(own - ranking.begin()) + 1;
    // The second attempt is the last one. What the rank pays comes by letter when the day is over.
    const auto& rewards = account.Data().ordealRankRewards;
    // The record was read before this battle, so it is empty at the first attempt and the reward
    // is counted once a day. A rank beyond the list of rewards pays nothing.
    if (today && visit.rank <= std::ssize(rewards))
        for (const Server::ItemAmount& reward : rewards[static_cast<std::size_t>(visit.rank - 1)])
            visit.worth += prices.Of(reward);
    return visit;
}

/// Whoever is exhausted gets a potion; without enough of them he waits.
bool SimulatedPlayer::WakeTeam() {
    const Server::Player player = account.Now();
    std::vector<int> exhausted;
    for (const Server::Monster& monster : steward.Team())
        if (player.HealthRate(monster) < 1) exhausted.push_back(monster.bagIndex);
    if (exhausted.empty()) return true;
    return player.Quantity(ItemNumbers::kMonsterPotion) >= static_cast<int>(exhausted.size()) &&
           account.Ask("set_monster_hpfull", {{"bag_index_list", Numbers::List(exhausted)}, {"item_id", "1"}});
}

std::optional<Visit> SimulatedPlayer::DefendHome() {
    if (!account.Has(Unlocks::kIdleDungeon) || !WakeTeam()) return {};
    constexpr int kLevelsBehind = 4, kHighest = 100;
    arena.Equip(account.Now());
    // He defends at four stages below his own, between 1 and 100: stage 3 gives 1, stage 120 gives
    // 100. No lives are paid here.
    const auto visit =
        arena.DefendHome(steward.Team(), account.Data().idleWaves, std::clamp(Stage() - kLevelsBehind, 1, kHighest),
                         steward.Floors(), homeDifficulty);
    // Each wave that left a chest is reported by itself, with its own heroes.
    for (const std::vector<int>& wave : visit.chests)
        account.Ask("get_online_Incremental_item",
                    {{"hero_list", WWWFormHelper::SetDefeatedEnemiesIDListToPHPString(wave)}, {"monster_hp_info", ""}});
    for (const Arena::Guard& guard : visit.fallenMonsters)
        account.Ask(
            "set_online_remove_monster",
            {{"monster_id", Text(guard.kind.No)}, {"bag_index", Text(guard.record.BagIndex)}, {"hp_rate", "0"}});
    // One chest is enough for a victory. Play adds what the visit was worth.
    return Visit{.stage = fmt::format("{} waves", visit.waves),
                 .isWon = !visit.chests.empty(),
                 .seconds = visit.seconds / kSpeed + kAroundAFight};
}

// --- battles with his heroes

std::vector<int> SimulatedPlayer::Heroes() {
    constexpr std::size_t kTeam = 15;
    std::vector<int> heroes = steward.Heroes();
    heroes.resize(std::min(heroes.size(), kTeam));
    return heroes;
}

/// One that he hasn't won yet, if he dares; else what pays best.
std::optional<Visit> SimulatedPlayer::Hunt() {
    const Server::Player player = account.Now();
    const auto team = Heroes();
    const Server::HeadHunt* chosen = nullptr;
    bool isChosenNew = false;
    for (const auto& [key, hunt] : account.Data().headHunts) {
        const int won = player.HighestVictory(Server::kHeadHuntVictories + hunt.stage);
        // A level is open if it is already won or comes right after the highest one won: with 2
        // won, 3 is open and 4 isn't.
        const bool isOpen = !hunt.isEvent && player.account.level >= hunt.rulerLevel && hunt.level <= won + 1;
        const bool isNew = hunt.level > won;
        if (isOpen && (!isNew || Dares(fmt::format("hunt {}-{}", hunt.stage, hunt.level))) &&
            (!chosen || std::pair(isNew, hunt.coins) > std::pair(isChosenNew, chosen->coins))) {
            chosen = &hunt;
            isChosenNew = isNew;
        }
    }
    // The ticket is asked for last, so none is used up without a hunt or without heroes.
    if (!account.Has(Unlocks::kHeadHunting) || !chosen || team.empty() ||
        !account.Ask("set_item", {{"item_id", Text(ItemNumbers::kHuntingTicket)}, {"changed_quantity", "-1"}}))
        return {};
    std::vector<Arena::Guard> guards;
    for (const Server::Defender& each : chosen->defenders) guards.push_back(arena.Defender(account.Data(), each));
    const auto outcome = arena.Attack(team, player.account.level, guards, chosen->rooms, GameState::HeadHunting_Battle);
    std::vector<std::string> fallen;
    for (const Arena::Guard& guard : outcome.fallenMonsters)
        fallen.push_back(fmt::format("{},{}", guard.floor, guard.kind.No));
    account.Ask("get_headhunt_stage_result",
                {{"stage_no", Text(chosen->stage)},
                 {"stage_level", Text(chosen->level)},
                 {"clear_time", ClearTime(outcome)},
                 {"monster_id_list", fmt::format("{}", fmt::join(fallen, ";"))},
                 {"hero_id_list", WWWFormHelper::SetDefeatedEnemiesIDListToPHPString(outcome.fallenHeroes)}});
    // The same name as in the question to Dares above, so that a defeat here holds him back there.
    const std::string name = fmt::format("hunt {}-{}", chosen->stage, chosen->level);
    Remember(name, outcome.isWon);
    // The ticket's price makes up for the loss that Play will see in the account.
    return Describe(name, outcome, prices.Of({ItemNumbers::kHuntingTicket, 1}));
}

/// The weakest floor that is still held.
std::optional<Visit> SimulatedPlayer::Raid() {
    const auto team = Heroes();
    if (!account.Has(Unlocks::kRaids) || team.empty()) return {};
    // Asks for the list before the opponents are read from the database, as the request may fill
    // it.
    account.Ask("get_pvp_user_list", {{"refresh", "0"}});
    std::optional<Server::Dungeon> chosen;
    int floor = 0, power = 0;
    for (const Server::Opponent& each : Server::Opponents(account.World().database, account.Now())) {
        auto dungeon =
            Server::FindDungeon(account.World(), account.World().database, Server::Language::English, each.ruler);
        // Floors fall from the last to the first: of three with one conquered, index 1 is next. A
        // ruler without a dungeon, or with no floor left, gives -1 and is passed over.
        const int next = dungeon ? dungeon->Floors() - 1 - each.conquered : -1;
        if (next < 0 || (chosen && dungeon->CombatPower(account.Data(), next) >= power)) continue;
        floor = next;
        power = dungeon->CombatPower(account.Data(), floor);
        // Moving comes last, since the power is still read from the dungeon before it.
        chosen = std::move(dungeon);
    }
    if (!chosen || !account.Ask("use_pvp_ticket", {{"target_id", chosen->ruler}})) return {};
    std::vector<Arena::Guard> guards;
    // Guards of the chosen floor alone take part. They stand on floor 0 of the arena, which gets
    // just one room layout, while the report below uses the floor's real index.
    for (const Server::Placement& place : chosen->places)
        if (place.floor == floor)
            guards.push_back(arena.OnBase(
                *std::ranges::find(chosen->monsters, place.bagIndex, &Server::Monster::bagIndex), 0, place.base));
    const auto outcome = arena.Attack(team, account.Now().account.level, guards,
                                      {chosen->rooms[static_cast<std::size_t>(floor)]}, GameState::PvP_Battle);
    std::vector<std::string> fallen;
    for (const Arena::Guard& guard : outcome.fallenMonsters)
        fallen.push_back(fmt::format("{},0,{},{}", floor, guard.record.BagIndex, guard.kind.No));
    account.Ask("get_pvp_result",
                {{"target_id", chosen->ruler},
                 {"clear_time", ClearTime(outcome)},
                 {"monster_id_list", fmt::format("{}", fmt::join(fallen, ";"))},
                 {"hero_list", WWWFormHelper::SetDefeatedEnemiesIDListToPHPString(outcome.fallenHeroes)},
                 {"trap_list", ""}});
    return Describe(fmt::format("{} floor {}", chosen->name, floor), outcome, prices.Of({ItemNumbers::kRaidTicket, 1}));
}

// There is no battle, so a visit counts as won once the account grants the collection, and it
// takes a fixed time.
std::optional<Visit> SimulatedPlayer::CollectPatrol() {
    if (!account.Has(Unlocks::kPatrol) || !account.Ask("get_offline_Incremental_item", {{"gate_id", "1"}})) return {};
    return Visit{.isWon = true, .seconds = kPatrolSeconds};
}
