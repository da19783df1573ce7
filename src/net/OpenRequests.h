#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

/// What the game has asked for and the server hasn't answered yet, where the end of the program must not lose it.
namespace OpenRequests {

struct Request {
    std::string id;
    std::string operation;
    std::string errorNumber;
    std::vector<std::pair<std::string, std::string>> fields;
    std::vector<std::string> hashed;
    /// What a battle that is under way comes to if nothing more is heard of it.
    bool isForeseen = false;
};

std::vector<Request> All();
/// Takes the place of what was foreseen.
void Add(const Request& request);
/// Whether the server still has to hear how a battle ends.
bool HasForeseen();
void Remove(std::string_view id);

}  // namespace OpenRequests
