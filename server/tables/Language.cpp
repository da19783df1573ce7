/*
 * Picks the language by the first two letters alone: "en,zh" is English.
 */
#include "server/tables/Language.h"

namespace Server {

Language LanguageOf(std::string_view name) {
    return name.starts_with("zh") ? Language::Chinese : Language::English;
}

}  // namespace Server
