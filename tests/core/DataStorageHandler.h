#pragma once

/// The player's whole state under one name. The game's own files include the parts they use, so that a change compiles
/// little.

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
