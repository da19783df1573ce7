/*
 * Keeps the shown coins and diamonds in step with the stored totals. TakeTotals stores what the
 * server replies, and Follow listens for stored currencies: it either sets the numbers at once or
 * starts CountToStored, which waits for flying coins and then counts up. Both ways go through
 * OnCoinChanged and OnDiamondChanged, which remember the number now shown and raise the event for
 * those who display it.
 */
#include "wallet/CurrencyManager.h"

#include "core/state/Values.h"
#include "net/ServerRequest.h"
#include "net/URLCommon.h"
#include "platform/object/ClassInfo.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"

SCENE_COMPONENT(CurrencyManager)

namespace {

constexpr float kCountSeconds = 0.8f;

void TakeTotals(const ServerReply& reply) {
    // The totals are the second and third parts: "x;120;30" gives 120 coins and 30 diamonds. With
    // fewer parts at() throws before anything is stored.
    const auto totals = Split(reply.Only(), ";");
    DataStorageHandler::SetCurrencies(Numbers::Int(totals.at(1)), Numbers::Int(totals.at(2)));
}

}  // namespace

void CurrencyManager::OnCreate() {
    SingletonTool::OnCreate();
    // Only the instance subscribes, so a surplus copy doesn't react to stored totals as well.
    if (!IsInstance()) return;
    // The first count then starts from the stored totals and not from 0.
    shownCoins = GetCoin();
    shownDiamonds = GetDiamond();
    DataStorageHandler::CurrenciesStored().Subscribe(*this, &CurrencyManager::Follow);
}

void CurrencyManager::OnStart() {
    LoadCurrencyData();
}

int CurrencyManager::GetCoin() const {
    return DataStorageHandler::GetCurrencyCoin();
}
int CurrencyManager::GetDiamond() const {
    return DataStorageHandler::GetCurrencyDiamond();
}

void CurrencyManager::SetCoin(int total) {
    // A count that is still running would go on raising its in-between numbers after the new
    // total.
    countingCoins.Kill();
    DataStorageHandler::SetCurrencyCoin(total);
    OnCoinChanged(total);
}
void CurrencyManager::SetDiamond(int total) {
    countingDiamonds.Kill();
    DataStorageHandler::SetCurrencyDiamond(total);
    OnDiamondChanged(total);
}

void CurrencyManager::AddCoin(int add_coin, int use_type, std::function<void()> done, std::function<void()> refused) {
    ChangeOnServer(add_coin, 0, use_type, std::move(done), std::move(refused));
}
void CurrencyManager::AddDiamond(int add_diamond, int use_type, std::function<void()> done,
                                 std::function<void()> refused) {
    ChangeOnServer(0, add_diamond, use_type, std::move(done), std::move(refused));
}

void CurrencyManager::ChangeOnServer(int change_coin, int change_diamond, int use_type, std::function<void()> done,
                                     std::function<void()> refused) {
    ServerRequest(URLCommon::URL_SetCurrency, {{"change_coin", std::to_string(change_coin)},
                                               {"change_diamond", std::to_string(change_diamond)},
                                               {"use_type", std::to_string(use_type)}})
        .HoldsScreen()
        .Keep(TakeTotals)
        .Success([done = std::move(done)](const ServerReply&) {
            if (done) done();
        })
        .Failure([refused = std::move(refused)] {
            if (refused) refused();
        })
        .Send(*this);
}

void CurrencyManager::SlowAddLocalCoin(int total) {
    // A count broken off midway leaves shownCoins at the number last shown, so the next one goes
    // on from there without a jump.
    CountUp(countingCoins, shownCoins, total, &CurrencyManager::OnCoinChanged);
    DataStorageHandler::SetCurrencyCoin(total);
}
void CurrencyManager::SlowAddLocalDiamond(int total) {
    CountUp(countingDiamonds, shownDiamonds, total, &CurrencyManager::OnDiamondChanged);
    DataStorageHandler::SetCurrencyDiamond(total);
}

void CurrencyManager::CountUp(Tween& counting, int from, int to, void (CurrencyManager::*show)(int)) {
    counting.Kill();
    // A share of the way, because a float doesn't hold every large total.
    counting = Tween::Number(*this, 0, 1, kCountSeconds, [this, from, to, show](float share) {
        // From 100 to 250, a share of 0.5 gives 75 of the 150 and shows 175. A lower total makes
        // the way negative, and the number counts down.
        const double way = static_cast<double>(to) - from;
        (this->*show)(from + static_cast<int>(way * static_cast<double>(share)));
    });
    counting.Ease(Ease::Linear);
}

void CurrencyManager::LoadCurrencyData(std::function<void()> callback) {
    // Passed as a function, so the totals are read when it is called and aren't fixed here.
    const auto fields = []() -> ServerRequest::Fields {
        return {{"coin", std::to_string(DataStorageHandler::GetCurrencyCoin())},
                {"diamond", std::to_string(DataStorageHandler::GetCurrencyDiamond())}};
    };
    ServerRequest(URLCommon::URL_GetCurrency, fields)
        .Learn(TakeTotals)
        .Success([callback = std::move(callback)](const ServerReply&) {
            if (callback) callback();
        })
        .Send(*this);
}

void CurrencyManager::LoadCurrencyLocalData() {
    OnCoinChanged(GetCoin());
    OnDiamondChanged(GetDiamond());
}

void CurrencyManager::OnCoinChanged(int total) {
    shownCoins = total;
    CoinChanged.Raise({CurrencyType::COIN, total});
}
void CurrencyManager::OnDiamondChanged(int total) {
    shownDiamonds = total;
    DiamondChanged.Raise({CurrencyType::DIAMOND, total});
}

void CurrencyManager::Follow(DataStorageHandler::Counters counters) {
    if (counters == DataStorageHandler::Counters::Count) {
        Run(CountToStored());
    } else {
        // The total is already stored; setting it again serves to stop a running count and to
        // raise the event.
        SetCoin(GetCoin());
        SetDiamond(GetDiamond());
    }
}

Routine CurrencyManager::CountToStored() {
    // The wait ends when nothing is awaited or the object is hidden or gone. The totals are read
    // only afterwards, so changes stored in the meantime are counted too.
    co_await Until([this] { return !awaited || !awaited->IsShownInTree(); });
    SlowAddLocalCoin(GetCoin());
    SlowAddLocalDiamond(GetDiamond());
}

void CurrencyManager::WaitFor(SceneObject& flying) {
    awaited = &flying;
}

void CurrencyManager::HaveArrived(SceneObject& flying) {
    // A later WaitFor replaces the awaited object, so the arrival of an earlier one mustn't end
    // the wait for the later.
    if (awaited == &flying) awaited = nullptr;
}
