#pragma once

#include "heroes/TeamTemplates.h"
#include "platform/draw/Image.h"

/// The button of one template; the team fills itself as soon as it is pressed.
class TemplateSlot : public Component {
public:
    ::TemplateState TemplateState{};
    Ref<Image> BG;
    Picture SelectBGSprite;
    Picture UnSelectBGSprite;

    void SetIsSelectTab(bool selected) { BG->picture = selected ? SelectBGSprite : UnSelectBGSprite; }
    void Btn_Selected();
};
