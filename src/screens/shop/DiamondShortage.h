#pragma once

/// Tells the player that the diamonds don't suffice, and offers the way to the shop; in a battle the shop comes to him.
void AskToVisitShop();
