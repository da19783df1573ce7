#pragma once

#include <string>

#include "platform/draw/Picture.h"

class GetItem;
class Image;
struct ShopInfo;

/// How an offer is told and drawn, on its card and in its window.
namespace OfferTexts {

std::string Title(const ShopInfo& offer);
/// With the signs <sprite=0> for a video, 2 for coins and 3 for diamonds.
std::string Price(const ShopInfo& offer);
std::string Description(const ShopInfo& offer);
Picture Icon(const ShopInfo& offer);
/// Shards are shown with their monster, everything else with its icon.
void Show(const ShopInfo& offer, Image& icon, GetItem& shard);

}  // namespace OfferTexts
