#pragma once

namespace Server {

class Database;

/// Makes the tables that are missing.
void PrepareTables(Database& database);

}  // namespace Server
