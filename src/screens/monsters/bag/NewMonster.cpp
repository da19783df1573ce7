/*
 * Plays the arrival of a new monster and then presents its sheet. Show fills in the monster and
 * its kind before it starts the routine, which reads both. The routine waits between the effects,
 * the figure and the sheet, and Btn_Close removes the whole object.
 */
#include "screens/monsters/bag/NewMonster.h"

#include "cards/MonsterSheet.h"
#include "core/BaseDataLoadingHandler.h"
#include "core/SoundBase.h"
#include "core/art/ScreenFigure.h"
#include "core/popups/PopUpManager.h"
#include "core/popups/PopupMotion.h"
#include "core/records/BaseData.h"
#include "core/records/MonsterItem.h"

SCENE_COMPONENT(NewMonster, AnimationContent, RirekiContent, Behind, Rireki, Btn_Close)

namespace {

constexpr float kCircleSeconds = 0.8f;
constexpr float kFigureSeconds = 1.5f;
// Shared by both effects, so they keep the same scale.
constexpr float kLightZoom = 420;

}  // namespace

void NewMonster::Show(const ItemManager::Monster& monster) {
    auto* birth = Templates::Create("new-monster", *PopUpManager::Instance()->ShardCanvas).Get<NewMonster>();
    birth->monster = monster;
    birth->kind = BaseDataLoadingHandler::Instance()->GetMonsterBaseData(monster->MonsterNo);
    birth->Run(birth->SpawnMonster());
}

// The circle starts at 0 seconds, the figure steps out after 0.8, and the sheet follows after
// another 1.5, at about 2.3.
Routine NewMonster::SpawnMonster() {
    SoundBase::PlaySound(SoundBase::GachaMagicCircleShine);
    ScreenFigure::PlayEffect(*AnimationContent, "summon_particle", kLightZoom);
    co_await RealSeconds(kCircleSeconds);
    SoundBase::PlaySound(SoundBase::GachaMonsterAppear);
    ScreenFigure::PlayEffectBehind(*AnimationContent, "summon_skill_particle", kLightZoom);
    ScreenFigure::StepOut(*AnimationContent, kind->PrefabAddress, kind->Rarity);
    co_await RealSeconds(kFigureSeconds);
    SpawnRireki();
}

void NewMonster::SpawnRireki() {
    AnimationContent->SetShown(false);
    RirekiContent->SetShown(true);
    // The sheet and the figure are filled in before the opening motion starts, so the panel
    // doesn't open empty.
    Rireki->ShowNewMonster(*kind, *monster);
    ScreenFigure::ClimbOn(*Behind, kind->PrefabAddress);
    PopupMotion::Open(*RirekiContent);
}

void NewMonster::Btn_Close() {
    PopupMotion::Close(*RirekiContent, [this] { Object().Destroy(); });
}
