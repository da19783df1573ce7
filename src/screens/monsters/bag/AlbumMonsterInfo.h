#pragma once

#include <memory>

#include "platform/draw/Image.h"
#include "platform/draw/Text.h"

struct BaseData;
class MonsterSheet;

/// A monster kind as it is born, and how many of it the player has had.
class AlbumMonsterInfo : public Component {
public:
    Ref<SceneObject> Rireki;
    Ref<SceneObject> Figure;
    Ref<MonsterSheet> Sheet;
    Ref<Image> Type;
    Ref<Text> Stars;
    Ref<Image> TotalGetQuantityImage;
    Ref<Text> TotalGetQuantityText;
    /// For the third skill, which is another one for each monster.
    Picture RandomSkillSprite;

    static void Open(const std::shared_ptr<::BaseData>& baseData, int quantity);

    void Btn_CloseMonsterInfo();

private:
    void ShowInfo(const ::BaseData& baseData, int quantity);
};
