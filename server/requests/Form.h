#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace Server {

/// The fields of a request's form, in the order in which they came.
class Form {
public:
    static constexpr std::size_t kMostBytes = 64 * 1024;

    /// Refuses what isn't a URL-encoded form of UTF-8 texts, and a field that comes twice.
    static Form Read(std::string_view body);

    std::size_t Size() const { return fields.size(); }
    const std::string* Find(std::string_view name) const;

    /// For fields whose presence and range have been checked.
    const std::string& Text(std::string_view name) const;
    int Number(std::string_view name) const;

private:
    std::vector<std::pair<std::string, std::string>> fields;
};

}  // namespace Server
