#pragma once

#include "platform/draw/Text.h"

class Image;
class RarityRates;

/// The Book of Summoning opens and writes down the chances of its new level.
class GachaLevelUpPopup : public Component {
public:
    Ref<SceneObject> GachaLevelupContent;
    Ref<SceneObject> Book;
    Ref<Image> GachaLevelImage;
    Ref<Text> Title;
    Ref<RarityRates> Rates;
    Ref<SceneObject> OkBtn;

    void Open(int level);
    void Btn_ClosePopup();

private:
    Routine Reveal(int level);
    void Unfold(float more);
    Routine Write(Ref<Text> line, std::string text);

    float height = 0;
};
