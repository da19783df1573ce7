/*
 * Decides what a tap on a monster card does, in the bag as well as in the boss battle team.
 * Normally it opens the details; in selecting mode it adds the card to SelectMonsterSlot or takes
 * it out again. SetSelecting switches between the two and empties the selection either way, so no
 * choice outlives its mode.
 */
#include "screens/monsters/growth/OneClickDeleteMonster.h"

#include "cards/UpgradeMonsterSlot.h"
#include "core/SoundBase.h"
#include "core/popups/Message.h"
#include "platform/text/Terms.h"
#include "screens/monsters/bag/BossBattleTeamHandler.h"
#include "screens/monsters/bag/MonsterBag.h"
#include "screens/monsters/bag/MonsterInfo.h"
#include "screens/monsters/growth/GrowthRequests.h"

SCENE_COMPONENT(OneClickDeleteMonster, SelectDelete_Btn, BagSpace, DeleteMode, Btn_StartSelectMonster, Btn_Back,
                Btn_Delete)

void OneClickDeleteMonster::OnStart() {
    MonsterBag::Instance()->CardTapped.Subscribe(*this, &OneClickDeleteMonster::Tap);
    BossBattleTeamHandler::Instance()->CardTapped.Subscribe(*this, &OneClickDeleteMonster::Tap);
}

void OneClickDeleteMonster::Tap(UpgradeMonsterSlot& card) {
    isSelectingMonsterNow ? Select(card) : MonsterInfo::Open(card);
}

void OneClickDeleteMonster::Select(UpgradeMonsterSlot& card) {
    // The limit applies to new cards alone. With 12 chosen, a thirteenth is refused with a
    // message, but a tap on one of the 12 still takes it out.
    if (SelectMonsterSlot.Count() >= kMost && !SelectMonsterSlot.Contain(card))
        return Message::Show(Terms::Find("Popup/Popup_DeleteMonsterQuantityLimit"));
    SelectMonsterSlot.Toggle(card);
}

void OneClickDeleteMonster::SetSelecting(bool on) {
    isSelectingMonsterNow = on;
    SelectDelete_Btn->SetShown(!on);
    BagSpace->SetShown(!on);
    DeleteMode->SetShown(on);
    SelectMonsterSlot.Clear();
}

void OneClickDeleteMonster::Btn_StartSelectMonster() {
    SoundBase::PlaySound(SoundBase::ButtonClick_01);
    SetSelecting(true);
}

void OneClickDeleteMonster::Btn_Back() {
    SoundBase::PlaySound(SoundBase::ButtonClick_01);
    SetSelecting(false);
}

void OneClickDeleteMonster::Btn_Delete() {
    SoundBase::PlaySound(SoundBase::ButtonClick_01);
    if (SelectMonsterSlot.Count() == 0) return Message::Show(Terms::Find("Popup/Popup_NoSelectMonsterToDelete"));
    // Selecting mode ends in the callback, not here, so the selection is kept until the request
    // calls it.
    GrowthRequests::PHP_DeleteMonster(*this, SelectMonsterSlot.Monsters(), [this] { SetSelecting(false); });
}
