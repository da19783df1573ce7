#pragma once

#include <memory>

#include "core/ItemManager.h"
#include "core/SingletonTool.h"
#include "platform/assets/Templates.h"
#include "platform/draw/Image.h"
#include "platform/draw/Text.h"
#include "platform/ui/Button.h"

class HammerSlot;
class MonsterAvatar;

/// Gives a monster another personality with a blow of the right hammer.
class ChangePersonalityPopup : public SingletonTool<ChangePersonalityPopup> {
public:
    Ref<SceneObject> Popup;
    Ref<SceneObject> ChoosePrompt;
    Ref<SceneObject> Content;
    TemplateName Hammer;
    /// The hammer that was chosen: name, picture and what its personality does.
    Ref<Text> HammerName;
    Ref<Image> HammerIcon;
    Ref<Text> HammerInfo;
    Ref<Button> UseBtn;
    Ref<SceneObject> ChangePersonalityAni;
    Ref<SceneObject> HammerImage;
    Ref<::MonsterAvatar> MonsterAvatar;

    /// 0 until one is chosen.
    int SelectHammerID = 0;

    static void Open(ItemManager::Monster monster, std::shared_ptr<::BaseData> baseData);

    void SelectHammer(HammerSlot& slot);

    void Btn_UseHammerToChangePersonality();
    void Btn_ClosePopup();

private:
    void SetHammerSlot();
    bool HasHammer() const;
    void ShowChangePersonalityAnimation();

    ItemManager::Monster MonsterItem;
    std::shared_ptr<::BaseData> BaseData;
};
