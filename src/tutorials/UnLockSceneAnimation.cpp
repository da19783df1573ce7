/*
 * Plays the announcement of a new feature as one routine. The feature picks a row of kFeatures,
 * whose pictures and name are set before Show brings the sign up and waits for the tap. Only then
 * does the row's unlock function run, the cover begin to fade and the sign fly to its button. The
 * tap reaches the waiting routine through isClosed, which Btn_CloseAnimation sets.
 */
#include "tutorials/UnLockSceneAnimation.h"

#include <array>

#include "core/SoundBase.h"
#include "core/art/ScreenFigure.h"
#include "core/state/Values.h"
#include "platform/animation/Tween.h"
#include "platform/draw/AlphaGroup.h"
#include "platform/object/Scenes.h"

SCENE_COMPONENT(UnLockSceneAnimation, UnlockAnimation, BlackScreen, Light, Crew, SceneIcon, SceneName, TapToClose,
                TouchToClsoe, Btn_CloseAnimation)

using namespace DataStorageHandler;

namespace {

constexpr float kUntilSwelling = 2, kUntilTap = 1.2f;
constexpr float kNight = 0.86f;  // how dark
constexpr float kNightSeconds = 0.4f, kFlightSeconds = 1, kLockSeconds = 1;
constexpr Colour kHidden{0.5f, 0.42f, 0.75f, 1};  // until the light comes
constexpr float kLightZoom = 130;
constexpr Vec2 kIconPlace{0, 150};

struct Feature {
    const char* icon;
    const char* crew;
    const char* name;
    const char* button;
    // Empty where no cover lies over the button, as for Patrol; OpenLock then does nothing.
    const char* lock;
    void (*unlock)();
};

// In the order of MainSceneFeature.
constexpr std::array<Feature, 6> kFeatures = {{
    {"icon/ruler", "place/news-ruler", "Sprite/MainScene_UnlockFunction_DruvanSceneText",
     "Canvas/Ways/Navigation/Buttons/Ruler", "RulerLock", SetHasUnlockDruvanScene},
    {"icon/monsters", "place/news-monsters", "Sprite/MainScene_UnlockFunction_MonsterSceneText",
     "Canvas/Ways/Navigation/Buttons/Monsters", "MonstersLock", SetHasUnlockMonsterScene},
    {"icon/battle-field", "place/news-battle-field", "Sprite/MainScene_UnlockFunction_BattleSceneText",
     "Canvas/Ways/Navigation/Buttons/BattleField", "BattleFieldLock", SetHasUnlockBattleScene},
    {"icon/patrol", "place/news-patrol", "Sprite/MainScene_UnlockFunction_PatrolText", "Patrol", "",
     SetHasUnlockPatrolMode},
    {"icon/online", "place/news-online", "Sprite/MainScene_UnlockFunction_OnlineModeText", "Online", "OnlineLock",
     SetHasUnlockOnlineMode},
    {"icon/challenge", "place/news-challenge", "Sprite/MainScene_UnlockFunction_ChallengeModeText", "Challenge",
     "ChallengeLock", SetHasUnlockChallengeMode},
}};

// The enum starts at 1 and the table at 0, so BattleScene, which is 3, takes entry 2. A value of 0
// would wrap round to a huge index, and at() throws for that instead of reading outside the table.
const Feature& Of(MainSceneFeature feature) {
    return kFeatures.at(static_cast<std::size_t>(feature) - 1);
}

}  // namespace

const char* ButtonOf(MainSceneFeature feature) {
    return Of(feature).button;
}

Routine UnLockSceneAnimation::UnLockAnimation(MainSceneFeature feature) {
    const Feature& news = Of(feature);
    SceneIcon->picture = news.icon;
    Crew->picture = news.crew;
    SceneName->term = Term(news.name);
    co_await Show();
    news.unlock();
    OpenLock(news.lock);
    // If the button isn't found, the flight is left out and the sign is simply hidden.
    if (SceneObject* button = Scenes::Find(news.button)) {
        button->SetShown(true);
        co_await FlyTo(*button);
    }
    UnlockAnimation->SetShown(false);
}

Routine UnLockSceneAnimation::Show() {
    SceneObject& icon = SceneIcon->Object();
    UnlockAnimation->SetShown(true);
    BlackScreen->colour.a = 0;
    Tween::Alpha(*BlackScreen, kNight, kNightSeconds);
    icon.SetPosition(kIconPlace);
    // Grows from nothing; OutBack carries it a little past its full size before it settles.
    icon.SetScale(0.0f);
    Tween::Scale(icon, 1, kNightSeconds).Ease(Ease::OutBack);
    SceneIcon->colour = kHidden;
    SceneName->Object().Parent()->SetShown(false);
    Light->SetShown(false);
    TapToClose->SetShown(false);
    TouchToClsoe->interactable = false;

    co_await Seconds(kUntilSwelling);
    SoundBase::PlaySound(SoundBase::SummonBookRankUp);
    SceneIcon->colour = {};
    SceneName->Object().Parent()->SetShown(true);
    Light->SetShown(true);
    co_await Tween::Scale(icon, 1.46f, 0.28f).End();
    co_await Tween::Scale(icon, 1.1f, 0.08f).End();
    co_await Seconds(kUntilTap);
    TapToClose->SetShown(true);
    TouchToClsoe->interactable = true;
    // Cleared just before the wait, because the flag is still true from the last announcement and
    // would end this one without a tap.
    isClosed = false;
    co_await Until([this] { return isClosed; });

    TouchToClsoe->interactable = false;
    TapToClose->SetShown(false);
    SceneName->Object().Parent()->SetShown(false);
    Light->SetShown(false);
    co_await Tween::Scale(icon, 1.4f, 0.15f).End();
    co_await Tween::Scale(icon, 1.25f, 0.2f).End();
}

Routine UnLockSceneAnimation::FlyTo(SceneObject& button) {
    SceneObject& icon = SceneIcon->Object();
    // The flight takes a second, in which the button may go away. The Ref can be tested
    // afterwards, the plain reference can't.
    const Ref<SceneObject> goal = &button;
    Tween::Alpha(*BlackScreen, 0, kFlightSeconds);
    // Done in 0.8 s of the 1 s flight, so the sign has its final size before it arrives.
    Tween::Scale(icon, 0.5f, kFlightSeconds * 0.8f);
    // The centre of the button's box is brought into world space, so the sign lands on the middle
    // even if the button's origin lies elsewhere.
    co_await Tween::WorldPosition(icon, button.World() * button.Box().Centre(), kFlightSeconds).End();
    if (goal) ScreenFigure::PlayEffect(*goal, "Lighting_AbilityBuff_01", kLightZoom);
}

void UnLockSceneAnimation::OpenLock(std::string_view cover) {
    SceneObject* lock = cover.empty() ? nullptr : Scenes::Find(cover);
    // A cover that is missing or already hidden counts as open.
    if (!lock || !lock->IsShown()) return;
    // Nobody waits for this fade, so it runs while the sign is flying; the cover is hidden once it
    // is fully transparent.
    Tween::Alpha(lock->Add<AlphaGroup>(), 0, kLockSeconds).Then([lock = Ref<SceneObject>(lock)] {
        lock->SetShown(false);
    });
}
