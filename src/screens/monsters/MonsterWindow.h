#pragma once

#include "core/ItemManager.h"
#include "platform/object/SceneObject.h"

/// A window about a monster goes when that is the player's no longer.
inline void GoWith(const ItemManager::Monster& monster, Component& window) {
    ItemManager::MonsterLeft().Subscribe(window, [&window, monster](const ItemManager::Monster& left) {
        if (left->IsSameAs(*monster)) window.Object().Destroy();
    });
}
