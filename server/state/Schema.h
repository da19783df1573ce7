#pragma once

class Database;

namespace Server {

/// Makes the tables that are missing.
void PrepareTables(Database& database);

}  // namespace Server
