#pragma once

#include "platform/draw/Text.h"

class ExchangePopup;
class GetItem;

/// The last question before a trade. It sends the trade to the server and shows what has come of it.
class MakeSureChangePopup : public Component {
public:
    Ref<SceneObject> Panel;
    Ref<GetItem> Thing;
    Ref<SceneObject> EnemyRandomImage;
    Ref<Text> Title;
    Ref<Text> Content;
    Ref<Text> Quantity;

    void Open(ExchangePopup& newExchange);

    void Btn_ChangePiece();
    void Btn_ClosePopup();

private:
    Ref<ExchangePopup> exchange;
};
