#pragma once

class Database;

namespace Server {

/// Makes what is missing: in a new state all tables, in that of an earlier version what has come since. A new column
/// needs a default.
void PrepareTables(Database& database);

}  // namespace Server
