#pragma once

#include "core/SingletonTool.h"
#include "platform/draw/Drawable.h"
#include "platform/draw/Image.h"
#include "platform/draw/Text.h"
#include "platform/ui/Button.h"

enum class MainSceneFeature { DruvanScene = 1, MonsterScene, BattleScene, Patrol, OnlineMode, ChallengeMode };

/// The button that leads there.
const char* ButtonOf(MainSceneFeature feature);

/// Announces something new of the main scene: its sign swells in the dark and waits for a tap, then it flies to its
/// button, whose lock opens.
class UnLockSceneAnimation : public SingletonTool<UnLockSceneAnimation> {
public:
    Ref<SceneObject> UnlockAnimation;
    Ref<Drawable> BlackScreen;
    Ref<SceneObject> Light;
    /// Who lives or works there, around the sign.
    Ref<Image> Crew;
    Ref<Image> SceneIcon;
    /// On a ribbon.
    Ref<Text> SceneName;
    Ref<SceneObject> TapToClose;
    Ref<Button> TouchToClsoe;

    /// Ends when the sign has arrived.
    Routine UnLockAnimation(MainSceneFeature feature);
    void Btn_CloseAnimation() { isClosed = true; }

    /// The cover over a button fades away.
    static void OpenLock(std::string_view cover);

private:
    Routine Show();
    Routine FlyTo(SceneObject& button);

    bool isClosed = false;
};
