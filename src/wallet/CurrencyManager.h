#pragma once

#include <cstdint>
#include <functional>

#include "core/SingletonTool.h"
#include "core/state/Currencies.h"
#include "platform/animation/Tween.h"
#include "platform/object/Event.h"

class ServerReply;

enum class CurrencyType : std::int32_t { NONE, COIN, DIAMOND };

struct CurrencyChangedEventArgs {
    CurrencyType Type;
    /// The total to show.
    int Currency;
};

/// Coins and diamonds. The server owns both; here are the last totals that it told, and everybody who shows them hears
/// of every change.
class CurrencyManager : public SingletonTool<CurrencyManager> {
public:
    Event<const CurrencyChangedEventArgs&> CoinChanged;
    Event<const CurrencyChangedEventArgs&> DiamondChanged;

    void OnCreate() override;
    void OnStart() override;

    int GetCoin() const;
    int GetDiamond() const;
    void SetCoin(int total);
    void SetDiamond(int total);

    /// The same for everything that is paid this way.
    static constexpr int kUseType = 99;
    /// Asks the server for a gain, or for a cost below 0; the caller has seen that the player can pay. The totals
    /// follow with the reply.
    void AddCoin(int add_coin, int use_type, std::function<void()> done = {}, std::function<void()> refused = {});
    void AddDiamond(int add_diamond, int use_type, std::function<void()> done = {}, std::function<void()> refused = {});

    // Stored at once, while the player sees the number count up.
    void SlowAddLocalCoin(int total);
    void SlowAddLocalDiamond(int total);

    /// Asks the server for the totals.
    void LoadCurrencyData(std::function<void()> callback = {});
    /// Tells everybody what is stored.
    void LoadCurrencyLocalData();

    void OnCoinChanged(int total);
    void OnDiamondChanged(int total);

    /// New totals are stored, but the shown numbers wait while these coins are on their way: until they have arrived,
    /// or until the object is hidden or gone.
    void WaitFor(SceneObject& flying);
    void HaveArrived(SceneObject& flying);

private:
    void Follow(DataStorageHandler::Counters counters);
    Routine CountToStored();
    void ChangeOnServer(int change_coin, int change_diamond, int use_type, std::function<void()> done,
                        std::function<void()> refused);
    void CountUp(Tween& counting, int from, int to, void (CurrencyManager::*show)(int));

    Ref<SceneObject> awaited;
    int shownCoins = 0;
    int shownDiamonds = 0;
    Tween countingCoins;
    Tween countingDiamonds;
};
