/*
 * Turns what an account holds into strength, by sending requests through the account and taking a
 * refusal as the sign to stop or to try something else. Strength is the common yardstick: Team
 * ranks the monsters by what they are now, Promising by what they could soon become. Training,
 * melting and making room follow Promising, while trades, hammers and skills go to Team. Hardly
 * anything is remembered between calls but the counts of goals and letters, so holdings are mostly
 * read anew after a request may have changed them. RaiseTheRest spends coins without keeping any
 * back, so TrainMonsters has to come before it.
 */
#include "balance/Steward.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "combat/DamageCalculator.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "protocol/Exchanges.h"
#include "protocol/GrowthRules.h"
#include "protocol/TreasurePieces.h"

namespace {

std::string Text(int number) {
    return std::to_string(number);
}

// Compares places in the bag, not kinds, because several monsters of one kind can be held. Both
// sides must come from the same state of the bag.
bool IsIn(const std::vector<Server::Monster>& monsters, const Server::Monster& one) {
    return std::ranges::find(monsters, one.bagIndex, &Server::Monster::bagIndex) != monsters.end();
}

}  // namespace

// --- gifts

int Steward::Claim(std::string_view missions, int list, std::size_t partsAfterState) {
    // The state is counted from the end of an entry, as the lists differ in what follows it. With
    // partsAfterState 1 and five parts, index 3 is read; with 2, index 2.
    constexpr std::string_view kClaimable = "1";
    int claimed = 0;
    for (const auto entry : Entries(missions)) {
        const auto parts = Split(entry, ",");
        if (parts[parts.size() - 1 - partsAfterState] == kClaimable)
            claimed +=
                int{account.Ask("set_mission_info", {{"bonus_type", Text(list)}, {"bonus_id", std::string(parts[1])}})
                        .has_value()};
    }
    // Only bonuses that the server granted are counted; a refused one adds nothing.
    return claimed;
}

void Steward::OpenGifts() {
    constexpr int kRounds = 4;  // a mission can open the next one
    // The lists are fetched anew in each round, so that what opened through the last round's
    // claims is seen in the next.
    for (int round = 0; round < kRounds; ++round) {
        const auto missions = account.Ask("get_mission_info").value();
        // The counts of these three lists are dropped, which keeps them out of Goals().
        for (const std::size_t part : {0, 1, 2}) Claim(missions[part], 1, 1);
        goals += Claim(missions[4], 2, 1);
        const auto firstWeek = account.Ask("get_beginnermission_info").value();
        goals += Claim(firstWeek[0], 1, 1) + Claim(firstWeek[1], 1, 1);
        goals += Claim(account.Ask("get_mainmission_info").value()[0], 3, 2);
    }
    // All waiting letters are taken with a single request, and none is sent when the list is
    // empty.
    std::vector<int> waiting;
    const std::string list = account.Ask("get_notification").value()[0];
    for (const auto letter : Entries(list)) waiting.push_back(Part(letter, 0));
    if (!waiting.empty()) account.Ask("set_notification", {{"notification_id_list", Numbers::List(waiting)}});
    letters += static_cast<int>(waiting.size());
    account.Ask("get_kinglevelup_info");
}

// --- who is worth what

float Steward::Strength(const Server::Monster& monster, int level) const {
    // The factor stands outside the root, so it raises the strength by its full 20 percent. Twice
    // the health alone makes a monster only about 1.41 times as strong; twice the health and twice
    // the attack make it 2 times as strong. Intervals below 0.3 count as 0.3, which also keeps the
    // division away from zero.
    constexpr float kFromAfar = 1.2f;  // who shoots is seldom hit
    const Server::Kind& kind = KindOf(monster);
    const Server::Growth& growth = data.GrowthOf(kind, level);
    return (kind.type == CharacterType::RANGED ? kFromAfar : 1) *
           std::sqrt(kind.healthPoint * growth.health * kind.attack * growth.attack /
                     std::max(0.3f, kind.attackInterval));
}

