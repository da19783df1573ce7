/*
 * Fills one payment slot with an item or a hero, and turns a change of its stepper into a new text
 * and a call to whoever set the slot up.
 */
#include "screens/monsters/exchange/MonsterShardSlot.h"

#include "core/BaseDataLoadingHandler.h"
#include "platform/ui/Stepper.h"
#include "rewards/GetItem.h"

SCENE_COMPONENT(MonsterShardSlot, Thing, PieceQuantity, InputPiece)

void MonsterShardSlot::SetPayment(ExchangeKind kind, int number, int held, int most, std::function<void(int)> changed) {
    No = number;
    if (kind == ExchangeKind::Enemy)
        Thing->SetHero(*BaseDataLoadingHandler::Instance()->GetEnemyBaseData(number), held);
    else
        Thing->SetItem(number, 1);
    Thing->Quantity->text.clear();
    InputPiece->Set(0, 0, most);
    // The held amount is captured as it is now: choosing 3 of 12 shows 3/12.
    InputPiece->changed.Subscribe(*this, [this, held, changed = std::move(changed)](int change) {
        ShowQuantity(held);
        changed(change);
    });
    ShowQuantity(held);
}

void MonsterShardSlot::ShowQuantity(int held) {
    PieceQuantity->text = fmt::format("{}/{}", InputPiece->Value(), held);
}
