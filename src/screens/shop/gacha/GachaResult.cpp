#include "screens/shop/gacha/GachaResult.h"

#include <algorithm>

#include "cards/MonsterAvatar.h"
#include "core/SoundBase.h"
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
constexpr int kColumns = 5;
constexpr std::size_t kFew = 3;
constexpr float kFewScale = 1.6f;   // a few fill the row as well
constexpr Vec2 kFewPlace{0, -260};  // and stand in the middle

}  // namespace

void GachaResult::ResultOut() {
    MonsterResult->SetShown(true);
    if (const auto& skip = GachaResultAnimation::Instance()->SkipButton) skip->SetShown(false);
    Run(ShowAvatars());
    After(kOkSeconds, [this] { OkButton->SetShown(true); });
}

Routine GachaResult::ShowAvatars() {
    const auto& kinds = GachaResultAnimation::Instance()->drawn.baseDatas;
    Avatars->Get<Grid>()->columns = std::min(static_cast<int>(kinds.size()), kColumns);
    const bool areFew = kinds.size() <= kFew;
    Avatars->SetScale(areFew ? kFewScale : 1);
    if (areFew) MonsterResult->SetPosition(kFewPlace);
    for (std::size_t i = 0; i < kinds.size(); ++i) {
        SceneObject& slot = Avatar.Create(*Avatars, Splendour::Of(kinds[i]->Rarity).Values());
        slot.GetBelow<MonsterAvatar>()->SetAvatar(*kinds[i]);
        slot.GetBelow<Button>()->clicked.Subscribe(*this, [this, i] { GachaResultRireki(i); });
        slot.SetScale(0);
        Tween::Scale(slot, 1, kAvatarSeconds * 3).Ease(Ease::OutBack);
        SoundBase::PlaySound(SoundBase::GachaAdoptedMarkDisplay);
        co_await Seconds(kAvatarSeconds);
    }
}

void GachaResult::GachaResultRireki(std::size_t index) {
    const auto& drawn = GachaResultAnimation::Instance()->drawn;
    auto* card = Rireki.Create(*RirekiCanvas).GetBelow<GachaMonsterRireki>();
    card->ShowInfo(*drawn.baseDatas.at(index), *drawn.monsterItems.at(index));
    card->OnTap(*card, [card] { card->Close(); });
}
