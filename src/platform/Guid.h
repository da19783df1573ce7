#pragma once

#include <string>

/// A new random identifier that nobody can guess: "1b4e28ba-2fa1-4d3b-a3f5-ef19b5a7633b".
std::string NewGuid();
