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

    void SetTalent(int newTalent);
    void ShowLevel();
    void SetLit(bool isLit) { SelectBg->SetShown(isLit); }
    void Btn_OpenTalentInfo();

private:
    int talent = 0;
};
