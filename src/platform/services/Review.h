#pragma once

#include <functional>

/// The store's prompt for a rating. Both steps answer on a later frame: true when they succeeded.
namespace Review {

void Request(std::function<void(bool)> done);
void Launch(std::function<void(bool)> done);

}  // namespace Review
