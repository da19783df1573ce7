#pragma once

#include <functional>

#include "core/SingletonTool.h"

class ServerReply;

/// Gets the player's first monsters from the server, which gives each player one team.
class BeginnerMonsterHandler : public SingletonTool<BeginnerMonsterHandler> {
public:
    /// Stores the team and goes to the main scene. A second tap while the request is out does nothing.
    void Btn_GetBeginnerMonster(int list_id);

    void PHP_GetBeginnerMonster(int list_id, std::function<void()> callback);

private:
    static void GetBeginnerMonsterResult(const ServerReply& reply);
};
