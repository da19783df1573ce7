#pragma once

/// The ruler's lives: what they cost and bring.
namespace Lives {

/// As many come back by themselves, one after the other. Gifts may raise the counter above it.
inline constexpr int kFull = 30;
inline constexpr int kMinutesForOne = 20;

inline constexpr int kForABattle = 5;
inline constexpr int kForAPatrol = 15;

inline constexpr int kOfADraught = 10;
inline constexpr int kOfAnOffer = 15;
inline constexpr int kDiamondsForAnOffer = 150;
constexpr int OffersPerDay(int rulerLevel) {
    return 2 + (rulerLevel > 20) + (rulerLevel > 30) + (rulerLevel > 40);
}

/// Why they change, as the game tells the server.
inline constexpr int kOrdinary = 0, kOffer = 1, kDraught = 2;

}  // namespace Lives
