#include "screens/shop/gacha/GachaResult.h"

#include <algorithm>
#include <array>
#include <memory>
#include <numeric>
#include <vector>

#include "cards/MonsterAvatar.h"
#include "core/SoundBase.h"
#include "core/popups/Sparkles.h"
#include "core/records/BaseData.h"
#include "platform/animation/Tween.h"
#include "platform/ui/Button.h"
#include "platform/ui/Grid.h"
#include "screens/shop/gacha/GachaMonsterRireki.h"
#include "screens/shop/gacha/GachaResultAnimation.h"

SCENE_COMPONENT(GachaResult, MonsterResult, Avatars, Avatar, Rireki, RirekiCanvas, OkButton)

namespace {

constexpr float kAvatarSeconds = 0.12f;
constexpr float kOkSeconds = 2.5f;
constexpr std::size_t kColumns = 5;
constexpr std::size_t kFew = 3;
constexpr float kFewScale = 1.6f;   // a few fill the row as well
constexpr Vec2 kFewPlace{0, -260};  // and stand in the middle
constexpr std::array kSizeByStars = {0.94f, 0.94f, 0.96f, 1.04f, 1.14f};
constexpr int kGlittering = 4;  // stars

using Kinds = std::vector<std::shared_ptr<BaseData>>;

/// In what order the drawn monsters are shown: twins beside or below each other would look like a mistake.
std::vector<std::size_t> Mixed(const Kinds& kinds) {
    std::vector<std::size_t> order, left(kinds.size());
    std::iota(left.begin(), left.end(), std::size_t{0});
    while (!left.empty()) {
        const auto twins = [&](std::size_t one) {
            const auto isTwin = [&](std::size_t other) { return kinds[one]->No == kinds[other]->No; };
            const std::size_t place = order.size();
            const bool isBeside = place % kColumns > 0 && isTwin(order[place - 1]);
            const bool isBelow = place >= kColumns && isTwin(order[place - kColumns]);
            return isBeside || isBelow ? std::ptrdiff_t{0} : std::ranges::count_if(left, isTwin);
        };
        const auto next = std::ranges::max_element(left, {}, twins);
        order.push_back(*next);
        left.erase(next);
    }
    return order;
}

}  // namespace

void GachaResult::ResultOut() {
    MonsterResult->SetShown(true);
    auto* animation = GachaResultAnimation::Instance();
    if (animation->SkipButton) animation->SkipButton->SetShown(false);
    animation->ShowAudience(animation->drawn.Best().Rarity);
    Run(ShowAvatars());
    After(kOkSeconds, [this] { OkButton->SetShown(true); });
}

Routine GachaResult::ShowAvatars() {
    const auto& kinds = GachaResultAnimation::Instance()->drawn.baseDatas;
    Avatars->Get<Grid>()->columns = static_cast<int>(std::min(kinds.size(), kColumns));
    const bool areFew = kinds.size() <= kFew;
    Avatars->SetScale(areFew ? kFewScale : 1);
    if (areFew) MonsterResult->SetPosition(kFewPlace);
    for (const std::size_t i : Mixed(kinds)) {
        SceneObject& slot = Avatar.Create(*Avatars, Splendour::Of(kinds[i]->Rarity).Values());
        slot.GetBelow<MonsterAvatar>()->SetAvatar(*kinds[i]);
        slot.GetBelow<Button>()->clicked.Subscribe(*this, [this, i] { GachaResultRireki(i); });
        slot.GetBelow<Sparkles>()->Object().SetShown(kinds[i]->Rarity >= kGlittering);
        slot.SetScale(0);
        Tween::Scale(slot, kSizeByStars.at(static_cast<std::size_t>(kinds[i]->Rarity - 1)), kAvatarSeconds * 3)
            .Ease(Ease::OutBack);
        SoundBase::PlaySound(SoundBase::GachaAdoptedMarkDisplay);
        co_await Seconds(kAvatarSeconds);
    }
}

void GachaResult::GachaResultRireki(std::size_t index) {
    const auto& drawn = GachaResultAnimation::Instance()->drawn;
    auto* card = Rireki.Create(*RirekiCanvas).GetBelow<GachaMonsterRireki>();
    card->ShowInfo(*drawn.baseDatas.at(index), *drawn.monsterItems.at(index));
    GachaResultAnimation::Instance()->SeatAudience(true);
    card->OnTap(*card, [card] {
        card->Close();
        GachaResultAnimation::Instance()->SeatAudience(false);
    });
}
