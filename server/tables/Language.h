#pragma once

#include <string>
#include <string_view>

namespace Server {

/// The languages in which the server sends names and descriptions.
enum class Language { English, Chinese };

/// From an "Accept-Language" header or a locale's name; everything that isn't Chinese is English.
Language LanguageOf(std::string_view name);

/// One text in every language.
struct Text {
    std::string english;
    std::string chinese;

    const std::string& In(Language language) const { return language == Language::Chinese ? chinese : english; }
};

}  // namespace Server
