#pragma once

#include <functional>

#include "platform/assets/Templates.h"
#include "platform/draw/Picture.h"
#include "platform/object/Event.h"
#include "platform/ui/ScrollView.h"
#include "rewards/Grant.h"

class GetItem;

/// Ends every grant of the game: shows one after the other what the player got, and lets coins and diamonds fly to
/// their counters when it is closed. What it shows is already stored; only the counters wait.
class GetItemPopup : public Component {
public:
    Ref<SceneObject> Content;
    Ref<::ScrollView> ScrollView;
    TemplateName ItemPrefab;
    /// Invites the tap that closes it, once everything was shown.
    Ref<SceneObject> TapToClose;
    Picture ExpSprite;
    Picture StarBonusSprite;

    /// The player has seen everything.
    Event<> Closed;

    /// Opens it over everything else.
    static GetItemPopup& Show(Grant grant);

    void Btn_ClosePopUp();

private:
    using Icon = std::function<void(GetItem&)>;

    void SetGetItemInfo(Grant newGrant);
    std::vector<Icon> Icons() const;
    Icon IconOf(const Grant::Item& item) const;
    Routine Reveal();
    /// In its place, but not to be seen yet.
    SceneObject& AddIcon(const Icon& fill);
    bool HasCurrencies() const { return grant.coins != 0 || grant.diamonds != 0; }
    void FlyOut();

    Grant grant;
    bool isClosed = false;
};
