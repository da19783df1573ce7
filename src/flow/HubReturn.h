#pragma once

#include "core/Session.h"

/// Where the field hub opens when the player comes back to it. Each mode sets its own when its scene is left; the hub
/// takes back the one that it has followed.
namespace HubReturn {

inline Session::Value<bool> isRobberyUIBackBtnPressed;
inline Session::Value<bool> isHuntingUIBackBtnPressed;
inline Session::Value<bool> isPvpUIBackBtnPressed;
inline Session::Value<bool> isTrialUIBackBtnPressed;

}  // namespace HubReturn
