#pragma once

#include "platform/object/Component.h"

struct BaseData;
class Image;
struct SpawnEnemyInfo;
class Text;

/// Announces a boss across the screen and goes away by itself.
class BossBanner : public Component {
public:
    Ref<Image> Shade;
    Ref<SceneObject> Band;
    Ref<SceneObject> Words;
    Ref<Image> Portrait;
    Ref<Text> Name;

    void OnShow() override;

    void Introduce(const SpawnEnemyInfo& boss);

private:
    void ShowBoss();
    void Show(const BaseData& boss);
    Routine Announce();
};
