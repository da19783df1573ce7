/*
 * Encodes each name and value by itself before joining, so that a separator inside one can't split
 * it: "a b" with "1&2" becomes a%20b=1%262.
 */
#include "platform/web/FormText.h"

#include <curl/curl.h>

#include <memory>
#include <new>

#include "platform/text/Split.h"

namespace {

std::string Encoded(const std::string& text) {
    const std::unique_ptr<char, decltype(&curl_free)> encoded(
        curl_easy_escape(nullptr, text.c_str(), static_cast<int>(text.size())), curl_free);
    // Null means the encoding failed, and a string can't be built from it.
    if (!encoded) throw std::bad_alloc();
    return encoded.get();
}

}  // namespace

std::string FormText(const std::vector<std::pair<std::string, std::string>>& fields) {
    return Join(fields, "&", [](const auto& field) { return Encoded(field.first) + "=" + Encoded(field.second); });
}
