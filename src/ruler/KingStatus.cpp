#include "ruler/KingStatus.h"

#include "core/DataStorageHandler.h"
#include "net/ServerRequest.h"
#include "platform/object/ClassInfo.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"

SCENE_COMPONENT(KingStatus)

namespace {

constexpr const char* kLives = "0";  // this way never tells of the ruler's death

}  // namespace

Pedestals KingStatus::ReadTreasures(std::string_view list) {
    Pedestals treasures{};
    const auto numbers = Split(list, ",");
    for (std::size_t i = 0; i < treasures.size() && i < numbers.size(); ++i) treasures[i] = Numbers::IntOr(numbers[i]);
    return treasures;
}

Pedestals KingStatus::StoredTreasures() {
    return ReadTreasures(DataStorageHandler::GetEquipTreasure());
}

int KingStatus::AskedCostume() const {
    return waiting > 0 ? askedCostume : DataStorageHandler::GetKingCostumeId();
}

void KingStatus::SetKingStatus(const Pedestals& treasures, int king_costume_id, std::function<void()> done,
                               std::function<void()> failed) {
    ++waiting;
    askedTreasures = treasures;
    askedCostume = king_costume_id;
    ServerRequest(URLCommon::URL_SetKingStatus, {{"treasure_id_array", Numbers::List(treasures)},
                                                 {"king_costume_id", std::to_string(king_costume_id)},
                                                 {"king_dead", kLives}})
        .Keep([](const ServerReply& reply) {
            const int costume = Numbers::Int(reply[4]);
            DataStorageHandler::SetEquipTreasure(Numbers::List(ReadTreasures(reply[3])));
            DataStorageHandler::SetKingCostumeId(costume);
        })
        .Success([this, done = std::move(done)](const ServerReply&) {
            --waiting;
            done();
        })
        .Failure([this, failed = std::move(failed)] {
            --waiting;
            if (failed) failed();
        })
        .Send(*this);
}
