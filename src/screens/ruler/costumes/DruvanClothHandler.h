#pragma once

#include <functional>

#include "core/SingletonTool.h"
#include "platform/assets/Templates.h"
#include "platform/draw/Text.h"

class Curtain;

/// The ruler's wardrobe: who it is in the costume that it wears, and all costumes below.
class DruvanClothHandler : public SingletonTool<DruvanClothHandler> {
public:
    TemplateName Cell;
    Ref<SceneObject> ClothContent;
    Ref<Text> ClothName;
    Ref<Text> ClothInfo_Text;
    Ref<::Curtain> Curtain;
    Ref<SceneObject> DruvanContent;

    void OnStart() override;

    /// The server is asked first; then the ruler changes behind the curtain.
    void Wear(int costume, std::function<void()> done, std::function<void()> failed);

private:
    void SortOrderOfTreasures();
    void SetDruvanPrefab();
    /// Also when the player looks at another page meanwhile.
    void ChangeBehindTheCurtain();
};
