#pragma once

/// Where the field hub opens when the player comes back to it. Each mode sets its own when its scene is left; the hub
/// takes back the one that it has followed.
namespace HubReturn {

inline bool isRobberyUIBackBtnPressed = false;
inline bool isHuntingUIBackBtnPressed = false;
inline bool isPvpUIBackBtnPressed = false;
inline bool isTrialUIBackBtnPressed = false;

}  // namespace HubReturn
