#pragma once

#include "protocol/CharacterType.h"

/// The tabs over lists of heroes: the first one shows all of them, each other one a fighting style.
constexpr bool IsOnStyleTab(int tab, CharacterType style) {
    constexpr int kAll = 1, kFirstStyle = 2;
    return tab == kAll || tab == kFirstStyle + static_cast<int>(style);
}
