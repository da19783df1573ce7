#pragma once

namespace Server {

struct Call;

/// Other opponents take the place of those whom the player may raid.
void DrawOpponents(Call& call);

}  // namespace Server
