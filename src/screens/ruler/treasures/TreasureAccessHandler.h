#pragma once

#include <functional>

#include "core/SingletonTool.h"
#include "platform/assets/Templates.h"

class TreasureSlot;

/// The player's treasures as cells: those at work first, then by number. Raising one goes through the server.
class TreasureAccessHandler : public SingletonTool<TreasureAccessHandler> {
public:
    TemplateName Cell;
    Ref<SceneObject> TreasureBag;

    void OnStart() override;

    /// One level more; merging the pieces is the first. The server takes the pieces.
    void SetTreasureCor(int treasure, std::function<void()> done);

private:
    /// After a treasure was raised, placed or taken away.
    void SetTreasureUI();
};