// Pays for one break-through after the other in thought, until the shards run out or the highest
// level is reached. Only shards are looked at, not the stones, items or coins that the levels take
// as well.
int Steward::HighestLevel(const Server::Player& player, const Server::Monster& monster) const {
    // The count includes the monster itself, so one is subtracted: of three alike, two can be let
    // go for shards. The monster must therefore be one that the player holds.
    const auto copies = std::ranges::count(player.Monsters(), monster.kind, &Server::Monster::kind);
    int shards = player.Quantity(ItemNumbers::kShards + monster.kind) +
                 Protocol::kShardsForLettingGo * static_cast<int>(copies - 1);
    int limit = GrowthRules::LevelMax(monster.level);
    while (limit < Protocol::kHighestLevel) {
        shards -= GrowthRules::PriceOfBreakThough(KindOf(monster).rarity, limit).shards;
        if (shards < 0) break;
        limit += GrowthRules::kBand;
    }
    return limit;
}

int Steward::Floors() {
    return 1 + int{account.Has(ItemNumbers::kSecondFloor)} + int{account.Has(ItemNumbers::kThirdFloor)};
}

std::vector<Server::Monster> Steward::Team(int count) {
    Monsters team = account.Now().Monsters();
    std::ranges::sort(team, std::greater(), [&](const Server::Monster& m) { return Strength(m, m.level); });
    // With fewer monsters than asked for, the team is just smaller.
    team.resize(std::min(team.size(), static_cast<std::size_t>(count)));
    return team;
}

std::vector<Server::Monster> Steward::OfWorstTypes(std::vector<Server::Monster> team,
                                                   const std::array<int, 4>& heroes) const {
    // Adds up, over all heroes, the bonus that the type has against them less the bonus that they
    // have against it. The position in the array is the hero's type, the value how many there are
    // of it. The lowest sum is the worst type; when sums are equal, the first in the list below is
    // taken.
    const auto suits = [&](CharacterType type) {
        float sum = 0;
        for (std::size_t i = 0; i < heroes.size(); ++i) {
            const auto hero = static_cast<CharacterType>(i);
            sum += static_cast<float>(heroes[i]) * (DamageCalculator::GetAttributeBonusDamageRate(type, hero) -
                                                    DamageCalculator::GetAttributeBonusDamageRate(hero, type));
        }
        return sum;
    };
    const CharacterType worst =
        std::ranges::min({CharacterType::MELEE, CharacterType::SPEED, CharacterType::RANGED}, {}, suits);
    for (Server::Monster& monster : team) {
        // Measured before the kind is changed, so that every candidate is compared with the
        // original monster. The rarity check can read the changed monster, since a replacement has
        // the same rarity.
        const float strength = Strength(monster, monster.level);
        float nearest = 1e9f;
        Server::Monster other = monster;
        for (const auto& [number, kind] : data.monsters) {
            if (kind.type != worst || kind.rarity != KindOf(monster).rarity) continue;
            other.kind = number;
            const float difference = std::abs(Strength(other, monster.level) - strength);
            // Of equally near kinds the first one met stays. A monster that already has the worst
            // type finds its own kind at difference 0, but still gets that kind's plain skills at
            // level 1. Without any candidate it stays as it was.
            if (difference >= nearest) continue;
            nearest = difference;
            monster.kind = number;
            monster.skills = kind.skills;
            monster.skillLevels.assign(kind.skills.size(), 1);
        }
    }
    return team;
}

float Steward::Power() {
    float power = 0;
    for (const Server::Monster& monster : Team()) power += Strength(monster, monster.level);
    return power;
}

