#pragma once

#include <memory>

#include "platform/draw/Image.h"
#include "platform/draw/Text.h"

struct BaseData;

/// One kind in the album; empty until the player has had a monster of it.
class AlbumSlot : public Component {
public:
    int MonsterID = 0;
    /// How many the player has had.
    int Quantity = 0;
    Ref<Image> Frame;
    Ref<Image> MonsterImage;
    Ref<Image> Medal;
    Ref<Text> IDText;

    void SetAlbumSlot(int monster, int quantity);
    void Btn_OpenMonsterInfo();

private:
    std::shared_ptr<::BaseData> BaseData;
};

/// What a kind shines in: bronze, from five monsters silver, from ten gold.
namespace AlbumMedal {

int RankOf(int quantity);
Colour ColourOf(int quantity);

}  // namespace AlbumMedal
