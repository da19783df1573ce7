#pragma once

#include "platform/object/SceneObject.h"

struct BaseData;
struct MonsterItem;

/// A card in a list of monsters that can be narrowed and put in order.
class ListedMonster : public Component {
public:
    /// None while the card is empty.
    virtual const MonsterItem* ListedItem() const = 0;
    virtual const BaseData* ListedKind() const = 0;
    /// Lower ranks stand first in every order.
    virtual int ListedRank() const { return 0; }
};
