#pragma once

#include <filesystem>
#include <functional>

#include "platform/store/Database.h"

/// The last sound copy of a database file, kept beside it for the day on which the file is damaged.
namespace SpareCopy {

/// What became of a file when it was opened. Lost: damaged, without a sound copy, and begun anew.
enum class Outcome { Sound, Replaced, Lost };

/// Calls `open`, which throws Database::Damaged when the file doesn't hold what was written. It is then set aside under
/// another name and logged, its copy takes its place, and `open` is called again.
Outcome OpenOrReplace(const std::filesystem::path& file, const std::function<void()>& open);

/// An empty file beside a copy is a damaged one: throws Database::Damaged.
void CheckEmpty(const std::filesystem::path& file);

void Make(Database& database, const std::filesystem::path& file);
void Remove(const std::filesystem::path& file);

}  // namespace SpareCopy
