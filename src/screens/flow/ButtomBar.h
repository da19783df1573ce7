#pragma once

#include "core/SingletonTool.h"

class Animator;

/// The lower bar of the home dungeon. Its door stands open while there are visitors.
class ButtomBar : public SingletonTool<ButtomBar> {
public:
    Ref<Animator> DoorUI;

    void StartBattle();
    void EndBattle();
};
