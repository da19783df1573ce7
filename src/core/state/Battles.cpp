/*
 * Keeps in the player's store what battles leave behind, so that one scene can hand it to the
 * next. Where a key has changing parts, a small function builds it for reader and writer alike, so
 * that both meet at the same entry. Difficulties are marks whose mere presence counts, stages are
 * JSON, teams are lists of numbers, and help used against an opponent is a 0 or 1. Nothing is held
 * in memory between calls.
 */
#include "core/state/Battles.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/records/EnemyItem.h"
#include "core/records/HeadHuntingStage.h"
#include "core/records/IdleModeInfo.h"
#include "core/records/JsonConverter.h"
#include "core/records/MonsterItem.h"
#include "core/records/TrialStage.h"
#include "core/state/Accessors.h"
#include "platform/Log.h"
#include "platform/object/EnumNames.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"

namespace DataStorageHandler {

namespace {

// Ends the key of each won difficulty. ForgetClearedDifficulties finds the marks by this ending,
// so a key that uses it after ".Difficult." is deleted there too.
constexpr std::string_view kCleared = "Clear";

// Begins with the name of the stage type, or with its number when the enum has no name for it.
// Renaming a type would therefore hide the marks that were stored before.
std::string GetRobberyDifficultKey(StageType stageType, int n, std::string_view mark) {
    const std::string name(EnumNames<StageType>::Of(stageType));
    return fmt::format("{}.Difficult.{}.{}", name.empty() ? std::to_string(static_cast<int>(stageType)) : name, n,
                       mark);
}
// Stage 2 at level 3 gives "HeadHunting2.Difficult.3." and then the mark.
std::string GetHeadHuntingDifficultKey(int stage, int level, std::string_view mark) {
    return fmt::format("HeadHunting{}.Difficult.{}.{}", stage, level, mark);
}
// Trials have just the unlock mark, so ForgetClearedDifficulties leaves them alone although their
// keys hold ".Difficult." as well.
std::string GetTrialDifficultKey(int stageType, int level) {
    return fmt::format("Trial{}.Difficult.{}.Unlock", stageType, level);
}
std::string GetHeadHuntingStageKey(int stage, std::string_view name) {
    return fmt::format("HeadHuntingStage.{}.{}", stage, name);
}
// Both the user and the floor are in the key, so help used against one floor of an opponent
// doesn't count for another.
std::string GetPvPUserInfo(std::string_view userId, int floor, std::string_view name) {
    return fmt::format("PvPUser.{}.FloorID.{}.Info.{}", userId, floor, name);
}
std::string GetChallengeDifficultyKey(std::string_view attribute, int difficulty) {
    return fmt::format("ChallengeDifficulty.{}.{}", attribute, difficulty);
}

/// What the reader makes of a stored text; none when nothing is stored.
template <class Result>
Result Load(std::string_view key, Result (*read)(std::string_view)) {
    // An empty text never reaches the JSON reader; the caller gets a null pointer for a single
    // record and an empty vector for a list.
    const auto text = Store::Player().GetText(key);
    return text.empty() ? Result() : read(text);
}

template <class Record>
void Save(std::string_view key, const Record& record) {
    Store::Player().SetText(key, JsonConverter::ToJson(record));
}

}  // namespace

// Asks whether the key is there and not what it holds, so storing 0 would not lock the difficulty
// again; the key would have to be deleted.
bool GetHasUnlockRobberyDifficult(StageType stageType, int n) {
    return Store::Player().Has(GetRobberyDifficultKey(stageType, n, "Unlock"));
}
void SetHasUnlockRobberyDifficult(StageType stageType, int n) {
    Store::Player().SetInt(GetRobberyDifficultKey(stageType, n, "Unlock"), 1);
}
bool GetHasClearRobberyDifficult(StageType stageType, int n) {
    return Store::Player().Has(GetRobberyDifficultKey(stageType, n, kCleared));
}
void SetHasClearRobberyDifficult(StageType stageType, int n) {
    Store::Player().SetInt(GetRobberyDifficultKey(stageType, n, kCleared), 1);
}
bool GetHasUnlockHeadHuntingDifficult(int stage, int level) {
    return Store::Player().Has(GetHeadHuntingDifficultKey(stage, level, "Unlock"));
}
void SetHasUnlockHeadHuntingDifficult(int stage, int level) {
    Store::Player().SetInt(GetHeadHuntingDifficultKey(stage, level, "Unlock"), 1);
}
bool GetHasClearHeadHuntingDifficult(int stage, int level) {
    return Store::Player().Has(GetHeadHuntingDifficultKey(stage, level, kCleared));
}
void SetHasClearHeadHuntingDifficult(int stage, int level) {
    Store::Player().SetInt(GetHeadHuntingDifficultKey(stage, level, kCleared), 1);
}
// Goes through the keys by pattern, because no list of won difficulties exists.
// "HeadHunting2.Difficult.3.Clear" goes, while "HeadHunting2.Difficult.3.Unlock" stays, so what
// was open remains open.
void ForgetClearedDifficulties() {
    Store::Player().DeleteIf(
        [](std::string_view key) { return key.find(".Difficult.") != key.npos && key.ends_with(kCleared); });
}
bool GetHasUnlockTrialDifficult(int stageType, int level) {
    return Store::Player().Has(GetTrialDifficultKey(stageType, level));
}
void SetHasUnlockTrialDifficult(int stageType, int level) {
    Store::Player().SetInt(GetTrialDifficultKey(stageType, level), 1);
}

// One line makes reader and writer of a record or a list that is stored as JSON under its own name.
#define STORED_RECORD(Name, Record, read)        \
    std::shared_ptr<Record> Get##Name() {        \
        return Load(#Name, JsonConverter::read); \
    }                                            \
    void Set##Name(const Record& record) {       \
        Save(#Name, record);                     \
    }
// Takes the key apart from the name, since the two can differ: IdleModeInfoList is stored as
// "IdleModeSpawnEnemyInfoList".
#define STORED_RECORDS(Name, key, Record, read)          \
    std::vector<Record> Get##Name() {                    \
        return Load(key, JsonConverter::read);           \
    }                                                    \
    void Set##Name(const std::vector<Record>& records) { \
        Save(key, records);                              \
    }

