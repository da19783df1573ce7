#pragma once

#include "platform/text/Dates.h"

class Database;

namespace Server {

/// A clock that was ahead for a while leaves moments behind that come in hours or in a year. They count as now, so that
/// nobody has to wait for them.
void ForgetTheFuture(Database& database, DateTime now);

}  // namespace Server
