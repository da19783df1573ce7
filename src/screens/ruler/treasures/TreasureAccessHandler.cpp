/*
 * Makes one cell for each treasure number from 1 to 32, then refreshes and reorders those same
 * cells when ServerRequest::Stored() is raised. Raising a treasure goes through SetTreasureCor:
 * the reply is checked, written into the player's state, and the caller's callback follows on
 * success.
 */
#include "screens/ruler/treasures/TreasureAccessHandler.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/popups/Message.h"
#include "core/state/Items.h"
#include "net/ServerRequest.h"
#include "net/URLCommon.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "ruler/OwnedTreasure.h"
#include "screens/ruler/treasures/TreasureSlot.h"

using namespace DataStorageHandler;

SCENE_COMPONENT(TreasureAccessHandler, Cell, TreasureBag)

namespace {

constexpr int kTreasures = 32;

}  // namespace

void TreasureAccessHandler::OnStart() {
    for (int treasure = 1; treasure <= kTreasures; ++treasure)
        Cell.Create(*TreasureBag).Get<TreasureSlot>()->TreasureID = treasure;
    SetTreasureUI();
    ServerRequest::Stored().Subscribe(*this, &TreasureAccessHandler::SetTreasureUI);
}

void TreasureAccessHandler::SetTreasureUI() {
    auto cells = TreasureBag->GetAllBelow<TreasureSlot>();
    for (TreasureSlot* cell : cells) cell->ShowTreasure();
    // False sorts before true, so a placed treasure 7, keyed (false, 7), comes before an unplaced
    // 2, keyed (true, 2). ShowTreasure has to run first, because IsPlaced reads the copy it
    // fetches.
    std::ranges::sort(cells, {},
                      [](const TreasureSlot* cell) { return std::pair(!cell->IsPlaced(), cell->TreasureID); });
    for (std::size_t i = 0; i < cells.size(); ++i) cells[i]->Object().SetSiblingIndex(static_cast<int>(i));
}

void TreasureAccessHandler::SetTreasureCor(int treasure, std::function<void()> done) {
    ServerRequest(URLCommon::URL_SetTreasure, {{"treasure_id", std::to_string(OwnedTreasure::ItemOf(treasure))},
                                               {"changed_quantity", "0"},
                                               {"changed_level", "1"}})
        .Once()
        .Keep([](const ServerReply& reply) {
            const auto values = Split(std::string_view(reply.Only()), ";");
            // Throwing here, before either write, leaves both the treasure and its item count as
            // they were.
            if (values.size() < 3) throw Numbers::FormatError("a treasure has three values");
            // The record is parsed from commas, so "5;2;10" is handed on as "5,2,10".
            const Treasure raised(fmt::format("{}", fmt::join(values, ",")));
            SetTreasureDynamicInfo(raised);
            SetItemValue(OwnedTreasure::ItemOf(raised.ID), raised.Quantity);
        })
        .Any(Message::ShowRefusal)
        .Success([done = std::move(done)](const ServerReply&) { done(); })
        .Send(*this);
}