// The last argument must be the JsonConverter function that returns exactly what the getter
// returns, a shared pointer here and a vector for the lists below.
STORED_RECORD(LoadingBossBattleStageInfo, Stage, GetStage)
STORED_RECORD(LoadingRobberyStageInfo, Stage, GetStage)
STORED_RECORD(LoadingHeadHuntingStageInfo, HeadHuntingStage, GetHeadHuntingStage)
STORED_RECORD(LoadingTrialStageInfo, TrialStage, GetTrialStage)
STORED_RECORDS(LoadingRobberyStageListInfo, "LoadingRobberyStageListInfo", Stage, GetStageList)
STORED_RECORDS(LoadingHeadHuntingStageListInfo, "LoadingHeadHuntingStageListInfo", HeadHuntingStage,
               GetHeadHuntingStageList)
STORED_RECORDS(IdleModeInfoList, "IdleModeSpawnEnemyInfoList", IdleModeInfo, GetIdleModeInfoList)

std::string GetHeadHuntingEnemyTeam(int stage) {
    return Store::Player().GetText(GetHeadHuntingStageKey(stage, "HeadHuntingEnemyTeam"));
}
// Enemies are kept by their numbers, one list for each stage.
void SetHeadHuntingEnemyTeam(int stage, std::span<const int> enemyNos) {
    Store::Player().SetText(GetHeadHuntingStageKey(stage, "HeadHuntingEnemyTeam"), Numbers::List(enemyNos));
}
std::string GetHeadHuntingTeam(int stage) {
    return Store::Player().GetText(GetHeadHuntingStageKey(stage, "HeadHuntingTeam"));
}
// Keeps the places in the bag and not the numbers of the kinds, so it tells two heroes of one kind
// apart. A place means something only as long as the same hero stays there. Each pointer must be
// set.
void SetHeadHuntingTeam(int stage, std::span<const std::shared_ptr<EnemyItem>> heroes) {
    std::vector<int> places;
    for (const auto& hero : heroes) places.push_back(hero->BagIndex);
    Store::Player().SetText(GetHeadHuntingStageKey(stage, "HeadHuntingTeam"), Numbers::List(places));
}
std::string GetPvPEnemyTeam() {
    return Store::Player().GetText("PvPEnemyTeam");
}
void SetPvPEnemyTeam(std::span<const int> enemyNos) {
    Store::Player().SetText("PvPEnemyTeam", Numbers::List(enemyNos));
}

