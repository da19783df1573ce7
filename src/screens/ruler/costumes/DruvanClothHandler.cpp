/*
 * Builds the wardrobe's slots, shows the ruler in the stored costume and changes it on request.
 * Wear sends the request; on success the slots are sorted again at once, while the figure waits
 * until the curtain has closed.
 */
#include "screens/ruler/costumes/DruvanClothHandler.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/art/ScreenFigure.h"
#include "core/state/Items.h"
#include "core/state/Values.h"
#include "platform/animation/Tween.h"
#include "protocol/ItemNumbers.h"
#include "ruler/KingStatus.h"
#include "screens/flow/FrontUIController.h"
#include "screens/ruler/costumes/ClothSlot.h"
#include "screens/ruler/costumes/Curtain.h"

SCENE_COMPONENT(DruvanClothHandler, Cell, ClothContent, ClothName, ClothInfo_Text, Curtain, DruvanContent)

namespace {

constexpr float kFigureZoom = 230;
constexpr float kPopupIsGoneSeconds = 0.4f;
// A little longer than the 0.4 seconds that Curtain takes to close, so the halves have met before
// the figure is exchanged.
constexpr float kCurtainSeconds = 0.43f;

}  // namespace

void DruvanClothHandler::OnStart() {
    for (int costume = ItemNumbers::kFirstCostume; costume <= ItemNumbers::kLastCostume; ++costume)
        Cell.Create(*ClothContent).Get<ClothSlot>()->ClothID = costume;
    SortOrderOfTreasures();
    SetDruvanPrefab();
}

/// The costume that is worn stands first.
void DruvanClothHandler::SortOrderOfTreasures() {
    auto cells = ClothContent->GetAllBelow<ClothSlot>();
    // False sorts before true, so the worn costume leads and the others follow by number: with 3
    // worn, 1, 2, 3 become 3, 1, 2.
    std::ranges::sort(cells, {}, [](const ClothSlot* cell) { return std::pair(!cell->IsEquip(), cell->ClothID); });
    for (std::size_t i = 0; i < cells.size(); ++i) {
        cells[i]->Object().SetSiblingIndex(static_cast<int>(i));
        cells[i]->ShowCloth();
    }
}

void DruvanClothHandler::SetDruvanPrefab() {
    // A stored number outside the costumes' range shows the nearest costume in it.
    const int costume =
        std::clamp(DataStorageHandler::GetKingCostumeId(), ItemNumbers::kFirstCostume, ItemNumbers::kLastCostume);
    const Inventory item = DataStorageHandler::GetItemInfo(costume);
    ClothName->text = item.InventoryName;
    ClothInfo_Text->text = item.ItemDescript;
    DruvanContent->DestroyChildren();
    ScreenFigure::Create(*DruvanContent, fmt::format("ruler/{}", costume), kFigureZoom);
}

void DruvanClothHandler::Wear(int costume, std::function<void()> done, std::function<void()> failed) {
    // The treasures asked for are passed along unchanged, so that only the costume differs.
    KingStatus::Instance()->SetKingStatus(
        *this, KingStatus::Instance()->AskedTreasures(), costume,
        [this, done = std::move(done)] {
            done();
            SortOrderOfTreasures();
            ChangeBehindTheCurtain();
        },
        std::move(failed));
}

void DruvanClothHandler::ChangeBehindTheCurtain() {
    // Counted from the server's success: the curtain starts to close at 0.4 seconds, and at 0.4 +
    // 0.43 = 0.83 the figure and the icon change and it opens.
    Tween::Call(*this, kPopupIsGoneSeconds, [this] { Curtain->Close(); });
    Tween::Call(*this, kPopupIsGoneSeconds + kCurtainSeconds, [this] {
        SetDruvanPrefab();
        if (auto* ways = FrontUIController::Instance()) ways->SetDruvanIcon();
        Curtain->Open();
    });
}
