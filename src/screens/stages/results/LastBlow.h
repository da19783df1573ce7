#pragma once

namespace LastBlow {

/// Jolts the view and brings whoever fell last nearer, within so many seconds.
void Show(float seconds);

}  // namespace LastBlow
