/*
 * Checks the main scene as a player at home meets it: closed doors that say when they open,
 * monsters that stroll about, the ruler's sayings, the gate between scenes and the lives that a
 * battle costs. The fixture prepares the player and goes home before each test, and Answer turns a
 * tap into the text of the box that it opens. Tests that change what the scene is built from enter
 * it once more afterwards.
 */
#include <fmt/format.h>
#include <gtest/gtest.h>

#include "core/popups/PopUpManager.h"
#include "flow/SceneGate.h"
#include "pictures/Legible.h"
#include "platform/draw/Text.h"
#include "platform/text/Terms.h"
#include "play/NewPlayer.h"
#include "rooms/RoomLayout.h"
#include "screens/rooms/MainSceneCharacterCore.h"
#include "screens/ruler/DruvanTalkHandler.h"
#include "wallet/LifeCalculateHandler.h"

namespace {

/// A new player with a first team, at home.
class MainScene : public testing::Test {
protected:
    MainScene() {
        NewPlayer::Prepare(player);
        player.GoTo("MainScene");
    }

    /// What the message box says that the tap opens.
    std::string Answer(std::string_view button) {
        player.Tap(button);
        player.WaitForShown("PopUp");
        // Copied before Ok closes the box. The waits around it let the box open and vanish, so
        // that the next tap doesn't hit it.
        const std::string text = PopUpManager::Instance()->popup->Content->Shown();
        player.Seconds(0.5f);
        player.Tap("Ok");
        player.Seconds(0.6f);
        return text;
    }

    Player player{"Showroom"};
};

}  // namespace

TEST_F(MainScene, TellsWhatOpensClosedDoors) {
    // Otherwise the door to the monsters would be open for this player and would give no answer.
    Store::Player().Delete(DataStorageHandler::GetUserInfoKey("HasUnlockMonsterScene"));
    const struct {
        const char* button;
        const char* answer;
    } taps[] = {
        {"Canvas/Ways/Navigation/Buttons/Ruler", "Opens when you have won stage 12."},
        {"Canvas/Ways/Navigation/Buttons/Monsters", "Opens when you have won stage 1."},
        {"BattleField", "Opens when you have won stage 15."},
        {"Online", "Opens when you have won stage 10."},
        {"Challenge", "Opens when you have won stage 25."},
    };
    for (const auto& [button, answer] : taps) EXPECT_EQ(Answer(button), answer) << button;
    // None of the taps may have led away, whatever the boxes said.
    EXPECT_EQ(Scenes::ActiveName(), "MainScene");
}

TEST_F(MainScene, MonstersStrollUntilTheBattleCalls) {
    std::string layout(DataStorageHandler::kEmptyRoomMonsterInfo);
    int position = 0;
    // Puts each monster at the next position of an empty layout, so that position ends as the
    // number of monsters and can be compared with those on the screen.
    for (const auto& monster : DataStorageHandler::GetAllMonsterItems())
        layout = RoomLayout::WithEntry(layout, position++, RoomLayout::Entry(*monster));
    DataStorageHandler::SetMainBattleModeRoomMonsterInfo(0, layout);
    // Entered again, because the scene was already built before the layout changed.
    player.GoTo("MainScene");
    const auto monsters = Scenes::FindShown<MainSceneCharacterCore>();
    // An assertion that ends the test, since monsters[0] is used next.
    ASSERT_EQ(monsters.size(), position);
    const Vec2 before = monsters[0]->Object().WorldPosition();
    player.Seconds(15);
    EXPECT_GT(Distance(monsters[0]->Object().WorldPosition(), before), 0.1f);
    player.Picture("main-scene");

    player.Tap("MainBattle");
    player.WaitForScene("GameScene_MainBattle");
}

TEST_F(MainScene, AllThatTheRulerSaysFitsItsBubble) {
    // The reference holds as long as the scene stays, and the loops change only the language and
    // the words.
    Text& words = *Scenes::Find<DruvanTalkHandler>()->DruvanTalkText;
    for (const char* language : {"en", "zh-TW"}) {
        Terms::SetLanguage(language);
        // The sayings are numbered from 1 to 47. They are set directly, as waiting for the ruler
        // to say them all would take too long.
        for (int i = 1; i <= 47; i++) {
            words.text = Terms::Find(fmt::format("MainScene/MainScene_DruvanTalk_{}", i));
            EXPECT_TRUE(IsLegible(words, 0)) << words.text;
        }
    }
    // The language holds for the whole program, and other tests compare English sentences.
    Terms::SetLanguage("en");
}

TEST_F(MainScene, AGateLeadsNowhereOnceAnotherSceneIsThere) {
    SceneGate::GoTo("BattleScene");
    // The gate is under way but hasn't changed the scene yet. The two seconds after the load give
    // it time to finish, and it must not carry him off to BattleScene.
    player.Seconds(0.3f);
    Scenes::Load("ShopScene");
    player.Seconds(2);
    EXPECT_EQ(Scenes::ActiveName(), "ShopScene");
    EXPECT_FALSE(player.Sees("SceneGate"));
}

TEST_F(MainScene, ABattleNeedsFiveLives) {
    // One life too few: the offer of more lives has to come in place of the battle.
    LifeCalculateHandler::Instance()->local_life = 4;
    player.Tap("MainBattle");
    player.WaitForShown("AddLife");
    EXPECT_EQ(Scenes::ActiveName(), "MainScene");
}
