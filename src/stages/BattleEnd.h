#pragma once

#include "platform/object/Component.h"

class AlphaGroup;
class Text;

/// Says how the main battle has ended and leads back to the main scene.
class BattleEnd : public Component {
public:
    Ref<SceneObject> Panel;
    Ref<::Text> Title;
    Ref<::Text> Words;

    void OnStart() override;

private:
    void Show(float clearTime);
};
