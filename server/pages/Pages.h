#pragma once

#include <string>

#include "server/tables/Language.h"

namespace Server {

/// The pages that the game opens in the browser.
namespace Pages {

/// Help for a player. The user id is empty when the visitor has none.
std::string Support(const std::string& userId, Language language);
std::string Rules(Language language);
std::string Privacy(Language language);

}  // namespace Pages

}  // namespace Server
