#pragma once

#include <string>

/// A long number for people who compare it with others: "267,329".
std::string WithThousands(int count);
