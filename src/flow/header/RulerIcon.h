#pragma once

#include "platform/draw/Picture.h"

/// The player's picture: the ruler in the costume that it wears.
Picture RulerIcon();
