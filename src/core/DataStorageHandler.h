#pragma once

/// The player's state on this device, under one name. Nothing is held here: every call reads or writes the store.
/// The server's word counts where the two differ.

#include "core/state/Battles.h"
#include "core/state/Currencies.h"
#include "core/state/DayCounters.h"
#include "core/state/Events.h"
#include "core/state/Heroes.h"
#include "core/state/Items.h"
#include "core/state/Life.h"
#include "core/state/Monsters.h"
#include "core/state/Reconciliation.h"
#include "core/state/Rooms.h"
#include "core/state/RulerLevels.h"
#include "core/state/UnlockAnimations.h"
#include "core/state/Values.h"
