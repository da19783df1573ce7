#pragma once

#include <functional>
#include <utility>

#include "core/ItemManager.h"
#include "core/records/MonsterItem.h"
#include "platform/object/SceneObject.h"

/// Keeps `monster` up to date for a window about it, whoever changes it, and closes the window when the monster leaves
/// the player. `changed` is told what it was before.
inline void Follow(
    ItemManager::Monster& monster, Component& window,
    std::function<void(const MonsterItem& before)> changed = [](const MonsterItem&) {}) {
    ItemManager::MonsterUpdated().Subscribe(window,
                                            [&monster, changed = std::move(changed)](const ItemManager::Monster& now) {
                                                if (now->IsSameAs(*monster)) changed(*std::exchange(monster, now));
                                            });
    ItemManager::MonsterLeft().Subscribe(window, [&monster, &window](const ItemManager::Monster& left) {
        if (left->IsSameAs(*monster)) window.Object().Destroy();
    });
}
