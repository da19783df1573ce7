#pragma once

#include <functional>

#include "rewards/Grant.h"

class Component;
class ServerReply;
class ServerRequest;

/// What a battle has brought. Fields 3 to 8 of every battle's result: items, currencies and experience that were added,
/// then the totals of currencies, experience and items.
namespace BattleRewards {

/// Stores the totals and returns what is new. Throws when a number can't be read.
Grant Take(const ServerReply& reply);
/// Reports how a raid or a hunt has ended. These also bring monsters and heroes, in fields 9 and 10; `keep` stores what
/// else the answer makes true. The battlefield is seen for a moment before the result covers it, and until then nobody
/// can leave it.
void AskForSpoils(Component& owner, ServerRequest request, std::function<void()> keep,
                  std::function<void(const Grant&)> show);
/// The same for one that the player has left, where nobody looks at the spoils.
ServerRequest WithoutResult(ServerRequest request);

}  // namespace BattleRewards
