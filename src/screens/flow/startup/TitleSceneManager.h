#pragma once

#include "core/SingletonTool.h"
#include "platform/draw/Text.h"
#include "platform/ui/Button.h"
#include "platform/ui/Slider.h"
#include "screens/flow/startup/LoadingCounter.h"
#include "screens/flow/startup/LoginHandler.h"
#include "screens/flow/startup/RegisterHandler.h"

/// The title: brings a new or returning player's state up to date while a counter runs, then opens the way into the
/// game. The steps follow each other; each begins when the one before has done its part.
class TitleSceneManager : public SingletonTool<TitleSceneManager> {
public:
    Ref<Text> Text_StaticVersion;
    Ref<::RegisterHandler> RegisterHandler;
    Ref<::LoginHandler> LoginHandler;
    Ref<Button> StartButton;
    Ref<SceneObject> TitleLoadingUI;
    Ref<Text> TitleLoadingProgressText;
    Ref<Slider> TitleLoadingBar;
    Ref<SceneObject> Account;

    void OnStart() override;

    void Btn_StartGame();

private:
    Routine StartGame();
    /// Runs after StartGame in each frame, so that what it has reached counts at once.
    Routine ShowProgress();
    Routine FinishLeaving();
    /// Sends the player to the page of a newer version if there is one; then the start ends there. Tells which server
    /// this is.
    Routine PHP_SelectVersionInfo();
    void Reached(int percent) { counter.LoadingProgressMax = percent; }

    LoadingCounter counter;
    std::string server;  ///< its identity
};
