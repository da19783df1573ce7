#pragma once

#include <exception>
#include <string_view>

#include "platform/Log.h"

/// Runs a handler. A fault in it is logged and must not take the others' frame away.
template <class Call>
void Guarded(std::string_view what, Call&& call) {
    try {
        call();
    } catch (const std::exception& fault) {
        Log::Error("{} failed: {}", what, fault.what());
    }
}
