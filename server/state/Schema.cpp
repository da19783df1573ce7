/*
 * Brings a database, new or older, to the tables that the server works with and gives it a lasting
 * identity. PrepareTables first adds the columns that existing tables lack, found by comparing
 * them with a scratch database built from the same script, and then runs the script to create what
 * is missing altogether. IdentityOf reads accounts and the identity table, so it needs
 * PrepareTables to have run before.
 */
#include "server/state/Schema.h"

#include <fmt/format.h>

#include "platform/Guid.h"
#include "platform/store/Database.h"
#include "protocol/EncryptionHandler.h"

namespace Server {

namespace {

// Runs on every preparation, hence IF NOT EXISTS. A table that is already there isn't touched, so
// a column added here reaches old databases through AddNewColumns and needs a constant default
// other than NULL; CHECK, REFERENCES and UNIQUE are not carried over. Rows go with their account
// by ON DELETE CASCADE; placements hang on monsters instead, so that removing a monster clears its
// places as well. AUTOINCREMENT keeps the numbers of deleted accounts and raids from being given
// again.
constexpr const char* kTables = R"sql(
CREATE TABLE IF NOT EXISTS accounts (
    number INTEGER PRIMARY KEY AUTOINCREMENT,
    credential TEXT NOT NULL,
    name TEXT NOT NULL DEFAULT '',
    coins INTEGER NOT NULL DEFAULT 0,
    diamonds INTEGER NOT NULL DEFAULT 0,
    lives INTEGER NOT NULL,
    growing_since INTEGER NOT NULL,
    level INTEGER NOT NULL DEFAULT 1,
    experience INTEGER NOT NULL DEFAULT 0,
    costume INTEGER NOT NULL DEFAULT 400,
    equipped TEXT NOT NULL DEFAULT '0,0,0,0,0,0',
    pass_until TEXT NOT NULL DEFAULT '',
    login_days INTEGER NOT NULL DEFAULT 0,
    last_login_day INTEGER NOT NULL DEFAULT 0,
    paid_rooms INTEGER NOT NULL DEFAULT 0,
    has_team INTEGER NOT NULL DEFAULT 0,
    backup TEXT NOT NULL DEFAULT ''
);
DROP INDEX IF EXISTS named_accounts_by_level;  -- of servers from before 28 December 2026
CREATE INDEX IF NOT EXISTS begun_accounts_by_level ON accounts (level, number) WHERE has_team;
CREATE TABLE IF NOT EXISTS items (
    account INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
    item INTEGER NOT NULL,
    quantity INTEGER NOT NULL CHECK (quantity >= 0),
    PRIMARY KEY (account, item)
) WITHOUT ROWID;
CREATE TABLE IF NOT EXISTS heroes (
    account INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
    hero INTEGER NOT NULL,
    quantity INTEGER NOT NULL CHECK (quantity >= 0),
    PRIMARY KEY (account, hero)
) WITHOUT ROWID;
CREATE TABLE IF NOT EXISTS treasures (
    account INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
    treasure INTEGER NOT NULL,
    level INTEGER NOT NULL,
    PRIMARY KEY (account, treasure)
) WITHOUT ROWID;
CREATE TABLE IF NOT EXISTS talents (
    account INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
    talent INTEGER NOT NULL,
    level INTEGER NOT NULL,
    PRIMARY KEY (account, talent)
) WITHOUT ROWID;
CREATE TABLE IF NOT EXISTS orders (
    number TEXT PRIMARY KEY,
    account INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
    product INTEGER NOT NULL,
    day INTEGER NOT NULL
) WITHOUT ROWID;
CREATE INDEX IF NOT EXISTS orders_by_account ON orders (account, product, day);
CREATE TABLE IF NOT EXISTS monsters (
    account INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
    bag_index INTEGER NOT NULL,
    kind INTEGER NOT NULL,
    level INTEGER NOT NULL,
    skills TEXT NOT NULL,
    skill_levels TEXT NOT NULL,
    healed_at INTEGER NOT NULL DEFAULT 0,
    PRIMARY KEY (account, bag_index)
) WITHOUT ROWID;
CREATE TABLE IF NOT EXISTS met_kinds (
    account INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
    kind INTEGER NOT NULL,
    count INTEGER NOT NULL,
    PRIMARY KEY (account, kind)
) WITHOUT ROWID;
CREATE TABLE IF NOT EXISTS rooms (
    account INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
    floor INTEGER NOT NULL,
    type INTEGER NOT NULL,
    PRIMARY KEY (account, floor)
) WITHOUT ROWID;
CREATE TABLE IF NOT EXISTS placements (
    account INTEGER NOT NULL,
    mode INTEGER NOT NULL,
    floor INTEGER NOT NULL,
    base INTEGER NOT NULL,
    bag_index INTEGER NOT NULL,
    x REAL NOT NULL,
    y REAL NOT NULL,
    PRIMARY KEY (account, mode, floor, base),
    UNIQUE (account, mode, bag_index),
    FOREIGN KEY (account, bag_index) REFERENCES monsters ON DELETE CASCADE
) WITHOUT ROWID;
CREATE TABLE IF NOT EXISTS victories (
    account INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
    stage_type INTEGER NOT NULL,
    stage INTEGER NOT NULL,
    PRIMARY KEY (account, stage_type, stage)
) WITHOUT ROWID;
CREATE TABLE IF NOT EXISTS daily_counts (
    account INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
    what TEXT NOT NULL,
    day INTEGER NOT NULL,
    count INTEGER NOT NULL,
    PRIMARY KEY (account, what)
) WITHOUT ROWID;
CREATE TABLE IF NOT EXISTS opponents (
    account INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
    place INTEGER NOT NULL,
    day INTEGER NOT NULL,
    ruler TEXT NOT NULL,
    conquered INTEGER NOT NULL,
    begun INTEGER NOT NULL,
    floors INTEGER NOT NULL DEFAULT 0,
    lost INTEGER NOT NULL DEFAULT 0,
    PRIMARY KEY (account, place)
) WITHOUT ROWID;
CREATE TABLE IF NOT EXISTS seen_floors (
    account INTEGER PRIMARY KEY REFERENCES accounts ON DELETE CASCADE,
    ruler TEXT NOT NULL,
    revenge INTEGER NOT NULL,
    floor INTEGER NOT NULL,
    level INTEGER NOT NULL,
    defenders TEXT NOT NULL,
    kinds TEXT NOT NULL
);
CREATE TABLE IF NOT EXISTS raids (
    number INTEGER PRIMARY KEY AUTOINCREMENT,
    account INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
    ruler TEXT NOT NULL,
    seconds INTEGER NOT NULL,
    avenged INTEGER NOT NULL DEFAULT 0,
    lost INTEGER NOT NULL DEFAULT 0,
    rewarded INTEGER NOT NULL DEFAULT 0
);
CREATE INDEX IF NOT EXISTS raids_by_account ON raids (account);
CREATE TABLE IF NOT EXISTS ordeals (
    account INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
    day INTEGER NOT NULL,
    level INTEGER NOT NULL,
    damage INTEGER NOT NULL,
    begun INTEGER NOT NULL,
    ended INTEGER NOT NULL,
    chests TEXT NOT NULL,
    PRIMARY KEY (account, day)
) WITHOUT ROWID;
CREATE INDEX IF NOT EXISTS ordeals_by_day ON ordeals (day, damage DESC, account);
CREATE INDEX IF NOT EXISTS ordeals_by_level ON ordeals (level, damage DESC, account);
CREATE TABLE IF NOT EXISTS draws (
    account INTEGER PRIMARY KEY REFERENCES accounts ON DELETE CASCADE,
    total INTEGER NOT NULL,
    claimed_levels INTEGER NOT NULL,
    first_monsters TEXT NOT NULL
);
CREATE TABLE IF NOT EXISTS deeds (
    account INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
    deed TEXT NOT NULL,
    count INTEGER NOT NULL,
    PRIMARY KEY (account, deed)
) WITHOUT ROWID;
CREATE TABLE IF NOT EXISTS claims (
    account INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
    reward TEXT NOT NULL,
    period INTEGER NOT NULL,
    PRIMARY KEY (account, reward, period)
) WITHOUT ROWID;
CREATE TABLE IF NOT EXISTS patrols (
    account INTEGER PRIMARY KEY REFERENCES accounts ON DELETE CASCADE,
    since INTEGER NOT NULL
);
CREATE TABLE IF NOT EXISTS answers (
    number INTEGER PRIMARY KEY AUTOINCREMENT,
    account INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
    id TEXT NOT NULL,
    answer TEXT NOT NULL
);
CREATE INDEX IF NOT EXISTS answers_by_account ON answers (account);
CREATE TABLE IF NOT EXISTS moved (
    credential TEXT PRIMARY KEY,
    account INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE
) WITHOUT ROWID;
CREATE TABLE IF NOT EXISTS identity (uuid TEXT NOT NULL);
)sql";

/// A state of an earlier version gets what has come since, with its default.
void AddNewColumns(Database& database) {
    // Running the script on an empty database lets SQLite itself parse it, so the wanted columns
    // need no second list.
    Database fresh({});
    fresh.Run(kTables);
    // dflt_value is the default as SQL text, quotes included, so it can go back into a statement
    // as it is. The list includes sqlite_sequence, which SQLite makes for AUTOINCREMENT, but a
    // database has it with the same columns or not at all.
    auto columns = fresh.Query(
        "SELECT tables.name, columns.name, columns.type, columns.dflt_value"
        " FROM sqlite_master AS tables JOIN pragma_table_info(tables.name) AS columns WHERE tables.type = 'table'");
    const auto lacks = [&database](const std::string& table, const std::string& column) {
        // The sum counts the columns of this name: 1 when the table has it, 0 when it has others
        // only, NULL when the table doesn't exist. Only 0 asks for a change, as the script creates
        // a missing table complete.
        auto known = database.Query("SELECT sum(name = ?) FROM pragma_table_info(?)", column, table);
        return known.Next() && known.IsNumber(0) && known.Int(0) == 0;  // no number: the whole table is new
    };
    // Names and types can't be bound as parameters, so they are put into the text; they come from
    // kTables alone. For opponents without lost this runs ALTER TABLE opponents ADD COLUMN lost
    // INTEGER NOT NULL DEFAULT 0. The loop reads from the scratch database, so altering the other
    // one doesn't disturb it.
    while (columns.Next())
        if (const std::string table = columns.Text(0), column = columns.Text(1); lacks(table, column))
            database.Run(fmt::format("ALTER TABLE {} ADD COLUMN {} {} NOT NULL DEFAULT {}", table, column,
                                     columns.Text(2), columns.Text(3)));
}

}  // namespace

void PrepareTables(Database& database) {
    // Has to come first: the script indexes accounts by has_team, and creating that index fails on
    // an older accounts table without the column.
    AddNewColumns(database);
    database.Run(kTables);
}

// Calling it again gives the same text, since the stored row wins over whatever would be made now,
// even after the oldest account is gone.
std::string IdentityOf(Database& database) {
    // Made from the oldest account, so that a copy from before there were identities gets the same one.
    auto oldest = database.Query("SELECT credential FROM accounts ORDER BY number LIMIT 1");
    // Without accounts there is nothing to derive the identity from, so it is random, and two
    // copies of an empty database get different ones.
    const std::string made = oldest.Next() ? EncryptionHandler::CalculateSHA256(oldest.Text(0)) : NewGuid();
    // Writes only into an empty table, so a second call adds no second row.
    database.Change("INSERT INTO identity SELECT ? WHERE NOT EXISTS (SELECT 1 FROM identity)", made);
    auto row = database.Query("SELECT uuid FROM identity");
    // The row is certain after the insert above, so the result isn't checked; Next is still needed
    // to step onto it.
    row.Next();
    return row.Text(0);
}

}  // namespace Server
