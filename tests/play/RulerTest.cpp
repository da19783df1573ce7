/*
 * Exercises the ruler's page with its treasures, costumes and talents, together with the server
 * that has the last word on each change. The fixture gives the player items and opens the page.
 * Some tests then tap as a player would, while others call the handlers directly to be faster than
 * a hand or to cut a request off from its page. GoBetween refuses or delays chosen answers on the
 * way. Results are read from the shared storage, so a test must let frames or seconds pass before
 * it looks.
 */
#include <gtest/gtest.h>

#include <thread>

#include "combat/Talents.h"
#include "core/DataStorageHandler.h"
#include "flow/RulerIcon.h"
#include "platform/animation/Animator.h"
#include "platform/draw/Image.h"
#include "platform/draw/Text.h"
#include "platform/engine/Engine.h"
#include "platform/ui/Button.h"
#include "play/GoBetween.h"
#include "play/NewPlayer.h"
#include "ruler/KingStatus.h"
#include "screens/ruler/costumes/DruvanClothHandler.h"
#include "screens/ruler/talents/TalentHandler.h"
#include "screens/ruler/treasures/EquipTreasure.h"
#include "screens/ruler/treasures/TreasureAccessHandler.h"
#include "screens/ruler/treasures/TreasureLevelUpPopUp.h"
#include "wallet/CurrencyManager.h"
#include "wallet/GetItemHandler.h"

using namespace DataStorageHandler;

namespace {

class RulerTest : public testing::Test {
protected:
    // Leaves each test on the open page with 25 pieces for each of three treasures and one star,
    // which is item 34. The gifts get frames to arrive before the scene is loaded, because the
    // tests tap on its cells at once.
    RulerTest() {
        NewPlayer::Prepare(player);
        SetHasTutorialOver();
        SetHasUnlockDruvanScene();
        SetHasUnlockTalent();
        SetDruvanLevel(10);
        auto& gifts = Scenes::Root().AddChild("Gifts").Add<GetItemHandler>();
        for (const int item : {501, 505, 512}) gifts.PHP_SetItem(item, 25);
        for (const int item : {34, 200, 402}) gifts.PHP_SetItem(item, 1);
        player.Frames(2);
        gifts.GetItem(-1);
        player.Frames(2);
        Scenes::Load("DruvanInfoScene");
        player.WaitForShown("TreasureCell");
        player.Seconds(0.5f);
    }

    // The pause lets a window finish opening, both for the picture and for the next tap, which
    // needs its buttons in place.
    void TapAndLook(const char* name, const char* picture) {
        player.Tap(name);
        player.Seconds(0.6f);
        player.Picture(picture);
    }

    Player player{"Showroom", true};
};

}  // namespace

TEST_F(RulerTest, TreasuresAreMergedRaisedAndPlaced) {
    player.Picture("ruler-treasures");
    TapAndLook("TreasureCell", "treasure-merge");
    player.Tap("Merge");
    player.WaitForShown("ToNextLevel");
    player.Seconds(0.5f);
    player.Picture("treasure-info");
    // Level 0 is a merged treasure that was never raised; one still in pieces has level -1.
    EXPECT_EQ(GetTreasure(1).Level, 0);
    TapAndLook("ToNextLevel", "treasure-improve");
    player.Tap("Raise");
    player.WaitForShown("Done");
    player.Picture("treasure-level-up");
    player.Tap("Done");
    player.Seconds(0.5f);
    player.Picture("treasure-short-of-pieces");
    EXPECT_EQ(GetTreasure(1).Level, 1);
    // Merging and the first raise take ten pieces each: 25 - 10 - 10 = 5.
    EXPECT_EQ(GetItemValue(501), 5);
    player.Tap("Back");
    player.Tap("Place");
    // The text holds one entry for each of six floors, with 0 for an empty one. Treasure 1 has
    // gone to the first.
    player.WaitFor([] { return GetEquipTreasure() == "1,0,0,0,0,0"; });
    player.Seconds(1);
    player.Picture("ruler-placed");
    TapAndLook("Effects", "treasure-effects");
}

TEST_F(RulerTest, ARefusedTreasureStaysInPieces) {
    // Only one answer is replaced by the refusal: liar lives until the test ends, yet the second
    // "Merge" gets through.
    const GoBetween liar(player.Server(), "set_treasure", "0&not today&&");
    player.Tap("TreasureCell");
    player.Seconds(0.6f);
    player.Tap("Merge");
    player.WaitForShown("PopUp");
    EXPECT_EQ(GetTreasure(1).Level, -1);
    player.Seconds(0.5f);
    player.Tap("Ok");
    player.Seconds(1);
    player.Tap("Merge");
    player.WaitForShown("ToNextLevel");
    EXPECT_EQ(GetTreasure(1).Level, 0);
}