Steward::Monsters Steward::Promising() {
    constexpr int kSoon = 8;
    constexpr float kCopyIsWorth = 0.8f;
    const Server::Player player = account.Now();
    const Monsters team = Team();
    // Needs at least one monster, as the last of the team is the weakest.
    const int soon = team.back().level + kSoon;
    std::vector<std::pair<float, Server::Monster>> all;
    for (const Server::Monster& m : player.Monsters()) {
        // Whichever of a kind comes first in the bag counts in full; each later one counts 0.8
        // times.
        const bool isCopy = std::ranges::any_of(all, [&](const auto& other) { return other.second.kind == m.kind; });
        // Nobody is rated below his present level, nor for levels far ahead. If the weakest of the
        // team has level 20, soon is 28: a newcomer whose shards carry him to 40 is rated at 28,
        // one who can reach 20 at 20, and one who already has 30 at 30.
        const int level = std::max(m.level, std::min(HighestLevel(player, m), soon));
        all.emplace_back(Strength(m, level) * (isCopy ? kCopyIsWorth : 1), m);
    }
    std::ranges::sort(all, std::greater(), [](const auto& entry) { return entry.first; });
    all.resize(team.size());
    Monsters promising;
    for (const auto& entry : all) promising.push_back(entry.second);
    return promising;
}

// --- monsters come and go

void Steward::LetGo(std::span<const Server::Monster> leaving) {
    // The two lists belong together: the same position in both means the same monster.
    std::vector<int> places, kinds;
    for (const Server::Monster& m : leaving) {
        places.push_back(m.bagIndex);
        kinds.push_back(m.kind);
    }
    account.Ask("discard_monster", {{"bag_index", Numbers::List(places)}, {"monster_id", Numbers::List(kinds)}});
}

// Does nothing while there is a free place. Otherwise up to four of the weakest leave, by their
// present strength, but nobody from Promising, however low his level still is.
void Steward::MakeRoom() {
    constexpr std::ptrdiff_t kLeaving = 4;
    const Server::Player player = account.Now();
    Monsters others = player.Monsters();
    if (std::ssize(others) < player.MonsterRoom()) return;
    const Monsters team = Promising();
    std::erase_if(others, [&](const Server::Monster& m) { return IsIn(team, m); });
    std::ranges::sort(others, {}, [&](const Server::Monster& m) { return Strength(m, m.level); });
    LetGo(std::span(others).first(static_cast<std::size_t>(std::min(std::ssize(others), kLeaving))));
}

void Steward::Draw() {
    // The day's cheap tickets come first.
    while (account.Ask("buy_item", {{"item_id", Text(ItemNumbers::kDrawTicket)}, {"changed_quantity", "1"}})) {
    }
    const Account::Fields one = {{"gacha_type", "1"}, {"unit_count", "1"}, {"coin", "0"}, {"diamond", "0"}};
    // Room is made before each draw, the first one included. The refusal of a draw ends the loop.
    do MakeRoom();
    while (account.Ask("get_gacha_list", one));
    for (std::size_t level = 1; level <= data.drawLevels.size(); ++level)
        account.Ask("set_gachamission_info_2", {{"bonus_type", "1"}, {"bonus_id", std::to_string(level)}});
    // Shards of a good kind that isn't there yet make a monster.
    constexpr int kGood = 3;
    // The monsters are read again for each kind, because making room and summoning change them.
    for (const auto& [number, kind] : data.monsters) {
        const auto own = account.Now().Monsters();
        if (kind.rarity < kGood || std::ranges::find(own, number, &Server::Monster::kind) != own.end()) continue;
        MakeRoom();
        account.Ask("set_monster_item_composition", {{"item_id", Text(ItemNumbers::kShards + number)}});
    }
}

// --- growth

bool Steward::Stock(int item, int quantity, int coinsToKeep) {
    // The request must stay last in this chain, since it is what buys: it is sent only when item,
    // currency and coins fit.
    const auto buys = [&](const Server::Offer& offer) {
        return offer.item == item && offer.currency == CurrencyIDType::Coin &&
               account.Now().account.coins >= offer.price + coinsToKeep &&
               account.Ask("buy_item", {{"item_id", Text(item)}, {"changed_quantity", Text(offer.quantity)}});
    };
    // none_of stops at the first offer that was bought, and then the quantity is checked again. If
    // 250 are needed and an offer holds 100, three purchases give 300. When no offer works any
    // more the answer is false, but what was bought until then stays.
    while (account.Now().Quantity(item) < quantity)
        if (std::ranges::none_of(data.offers, buys)) return false;
    return true;
}

