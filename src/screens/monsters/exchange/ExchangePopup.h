#pragma once

#include "monsters/Exchange.h"
#include "monsters/Selection.h"
#include "platform/assets/Templates.h"
#include "platform/draw/Image.h"
#include "platform/draw/Text.h"
#include "platform/ui/ScrollView.h"

class GetItem;
class MakeSureChangePopup;
class ChangeTargetPopup;
class MonsterShardSlot;
class Slider;

/// The window of one exchange: what the player wants, what it can pay with, and how far the payment reaches.
class ExchangePopup : public Component {
public:
    Ref<SceneObject> Panel;
    Ref<Text> Title;
    Ref<Text> InfomationText;
    /// What is to be had; a hood stands for the hero whom nobody knows yet.
    Ref<GetItem> Target;
    Ref<SceneObject> EnemyRandomImage;
    Ref<Image> PaymentImage;
    Ref<Text> TargetQuantity;
    Ref<SceneObject> ChangeTargetBtn;
    Ref<Slider> ProgressBar;
    Ref<Text> ProgressBarText;
    Ref<SceneObject> ChangeBtn;
    /// Only heroes have types to choose from.
    Ref<SceneObject> TypeTabs;
    Ref<SceneObject> NothingToPay;
    Ref<ScrollView> PaymentScrollRect;
    Ref<SceneObject> PaymentContent;
    TemplateName PaymentSlot;
    /// Shown behind payments that don't fill them.
    Ref<SceneObject> Places;
    Ref<::ChangeTargetPopup> ChangeTargetPopup;
    Ref<::MakeSureChangePopup> MakeSureChangePopup;

    void Open(Exchange newExchange);
    const Exchange& Current() const { return exchange; }
    /// An item number, 0 for a hero.
    int TargetNo() const { return target; }
    /// How many the selection buys.
    int Units() const;
    std::string Payment() const;

    /// A five-star monster is paid with its own shards only, so the selection begins anew.
    void SetTarget(int newTarget);
    void Close();

    void Btn_ChangePiece();
    void Btn_ChangeTarget();
    void Btn_SearchEnemyCharacterType(int characterType);
    void Btn_ClosePopup();

private:
    void ShowTarget();
    void ShowPayments();
    void SetProgressBar();

    Exchange exchange;
    Selection selection;
    int target = 0;
    std::vector<Ref<MonsterShardSlot>> slots;
};
