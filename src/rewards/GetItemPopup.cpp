/*
 * Shows a grant as icons that pop up one after the other, and on closing sends its coins and
 * diamonds flying to the counters. Show creates the popup from a template and hands it the grant;
 * Icons turns that into a list of fill functions, and the Reveal routine makes one object from
 * each and animates them. Whether TapToClose is shown is the state that both the close button and
 * taps on icons test, so neither does anything before the reveal has ended. The animations and
 * pauses run on real time.
 */
#include "rewards/GetItemPopup.h"

#include <algorithm>
#include <array>

#include "core/BaseDataLoadingHandler.h"
#include "core/SoundBase.h"
#include "core/popups/PopUpManager.h"
#include "core/state/ItemBag.h"
#include "core/state/Items.h"
#include "core/state/Values.h"
#include "platform/animation/Tween.h"
#include "platform/object/Scenes.h"
#include "platform/ui/Button.h"
#include "platform/ui/Grid.h"
#include "protocol/ItemNumbers.h"
#include "rewards/GetItem.h"
#include "rewards/SpawnGetItem.h"
#include "wallet/CurrencyManager.h"
#include "wallet/GameProgressManager.h"
#include "wallet/TicketManager.h"

SCENE_COMPONENT(GetItemPopup, Content, ScrollView, ItemPrefab, TapToClose, ExpSprite, StarBonusSprite, Btn_ClosePopUp)

namespace {

constexpr int kColumns = 4;
constexpr std::size_t kFew = 3;
constexpr float kFewScale = 1.35f;  // a few fill the row as well
constexpr float kFirstScale = 2, kIconScale = 1.5f;
constexpr float kShrinkSeconds = 0.2f;
constexpr float kNextIconSeconds = 0.1f;
constexpr float kElasticHeight = 780;  // a shorter list doesn't scroll
constexpr float kBlockSeconds = 0.5f;  // after closing, so that no tap goes through by accident

/// The scenes that show their currencies on screens of their own.
constexpr std::array<std::string_view, 3> kScenesWithoutCounters = {"CoinGachaScene", "GameScene_MainBattle",
                                                                    "BlackMarketScene"};

/// The bag marks what the player hasn't looked at yet.
void RememberNewItems(const Grant& grant) {
    // New numbers are appended to the stored list: with "12" stored, listed items 7 and 9 make it
    // "12,7,9". A number that is already there is added again.
    std::string numbers = DataStorageHandler::GetAddItmeInfo();
    bool hasNew = false;
    for (const Grant::Item& item : grant.items) {
        if (item.type != MissionRewardType::Item || !ItemBag::IsListed(item.number)) continue;
        if (!numbers.empty()) numbers += ',';
        numbers += std::to_string(item.number);
        hasNew = true;
    }
    // A grant without listed items leaves both the stored list and the flag as they are.
    if (!hasNew) return;
    const Store::Transaction together(Store::Player());
    DataStorageHandler::SetAddItemInfo(numbers);
    DataStorageHandler::SetAddNewItem(true);
}

}  // namespace

GetItemPopup& GetItemPopup::Show(Grant grant) {
    SceneObject& object = Templates::Create("items-received", *PopUpManager::Instance()->TargetCanvas);
    auto& popup = *object.Get<GetItemPopup>();
    popup.SetGetItemInfo(std::move(grant));
    return popup;
}

void GetItemPopup::SetGetItemInfo(Grant newGrant) {
    grant = std::move(newGrant);
    // The counters start to wait before the first icon appears. On closing, FlyOut makes them wait
    // for the flying icons' object before this one is destroyed.
    if (auto* counters = CurrencyManager::Instance(); counters && HasCurrencies()) counters->WaitFor(Object());
    RememberNewItems(grant);
    Run(Reveal());
}

// Returns functions rather than finished icons, because Reveal needs their number for columns and
// scale before it creates the first one. The order of the pushes is the order on the screen.
std::vector<GetItemPopup::Icon> GetItemPopup::Icons() const {
    std::vector<Icon> icons;
    const auto addItem = [&icons](int number, int quantity) {
        // A currency with amount 0 gets no icon.
        if (quantity != 0) icons.push_back([=](GetItem& icon) { icon.SetItem(number, quantity); });
    };
    addItem(ItemNumbers::kCoins, grant.coins);
    addItem(ItemNumbers::kDiamonds, grant.diamonds);
    if (grant.experience != 0) {
        // The amount is read from the grant only when the icon is filled, so the function must not
        // outlive the popup. Reveal calls it at once.
        icons.push_back([this](GetItem& icon) { icon.SetPicture(ExpSprite, grant.experience); });
    }
    for (const Grant::Item& item : grant.items) {
        if (!ItemNumbers::IsMarker(item.number)) icons.push_back(IconOf(item));
    }
    const auto* kinds = BaseDataLoadingHandler::Instance();
    // Without the base data, monsters and heroes are left out, while currencies and items are
    // still shown.
    if (!kinds) return icons;
    for (const MonsterItem& monster : grant.monsters) {
        icons.push_back(
            [kind = kinds->GetMonsterBaseData(monster.MonsterNo)](GetItem& icon) { icon.SetMonster(*kind); });
    }
    for (const Amount& hero : grant.heroes) {
        icons.push_back(
            [kind = kinds->GetEnemyBaseData(hero.number), hero](GetItem& icon) { icon.SetHero(*kind, hero.quantity); });
    }
    return icons;
}

