/*
 * Declares a list entry that keeps its item number for ChangeTargetPopup to read when the player
 * taps it.
 */
#pragma once

#include "monsters/Exchange.h"
#include "platform/draw/Text.h"
#include "platform/object/SceneObject.h"

class GetItem;

/// One thing that an exchange can bring.
class ChangeTargetItem : public Component {
public:
    int ItemNo = 0;
    Ref<GetItem> Thing;
    Ref<Text> Name;
    Ref<SceneObject> SelectMask;

    void SetTarget(ExchangeKind kind, int itemNo);
    // Changes the look only; the choice itself is kept in the popup.
    void SetIsSelectItem(bool selected) { SelectMask->SetShown(selected); }

    void Btn_Selected();
};
