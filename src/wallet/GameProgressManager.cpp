/*
 * Shows the stored level first and then asks the server: for the next level if the stored
 * experience has reached its total, otherwise for the header. Take puts the reply into the store,
 * and Show draws it on the text and the bar. A level gained is kept in the player's store together
 * with its rewards, and replies with readable progress raise LevelUp for it until LevelUpSeen
 * deletes both entries.
 */
#include "wallet/GameProgressManager.h"

#include "core/records/Amounts.h"
#include "core/state/Reconciliation.h"
#include "core/state/RulerLevels.h"
#include "core/state/Values.h"
#include "net/ServerRequest.h"
#include "net/URLCommon.h"
#include "platform/object/ClassInfo.h"
#include "platform/object/Scenes.h"
#include "platform/text/Numbers.h"
#include "protocol/ItemNumbers.h"
#include "protocol/replies/Ruler.h"
#include "wallet/LifeCalculateHandler.h"

SCENE_COMPONENT(GameProgressManager, DruvanLevelText, ExpBar, CheckDruvanLevelup)

namespace {

/// The scene is seen, and its currencies have come, before a new level brings more.
constexpr float kFirstLookSeconds = 0.5f;
/// A new level stays here, with what it brought, until the player has been shown it.
constexpr std::string_view kUnseenLevel = "GameProgress.UnseenLevel", kUnseenRewards = "GameProgress.UnseenRewards";

/// "coins;diamonds" among the items of a reward.
std::string CurrencyIn(std::string_view rewards) {
    // A currency that isn't among the rewards stays 0, so 100 coins alone give "100;0". If an item
    // is listed twice, the last quantity counts.
    int coins = 0, diamonds = 0;
    for (const auto& [item, quantity] : ReadAmounts(rewards)) {
        if (item == ItemNumbers::kCoins) coins = quantity;
        if (item == ItemNumbers::kDiamonds) diamonds = quantity;
    }
    return fmt::format("{};{}", coins, diamonds);
}

/// Fields: [3] life, [4] currency totals, [5] ruler, [6] items granted, [7] item totals, [8] costume.
void Take(const ServerReply& reply) {
    using namespace DataStorageHandler;
    const int costume = Numbers::Int(reply[RulerHeader::Costume]);
    const auto progress = ReadRulerProgress(reply[RulerHeader::Ruler]);
    ServerDataCheck_SetItemQuantity(reply[RulerHeader::Rewards], reply[RulerHeader::RewardTotals], true);
    LifeCalculateHandler::SetLifeInfo(reply[RulerHeader::Life]);
    SetKingCostumeId(costume);
    // Items, life and costume are stored even if the ruler's progress can't be read; level and
    // experience then stay as they were.
    if (!progress) return;
    SetDruvanLevel(progress->level);
    SetDruvanExp(progress->experience);
    if (!progress->hasLevelledUp) return;
    AddLifeOfferForLevel(progress->level);
    auto& store = Store::Player();
    // Rewards that haven't been seen yet are kept and the new ones appended: "1,5" and then "2,3"
    // become "1,5;2,3". The level is simply replaced, so several unseen levels are shown as one,
    // with the newest number.
    const std::string unseen = store.GetText(kUnseenRewards);
    store.SetInt(kUnseenLevel, progress->level);
    store.SetText(kUnseenRewards,
                  unseen.empty() ? reply[RulerHeader::Rewards] : unseen + ';' + reply[RulerHeader::Rewards]);
}

void TakeLevelUp(const ServerReply& reply) {
    Take(reply);
    // Only the reply to a level-up settles the currencies; that of the header goes through Take
    // alone.
    DataStorageHandler::ServerDataCheck_SetCurrency_Treasure(CurrencyIn(reply[RulerHeader::Rewards]),
                                                             reply[RulerHeader::CurrencyTotals]);
}

}  // namespace

