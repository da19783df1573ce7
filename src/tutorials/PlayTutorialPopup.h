#pragma once

#include <vector>

#include "platform/object/SceneObject.h"

/// Lists what the player has learned in this scene, to be read again. Its children are the lessons.
class PlayTutorialPopup : public Component {
public:
    Ref<SceneObject> Window;
    Ref<SceneObject> Paper;
    Ref<SceneObject> LevelupBtn;
    Ref<SceneObject> DeleteBtn;
    Ref<SceneObject> SkillBtn;
    Ref<SceneObject> GachaBtn;
    Ref<SceneObject> GachaLevelBtn;
    Ref<SceneObject> MainBattleBtn;
    Ref<SceneObject> TrapBtn;
    Ref<SceneObject> Nothing;

    void Btn_OpenPlayTutorialPopup();
    void Btn_ClosePopup();
    /// A topic of ShowPagesTutorial.
    void Btn_ShowPages(const std::string& topic);

private:
    void SetPopup();
};
