#pragma once

#include <map>
#include <string>
#include <string_view>

/// What stands behind a program's name.
namespace CommandLine {

/// Whoever asks for help, wherever in the line, gets the usage, and the program ends.
void AnswerHelp(int count, char** words, std::string_view usage);

/// Values by their names, such as "--port". What is "no" takes no value: naming it makes it "yes".
using Options = std::map<std::string, std::string, std::less<>>;
/// The usual ones with those of the line in their places. Throws std::invalid_argument for what isn't among them.
Options Read(int count, char** words, std::string_view usage, Options options);

}  // namespace CommandLine
