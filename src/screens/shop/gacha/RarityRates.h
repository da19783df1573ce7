#pragma once

#include <string>
#include <vector>

#include "platform/draw/Text.h"
#include "platform/object/SceneObject.h"

/// A line for each rarity with its chance, as the book shows them.
class RarityRates : public Component {
public:
    std::vector<Ref<SceneObject>> GachaRarity;
    std::vector<Ref<Text>> GachaRarityRateTexts;

    /// What can't be drawn has no line.
    void Show(int level);
    void Clear();

    /// 0.125 is "12.5%".
    static std::string Percent(float rate);
};
