#pragma once

#include <functional>

#include "core/SingletonTool.h"
#include "platform/assets/Templates.h"
#include "platform/draw/Text.h"
#include "platform/object/Event.h"
#include "rooms/Placement.h"

class CharacterStandBase;

/// The deployment bag of a play scene. It works for one mode and one chosen stand base at a time; every change of the
/// layout builds its cards anew.
class FloatingBagManager : public SingletonTool<FloatingBagManager> {
public:
    Ref<SceneObject> BagPanel;
    TemplateName slot_template;
    Ref<SceneObject> BagContent;
    Ref<Text> BagQuantityText;
    /// Where the row's cards lie, one for each stand base.
    std::vector<Ref<SceneObject>> Summonings;

    ::GameStageMode GameStageMode{};
    Ref<::CharacterStandBase> CharacterStandBase;
    int ChoosingFloorIndex = 0;
    /// Who stands nowhere in this mode.
    Placement::Monsters NoSummoningMonsterList;

    /// Somebody may stand somewhere else now.
    Event<> Rebuilt;

    /// For a stand base that was tapped.
    void Open(::CharacterStandBase& standBase);
    /// Without a stand base: the first empty one of the floor in view.
    void Btn_Open();
    void Btn_CloseBagPanel();

    void SetSlots(::CharacterStandBase& choosing_character_stand_base);
    void UpdateBagNum();
    /// The player sees on the floor which stand base is chosen.
    void ChooseStandBase(::CharacterStandBase* standBase);

    /// Stores where everyone stands and tells the server, then calls. Nothing while that is under way.
    void UploadRoomInfo(std::function<void()> action);
    /// Heals at once what would take hours. With `MonsterCare::kHealOne` a single monster.
    void PHP_SetMonsterItemListHPFull(const Placement::Monsters& monster_item_list, int item_id,
                                      std::function<void()> action);

    void OnStart() override;
    void OnPause(bool paused) override;

private:
    void Rebuild(const ::CharacterStandBase& choosing);
    void SetSummoningSlots(const ::CharacterStandBase& choosing);
    SceneObject& AddCard(SceneObject& parent, std::shared_ptr<MonsterItem> monster, bool showsRest);
    void SetMonstersTimeRemaining();
    /// Every answer of the server tells the time. Nobody waits for this one: the cards are made anew only where this
    /// device's clock has been moved, which would heal everybody.
    void CheckClock();

    bool isUploading = false;
};
