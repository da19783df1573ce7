#pragma once

#include "platform/draw/Image.h"
#include "platform/draw/Text.h"
#include "platform/object/SceneObject.h"

/// One talent with its level. A tap tells what it does.
class SmallTalentItem : public Component {
public:
    Ref<Image> Icon;
    Ref<Text> Name;
    Ref<Text> LevelText;
    Ref<SceneObject> SelectBg;
    /// For developers.
    Ref<SceneObject> DebugLevelUp;

    void SetTalent(int newTalent);
    void ShowLevel();
    void SetLit(bool isLit) { SelectBg->SetShown(isLit); }
    void Btn_OpenTalentInfo();
    /// Without the server, which has its own word when the page is opened again.
    void Btn_DebugLevelUp();

private:
    int talent = 0;
};
