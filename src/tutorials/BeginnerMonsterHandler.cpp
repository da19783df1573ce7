/*
 * Asks the server for the chosen team, stores it and moves on to the main scene. The request
 * carries two functions: Keep gets the one that writes the monsters, Success the one that runs the
 * caller's callback. For the button, that callback sets the flag and loads the scene.
 */
#include "tutorials/BeginnerMonsterHandler.h"

#include <algorithm>

#include "core/records/JsonConverter.h"
#include "core/records/MonsterItem.h"
#include "core/state/Monsters.h"
#include "core/state/Values.h"
#include "net/ServerRequest.h"
#include "net/URLCommon.h"
#include "platform/Log.h"
#include "platform/object/Scenes.h"

SCENE_COMPONENT(BeginnerMonsterHandler, Btn_GetBeginnerMonster)

using namespace DataStorageHandler;

void BeginnerMonsterHandler::Btn_GetBeginnerMonster(int list_id) {
    PHP_GetBeginnerMonster(list_id, [] {
        // Only now: a player who closes the game before he has a team begins with the story again.
        SetHasPlayerChosenInitialMonster();
        Scenes::Load("MainScene");
    });
}

void BeginnerMonsterHandler::PHP_GetBeginnerMonster(int list_id, std::function<void()> callback) {
    ServerRequest(URLCommon::URL_GetBeginnerMonster, {{"list_id", std::to_string(list_id)}})
        .Once()
        .Keep(GetBeginnerMonsterResult)
        .Success([callback](const ServerReply&) {
            if (callback) callback();
        })
        .Send(*this);
}

void BeginnerMonsterHandler::GetBeginnerMonsterResult(const ServerReply& reply) {
    const Store::Transaction together(Store::Player());
    // Starts from the stored index, so it can only grow: 7 with new monsters at 8 and 9 becomes 9,
    // and an empty list leaves 7.
    int last = GetMonsterItemsMaxBagIndex();
    for (const auto& monster : JsonConverter::GetMonsterItemList(reply.Only())) {
        // One bad record doesn't cost the player the rest of the team.
        if (!monster) {
            Log::Error("MonsterItem 資料出錯");
            continue;
        }
        last = std::max(last, monster->BagIndex);
        SetMonsterItem(*monster, true);
    }
    SetMonsterItemsMaxBagIndex(last);
}
