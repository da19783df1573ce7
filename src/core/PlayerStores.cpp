#include "core/PlayerStores.h"

#include "core/state/Values.h"
#include "platform/Folders.h"

namespace fs = std::filesystem;

namespace {

constexpr std::string_view kAlone = "player.db", kShared = "shared.db";
/// The state in this file is a copy of the other's. The server will tell whose it is.
constexpr std::string_view kIsCopy = "PlayerStores.IsCopy";

bool isShared = false;

fs::path PathOf(std::string_view file) {
    return Folders::PlayerData() / file;
}

void CopyToShared(const Store& state) {
    Store shared(PathOf(kShared));
    const Store::Transaction together(shared);
    shared.Take(state);
    shared.SetInt(kIsCopy, 1);
}

}  // namespace

void PlayerStores::Choose(bool newIsShared) {
    isShared = newIsShared;
    Store::SetPlayerFile(isShared ? kShared : kAlone);
    if (isShared && !fs::exists(PathOf(kShared)) && fs::exists(PathOf(kAlone))) CopyToShared(Store(PathOf(kAlone)));
}

void PlayerStores::Settle() {
    Store::Player().Delete(kIsCopy);
}

bool PlayerStores::HandOver() {
    Store& own = Store::Player();
    if (isShared) {
        if (!own.Has(kIsCopy)) return false;
    } else if (!fs::exists(PathOf(kShared))) {
        CopyToShared(own);
    } else if (Store(PathOf(kShared)).GetText("UserInfo.UserUUID") != DataStorageHandler::GetUserUUID()) {
        return false;
    }
    own.DeleteAll();
    return true;
}
