#pragma once

#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>
#include <string>

#include "core/DataStorageHandler.h"
#include "platform/Folders.h"
#include "platform/store/Store.h"

/// A player's state in a folder of its own, empty at the beginning of each test.
class PlayerState {
public:
    PlayerState() : folder(std::filesystem::temp_directory_path() / ("player-" + std::to_string(getpid()))) {
        Store::ClosePlayer();
        std::filesystem::remove_all(folder);
        Folders::SetPlayerData(folder);
    }
    ~PlayerState() {
        Store::ClosePlayer();
        std::filesystem::remove_all(folder);
    }
    PlayerState(const PlayerState&) = delete;
    PlayerState& operator=(const PlayerState&) = delete;

private:
    std::filesystem::path folder;
};
