#pragma once

#include "platform/object/EnumNames.h"
#include "platform/text/Numbers.h"

/// A field of a record, by its value's name or number; what makes no sense is the first value.
template <class E>
E ReadEnum(std::string_view text) {
    return EnumNames<E>::Find(text).value_or(static_cast<E>(Numbers::IntOr(text)));
}
