#pragma once

#include "platform/object/Routine.h"

class Text;

namespace CopiedNote {

/// Tells for a moment that something stands in the clipboard.
Routine Show(Text& note);

}  // namespace CopiedNote
