#pragma once

#include <functional>

#include "monsters/Exchange.h"
#include "platform/draw/Text.h"

class GetItem;
class Stepper;

/// One thing that the player can pay with, and how many of it.
class MonsterShardSlot : public Component {
public:
    /// The item's number, or the hero's.
    int No = 0;
    Ref<GetItem> Thing;
    Ref<Text> PieceQuantity;
    Ref<Stepper> InputPiece;

    /// `changed` gets every change of the number, which goes up to `most`.
    void SetPayment(ExchangeKind kind, int number, int held, int most, std::function<void(int)> changed);

private:
    void ShowQuantity(int held);
};
