/*
 * Tries the Player itself in the Showroom scene: typing, dragging and the refusal to touch what a
 * person couldn't reach.
 */
#include <gmock/gmock.h>

#include "platform/object/SceneObject.h"
#include "platform/ui/InputField.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/TouchTarget.h"
#include "play/Player.h"

using testing::HasSubstr;
using testing::ThrowsMessage;

TEST(PlayerTest, TouchesWhatAPersonCouldTouch) {
    Player player("Showroom");
    player.Tap("input");
    player.Type("Druvan 魔王");
    player.Press(Key::Enter);
    EXPECT_EQ(player.Find("input").Get<InputField>()->Value(), "Druvan 魔王");

    player.Drag("list", {0, 200});
    EXPECT_GT(player.Find("list").Get<ScrollView>()->Offset().y, 50);
    player.Picture("showroom-played");

    // The cover draws nothing but catches touches over the input field, so Tap must throw and name
    // it. A name that is not shown throws as well.
    SceneObject& cover = player.Find("Controls").AddChild("cover");
    cover.SetSize({1080, 500});
    cover.Add<TouchTarget>();
    EXPECT_THAT([&] { player.Tap("input"); }, ThrowsMessage<std::runtime_error>(HasSubstr("cover lies over")));
    EXPECT_THAT([&] { player.Tap("nobody"); }, ThrowsMessage<std::runtime_error>(HasSubstr("nobody")));
}
