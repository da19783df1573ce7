#pragma once

#include <functional>

#include "platform/assets/Templates.h"
#include "platform/draw/Picture.h"
#include "platform/object/Event.h"
#include "platform/ui/ScrollView.h"
#include "rewards/Grant.h"

class GetItem;

/// Ends every grant of the game: shows one after the other what the player got, and lets coins and diamonds fly to
/// their counters when it is closed. What it shows is already stored.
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

    /// Opens it over everything else. `commitCurrencies` runs when the coins and diamonds reach their counters, which
    /// then count to the new totals.
    static GetItemPopup& Show(Grant grant, std::function<void()> commitCurrencies = {});

    void Btn_ClosePopUp();

private:
    using Icon = std::function<void(GetItem&)>;

    void SetGetItemInfo(Grant newGrant, std::function<void()> newCommit);
    std::vector<Icon> Icons() const;
    Icon IconOf(const Grant::Item& item) const;
    Routine Reveal();
    SceneObject& RevealIcon(const Icon& fill);
    void FlyOut();

    Grant grant;
    std::function<void()> commit;
    bool isClosed = false;
};
