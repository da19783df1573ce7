#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

struct BaseData;
struct EnemyItem;
struct HeadHuntingStage;
struct IdleModeInfo;
struct MonsterItem;
struct Stage;
struct TrialStage;

/// Records as JSON. A text that doesn't hold the record is logged and gives none.
namespace JsonConverter {

std::shared_ptr<BaseData> GetBaseData(std::string_view text);
std::shared_ptr<EnemyItem> GetEnemyItem(std::string_view text);
std::shared_ptr<MonsterItem> GetMonsterItem(std::string_view text);
std::shared_ptr<Stage> GetStage(std::string_view text);
std::shared_ptr<HeadHuntingStage> GetHeadHuntingStage(std::string_view text);
std::shared_ptr<TrialStage> GetTrialStage(std::string_view text);

/// Objects joined by "@". The list keeps an empty place for each that can't be read.
std::vector<std::shared_ptr<BaseData>> GetBaseDataList(std::string_view text);
std::vector<std::shared_ptr<EnemyItem>> GetEnemyItemList(std::string_view text);
std::vector<std::shared_ptr<MonsterItem>> GetMonsterItemList(std::string_view text);

/// JSON arrays; an empty list when they can't be read.
std::vector<Stage> GetStageList(std::string_view text);
std::vector<HeadHuntingStage> GetHeadHuntingStageList(std::string_view text);
std::vector<IdleModeInfo> GetIdleModeInfoList(std::string_view text);

/// Quantities by item number: {"13":120,"26":2}
std::map<int, int> GetItemsDictionary(std::string_view text);

/// Without blanks; enumerations as their numbers.
std::string ToJson(const Stage& stage);
std::string ToJson(const HeadHuntingStage& stage);
std::string ToJson(const TrialStage& stage);
std::string ToJson(const std::vector<Stage>& stages);
std::string ToJson(const std::vector<HeadHuntingStage>& stages);
std::string ToJson(const std::vector<IdleModeInfo>& infos);
std::string ToJson(const std::map<int, int>& items);

}  // namespace JsonConverter
