#pragma once

#include <functional>
#include <memory>
#include <string>

#include "platform/assets/Templates.h"
#include "platform/draw/Picture.h"
#include "platform/object/Component.h"

/// Names what was asked for. To be kept only by who may change his mind.
class AssetRequest {
public:
    /// The answer is no longer wanted, as when a card shows something else before its figure came.
    void Drop();

private:
    friend class AssetQueue;
    std::weak_ptr<bool> isWanted;
};

/// Things asked for by address. They arrive on a later frame, never inside the call, also when they were there before;
/// an owner that is gone by then hears nothing.
namespace Assets {

using Failure = std::function<void()>;

/// For code that needs the loaded picture, such as its size; one that is only shown loads by itself. Always succeeds: a
/// missing picture has a stand-in.
AssetRequest LoadPicture(Component& owner, const std::string& address, std::function<void(Picture)> done);
/// A text file below assets/, such as "tables/merge.csv".
AssetRequest LoadText(Component& owner, const std::string& address, std::function<void(const std::string&)> done,
                      Failure failed = {});

/// Hands over what has arrived; called by the engine.
void Deliver();
void Clear();

}  // namespace Assets
