#pragma once

#include <vector>

#include "core/Session.h"
#include "core/SingletonTool.h"
#include "platform/assets/Templates.h"
#include "shop/gacha/DrawnMonsters.h"

/// Shows who was drawn: the circle opens in the colour of the best of them, then one after the other steps out and
/// introduces itself.
class GachaResultAnimation : public SingletonTool<GachaResultAnimation> {
public:
    // What the scene of the draws has to explain when the player is back; it takes them back.
    static inline Session::Value<bool> HasGetTutorialMonster;
    static inline Session::Value<bool> IsGoingToGachaLevelTutorial;

    DrawnMonsters drawn;

    // In the colour of the monster's stars: the opening, the light around a monster, the flash when a tap shortens its
    // coming, and what sparkles before it.
    TemplateName GachaBeginAnimation;
    TemplateName ShowMonster;
    TemplateName Effect_ShowMonster;
    TemplateName Sparks;

    /// Where the opening takes place.
    Ref<SceneObject> BeginAnimationCanvas;
    Ref<SceneObject> MonsterShowAnimation;
    Ref<SceneObject> Lights;
    /// Behind the monster when it steps out.
    Ref<SceneObject> Flare;
    /// Where the monster stands.
    Ref<SceneObject> SpawnMonster;
    /// Until its card tells more.
    Ref<SceneObject> Name;
    /// Who looks on, at the screen's foot.
    Ref<SceneObject> Audience;
    TemplateName Rireki;
    Ref<SceneObject> InstantiateRirekiCanvas;
    Ref<SceneObject> TouchForMonster;
    /// Only where several monsters come.
    Ref<SceneObject> SkipButton;
    Ref<SceneObject> OkButton;
    /// Those who lean on that button.
    Ref<SceneObject> Leaning;

    void OnCreate() override;
    void OnStart() override;

    void Btn_QuickShowMosnterOut();
    void Btn_NextMonster();
    void Btn_Skip();
    void Btn_OK();

    /// So that it hides no words.
    void SeatAudience(bool isSeated);
    /// The way back, after so long; until then everybody has made room for it.
    void OfferOk(SceneObject& button, float seconds);

private:
    Routine ShowMonsterAnimation();
    Routine InstantiateMonsterPrefab();
    Routine QuickShowMonster();
    Routine NextMonster();
    Routine AttackLoop(Ref<SceneObject> monster);
    void ShowFigure();
    /// The more stars, the more come to look.
    void ShowAudience(int stars);
    void InstantiateMonsterRireki();
    void ClearMonsterContent();
    void MakeRoomForOk();
    bool IsAlone() const { return drawn.monsterItems.size() == 1; }
    int NowRarity() const;

    std::size_t gacha = 0;
    bool hasCilck = false;
    RoutineHandle reveal;
};
