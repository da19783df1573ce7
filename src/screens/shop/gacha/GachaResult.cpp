/*
 * Lays out everybody of a draw in rows, the rarest in the middle of the upper one, and opens a
 * card for the one that is tapped. Places works out the positions, Mixed decides who takes which,
 * and ShowAvatars builds the slots from the last place to the first. The monsters and the audience
 * are those of GachaResultAnimation, so its instance has to exist, with at least one monster
 * drawn.
 */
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
#include "platform/draw/AlphaGroup.h"
#include "platform/draw/Text.h"
#include "platform/ui/Button.h"
#include "screens/shop/gacha/GachaMonsterRireki.h"
#include "screens/shop/gacha/GachaResultAnimation.h"

SCENE_COMPONENT(GachaResult, MonsterResult, Glory, Avatars, Avatar, Rireki, RirekiCanvas, OkButton)

namespace {

constexpr float kAvatarSeconds = 0.12f;
constexpr float kFadeSeconds = 0.2f;
constexpr float kOkSeconds = 2.5f;
constexpr std::size_t kFew = 3;
constexpr float kSize = 1.27f, kFewSize = 1.5f;  // a few fill the row as well
constexpr Vec2 kFewPlace{0, -330};               // and stand in the middle
constexpr Vec2 kCard{205, 324};
constexpr float kBesideBest = 54;  // more room in the upper row
constexpr float kNeighbours = 300;
constexpr float kAvatarSize = 0.97f, kSizeOfBest = 1.4f;
constexpr Vec2 kNameOfBest{260, 40};   // on one line: there is room beside it, but none below
constexpr float kSmallerName = 0.82f;  // its card is large already
constexpr int kGlittering = 4;         // stars

using Kinds = std::vector<std::shared_ptr<BaseData>>;

/// Three above, then four, then three. The middle of the upper row comes first.
std::vector<Vec2> Places(std::size_t count) {
    std::vector<Vec2> places;
    for (std::size_t row = 0; places.size() < count; ++row) {
        // The last row takes what is left. For ten, the upper row has x at -259, 0 and 259 and y
        // at -162; the second has x from -307.5 to 307.5 and y at -486.
        const std::size_t inRow = std::min(count - places.size(), kFew + row % 2);
        const Vec2 step = row == 0 ? kCard + Vec2{kBesideBest, 0} : kCard;
        for (std::size_t i = 0; i < inRow; ++i)
            places.push_back(step * Vec2{static_cast<float>(i) - static_cast<float>(inRow - 1) / 2,
                                         -0.5f - static_cast<float>(row)});
    }
    // From three on, the middle of the upper row is at index 1; the swap brings it to index 0,
    // which Mixed fills with the best.
    if (places.size() >= kFew) std::swap(places[0], places[1]);
    return places;
}

/// Who stands in which place: the best one in the first, and no twins side by side, which would look like a mistake.
std::vector<std::size_t> Mixed(const Kinds& kinds, const std::vector<Vec2>& places) {
    std::vector<std::size_t> order, left(kinds.size());
    std::iota(left.begin(), left.end(), std::size_t{0});
    while (!left.empty()) {
        // Rates a candidate for the next free place. For the first place it is the rarity; after
        // that the number of its kind still left, itself included, so that frequent kinds are
        // spread early. A twin within 300 units gives 0: that covers the neighbour in a row, 205
        // or 259 away, but not the next row, at least 324 away.
        const auto worth = [&](std::size_t one) {
            if (order.empty()) return std::ptrdiff_t{kinds[one]->Rarity};
            const auto isTwin = [&](std::size_t other) { return kinds[one]->No == kinds[other]->No; };
            for (std::size_t i = 0; i < order.size(); ++i)
                if (isTwin(order[i]) && Distance(places[i], places[order.size()]) < kNeighbours)
                    return std::ptrdiff_t{0};
            return std::ranges::count_if(left, isTwin);
        };
        // Of equals the first is taken. If only twins are left for a place, all rate 0 and one
        // still gets it, so the loop comes to its end.
        const auto next = std::ranges::max_element(left, {}, worth);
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
    animation->Leaning->SetShown(true);
    Run(ShowAvatars());
    // Ten avatars need about 1.44 seconds, nine waits of 0.12 and 0.36 to grow, so the button
    // comes after the last has landed.
    animation->OfferOk(*OkButton, kOkSeconds);
}

Routine GachaResult::ShowAvatars() {
    const auto& kinds = GachaResultAnimation::Instance()->drawn.baseDatas;
    const bool areFew = kinds.size() <= kFew;
    Avatars->SetScale(areFew ? kFewSize : kSize);
    if (areFew) MonsterResult->SetPosition(kFewPlace);
    const std::vector<Vec2> places = Places(kinds.size());
    // Places are in the units of Avatars, so its scale has to be set by now: for ten, -162 * 1.27
    // is about -206.
    Glory->SetAnchoredPosition(Avatars->AnchoredPosition() + places.front() * Avatars->Scale().y);
    const std::vector<std::size_t> order = Mixed(kinds, places);
    for (std::size_t place = places.size(); place-- > 0;) {  // the best comes last, and over the others
        const std::size_t i = order[place];
        SceneObject& slot = Avatar.Create(*Avatars, Splendour::Of(kinds[i]->Rarity).Values());
        slot.GetBelow<MonsterAvatar>()->SetAvatar(*kinds[i]);
        SceneObject& name = *slot.FindBelow("Name");
        name.Get<Text>()->text = kinds[i]->Name;
        if (place == 0) {
            name.SetSize(kNameOfBest);
            name.SetScale(kSmallerName);
        }
        // Captures i, the index in the draw, which GachaResultRireki needs; the place on the
        // screen is another number.
        slot.GetBelow<Button>()->clicked.Subscribe(*this, [this, i] { GachaResultRireki(i); });
        slot.GetBelow<Sparkles>()->Object().SetShown(kinds[i]->Rarity >= kGlittering);
        slot.SetScale(0);
        slot.FindBelow("Crown")->SetShown(place == 0);
        const float size = place == 0 ? kSizeOfBest : kAvatarSize;
        // A larger card reaches further down. Raising the best by (1.4 - 0.97) * 324 / 2, about
        // 70, brings its lower edge level with the others.
        slot.SetPosition(places[place] + Vec2{0, (size - kAvatarSize) * kCard.y / 2});  // all of a row stand level
        Tween::Scale(slot, size, kAvatarSeconds * 3).Ease(Ease::OutBack);
        SoundBase::PlaySound(SoundBase::GachaAdoptedMarkDisplay);
        co_await Seconds(kAvatarSeconds);
    }
}

void GachaResult::FadeOthers(float alpha) {
    Tween::Alpha(*MonsterResult->Get<AlphaGroup>(), alpha, kFadeSeconds);
}

void GachaResult::GachaResultRireki(std::size_t index) {
    const auto& drawn = GachaResultAnimation::Instance()->drawn;
    auto* card = Rireki.Create(*RirekiCanvas).GetBelow<GachaMonsterRireki>();
    card->ShowInfo(*drawn.baseDatas.at(index), *drawn.monsterItems.at(index));
    GachaResultAnimation::Instance()->SeatAudience(true);
    FadeOthers(0);
    card->OnTap(*card, [this, card] {
        card->Close();
        FadeOthers(1);
        GachaResultAnimation::Instance()->SeatAudience(false);
    });
}
