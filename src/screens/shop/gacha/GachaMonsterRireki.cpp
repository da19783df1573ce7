/*
 * Fills the card of one drawn monster and opens it; a tap reaches whoever subscribed through
 * OnTap, and Close plays a motion before the object is destroyed.
 */
#include "screens/shop/gacha/GachaMonsterRireki.h"

#include "cards/MonsterSheet.h"
#include "core/SoundBase.h"
#include "core/art/ScreenFigure.h"
#include "core/popups/PopupMotion.h"
#include "core/records/BaseData.h"
#include "screens/shop/gacha/MonsterWords.h"

SCENE_COMPONENT(GachaMonsterRireki, Panel, Behind, Sheet, AttackSpeed, AttackRange, SearchRange, RunSpeed, TapToGoOn,
                Btn_Tap)

void GachaMonsterRireki::ShowInfo(const BaseData& kind, const MonsterItem& monster) {
    Sheet->ShowNewMonster(kind, monster);
    AttackSpeed->text = Terms::Find(MonsterWords::AttackSpeed(kind));
    AttackRange->text = Terms::Find(MonsterWords::AttackRange(kind));
    SearchRange->text = Terms::Find(MonsterWords::SearchRange(kind));
    RunSpeed->text = Terms::Find(MonsterWords::RunSpeed(kind));
    ScreenFigure::ClimbOn(*Behind, kind.PrefabAddress);
    SoundBase::PlaySound(SoundBase::GachaAdoptedMarkDisplay);
    PopupMotion::Open(*Panel);
}

// The invitation appears only together with a listener: on a card without one, Btn_Tap raises an
// event that nobody hears.
void GachaMonsterRireki::OnTap(Component& owner, std::function<void()> call) {
    Tapped.Subscribe(owner, std::move(call));
    TapToGoOn->SetShown(true);
}

void GachaMonsterRireki::Close() {
    SoundBase::PlaySound(SoundBase::ButtonClick_01);
    // The object goes when the motion ends, so a pointer to the card must not be used after that.
    PopupMotion::Close(*Panel, [this] { Object().Destroy(); });
}
