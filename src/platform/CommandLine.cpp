/*
 * Reads options from the words after the program's name into a map of defaults, whose keys are
 * also the list of permitted names.
 */
#include "platform/CommandLine.h"

#include <fmt/format.h>

#include <algorithm>
#include <cstdlib>
#include <stdexcept>

void CommandLine::AnswerHelp(int count, char** words, std::string_view usage) {
    const auto isQuestion = [](std::string_view word) { return word == "--help" || word == "-h"; };
    if (std::none_of(words, words + count, isQuestion)) return;
    fmt::print("{}", usage);
    std::exit(0);
}

CommandLine::Options CommandLine::Read(int count, char** words, std::string_view usage, Options options) {
    AnswerHelp(count, words, usage);
    for (int i = 1; i < count; ++i) {
        const auto option = options.find(words[i]);
        if (option == options.end()) throw std::invalid_argument(fmt::format("there is no {}; see --help", words[i]));
        auto& [name, value] = *option;
        // The order matters: only an option that takes a value moves on to the next word. With
        // "--port 80", i goes from 1 to 2.
        if (value != "no" && ++i == count)
            throw std::invalid_argument(fmt::format("{} needs a value; see --help", name));
        value = value == "no" ? "yes" : words[i];
    }
    return options;
}