TEST_F(RulerTest, WhatTheServerDidCountsAlsoWhenThePageIsLeft) {
    // Handed over as the callbacks of a page that will be gone. Calling one fails the test, while
    // the results themselves must still reach the storage.
    const auto fail = [] { FAIL() << "the page is gone"; };
    auto& treasures = *TreasureAccessHandler::Instance();
    treasures.SetTreasureCor(1, fail);
    // The second one waits for the first.
    for (const int costume : {400, 402}) KingStatus::Instance()->SetKingStatus(treasures, {}, costume, fail, fail);
    // Takes the owner of the requests away while they are under way. The reference isn't used
    // after this line.
    treasures.Object().Remove(treasures);
    player.GoTo("MainScene");
    player.Frames(5);
    EXPECT_EQ(GetTreasure(1).Level, 0);
    EXPECT_EQ(GetItemValue(501), 15);
    // 402 is the change that had to wait, so it was carried out even though its owner had been
    // removed by then.
    EXPECT_EQ(GetKingCostumeId(), 402);
}

TEST_F(RulerTest, ChangesBehindTheCurtain) {
    TapAndLook("CostumesTab", "ruler-costumes");
    SceneObject& cells = *player.Find("CostumeCell").Parent();
    // The cells share one name and a tap by name can't choose among them, so the third gets its
    // own. It must be costume 402, which the test expects to be worn.
    cells.Child(2).name = "FlameTyrant";
    TapAndLook("FlameTyrant", "costume-info");
    player.Tap("PutOn");
    player.WaitFor([] { return GetKingCostumeId() == 402; });
    // The costume is stored before the curtain has done its work: 0.8 seconds later it is still in
    // the picture, and a second after that the new figure is seen.
    player.Seconds(0.8f);
    player.Picture("ruler-curtain");
    player.Seconds(1);
    player.Picture("ruler-changed");
    const SceneObject* ruler = player.Find("Stage").FindBelow("Body");
    // FindBelow gives a pointer that may be null, so the test must stop here before the next line
    // follows it.
    ASSERT_TRUE(ruler) << "nobody stands on the stage";
    EXPECT_EQ(ruler->Get<Animator>()->figure, "ruler/402");
    player.GoTo("GameScene_MainBattle");
    EXPECT_EQ(player.Find("Portrait").Get<Image>()->picture, RulerIcon(402));
}

TEST_F(RulerTest, AStarRaisesATalent) {
    TapAndLook("TalentsTab", "ruler-talents");
    TapAndLook("BigTalent", "big-talent");
    player.Tap("Ok");
    player.Seconds(0.7f);
    TapAndLook("Talent4", "talent-info");
    player.Tap("Close");
    player.Seconds(0.7f);
    player.Tap("Roll");
    player.Seconds(1);
    player.Picture("talent-light");
    player.WaitForShown("TapToGoOn");
    player.Picture("talent-level-up");
    EXPECT_EQ(GetItemValue(34), 0);
    // The roll picks the talent by chance, so the six levels are summed: one star makes one level,
    // wherever it falls.
    EXPECT_EQ(GetTalentAttackLevel() + GetTalentDefenceLevel() + GetTalentHealthPointLevel() + GetTalentEvasionLevel() +
                  GetTalentCriticalRateLevel() + GetTalentCriticalDamageLevel(),
              1);
    player.Tap("scene-services/PopUpCanvas/TalentFeast/feast-veil");
    player.Seconds(1);
    TapAndLook("Roll", "talent-no-stars");
}

TEST_F(RulerTest, ATalentAtItsHighestLevelPromisesNoMore) {
    player.Tap("TalentsTab");
    player.Seconds(0.6f);
    // Written while the talent's window is closed, so that the window opens with it. 19 still has
    // a next effect, and 20 is the end.
    SetTalentCriticalRateLevel(19);
    player.Tap("Talent2");
    player.Seconds(0.6f);
    EXPECT_TRUE(player.Sees("NextEffect"));
    player.Tap("Close");
    player.Seconds(0.7f);
    SetTalentCriticalRateLevel(20);
    TapAndLook("Talent2", "talent-highest");
    EXPECT_FALSE(player.Sees("NextEffect"));
    EXPECT_TRUE(player.Sees("Highest"));
}

/// The levels that the page has asked for come after the roll that was begun at once.
TEST_F(RulerTest, ARollOutlastsAnOlderAnswer) {
    const GoBetween slowRoad(player.Server(), [](const std::string& path, const GoBetween::Ask& ask) {
        // The server is asked at once and only its answer is held back. It therefore carries the
        // levels from before the roll and arrives when the roll has already begun.
        const auto answer = ask();
        if (path == Protocol::OperationPath("get_talent_info"))
            std::this_thread::sleep_for(std::chrono::milliseconds(200));
        return answer;
    });
    player.Find("TalentsTab").Get<Button>()->Click();
    // Click and a frame of no length let no game time pass between opening the page and rolling. A
    // tap with pauses could let the old answer in first.
    Engine::Frame(0);
    TalentHandler::Instance()->Btn_RandomLevelUp();
    player.Seconds(1);
    // Had the late answer overwritten the roll, the sum would be back at 0.
    EXPECT_EQ(Talents::Stored().Sum(), 1);
}