bool Steward::Raise(const Server::Monster& monster) {
    const Server::Kind& kind = KindOf(monster);
    // At the limit of its band the next level is a break-through and costs shards and items of the
    // type; below it, stones and coins. Missing shards end the attempt before any coins are spent.
    if (monster.level == GrowthRules::LevelMax(monster.level)) {
        const auto price = GrowthRules::PriceOfBreakThough(kind.rarity, monster.level);
        if (account.Now().Quantity(ItemNumbers::kShards + monster.kind) < price.shards) return false;
        Stock(Protocol::TypeItem(kind.type), price.items);
    } else {
        const auto price = GrowthRules::PriceOfLevels(kind.rarity, monster.level, monster.level + 1);
        // The coins that the level itself costs are kept back while stones are bought. Whether
        // Stock succeeded isn't checked here: the server's answer to the request below decides.
        Stock(Protocol::kExperienceStone, price.expStones, price.coins);
    }
    return account
        .Ask("set_monster_level",
             {{"bag_index", Text(monster.bagIndex)}, {"add_level", "1"}, {"use_item_quantity", "0"}})
        .has_value();
}

void Steward::LetCopiesGo(const Monsters& team) {
    constexpr int kUntrained = 5;
    Monsters copies = account.Now().Monsters();
    // What remains are monsters up to level 5 that aren't in the team themselves but share a kind
    // with one who is. Two of a kind that are both in the team both stay.
    std::erase_if(copies, [&](const Server::Monster& m) {
        return m.level > kUntrained || IsIn(team, m) ||
               std::ranges::find(team, m.kind, &Server::Monster::kind) == team.end();
    });
    if (!copies.empty()) LetGo(copies);
}

void Steward::TrainMonsters() {
    // Each pass raises one monster by one level, since any_of stops at the first success, and then
    // everything is judged anew. The lowest level is tried first: of 10, 12 and 12, the 10 catches
    // up before the others grow, unless it can't be raised. The loop ends when nobody can be.
    for (bool hasGrown = true; hasGrown;) {
        Monsters team = Promising();
        if (account.Has(Unlocks::kDiscarding)) LetCopiesGo(team);
        std::ranges::sort(team, {}, &Server::Monster::level);
        hasGrown = std::ranges::any_of(team, [&](const Server::Monster& m) { return Raise(m); });
    }
}

void Steward::RaiseTheRest() {
    // Coins that no monster can use any more.
    constexpr Server::ItemAmount kDear[] = {
        {ItemNumbers::kDrawTicket, 3}, {ItemNumbers::kTalentStar, 3}, {ItemNumbers::kDrawTicket, 10}};
    // Each offer is bought until it is refused, before the next one is tried.
    for (const auto& [item, quantity] : kDear)
        while (account.Ask("buy_item", {{"item_id", Text(item)}, {"changed_quantity", Text(quantity)}})) {
        }
    // Trading comes before the skills, so that shards just received can be spent on them.
    if (account.Has(Unlocks::kMarket)) {
        TradeShards();
        TradeHeroes();
        UseHammers();
    }
    if (account.Has(Unlocks::kDiscarding)) {
        RaiseSkills();
        MeltShards();
    }
    if (account.Has(Unlocks::kRuler)) RaiseTreasures();
    if (account.Has(Unlocks::kChallenges))
        while (account.Ask("set_talent_info", {{"talent_id", "-1"}})) {
        }
}

int Steward::ShardsForNextLimit(const Server::Monster& monster) const {
    return GrowthRules::PriceOfBreakThough(KindOf(monster).rarity, GrowthRules::LevelMax(monster.level)).shards;
}