void GameProgressManager::OnCreate() {
    // The component created last takes over, so THIS() moves on to the new scene's header.
    newest = this;
}

void GameProgressManager::OnStart() {
    ShowStored();
    // Only these two scenes check the stored experience at the start. Elsewhere the header is
    // asked for, though its reply can still lead to a level-up in Show.
    if (Scenes::ActiveName() == "MainScene" || Scenes::ActiveName() == "BattleScene")
        After(kFirstLookSeconds, [this] { CheckDruvanLevelup(); });
    else
        PHP_GetHeaderInfo();
}

void GameProgressManager::CheckDruvanLevelup() {
    using namespace DataStorageHandler;
    ShowStored();
    // Reaching the total exactly is enough: with 500 of 500 the next level is asked for.
    if (GetDruvanExp() < GetNextLevelTotalExp()) {
        PHP_GetHeaderInfo();
    } else {
        PHP_GetKingLevelupInfo();
    }
}

void GameProgressManager::PHP_GetHeaderInfo() {
    Ask(false, {});
}
void GameProgressManager::PHP_GetKingLevelupInfo(std::function<void()> callback) {
    Ask(true, std::move(callback));
}

void GameProgressManager::Ask(bool levelUp, std::function<void()> callback) {
    ServerRequest request(levelUp ? URLCommon::URL_GetKingLevelupInfo : URLCommon::URL_GetHeaderInfo);
    levelUp ? request.Keep(TakeLevelUp) : request.Learn(Take);
    request
        .Success([this, levelUp, callback = std::move(callback)](const ServerReply& reply) {
            Show(reply, levelUp);
            if (callback) callback();
        })
        .Send(*this);
}

void GameProgressManager::Show(const ServerReply& reply, bool levelUp) {
    const auto progress = DataStorageHandler::ReadRulerProgress(reply[RulerHeader::Ruler]);
    if (!progress) return;
    ShowLevel(progress->level, progress->experience, progress->levelStart, progress->nextLevel);
    // Experience that this device hadn't heard of, such as that of a moved account.
    const bool isDue = progress->nextLevel > progress->levelStart && progress->experience >= progress->nextLevel;
    // Only a header's reply leads on to this request. The reply to a level-up comes with levelUp
    // set and stops here, so one answer can't set off the next without end.
    if (!levelUp && isDue) PHP_GetKingLevelupInfo();
    ShowNewLevel();
}

/// Also one that came when the player was just leaving another scene.
void GameProgressManager::ShowNewLevel() {
    const int level = Store::Player().GetInt(kUnseenLevel);
    // Level 0 means that nothing is waiting to be shown.
    if (level == 0) return;
    LevelUp.Raise({level, Store::Player().GetText(kUnseenRewards)});
}

void GameProgressManager::ShowStored() {
    using namespace DataStorageHandler;
    const int level = GetDruvanLevel();
    ShowLevel(level, GetDruvanExp(), GetDruvanEachLevelTotalExp(level), GetNextLevelTotalExp());
}

void GameProgressManager::ShowLevel(int level, int experience, int levelStart, int nextLevel) {
    // A header may lack the text or the bar; whichever is there is filled.
    if (DruvanLevelText) DruvanLevelText->text = std::to_string(level);
    if (!ExpBar) return;
    // After the last level there is no next one; the bar stays full.
    const double length = static_cast<double>(nextLevel) - levelStart;
    // Measured within the level: from 100 to 300, an experience of 150 is 50 of 200 and fills a
    // quarter of the bar.
    const double way = static_cast<double>(experience) - levelStart;
    ExpBar->SetValue(length > 0 ? static_cast<float>(way / length) : 1.0f);
}

void GameProgressManager::LevelUpSeen() {
    // Both entries must go together. Take appends to the rewards it finds, so any left behind
    // would be shown again with the next level.
    Store::Player().Delete(kUnseenLevel);
    Store::Player().Delete(kUnseenRewards);
}