std::vector<std::string> GetPvPUserIDList() {
    return SplitFilled(Store::Player().GetText("PvPUserIDList"), ";");
}
// Replaces the whole list. An entry must not contain ";", which parts the entries, and its user id
// must not contain a comma, which parts the id from the floor.
void SetPvPUserIDList(std::span<const std::string> entries) {
    Store::Player().SetText("PvPUserIDList", fmt::format("{}", fmt::join(entries, ";")));
}
// The marks have to go before the list, because the list is what tells which users and floors have
// marks. The entry "abc,2" resets both kinds of help for user abc on floor 2; an entry without a
// comma is passed over.
void ForgetOpponents() {
    for (const std::string& entry : GetPvPUserIDList()) {
        const auto values = Split(std::string_view(entry), ",");
        if (values.size() < 2) continue;
        const int floor = Numbers::IntOr(values[1]);
        SetPvPThisUserHasUseDiamond(values[0], floor, false);
        SetPvPThisUserHasWatchAds(values[0], floor, false);
    }
    SetPvPUserIDList({});
}
// Compares with 1 instead of asking for the key, since ForgetOpponents writes 0 and leaves the key
// in place.
bool GetPvPThisUserHasWatchAds(std::string_view userId, int floor) {
    return Store::Player().GetInt(GetPvPUserInfo(userId, floor, "PvPThisUserHasWatchAds")) == 1;
}
void SetPvPThisUserHasWatchAds(std::string_view userId, int floor, bool has) {
    Store::Player().SetInt(GetPvPUserInfo(userId, floor, "PvPThisUserHasWatchAds"), has ? 1 : 0);
}
bool GetPvPThisUserHasUseDiamond(std::string_view userId, int floor) {
    return Store::Player().GetInt(GetPvPUserInfo(userId, floor, "PvPThisUserHasUseDiamond")) == 1;
}
void SetPvPThisUserHasUseDiamond(std::string_view userId, int floor, bool has) {
    Store::Player().SetInt(GetPvPUserInfo(userId, floor, "PvPThisUserHasUseDiamond"), has ? 1 : 0);
}

int GetLoseMainBattleQuantity() {
    return Store::Player().GetInt("LoseMainBattleQuantity");
}
// Reads the stored number and adds one, so it must be called once for each defeat.
void SetLoseMainBattleQuantity() {
    Store::Player().SetInt("LoseMainBattleQuantity", GetLoseMainBattleQuantity() + 1);
}

float GetChallengeDifficulty(std::string_view attribute, int difficulty) {
    return Store::Player().GetFloat(GetChallengeDifficultyKey(attribute, difficulty));
}
// The attribute becomes part of the key as it is, so reader and writer must spell it alike.
void SetChallengeDifficulty(std::string_view attribute, int difficulty, float value) {
    Store::Player().SetFloat(GetChallengeDifficultyKey(attribute, difficulty), value);
}

GachaServerMonsterData GetServerDataInfo() {
    return {Store::Player().GetText("GachaServerData_MonsterID")};
}
void SetServerDataInfo(const GachaServerMonsterData& record) {
    Store::Player().SetText("GachaServerData_MonsterID", record.ServerMonsterInfo);
}

}  // namespace DataStorageHandler