/// Those of kinds that don't fight buy what a fighter of one star more needs for its limit, else for a skill.
void Steward::TradeShards() {
    constexpr int kForASkill = Protocol::kShardsPerSkillLevel.front();
    const Monsters team = Team();
    for (const Server::Monster& fighter : team) {
        const int needed = ShardsForNextLimit(fighter) - account.Now().Quantity(ItemNumbers::kShards + fighter.kind);
        // The price is paid in shards of other kinds, several for each one wanted.
        int missing = (needed > 0 ? needed : kForASkill) * Exchanges::kShardPrice;
        std::string payment;
        for (const auto& [number, kind] : data.monsters) {
            if (kind.rarity != KindOf(fighter).rarity - 1 ||
                std::ranges::find(team, number, &Server::Monster::kind) != team.end())
                continue;
            // Each kind gives what it has until the price is met: with 50 missing and 30 and 40
            // held, the first pays 30 and the second 20. Quantities are read anew, as an earlier
            // fighter's trade may have used them up.
            const int paid = std::min(missing, account.Now().Quantity(ItemNumbers::kShards + number));
            missing -= paid;
            if (paid > 0) payment += fmt::format("{},{};", ItemNumbers::kShards + number, paid);
        }
        // A price that can't be met in full sends nothing, so no shards are lost on a partial
        // payment.
        if (missing == 0)
            account.Ask("exchange_piece",
                        {{"item_list", payment}, {"change_item_id", Text(ItemNumbers::kShards + fighter.kind)}});
    }
}

/// Shards that buy nothing for the team are summoned and let go: that leaves stones and crystals.
void Steward::MeltShards() {
    const Monsters team = Promising();
    const auto leastStars = std::ranges::min(team, {}, [&](const Server::Monster& m) { return KindOf(m).rarity; });
    for (const auto& [number, kind] : data.monsters) {
        // Two stars or more below the least rare of the promising ones: if that one has 5, kinds
        // up to 3 are melted.
        if (kind.rarity > KindOf(leastStars).rarity - 2) continue;
        while (account.Now().Quantity(ItemNumbers::kShards + number) >= Protocol::kShardsToSummon) {
            MakeRoom();
            // Without leaving here after a refusal, the number of shards wouldn't fall and the
            // loop would go on forever.
            if (!account.Ask("set_monster_item_composition", {{"item_id", Text(ItemNumbers::kShards + number)}})) break;
            const Monsters own = account.Now().Monsters();
            LetGo(std::span(&*std::ranges::find(own, number, &Server::Monster::kind), 1));
        }
    }
}

// A hero held three times is listed three times, so that the length is the number of heroes and a
// team can be cut from the front. Equal rarity is ordered by number, the highest first.
std::vector<int> Steward::Heroes() {
    const Server::Player player = account.Now();
    std::vector<int> heroes;
    for (const auto& [number, kind] : data.heroes)
        heroes.insert(heroes.end(), static_cast<std::size_t>(player.HeroQuantity(number)), number);
    std::ranges::sort(heroes, std::greater(), [&](int hero) { return std::pair(data.Hero(hero)->rarity, hero); });
    return heroes;
}

/// Two teams stay; ten of the others buy a new one.
void Steward::TradeHeroes() {
    constexpr std::size_t kStaying = 30;
    std::vector<int> heroes = Heroes();
    std::string payment;
    // Takes from the end, where the most common ones are. At a price of ten, 52 heroes give two
    // groups and 32 stay, while 39 give none. All groups go into one request.
    for (; heroes.size() >= kStaying + Exchanges::kHeroPrice; heroes.resize(heroes.size() - Exchanges::kHeroPrice))
        for (const int hero : std::span(heroes).last(Exchanges::kHeroPrice)) payment += fmt::format("{},1;", hero);
    if (!payment.empty()) account.Ask("exchange_hero", {{"hero_list", payment}});
}

