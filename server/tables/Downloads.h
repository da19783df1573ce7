#pragma once

#include <span>
#include <string>

#include "server/tables/Language.h"

namespace Server {

struct GameData;
struct HeadHunt;
struct Ordeal;
struct Stage;

/// The texts that every player downloads at the start, ready to be sent, in one language.
struct Downloads {
    std::string monsters;          // `BaseData` as JSON, joined by "@"
    std::string heroes;            // the same
    std::string skills;            // a line per skill and level, joined by "@"
    std::string items;             // definitions of eight comma fields, joined by ";"
    std::string idleWaves;         // the whole reply: this operation has no frame
    std::string challengeFactors;  // the same
};

Downloads MakeDownloads(const GameData& data, Language language);

/// The two payload fields for characters that stages name by number: `BaseData`, and `EnemyItem` or `MonsterItem`,
/// both as JSON joined by "@". No numbers ask for all of them; an unknown number is left out.
struct DetailRecords {
    std::string baseData;
    std::string owned;
};

DetailRecords HeroDetails(const GameData& data, Language language, std::span<const int> numbers);
/// Of one day's trial.
DetailRecords OrdealHeroDetails(const GameData& data, Language language, int day);
DetailRecords MonsterDetails(const GameData& data, Language language, std::span<const int> numbers);

/// A stage in the text format that the game reads, without its rewards.
std::string StageText(const Stage& stage);
std::string OrdealText(const GameData& data, const Ordeal& ordeal);
std::string HeadHuntText(const HeadHunt& hunt);

}  // namespace Server
