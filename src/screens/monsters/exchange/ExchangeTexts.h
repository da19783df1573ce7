#pragma once

#include <string>

#include "monsters/Exchange.h"

class GetItem;

/// What the windows of an exchange say and show.
namespace ExchangeTexts {

/// What is to be had: an item, or the monster itself that is called.
void ShowTarget(GetItem& place, ExchangeKind kind, int itemNo);

const char* Title(ExchangeKind kind);
const char* PaymentPicture(ExchangeKind kind);
/// What can be paid with.
std::string Hint(const Exchange& exchange);
/// What can be chosen from.
std::string TargetHint(const Exchange& exchange);
const char* SureTitle(ExchangeKind kind);
/// Nothing for a call.
const char* SureContent(ExchangeKind kind);

}  // namespace ExchangeTexts
