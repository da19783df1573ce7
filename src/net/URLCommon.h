/*
 * Gathers the server's base address, the pages that open in a browser, and a table of Operation
 * constants for ServerRequest to send. The base address has to be set first, since Address and the
 * pages on the game server put it in front of their paths when they are called. ServerRequest gets
 * the target of a call from Address, compares names to find out whether the same operation is
 * already out, and makes the code in an error message from the number. The constants hold views of
 * string literals, so copies of them stay valid for the whole run.
 */
#pragma once

#include <string>
#include <string_view>

#include "net/Operation.h"
#include "protocol/Settings.h"

/// Everything that is found on the game server.
namespace URLCommon {

// Part of paths, not the language of a request, which goes in the Accept-Language header.
// ServerPicture also keeps its pictures under this value, so after a change those kept before are
// no longer found.
inline constexpr std::string_view LanguageVersion = Protocol::kEdition;
inline constexpr std::string_view BuildVersion = Protocol::kRelease;

/// Where the server is: "http://host:port". Set once at the start of the program.
void SetBaseAddress(std::string address);
const std::string& BaseAddress();

// Uses the base as it is now. With an empty one the result would have no host.
std::string Address(const Operation& operation);

// Pages that open in the browser.
std::string URL_Support();
std::string URL_Rule();
std::string URL_Store();
std::string URL_Privacy_iOS();
std::string URL_Privacy_Android();
/// On the maker's own site, whose address is a setting.
std::string URL_Privacy_KX();

// Account and start-up.
inline constexpr Operation URL_Register{"register", "1"};
// An empty number doesn't begin with a digit, so ErrorCode returns it without "-1" or "-2". The
// failure still counts, because the optional holds a value even when its text is empty; the
// message merely has no code to show.
inline constexpr Operation URL_Login{"login", ""};
// Numbers needn't be unique: get_stage_result has "35" as well, so "35-1" in a message can mean
// either. The address in the logged warning tells them apart.
inline constexpr Operation URL_SelectVersionInfo{"select_version_info", "35"};
inline constexpr Operation URL_SetName{"set_name", "3"};
inline constexpr Operation URL_GetUserInfo{"get_user_info", ""};
inline constexpr Operation URL_GetGmtDayChangeTest{"get_gmt_daychange_test", "13"};
// The slash is part of the name. OperationPath gets the whole string, and ServerRequest compares
// the whole string too.
inline constexpr Operation URL_BackupUpload{"Backup/backup_upload", "71"};
inline constexpr Operation URL_BackupDownload{"Backup/backup_download", "72"};
inline constexpr Operation URL_DeleteAccount{"del_account", "77"};
inline constexpr Operation URL_GetEventList{"get_event_list", "79"};
inline constexpr Operation URL_GetMonsterBaseData{"get_static_monster_data", "26"};
inline constexpr Operation URL_GetEnemyBaseData{"get_general_hero_info", "20"};
// A number can be a word. As this one doesn't begin with a digit, ErrorCode shows it unchanged,
// whether no answer came or one with a wrong status.
inline constexpr Operation URL_GetSkillStaticInfo{"get_static_skill_info", "URL_GetSkillStaticInfo"};
// Without a frame, IsFromServer accepts the body unchecked. Whatever comes with a good status
// becomes the reply, even a page that a hotel's network puts in its place, so whoever reads it
// must allow for that.
inline constexpr Operation URL_GetChallengeDifficulty{"test_get_challenge_difficulty", "URL_GetChallengeDifficulty",
                                                      false};
inline constexpr Operation URL_GetStaticItemInfo{"get_static_item_data", ""};
inline constexpr Operation URL_GetDynamicMonsterItem{"get_dynamic_monster_item", ""};
inline constexpr Operation URL_GetDynamicHeroItem{"get_dynamic_hero_item", ""};
inline constexpr Operation URL_GetTreasure{"get_treasure", ""};
// The constant and the server's name can differ, as they do here. What is sent, logged and
// compared is the string, so the constant can be renamed without effect on the server, but the
// string can't.
inline constexpr Operation URL_GetIdleRoomInfo{"get_online_room_info", ""};
inline constexpr Operation URL_GetStageRoomInfo{"get_bossbattle_room_info", ""};
inline constexpr Operation URL_GetOnlineSpawnEnemyInfo{"get_online_spawn_enemy_info_test", "", false};

// Currencies, life, progress, items and server time.
inline constexpr Operation URL_GetCurrency{"get_currency", "10"};
inline constexpr Operation URL_SetCurrency{"set_currency", "17"};
inline constexpr Operation URL_UpdateLifeInfo{"life_info", "14"};
inline constexpr Operation URL_GetHeaderInfo{"get_header_info", "12"};
inline constexpr Operation URL_GetKingLevelupInfo{"get_kinglevelup_info", "12"};
inline constexpr Operation URL_GetItem{"get_item", "9"};
inline constexpr Operation URL_SetItem{"set_item", "8"};
// Shares "13" with get_gmt_daychange_test, but only in messages. IsOut and the check for Once go
// by the name, so neither operation counts as the other being out.
inline constexpr Operation URL_GetGmt{"get_gmt", "13"};

// Stages, rooms and battle.
inline constexpr Operation URL_GetStageInfo{"get_stage_info", "18"};
inline constexpr Operation URL_GetDetailEnemyInfo{"get_specific_hero_info", "19"};
inline constexpr Operation URL_GetDetailMonsterInfo{"get_specific_monster_info", "39"};
// If an operation is sent as a lasting request, its name and number are stored as text, and
// SendOpen makes the operation from them at the next start. A request stored before a renaming
// therefore still goes out under the old name, and its reply is expected to have a frame.
inline constexpr Operation URL_GetStageResult{"get_stage_result", "35"};
// The capital letter counts, since names are compared exactly as they are written.
inline constexpr Operation URL_GetOnlineIncrementalList{"get_online_Incremental_item", "25"};
inline constexpr Operation URL_SetIdleRoomRemoveMonster{"set_online_remove_monster", "34"};
inline constexpr Operation URL_SetStageRoomInfo{"set_bossbattle_room_info", "29"};
inline constexpr Operation URL_SetDailyStageRoomInfo{"set_robbery_monster_info", "30"};
inline constexpr Operation URL_SetOrdealRoomInfo{"set_ordeal_monster_info", "99"};
inline constexpr Operation URL_SetOnlineMonsterHPFull{"set_monster_hpfull", "44"};
inline constexpr Operation URL_SetTreasure{"set_treasure", "4"};

// Monsters.
inline constexpr Operation URL_SetMonsterLevel{"set_monster_level", "33"};
inline constexpr Operation URL_SetSkillLevelUp{"set_skill_levelup", "36"};
inline constexpr Operation URL_UseHammerItem{"use_hammer_item", "86"};
inline constexpr Operation URL_SetMonsterMerge{"set_monster_merge", "17"};
inline constexpr Operation URL_DeleteMonsterItem{"discard_monster", "45"};
inline constexpr Operation URL_GetUserMonsterList{"get_users_monster_list", "78"};
inline constexpr Operation URL_SetMonsterItemComposition{"set_monster_item_composition", "43"};
inline constexpr Operation URL_ExchangePiece{"exchange_piece", "71"};
inline constexpr Operation URL_ExchangeMonster{"exchange_monster", "80"};
inline constexpr Operation URL_ExchangeHero{"exchange_hero", "81"};
inline constexpr Operation URL_ExchangeHammer{"exchange_hammer", "97"};
inline constexpr Operation URL_GetBeginnerMonster{"get_beginner_monster", "47"};

// Heroes, head-hunting, player-versus-player and trial.
inline constexpr Operation URL_GetHeadHuntingMap{"get_headhunt_stage_info", "40"};
inline constexpr Operation URL_GetHeadHuntingStageDetail{"get_headhunt_stage_detail", "41"};
inline constexpr Operation URL_GetHeadHuntingStageResult{"get_headhunt_stage_result", "42"};
inline constexpr Operation URL_GetPvPUserList{"get_pvp_user_list", "83"};
inline constexpr Operation URL_GetPvPRoomInfo{"get_pvp_room_info", "82"};
inline constexpr Operation URL_UsePvPTicket{"use_pvp_ticket", "85"};
inline constexpr Operation URL_GetPvPStageResult{"get_pvp_result", "84"};
inline constexpr Operation URL_GetPvPHistory{"get_pvp_history", "87"};
inline constexpr Operation URL_GetPvPHistoryReward{"get_pvp_history_reward", "88"};
inline constexpr Operation URL_GetOrdealStageInfo{"get_ordeal_stage_info", "90"};
inline constexpr Operation URL_SetOrdealStage{"set_ordeal_stage", "91"};
inline constexpr Operation URL_SetOrdealResult{"set_ordeal_result", "92"};
inline constexpr Operation URL_SetOrdealReward{"set_ordeal_reward", "93"};
inline constexpr Operation URL_GetOrdealRanking{"get_ordeal_ranking", "93"};
inline constexpr Operation URL_GetOrdealHeroInfo{"get_ordeal_hero_info", "96"};

// Ruler character.
inline constexpr Operation URL_SetKingStatus{"set_king_status", "11"};
inline constexpr Operation URL_GetTalentInfo{"get_talent_info", "67"};
inline constexpr Operation URL_SetTalentInfo{"set_talent_info", "66"};

// Shop, gacha, purchases and ads.
inline constexpr Operation URL_GetShopInfo{"get_shop_info", "54"};
inline constexpr Operation URL_BuyItem{"buy_item", "58"};
inline constexpr Operation URL_BuyHero{"buy_hero", "59"};
inline constexpr Operation URL_ExchangeCoin{"exchange_coin", "50"};
inline constexpr Operation URL_SetPurchaseInfo{"set_purchase_info", "60"};
inline constexpr Operation URL_GetGacha{"get_gacha_list", "16"};
// The "-2" belongs to the number itself. ErrorCode adds its own ending behind it: no answer at all
// gives "63-2-1", and a status below 400 that isn't a good one gives "63-2-2".
inline constexpr Operation URL_GetGachaMissionInfo_2{"get_gachamission_info_2", "63-2"};
inline constexpr Operation URL_SetGachaMissionInfo_2{"set_gachamission_info_2", "64-2"};
inline constexpr Operation URL_SetRewardVideoInfo{"set_reward_video_info", "61"};

// Missions, mail and patrol.
inline constexpr Operation URL_GetMissionInfo{"get_mission_info", "51"};
inline constexpr Operation URL_SetMissionInfo{"set_mission_info", "52"};
inline constexpr Operation URL_GetBeginnerMissionInfo{"get_beginnermission_info", "53"};
inline constexpr Operation URL_GetMainMissionInfo{"get_mainmission_info", "62"};
inline constexpr Operation URL_GetNotification{"get_notification", "73"};
inline constexpr Operation URL_SetNotification{"set_notification", "74"};
inline constexpr Operation URL_GetOfflineIncrementalList{"get_offline_Incremental_list", "21"};
inline constexpr Operation URL_GetOfflineIncrementalItem{"get_offline_Incremental_item", "22"};
inline constexpr Operation URL_GetOfflineIncrementalListStatic{"get_offline_Incremental_list_static", "69"};
inline constexpr Operation URL_GetOfflineIncrementalItemStatic{"get_offline_Incremental_item_static", "70"};

// Given with the others; no request goes there.
inline constexpr Operation URL_SetTrapUse{"set_trap_use", "65"};
// Names are compared whole, so this is another operation than get_gachamission_info_2, although
// one name begins with the other.
inline constexpr Operation URL_GetGachaMissionInfo{"get_gachamission_info", ""};
inline constexpr Operation URL_SetGachaMissionInfo{"set_gachamission_info", ""};
inline constexpr Operation URL_GetStageResultTest{"get_stage_result_test", ""};
inline constexpr Operation URL_GetKingCostume{"get_king_costume", ""};
inline constexpr Operation URL_SetKingCostume{"set_king_costume", ""};
inline constexpr Operation URL_SetIdleRoomInfo{"set_online_room_info", ""};
inline constexpr Operation URL_GetDailyStageRoomInfo{"get_robbery_monster_info", ""};
inline constexpr Operation URL_GetDruvanLevelInfo{"get_kinglevel_info", ""};
inline constexpr Operation URL_GetKingStatus{"get_king_status", ""};
inline constexpr Operation URL_SetMigrationPassword{"set_migration_password", ""};
inline constexpr Operation URL_ExecuteMigration{"execute_migration", ""};
inline constexpr Operation URL_SetBrainWashingHero{"set_brainwashing_hero", ""};
inline constexpr Operation URL_GetOrdealRankingReward{"get_ordeal_ranking_reward", ""};
inline constexpr Operation URL_GetOrdealRoomInfo{"get_ordeal_monster_info", ""};

}  // namespace URLCommon