/// Each fighter gets the best personality that there is a hammer for; a hundred plain ones buy a good one.
void Steward::UseHammers() {
    // Of two plain ones and a good one, the best first.
    constexpr int kLiked[] = {308, 302, 301};
    for (const Server::Monster& monster : Team())
        for (const int hammer : kLiked) {
            // Better hammers were tried before this one, so the loop stops at what the monster
            // already has and never puts a worse one of the three in its place. With the
            // personality of 302, only 308 is tried.
            if (monster.skills[Protocol::kPersonality] == data.hammerSkills.at(hammer)) break;
            if (account.Ask("use_hammer_item", {{"item_id", Text(hammer)}, {"bag_index", Text(monster.bagIndex)}}))
                break;
        }
    // The fighters come first, so that a plain hammer they can use isn't paid away. The hammer
    // bought here is used at the next call.
    int missing = Exchanges::kHammerPrice;
    std::string payment;
    for (int hammer = ItemNumbers::kFirstHammer; hammer < Exchanges::kFirstGoodHammer; ++hammer) {
        const int paid = std::min(missing, account.Now().Quantity(hammer));
        missing -= paid;
        if (paid > 0) payment += fmt::format("{},{};", hammer, paid);
    }
    if (missing == 0) account.Ask("exchange_hammer", {{"item_list", payment}, {"change_item_id", Text(kLiked[0])}});
}

/// With the shards that the next break-through leaves.
void Steward::RaiseSkills() {
    for (const Server::Monster& monster : Team()) {
        const int kept = ShardsForNextLimit(monster);
        for (std::size_t skill = 0; skill < monster.skillLevels.size(); ++skill) {
            // Level 1 looks up the first price. A skill beyond the last price is at its highest
            // and is passed over.
            const auto step = static_cast<std::size_t>(monster.skillLevels[skill] - 1);
            if (step >= Protocol::kShardsPerSkillLevel.size()) continue;
            // Read again for each skill, since the one before may have spent some. Each skill
            // rises by one level at most in a call.
            const int shards = account.Now().Quantity(ItemNumbers::kShards + monster.kind);
            if (shards - kept >= Protocol::kShardsPerSkillLevel[step])
                account.Ask("set_skill_levelup", {{"bag_index", Text(monster.bagIndex)},
                                                  {"skill_index", std::to_string(skill + 1)},
                                                  {"add_level", "1"},
                                                  {"use_item", "0"}});
        }
    }
}

/// The best ones go to the floors, from the deepest on.
void Steward::RaiseTreasures() {
    // Attack and health for all, then for some, then what shoots by itself.
    constexpr int kLiked[] = {9, 8, 5, 4, 11, 7, 32, 10, 6, 14, 15, 16, 21, 23, 25, 26, 24, 22, 13, 12};
    constexpr std::size_t kPedestals = 6;
    const Server::Player player = account.Now();
    std::vector<int> chosen;
    for (int number = 1; number <= ItemNumbers::kTreasureKinds; ++number) {
        // Pieces and level are counted along here, because the player was read before the
        // requests. A price of 0 means that there is no further level.
        int pieces = player.Quantity(ItemNumbers::kTreasures + number);
        for (int level = player.TreasureLevel(number);; ++level) {
            const int price = TreasurePiecesForNext(level);
            if (price == 0 || pieces < price) break;
            pieces -= price;
            account.Ask("set_treasure", {{"treasure_id", Text(ItemNumbers::kTreasures + number)},
                                         {"changed_quantity", "0"},
                                         {"changed_level", "1"}});
        }
    }
    // Reads the levels after the raising, so a treasure that was just gained can be chosen too.
    // Each floor takes two.
    for (const int number : kLiked)
        if (account.Now().TreasureLevel(number) >= 0 && chosen.size() < static_cast<std::size_t>(Floors()) * 2)
            chosen.push_back(number);
    std::vector<int> places(kPedestals);
    // With three floors the first pair goes to places 4 and 5, the second to 2 and 3, the third to
    // 0 and 1; with one floor the only pair goes to 0 and 1. Places without a treasure stay 0.
    for (std::size_t i = 0; i < chosen.size(); ++i)
        places[2 * (static_cast<std::size_t>(Floors()) - 1 - i / 2) + i % 2] = chosen[i];
    account.Ask("set_king_status", {{"treasure_id_array", Numbers::List(places)},
                                    {"king_costume_id", Text(player.account.costume)},
                                    {"king_dead", "0"}});
}
