#pragma once

#include <string>
#include <vector>

#include "platform/assets/Templates.h"

/// A list of the materials with which monsters grow: a card for each with its quantity.
class GetMaterial : public Component {
public:
    /// "number,quantity"; the materials are numbered from 1 to 5.
    std::vector<std::string> GetMaterials;
    Ref<SceneObject> GetMaterialContent;
    TemplateName Card;

    void OnStart() override { LoadMaterial(); }

    /// Of an item, as the lines count it; 0 for everything else.
    static int MaterialOf(int item);

    void LoadMaterial();
};
