#pragma once

#include <memory>

#include "core/ItemManager.h"
#include "core/SingletonTool.h"
#include "monsters/LevelChoice.h"
#include "monsters/MonsterStats.h"
#include "platform/draw/Image.h"
#include "platform/draw/Text.h"

class MonsterBreakThough;
class Slider;
class StatLine;

/// Where a monster gets stronger: a slider chooses its new level, coins and experience stones pay for it. At a level
/// limit the break-through takes the slider's place.
class MonsterLevelingUp : public SingletonTool<MonsterLevelingUp> {
public:
    Ref<SceneObject> Popup;
    Ref<Image> Rim;          ///< lights up around the box
    Ref<SceneObject> Flare;  ///< behind the monster when it has grown
    Ref<SceneObject> LevelingUpPopUp;
    Ref<MonsterBreakThough> BreakThoughPopUp;
    /// The figure stands here.
    Ref<SceneObject> Top_MonsterInfo;
    Ref<Text> Name;
    Ref<StatLine> Hp;
    Ref<StatLine> Attack;
    Ref<StatLine> Defense;
    Ref<StatLine> Evasion;
    Ref<Text> LevelText;
    Ref<Slider> LevelingUpBar;
    // The ends of the slider.
    Ref<Text> Level_1_Text;
    Ref<Text> Level_10_Text;
    Ref<Text> CoinQuantity;
    Ref<Text> ExpStoneQuantity;

    ItemManager::Monster MonsterItem;
    std::shared_ptr<::BaseData> BaseData;

    static void Open(ItemManager::Monster monster, std::shared_ptr<::BaseData> baseData);

    void OnCreate() override;

    void Btn_LevelingUpMonster();
    void Btn_CloseLevelingUpPopUp();
    void Btn_ItemInfoPopup(int item_id);

private:
    /// Whoever asked for it: this window may have been opened while the answer was out.
    void ShowGrown(int before);
    void CelebrateBreakThrough();
    /// Numbers count, light falls on the monster.
    void Celebrate(const std::string& effect);
    /// `show` puts the values into their lines.
    void SetLevelingUpInfo(void (StatLine::*show)(float));
    void ChooseLevel(int wish);
    void ShowTarget(int level);
    void ShowGains(int level);

    LevelChoice choice;
    int target = 0;
};
