#pragma once

#include <string>

#include "monsters/exchange/Exchange.h"

/// What the windows of an exchange say.
namespace ExchangeTexts {

const char* Title(ExchangeKind kind);
/// What can be paid with.
std::string Hint(const Exchange& exchange);
/// What can be chosen from.
std::string TargetHint(const Exchange& exchange);
const char* SureTitle(ExchangeKind kind);
/// Nothing for a call.
const char* SureContent(ExchangeKind kind);

}  // namespace ExchangeTexts
