#include "screens/ruler/treasures/TreasureAccessHandler.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/DataStorageHandler.h"
#include "core/popups/Message.h"
#include "net/ServerRequest.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "protocol/ItemNumbers.h"
#include "protocol/TreasurePieces.h"
#include "ruler/KingStatus.h"
#include "screens/ruler/treasures/TreasureSlot.h"

using namespace DataStorageHandler;

SCENE_COMPONENT(TreasureAccessHandler, Cell, TreasureBag)

namespace {

constexpr int kTreasures = 32;

int ItemOf(int treasure) {
    return treasure + ItemNumbers::kTreasures;
}

}  // namespace

OwnedTreasure OwnedTreasure::Of(int number) {
    const auto placed = KingStatus::StoredTreasures();
    // Rewards count pieces as items.
    return {number, GetTreasure(number).Level, GetItemValue(ItemOf(number)),
            std::ranges::find(placed, number) != placed.end()};
}

int OwnedTreasure::PiecesNeeded() const {
    return TreasurePiecesForNext(level);
}

std::string OwnedTreasure::PiecesText() const {
    return PiecesNeeded() == 0 ? std::to_string(pieces) : fmt::format("{} / {}", pieces, PiecesNeeded());
}

void TreasureAccessHandler::OnStart() {
    for (int treasure = 1; treasure <= kTreasures; ++treasure)
        Cell.Create(*TreasureBag).Get<TreasureSlot>()->TreasureID = treasure;
    SetTreasureUI();
}

void TreasureAccessHandler::SetTreasureUI() {
    auto cells = TreasureBag->GetAllBelow<TreasureSlot>();
    for (TreasureSlot* cell : cells) cell->ShowTreasure();
    std::ranges::sort(cells, {},
                      [](const TreasureSlot* cell) { return std::pair(!cell->IsPlaced(), cell->TreasureID); });
    for (std::size_t i = 0; i < cells.size(); ++i) cells[i]->Object().SetSiblingIndex(static_cast<int>(i));
}

void TreasureAccessHandler::SetTreasureCor(int treasure, std::function<void()> done, std::function<void()> failed) {
    ServerRequest(
        URLCommon::URL_SetTreasure,
        {{"treasure_id", std::to_string(ItemOf(treasure))}, {"changed_quantity", "0"}, {"changed_level", "1"}})
        .Keep([](const ServerReply& reply) {
            const auto values = Split(std::string_view(reply[3]), ";");
            if (values.size() < 3) throw Numbers::FormatError("a treasure has three values");
            const Treasure raised(fmt::format("{}", fmt::join(values, ",")));
            SetTreasureDynamicInfo(raised);
            SetItemValue(ItemOf(raised.ID), raised.Quantity);
        })
        .Success([this, done = std::move(done)](const ServerReply&) {
            SetTreasureUI();
            done();
        })
        .Any(Message::ShowRefusal)
        .Failure([failed = std::move(failed)] {
            if (failed) failed();
        })
        .Send(*this);
}
