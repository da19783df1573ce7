#pragma once

#include <cstdint>
#include <vector>

#include "core/SingletonTool.h"
#include "platform/draw/Text.h"
#include "platform/ui/ScrollView.h"

enum class DruvanInfoState : std::int32_t { Cloth, Treasure, Talent };

/// The ruler's screen: costumes, treasures and talents under three tabs.
class DruvanInfoHandler : public SingletonTool<DruvanInfoHandler> {
public:
    // In the order of the states
    std::vector<Ref<SceneObject>> Pages;
    std::vector<Ref<Text>> TabTexts;
    Ref<SceneObject> SelectTabImage;
    Ref<ScrollView> TreasureBag;
    Ref<ScrollView> ClothBag;

    void OnStart() override;

    /// A tab that isn't open yet tells what opens it.
    void Btn_Selected(DruvanInfoState state);

private:
    void Show(DruvanInfoState state);
};
