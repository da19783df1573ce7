#pragma once

#include "platform/draw/Text.h"
#include "platform/object/SceneObject.h"

/// Offers more lives: for a video, for diamonds, each a few times a day.
class AddLifePopup : public Component {
public:
    Ref<SceneObject> PopUpPrefab;
    // Only the offers that are left today are shown.
    Ref<SceneObject> AdsWay;
    Ref<SceneObject> DiamondWay;
    Ref<SceneObject> NoChargeWay;
    Ref<Text> AdsBtnText;
    Ref<Text> AdsViewCount;
    Ref<Text> DiamondViewCount;

    void OnCreate() override;

    void Btn_CloseButton();
    void Btn_Ads();
    void Btn_Diamond();

private:
    /// The first tap counts.
    bool Choose();
    void Close();

    bool isChosen = false;
};
