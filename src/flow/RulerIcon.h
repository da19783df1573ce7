#pragma once

#include "platform/draw/Picture.h"

/// The player's picture: the ruler in the costume that it wears.
Picture RulerIcon();
/// A ruler in a costume, by its item number; others than the known ones show the ruler's own clothes.
Picture RulerIcon(int costume);
/// Another player's ruler in a costume.
Picture RivalIcon(int costume);
