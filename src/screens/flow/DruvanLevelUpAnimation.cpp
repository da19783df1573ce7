/*
 * Shows the feast for a new ruler level when GameProgressManager reports one.
 * SetDruvanLevelUpAnimationInfo fills the picture, level and rewards, and GetItemMaskHeight
 * uncovers the rewards after a pause. Taps go through Btn_Tap, which first opens the mask, then
 * starts the closing animation. Close hides everything, reports the level as seen and lets the
 * diamonds fly. isOpening links the waiting routine with the taps.
 */
#include "screens/flow/DruvanLevelUpAnimation.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/SoundBase.h"
#include "core/state/Values.h"
#include "platform/animation/Animator.h"
#include "platform/animation/Tween.h"
#include "platform/ui/Grid.h"
#include "protocol/ItemNumbers.h"
#include "rewards/GetItem.h"
#include "rewards/Grant.h"
#include "rewards/SpawnGetItem.h"
#include "wallet/CurrencyManager.h"
#include "wallet/GameProgressManager.h"

SCENE_COMPONENT(DruvanLevelUpAnimation, LevelUpAnimation, Night, Ruler, DruvanLevelText, GetItemMask, ItemContent,
                ItemPrefab, Btn_Tap)

namespace {

constexpr std::string_view kOpening = "Druvan_Level_Up_Animation_01";
constexpr std::string_view kClosing = "Druvan_Level_Up_Animation_02";
constexpr float kNightSeconds = 0.2f;
constexpr float kMaskWidth = 644, kMaskHeight = 389, kMaskSwing = 411;
constexpr float kRewardsSeconds = 0.88f;  // until the level has been seen
constexpr float kItemScale = 1.41f;
constexpr int kColumns = 4;

}  // namespace

void DruvanLevelUpAnimation::OnStart() {
    if (auto* progress = GameProgressManager::THIS())
        progress->LevelUp.Subscribe(*this,
                                    [this](const RulerLevelUp& levelUp) { SetDruvanLevelUpAnimationInfo(levelUp); });
}

bool DruvanLevelUpAnimation::IsOpen() const {
    return LevelUpAnimation->Object().IsShownInTree();
}

void DruvanLevelUpAnimation::SetDruvanLevelUpAnimationInfo(const RulerLevelUp& levelUp) {
    // A level reported during a feast leaves the running one untouched, along with its rewards and
    // diamond count.
    if (IsOpen()) return;
    LevelUpAnimation->Object().SetShown(true);
    if (auto* counters = CurrencyManager::Instance()) counters->WaitFor(LevelUpAnimation->Object());
    LevelUpAnimation->Play(kOpening);
    // What was closed just before would shine through for a moment.
    Night->alpha = 0;
    Tween::Alpha(*Night, 1, kNightSeconds).OnRealTime();
    Ruler->figure = fmt::format("ruler/{}", DataStorageHandler::GetKingCostumeId());
    DruvanLevelText->text = std::to_string(levelUp.level);
    SetGetItem(levelUp.rewards);
    SoundBase::PlaySound(SoundBase::SummonBookRankUp);
    Run(GetItemMaskHeight());
}

void DruvanLevelUpAnimation::SetGetItem(const std::string& rewards) {
    ItemContent->DestroyChildren();
    Grant grant;
    grant.AddItems(rewards);
    const auto add = [this](int item, int quantity) {
        // Keeps empty amounts and marker items from taking up a place in the grid.
        if (quantity == 0 || ItemNumbers::IsMarker(item)) return;
        SceneObject& icon = ItemPrefab.Create(*ItemContent);
        icon.SetScale(kItemScale);
        icon.Get<GetItem>()->SetItem(item, quantity);
    };
    add(ItemNumbers::kCoins, grant.coins);
    add(ItemNumbers::kDiamonds, grant.diamonds);
    // Kept for Close, which runs long after this grant is gone.
    diamonds = grant.diamonds;
    for (const Grant::Item& item : grant.items) add(item.number, item.quantity);
    // Two icons get two columns, six get four. The lower bound keeps one column when there is
    // nothing to show.
    ItemContent->Get<Grid>()->columns = std::clamp(ItemContent->ChildCount(), 1, kColumns);
}

Routine DruvanLevelUpAnimation::GetItemMaskHeight() {
    isOpening = true;
    GetItemMask->SetSize({kMaskWidth, 0});
    co_await RealSeconds(kRewardsSeconds);
    // A tap during the wait has already opened the mask. Going on would play the sound and the
    // swing over the rewards on show.
    if (!isOpening) co_return;
    SoundBase::PlaySound(SoundBase::RewardGet);
    // Swings out to 411 and settles back at 389. isOpening falls when the settling begins, so a
    // tap from then on closes instead.
    Tween::Size(*GetItemMask, {kMaskWidth, kMaskSwing}, 0.38f).Ease(Ease::OutCubic).OnRealTime().Then([this] {
        Tween::Size(*GetItemMask, {kMaskWidth, kMaskHeight}, 0.1f).OnRealTime();
        isOpening = false;
    });
}

void DruvanLevelUpAnimation::Btn_Tap() {
    // Once the opening animation is over there is nothing left to skip, and a tap closes without
    // delay.
    if (!LevelUpAnimation->IsPlaying(kOpening)) return Close();
    // An impatient tap shows everything at once; the next one closes.
    if (std::exchange(isOpening, false)) return OpenMask();
    LevelUpAnimation->SetTrigger("tap_to_close");
    // Waits in real time for the length of the closing animation, so that it is seen before the
    // object is hidden.
    AfterReal(LevelUpAnimation->Length(kClosing), [this] { Close(); });
}

void DruvanLevelUpAnimation::OpenMask() {
    // A swing still under way would go on changing the size set below.
    Tween::KillAll(*GetItemMask);
    GetItemMask->SetSize({kMaskWidth, kMaskHeight});
}

void DruvanLevelUpAnimation::Close() {
    // A further tap may close the feast before the timer from Btn_Tap does. The later call ends
    // here, so the level is reported and the diamonds fly once.
    if (!IsOpen()) return;
    LevelUpAnimation->Object().SetShown(false);
    GameProgressManager::LevelUpSeen();
    if (diamonds != 0) SpawnGetItem::Create().FlyCurrencies(0, diamonds);
}