TEST_F(RulerTest, WhatWasBegunEndsBehindAnotherPage) {
    SetHasUnlockDruvanCloth();
    player.Tap("TalentsTab");
    player.Tap("Roll");
    player.Seconds(0.5f);
    player.Tap("CostumesTab");
    // The feast must appear although the page that began the roll has been left.
    player.WaitForShown("TapToGoOn");
    player.Seconds(1);
    player.Tap("scene-services/PopUpCanvas/TalentFeast/feast-veil");
    player.Seconds(1);
    DruvanClothHandler::Instance()->Wear(402, [] {}, [] {});
    player.WaitFor([] { return GetKingCostumeId() == 402; });
    // Leaves the costumes as soon as the new one is stored, which is before the curtain has had
    // time to open again. The checks below make sure that neither the roll button nor the curtain
    // is stuck halfway.
    player.Tap("TalentsTab");
    EXPECT_TRUE(player.Find("Roll").Get<Button>()->interactable);
    player.Seconds(2);
    player.Tap("CostumesTab");
    EXPECT_EQ(player.Find("CostumeName").Get<Text>()->Shown(), GetItemInfo(402).InventoryName);
    EXPECT_LT(player.Find("LeftHalf").Scale().x, 0.5f) << "the curtain is open";
}

TEST_F(RulerTest, TreasuresPlacedAtOnceAllStayOnTheirFloors) {
    for (const int treasure : {1, 5, 12}) {
        TreasureAccessHandler::Instance()->SetTreasureCor(treasure, [] {});
        player.Frames(3);
    }
    // No frame runs between the two calls, so the second is made before the first can be answered.
    // If it started from the stored floors alone, one treasure would push out the other.
    for (const int treasure : {1, 5}) EquipTreasure::Instance()->Equip(treasure);
    player.Tap("Floor1");
    EquipTreasure::Instance()->Equip(12);
    player.Seconds(1);
    EXPECT_EQ(GetEquipTreasure(), "1,5,12,0,0,0");
}

TEST_F(RulerTest, AThirdTreasureTakesThePlaceOfOneThatWasJustPlaced) {
    for (const int treasure : {1, 5, 12}) {
        TreasureAccessHandler::Instance()->SetTreasureCor(treasure, [] {});
        player.Frames(3);
    }
    for (const int treasure : {1, 5}) EquipTreasure::Instance()->Equip(treasure);
    TreasureLevelUpPopUp::Open(12);
    auto& popup = *Scenes::Find<TreasureLevelUpPopUp>();
    popup.Btn_Equip();
    // The 2 counts floors from one: "1,5" becomes "1,12", with treasure 5 giving way although its
    // own placing has only just been asked for.
    popup.Btn_ExchangeTreasure(2);
    player.Seconds(1);
    EXPECT_EQ(GetEquipTreasure(), "1,12,0,0,0,0");
}

/// The levels come late from the server, and the player is in a hurry.
TEST_F(RulerTest, ASlowServerTakesOneStarForARollAndPlacesATreasureOnce) {
    // More than one star is needed here. With a single one, further rolls would fail for lack of
    // stars and the last check would prove nothing.
    GetItemHandler::Instance()->PHP_SetItem(34, 4);
    for (const int treasure : {1, 5}) {
        TreasureAccessHandler::Instance()->SetTreasureCor(treasure, [] {});
        player.Frames(3);
    }
    // Set only after the merges, which get no more than three frames each to be answered.
    player.SetDistance(0.7f);
    for (const int treasure : {1, 1, 5}) {
        TreasureLevelUpPopUp::Open(treasure);
        TreasureLevelUpPopUp& popup = *Scenes::Find<TreasureLevelUpPopUp>();
        // Treasure 1 is opened twice. The second time it may already count as placed, and then the
        // window offers no "Place" and is just closed.
        player.Sees("Place") ? popup.Btn_Equip() : popup.Btn_ClosePopup();
        player.Seconds(0.6f);
    }
    player.Seconds(2);
    EXPECT_EQ(GetEquipTreasure(), "1,5,0,0,0,0");

    const int stars = GetItemValue(34);
    player.Find("TalentsTab").Get<Button>()->Click();
    Engine::Frame(0);
    for (int tap = 0; tap < 8; ++tap) {
        player.Find("Roll").Get<Button>()->Click();
        player.Seconds(0.1f);
    }
    player.Seconds(2);
    // Eight clicks within less than a second, and the server far away: only the first may cost a
    // star.
    EXPECT_EQ(GetItemValue(34), stars - 1);
}
