/*
 * Checks which pictures the cards of monsters and heroes choose for a kind. A card is made from
 * its template and then filled by SetAvatar, which may be called again on the same card. What a
 * new kind can't supply stays as the previous one left it.
 */
#include "cards/EnemyAvatar.h"
#include "cards/MonsterAvatar.h"
#include "core/records/BaseData.h"
#include "platform/TestStage.h"
#include "platform/assets/Templates.h"

namespace {

BaseData Kind(int no, CharacterType type, int rarity = 0) {
    BaseData kind;
    kind.No = no;
    kind.CharacterType = type;
    kind.Rarity = rarity;
    // The portrait follows from the number, so a plain BaseData has no address to load.
    kind.SpriteAddress = fmt::format("portrait/monster/{}", no);
    return kind;
}

}  // namespace

class Avatars : public TestStage {};

TEST_F(Avatars, ShowAMonstersStyleAndRarity) {
    auto& avatar = *Templates::Create("monster-avatar", NewObject()).Get<MonsterAvatar>();
    avatar.SetAvatar(Kind(7, CharacterType::DEMON, 5));
    EXPECT_EQ(avatar.BG->picture, "card/DEMON");
    EXPECT_EQ(avatar.TypeIconImage->picture, "type/DEMON");
    EXPECT_EQ(avatar.Rarity->picture, "rarity/5");
    EXPECT_TRUE(avatar.FiveStarFrame->IsShown());
    EXPECT_EQ(avatar.MonsterImage->picture, "portrait/monster/7");

    // The same card is filled again: the rarity changes and the frame goes, but the background
    // keeps the last style that a monster can have.
    avatar.SetAvatar(Kind(8, CharacterType::ANGEL, 3));
    EXPECT_EQ(avatar.BG->picture, "card/DEMON") << "no monster is an angel";
    EXPECT_EQ(avatar.Rarity->picture, "rarity/3");
    EXPECT_FALSE(avatar.FiveStarFrame->IsShown());

    // Without rarity or address both pictures stay as they were, so the card never turns blank.
    avatar.SetAvatar(BaseData());
    EXPECT_EQ(avatar.Rarity->picture, "rarity/3") << "an unknown kind has no rarity";
    EXPECT_EQ(avatar.MonsterImage->picture, "portrait/monster/8");
}

TEST_F(Avatars, ShowAHeroAndTellWhenItIsThere) {
    auto& avatar = *Templates::Create("enemy-avatar", NewObject()).Get<EnemyAvatar>();
    int calls = 0;
    // The callback holds calls by reference, so the variable has to live through the frames below.
    avatar.SetAvatar(Kind(9, CharacterType::ANGEL), [&] { ++calls; });
    EXPECT_EQ(avatar.BG->picture, "card/ANGEL");
    EXPECT_EQ(avatar.EnemyNo, 9);
    EXPECT_EQ(avatar.CharacterType, CharacterType::ANGEL);
    // SetAvatar returns before the callback is run. It follows within two frames, and once only.
    EXPECT_EQ(calls, 0);
    Frames(2);
    EXPECT_EQ(calls, 1);
}
