#pragma once

#include "platform/object/Component.h"

/// Shows who was sent to the shop for monsters where the summoning circle is.
class ShopSceneTutorial : public Component {
public:
    void OnStart() override;
};
