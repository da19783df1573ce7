#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <string_view>

/// What client and server share. A server and its clients must be started with the same code and digest table.
namespace Protocol {

/// The program's version as it is shown and sent. The server turns away what is older than its newest.
inline constexpr std::string_view kVersion = "1.32";

// The folders of the game on its server.
inline constexpr std::string_view kEdition = "KX", kRelease = "Release_v132", kReleasePath = "/KX/Release_v132/";
inline constexpr std::string_view kSuffix = ".php";
inline constexpr std::string_view kDefaultCode = "417";
/// The header that names a request. It is the same when the game repeats it after an answer that was lost.
inline constexpr std::string_view kRequestId = "Request-Id";
/// The header in which every answer tells the server's time, as "2025-02-13 07:05:00" in UTC.
inline constexpr std::string_view kServerTime = "Server-Time";

/// The HTTP status of a server whose disk is full or can't be written. Nothing of the request remains.
inline constexpr int kDiskRefuses = 507;
/// The status of a refusal for an account of which the server has nothing: it hasn't moved to another device either.
inline constexpr std::string_view kNoAccount = "-404";

struct Settings {
    /// "http://host:port" or "https://host" without a closing slash; empty: the game starts a server of its own.
    std::string address;
    /// Three decimal digits that go into every account check.
    std::string code;
    /// Mixed into every request and reply digest.
    std::array<std::int32_t, 30> digestTable;
};

/// The defaults, each replaced by its environment variable when that is set and well formed:
/// DRUVAN_SERVER, DRUVAN_PROTOCOL_CODE, DRUVAN_DIGEST_TABLE (30 whole numbers with commas between).
Settings ReadSettings();

/// ReadSettings, once for the run of the program.
const Settings& SharedSettings();

/// The path of an operation on the server: "/KX/Release_v132/login.php".
std::string OperationPath(std::string_view operation);

}  // namespace Protocol
