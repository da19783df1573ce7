#pragma once

#include "core/SingletonTool.h"
#include "platform/assets/Templates.h"

/// Everybody of a draw side by side; a tap on one tells more.
class GachaResult : public SingletonTool<GachaResult> {
public:
    Ref<SceneObject> MonsterResult;
    /// Behind the best of them.
    Ref<SceneObject> Glory;
    Ref<SceneObject> Avatars;
    TemplateName Avatar;
    TemplateName Rireki;
    Ref<SceneObject> RirekiCanvas;
    Ref<SceneObject> OkButton;

    void ResultOut();

private:
    Routine ShowAvatars();
    void GachaResultRireki(std::size_t index);
    /// Everybody, while one of them tells more.
    void FadeOthers(float alpha);
};
