/*
 * Creates a card for each valid line of materials, replacing the earlier cards. Lines count
 * materials from 1, while the cards need item numbers, so the offset is added here and removed in
 * MaterialOf.
 */
#include "screens/stages/choice/GetMaterial.h"

#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "rewards/GetItem.h"

SCENE_COMPONENT(GetMaterial, GetMaterials, GetMaterialContent, Card, LoadMaterial)

namespace {

constexpr int kMaterials = 5;
constexpr int kBeforeFirstItem = 12;  // experience stones and the four break-through stones follow

}  // namespace

// Item 13 is material 1 and item 17 is material 5; 12 and 18 both give 0.
int GetMaterial::MaterialOf(int item) {
    const int material = item - kBeforeFirstItem;
    return material >= 1 && material <= kMaterials ? material : 0;
}

void GetMaterial::LoadMaterial() {
    GetMaterialContent->DestroyChildren();
    for (const std::string& line : GetMaterials) {
        const auto fields = Split(std::string_view(line), ",");
        if (fields.size() != 2) continue;
        const auto number = Numbers::TryInt(fields[0]);
        const auto quantity = Numbers::TryInt(fields[1]);
        // A line with unreadable numbers or an unknown material is skipped, and the rest still
        // appear.
        if (!number || !quantity || MaterialOf(kBeforeFirstItem + *number) == 0) continue;
        Card.Create(*GetMaterialContent).GetBelow<GetItem>()->SetItem(kBeforeFirstItem + *number, *quantity);
    }
}
