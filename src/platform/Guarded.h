#pragma once

#include <exception>
#include <string_view>

#include "platform/Log.h"

/// Runs a handler. A fault in it is logged and must not take the others' frame away. True when there was none.
template <class Call>
bool Guarded(std::string_view what, Call&& call) {
    try {
        call();
        return true;
    } catch (const std::exception& fault) {
        Log::Error("{} failed: {}", what, fault.what());
        return false;
    }
}