GetItemPopup::Icon GetItemPopup::IconOf(const Grant::Item& item) const {
    if (item.type == MissionRewardType::Star)
        return [this, item](GetItem& icon) { icon.SetPicture(StarBonusSprite, item.quantity); };
    return [item](GetItem& icon) { icon.SetItem(item.number, item.quantity); };
}

Routine GetItemPopup::Reveal() {
    const std::vector<Icon> icons = Icons();
    // Two icons get 2 columns, nine get 4. The lower bound keeps one column even for an empty
    // grant.
    Content->Get<Grid>()->columns = std::clamp(static_cast<int>(icons.size()), 1, kColumns);
    // Three icons are enlarged to 1.35, four stay at 1.
    Content->SetScale(icons.size() <= kFew ? kFewScale : 1);
    // All have their places from the beginning, so that nobody moves aside for the next one.
    std::vector<Ref<SceneObject>> places;
    for (const Icon& fill : icons) places.emplace_back(&AddIcon(fill));
    for (const Ref<SceneObject>& icon : places) {
        SoundBase::PlaySound(SoundBase::RewardGet);
        // Each icon starts at 2 and shrinks to 1.5 within 0.2 s, but the next one follows after
        // 0.1 s, so two neighbours are always partly in motion together.
        icon->SetScale(kFirstScale);
        Tween::Scale(*icon, kIconScale, kShrinkSeconds).OnRealTime();
        co_await RealSeconds(kNextIconSeconds);
        ScrollView->GlideTo(*icon);
    }
    // The last icon has only had 0.1 s of its 0.2 s when the loop ends; this lets it settle before
    // the popup can be closed. An empty grant skips the loop and can be closed after this pause.
    co_await RealSeconds(kShrinkSeconds);
    ScrollView->elastic = ScrollView->ContentSize().y > kElasticHeight;
    TapToClose->SetShown(true);
    Tween::Scale(*TapToClose, 1.07f, 0.5f).Ease(Ease::InOutSine).BackAndForth().OnRealTime();
}

SceneObject& GetItemPopup::AddIcon(const Icon& fill) {
    SceneObject& icon = ItemPrefab.Create(*Content);
    // The icon must be filled first, because its ItemNo decides next whether it becomes a button.
    // Icons whose number is 0 can't be tapped.
    fill(*icon.Get<GetItem>());
    if (const int item = icon.Get<GetItem>()->ItemNo) {
        Button& button = icon.Add<Button>();
        button.sound = SoundBase::ButtonClick_01;
        button.clicked.Subscribe(*this, [this, item] {
            if (!TapToClose->IsShown()) return;  // the second tap on what brought the reward
            Templates::Create("item-info", *PopUpManager::Instance()->TargetCanvas, {{"item", std::to_string(item)}});
        });
    }
    icon.SetScale(0.0f);
    return icon;
}

void GetItemPopup::Btn_ClosePopUp() {
    // The object lives on for half a second after closing, so the flag keeps a second tap from
    // raising Closed and sending the currencies again.
    if (isClosed || !TapToClose->IsShown()) return;
    isClosed = true;
    SoundBase::PlaySound(SoundBase::ButtonClick_01);
    if (auto* tickets = TicketManager::Instance()) tickets->LoadTicketLocalData();
    // Raised while the popup still exists, and before anything flies.
    Closed.Raise();
    // In these scenes the popup goes at once: nothing flies, and no time is spent blocking taps.
    if (std::ranges::find(kScenesWithoutCounters, Scenes::ActiveName()) != kScenesWithoutCounters.end()) {
        Object().Destroy();
        return;
    }
    FlyOut();
    // Only the children are hidden. The object itself stays for kBlockSeconds, which is what keeps
    // taps from what lies below.
    for (SceneObject* part : Object().Children()) part->SetShown(false);
    Object().Destroy(kBlockSeconds, TimeKind::Real);
}

void GetItemPopup::FlyOut() {
    if (!HasCurrencies()) return;
    auto* progress = GameProgressManager::THIS();
    // Reached only when the grant holds coins or diamonds, so a grant of items alone doesn't start
    // this check.
    if (progress && Scenes::ActiveName() == "MainScene") progress->CheckDruvanLevelup();
    SpawnGetItem::Create().FlyCurrencies(grant.coins, grant.diamonds);
}
