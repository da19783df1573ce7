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

    /// After a treasure was raised, placed or taken away.
    void SetTreasureUI();
    /// One level more; merging the pieces is the first. The server takes the pieces.
    void SetTreasureCor(int treasure, std::function<void()> done, std::function<void()> failed = {});
};

/// A treasure as the player owns it.
struct OwnedTreasure {
    int number = 0;
    /// Below 0 until its pieces are merged.
    int level = 0;
    int pieces = 0;
    bool isPlaced = false;

    static OwnedTreasure Of(int number);
    /// For the next level; 0 at the highest.
    int PiecesNeeded() const;
    bool CanRise() const { return PiecesNeeded() > 0 && pieces >= PiecesNeeded(); }
    /// "7 / 20"
    std::string PiecesText() const;
};
