#pragma once

#include <string>

class Database;

namespace Server {

/// Makes what is missing: in a new state all tables, in that of an earlier version what has come since. A new column
/// needs a default.
void PrepareTables(Database& database);

/// By which games recognise the server of this state. Made at the first call.
std::string IdentityOf(Database& database);

}  // namespace Server
