/*
 * Sends the ruler's costume and treasures to the server, one request at a time. SetKingStatus
 * queues a wish, SendFirst sends the front one, and TakeFirst removes it when it has succeeded or
 * failed and sends the next. A successful reply is stored from the server's own values, not from
 * the wish.
 */
#include "ruler/KingStatus.h"

#include "core/Session.h"
#include "core/state/Values.h"
#include "net/ServerRequest.h"
#include "net/URLCommon.h"
#include "platform/object/ClassInfo.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "protocol/replies/Ruler.h"

SCENE_COMPONENT(KingStatus)

namespace {

constexpr const char* kLives = "0";  // this way never tells of the ruler's death

}  // namespace

void KingStatus::OnCreate() {
    SingletonTool::OnCreate();
    if (IsInstance()) Object().SetParent(Session::Current(), true);
}

Pedestals KingStatus::ReadTreasures(std::string_view list) {
    Pedestals treasures{};
    const auto numbers = Split(list, ",");
    // Always fills six places: "5,0,12" becomes 5, 0, 12, 0, 0, 0, and numbers after the sixth are
    // dropped.
    for (std::size_t i = 0; i < treasures.size() && i < numbers.size(); ++i) treasures[i] = Numbers::IntOr(numbers[i]);
    return treasures;
}

Pedestals KingStatus::StoredTreasures() {
    return ReadTreasures(DataStorageHandler::GetEquipTreasure());
}

int KingStatus::AskedCostume() const {
    return wishes.empty() ? DataStorageHandler::GetKingCostumeId() : wishes.back().costume;
}

void KingStatus::SetKingStatus(Component& owner, const Pedestals& treasures, int king_costume_id,
                               std::function<void()> done, std::function<void()> failed) {
    wishes.push_back({&owner, treasures, king_costume_id, std::move(done), std::move(failed)});
    // A size of 1 means that nothing was under way. Otherwise TakeFirst sends this wish when its
    // turn comes.
    if (wishes.size() == 1) SendFirst();
}

void KingStatus::SendFirst() {
    const Wish& wish = wishes.front();
    ServerRequest(URLCommon::URL_SetKingStatus, {{"treasure_id_array", Numbers::List(wish.treasures)},
                                                 {"king_costume_id", std::to_string(wish.costume)},
                                                 {"king_dead", kLives}})
        .Keep([](const ServerReply& reply) {
            const int costume = Numbers::Int(reply[Equipment::Costume]);
            DataStorageHandler::SetEquipTreasure(Numbers::List(ReadTreasures(reply[Equipment::Treasures])));
            DataStorageHandler::SetKingCostumeId(costume);
        })
        .Success([this](const ServerReply&) {
            // The wish leaves the queue even if its owner is gone, so the ones behind it still go
            // out. Its handler runs from a local copy and may safely ask for another change.
            if (const Wish wish = TakeFirst(); wish.owner) wish.done();
        })
        .Failure([this] {
            if (const Wish wish = TakeFirst(); wish.owner && wish.failed) wish.failed();
        })
        .Send(*this);
}

KingStatus::Wish KingStatus::TakeFirst() {
    Wish first = std::move(wishes.front());
    wishes.pop_front();
    if (!wishes.empty()) SendFirst();
    return first;
}
