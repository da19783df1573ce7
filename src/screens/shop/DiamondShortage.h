#pragma once

/// Tells the player that the diamonds don't suffice, and offers the way to the shop.
void AskToVisitShop();
