/*
 * Shows one monster kind as a cell and turns the number owned so far into a medal colour. A cell
 * is filled once with kind and number, and keeps both, so that a tap can open the detail popup
 * without asking anyone again.
 */
#include "screens/monsters/bag/AlbumSlot.h"

#include <array>

#include "core/BaseDataLoadingHandler.h"
#include "core/SoundBase.h"
#include "platform/ui/Button.h"
#include "screens/monsters/bag/AlbumMonsterInfo.h"

SCENE_COMPONENT(AlbumSlot, Frame, MonsterImage, Medal, IDText, Btn_OpenMonsterInfo)

namespace {

constexpr int kSilver = 5, kGold = 10;
constexpr std::array kColours = {Colour{0.86f, 0.56f, 0.34f, 1}, Colour{0.84f, 0.9f, 1, 1}, Colour{1, 0.84f, 0.32f, 1}};

}  // namespace

int AlbumMedal::RankOf(int quantity) {
    // 4 gives 0, 5 to 9 give 1, and 10 or more give 2. The result is an index into kColours, which
    // needs a colour for each rank.
    return quantity >= kGold ? 2 : quantity >= kSilver ? 1 : 0;
}

Colour AlbumMedal::ColourOf(int quantity) {
    return kColours[static_cast<std::size_t>(RankOf(quantity))];
}

void AlbumSlot::SetAlbumSlot(int monster, int quantity) {
    MonsterID = monster;
    Quantity = quantity;
    BaseData = BaseDataLoadingHandler::Instance()->GetMonsterBaseData(monster);
    IDText->text = fmt::format("No.{:03}", monster);
    Get<Image>()->picture = fmt::format("ui/album-place-{}", monster);
    // A kind without a sprite address counts as not met, whatever its number, and its cell can't
    // be tapped.
    const bool isMet = quantity > 0 && !BaseData->SpriteAddress.empty();
    Frame->Object().SetShown(isMet);
    Medal->Object().SetShown(isMet);
    MonsterImage->Object().SetShown(isMet);
    Get<Button>()->interactable = isMet;
    if (!isMet) return;
    MonsterImage->picture = BaseData->SpriteAddress;
    Frame->colour = Medal->colour = AlbumMedal::ColourOf(quantity);
}

void AlbumSlot::Btn_OpenMonsterInfo() {
    SoundBase::PlaySound(SoundBase::ButtonClick_01);
    AlbumMonsterInfo::Open(BaseData, Quantity);
}
