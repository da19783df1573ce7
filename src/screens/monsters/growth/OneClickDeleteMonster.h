#pragma once

#include "core/SingletonTool.h"
#include "screens/monsters/growth/ChosenCards.h"

/// Lets many monsters go at once: while it is on, a tap on a card chooses its monster. Else it opens the details.
class OneClickDeleteMonster : public SingletonTool<OneClickDeleteMonster> {
public:
    static constexpr int kMost = 12;

    Ref<SceneObject> SelectDelete_Btn;
    Ref<SceneObject> BagSpace;
    /// All that stands there only while monsters are chosen.
    Ref<SceneObject> DeleteMode;

    ChosenCards SelectMonsterSlot;

    void OnStart() override;

    void Btn_StartSelectMonster();
    void Btn_Back();
    void Btn_Delete();

private:
    void Tap(UpgradeMonsterSlot& card);
    void Select(UpgradeMonsterSlot& card);
    void SetSelecting(bool on);

    bool isSelectingMonsterNow = false;
};
