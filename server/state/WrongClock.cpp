#include "server/state/WrongClock.h"

#include "platform/store/Database.h"

namespace Server {

void ForgetTheFuture(Database& database, DateTime now) {
    constexpr std::chrono::hours kLongestRest{5};
    const auto today = now.time_since_epoch().count();
    const auto rested = (now + kLongestRest).time_since_epoch().count();
    Database::Transaction together(database);
    database.Change("UPDATE accounts SET growing_since = ? WHERE growing_since > ?", today, today);
    database.Change("UPDATE patrols SET since = ? WHERE since > ?", today, today);
    // A pack of that week can be bought again; what is sold once stays sold.
    database.Change("UPDATE orders SET day = 0 WHERE day > ?", Dates::GameDay(now).time_since_epoch().count());
    database.Change("UPDATE monsters SET healed_at = ? WHERE healed_at > ?", rested, rested);
    together.Commit();
}

}  // namespace Server
