#pragma once

#include <string>
#include <utility>
#include <vector>

/// "http://host:port" and "/path?query".
struct WebAddress {
    std::string server;
    std::string path;

    static WebAddress Split(const std::string& address);
};

/// Names and values as a form sends them: URL-encoded UTF-8, in their order.
std::string FormText(const std::vector<std::pair<std::string, std::string>>& fields);
