#pragma once

/// Where players get help. The page knows from its address who asks.
namespace SupportPage {

/// In the player's browser.
void Open();

}  // namespace SupportPage
