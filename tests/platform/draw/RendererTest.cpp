/*
 * Builds small scenes of images, sprites, masks and texts, has the renderer draw them into a
 * picture and compares single points with the expected colours. The fixture owns the screen object
 * and the last picture; a test changes the scene, calls TakePicture and only then ExpectColour,
 * which reads that stored picture. Some tests also read the renderer's statistics, to see that
 * drawing stays bundled into few submissions.
 */
#include "platform/Log.h"
#include "platform/TestStage.h"
#include "platform/draw/AlphaGroup.h"
#include "platform/draw/Image.h"
#include "platform/draw/Pictures.h"
#include "platform/draw/PixelTools.h"
#include "platform/draw/RectMask.h"
#include "platform/draw/Renderer.h"
#include "platform/draw/Screen.h"
#include "platform/draw/Sprite.h"
#include "platform/draw/Text.h"

namespace {

// Blending and rounding may move a channel by a few steps of 255.
constexpr int kTolerance = 3;

/// Draws in half of the layout's size and looks at single points, given in layout units.
class RendererTest : public TestStage {
protected:
    RendererTest() : screen(NewObject("screen")) { screen.Add<Screen>(); }

    Image& AddImage(SceneObject& parent, Vec2 at, Vec2 size, Colour colour) {
        SceneObject& object = parent.AddChild("image");
        object.SetPosition(at);
        object.SetSize(size);
        Image& image = object.Add<Image>();
        image.colour = colour;
        return image;
    }

    void TakePicture() { picture = Renderer::TakePicture(); }

    void ExpectColour(Vec2 at, Colour expected) const {
        // The layout has its origin in the middle with y upwards, the picture at the top left with
        // y downwards. At half size, (110, 0) becomes pixel (325, 570) and (0, 100) becomes (270,
        // 520).
        const std::uint32_t pixel = picture.At(static_cast<int>(270 + at.x / 2), static_cast<int>(570 - at.y / 2));
        // Shares above 1 are capped as they are on the screen, and the rest is rounded: 0.5 gives
        // 128.
        const auto byte = [](float share) { return static_cast<int>(std::min(share, 1.0f) * 255 + 0.5f); };
        EXPECT_NEAR(PixelTools::Red(pixel), byte(expected.r), kTolerance) << "at " << at.x << ' ' << at.y;
        EXPECT_NEAR(PixelTools::Green(pixel), byte(expected.g), kTolerance) << "at " << at.x << ' ' << at.y;
        EXPECT_NEAR(PixelTools::Blue(pixel), byte(expected.b), kTolerance) << "at " << at.x << ' ' << at.y;
    }

    // Colours are written with alpha in the highest byte and red in the lowest, so 0xFF0000FF is
    // an opaque red and 0xFF00FF00 an opaque green.
    static void PutSquare(std::string_view address, int size, std::uint32_t colour) {
        Pixels square(size, size);
        std::ranges::fill(square.data, colour);
        Pictures::Put(address, std::move(square));
    }

    static constexpr Colour kRed{1, 0, 0, 1};
    static constexpr Colour kGreen{0, 1, 0, 1};
    static constexpr Colour kBlack{0, 0, 0, 1};

    SceneObject& screen;
    Pixels picture;
};

TEST_F(RendererTest, LaterOnesCoverEarlierOnesAndGroupsFade) {
    AddImage(screen, {0, 0}, {200, 200}, kRed);
    AddImage(screen, {50, 0}, {100, 100}, kGreen);
    SceneObject& group = screen.AddChild("group");
    group.Add<AlphaGroup>().alpha = 0.5f;
    AddImage(group, {-50, 0}, {60, 60}, kGreen);
    TakePicture();
    ExpectColour({-95, 95}, kRed);
    ExpectColour({50, 0}, kGreen);
    // The group's green at half strength lies over the red square, so each gives half.
    ExpectColour({-50, 0}, {0.5f, 0.5f, 0, 1});
    ExpectColour({110, 0}, kBlack);
}

TEST_F(RendererTest, FillsShowAShareFromTheLeft) {
    AddImage(screen, {-200, 0}, {100, 100}, kRed).fill = 0.25f;
    TakePicture();
    // The image reaches from -250 to -150, and a quarter of it ends at -225, between the two
    // points.
    ExpectColour({-230, 0}, kRed);
    ExpectColour({-220, 0}, kBlack);
}

TEST_F(RendererTest, MasksCutWhatIsBelowThem) {
    SceneObject& window = screen.AddChild("window");
    window.SetSize({200, 100});
    window.Add<RectMask>();
    AddImage(window, {0, 0}, {400, 400}, kRed);
    TakePicture();
    // The window ends at a height of 50, while the image alone would reach 200. Only the mask can
    // make the point at 55 black.
    ExpectColour({95, 45}, kRed);
    ExpectColour({95, 55}, kBlack);
}

TEST_F(RendererTest, AHundredPixelsOfASpriteAreAUnit) {
    PutSquare("test/square", 100, 0xFFFFFFFF);
    Sprite& sprite = NewObject().Add<Sprite>();
    sprite.picture = "test/square";
    sprite.colour = kRed;
    // With the pivot in the lower left corner, the square covers 0 to 100 in both directions,
    // which makes one sprite unit 100 layout units.
    sprite.pivot = {0, 0};
    TakePicture();
    ExpectColour({95, 95}, kRed);
    ExpectColour({105, 50}, kBlack);
    ExpectColour({-5, 50}, kBlack);
}

TEST_F(RendererTest, LooksChangeTheFigure) {
    PutSquare("test/grey", 100, 0xFF808080);
    Sprite& sprite = NewObject().Add<Sprite>();
    sprite.picture = "test/grey";
    // The grey leaves room in both directions, so that darkening and brightening can be told
    // apart; white would hide anything above 1.
    const float grey = 128.0f / 255;
    struct Case {
        const char* what;
        std::function<void()> look;
        Colour middle;
    };
    // Each case changes one property and names the colour that the grey must then have. Glowing
    // doubles it to slightly more than 1, which ExpectColour caps.
    const Case cases[] = {
        {"brightened", [&] { sprite.colour = {1.5f, 1, 1, 1}; }, {1.5f * grey, grey, grey, 1}},
        {"flash", [&] { sprite.flash = 1; }, {1, 1, 1, 1}},
        {"frozen", [&] { sprite.look = Look::Frozen; }, {0.55f * grey, 0.8f * grey, 1.3f * grey, 1}},
        {"dissolved", [&] { sprite.dissolve = 1; }, kBlack},
        {"glowing", [&] { sprite.glow = 1; }, {2 * grey, 2 * grey, 2 * grey, 1}},
    };
    for (const Case& one : cases) {
        SCOPED_TRACE(one.what);
        // All cases share one sprite, so what the case before has set must be undone first.
        sprite.colour = {};
        sprite.look = Look::Normal;
        sprite.flash = sprite.dissolve = sprite.glow = 0;
        one.look();
        TakePicture();
        ExpectColour({0, 0}, one.middle);
    }
}

TEST_F(RendererTest, StoneHasNoColourAndAnOutlineIsARimOfItsOwn) {
    PutSquare("test/red", 100, 0xFF0000FF);
    Sprite& stone = NewObject().Add<Sprite>();
    stone.picture = "test/red";
    stone.look = Look::Petrified;
    Sprite& rim = NewObject().Add<Sprite>();
    // The rim has no picture of its own; it takes that of the stone and, as the end of the test
    // shows, its pose too.
    rim.original = &stone;
    rim.look = Look::Outline;
    rim.lookColour = kGreen;
    rim.order = -1;
    TakePicture();
    const std::uint32_t middle = picture.At(270, 570);
    // The picture has no blue at all, so blue in the result shows that the red was turned into
    // grey.
    EXPECT_GT(PixelTools::Blue(middle), 30);
    EXPECT_NEAR(PixelTools::Red(middle), PixelTools::Blue(middle), 12);
    ExpectColour({51, 0}, kGreen);
    ExpectColour({70, 0}, kBlack);
    // A shift of 0.4 units is 40 layout units, which moves the rim from 51 to 91.
    stone.pose = Transform::From({0.4f, 0}, 0, {1, 1});
    TakePicture();
    ExpectColour({91, 0}, kGreen);
}

TEST_F(RendererTest, ADarkLineKeepsAnOutlineApartFromOneBehindIt) {
    PutSquare("test/front", 100, 0xFFFFFFFF);
    PutSquare("test/behind", 300, 0xFF00FF00);
    NewObject().Add<Sprite>().picture = "test/behind";
    Sprite& rim = NewObject().Add<Sprite>();
    rim.picture = "test/front";
    rim.look = Look::Outline;
    rim.lookColour = kGreen;
    rim.order = 1;
    TakePicture();
    ExpectColour({51, 0}, kGreen);
    // The front square ends at 50. Outwards from there come the green rim, a dark line and then
    // the green square behind; without the line, rim and background would run into each other.
    ExpectColour({56, 0}, kBlack);
    ExpectColour({62, 0}, kGreen);
}

TEST_F(RendererTest, AnOutlineIsNotCutWhereItReachesFarthest) {
    Pixels dot(100, 100);
    for (int y = 30; y < 70; ++y)
        for (int x = 30; x < 70; ++x) dot.At(x, y) = 0xFFFFFFFF;
    Pictures::Put("test/dot", std::move(dot));
    Sprite& rim = NewObject().Add<Sprite>();
    rim.picture = "test/dot";
    rim.look = Look::Outline;
    // One pixel of the picture now covers two of the screen, so the dot's edge is at 310 and the
    // picture's own edge at 370, where the loop ends.
    rim.Object().SetScale(4);
    TakePicture();
    int between = 0;
    for (int x = 270; x < 370; ++x) {
        const int light = PixelTools::Green(picture.At(x, 570));
        // Counts the shades between dark and light. A rim that was cut off would jump from one to
        // the other with hardly a shade between.
        between += light > 40 && light < 215;
    }
    EXPECT_GE(between, 2) << "it ends softly";
}

TEST_F(RendererTest, ADarkShapeTakesTheLightOnItsUpperEdge) {
    PutSquare("test/white", 800, 0xFFFFFFFF);
    Sprite& shape = NewObject().Add<Sprite>();
    shape.picture = "test/white";
    shape.look = Look::Backlit;
    shape.lookColour = kGreen;
    TakePicture();
    // Heights are in pixels of the taken picture, upwards from the middle. The shape is 800 wide
    // and high and so reaches 200 from there: 199 is its topmost row and -190 is close to its
    // lower edge.
    const auto green = [&](int height) { return PixelTools::Green(picture.At(270, 570 - height)); };
    EXPECT_GT(green(199), 2 * green(0));
    EXPECT_GT(green(0), 0);
    EXPECT_LT(green(-190), 60);
    EXPECT_EQ(PixelTools::Red(picture.At(270, 570 - 199)), 0);
}

TEST_F(RendererTest, NoLightFallsThroughADarkShapesSmallGaps) {
    Pixels square(800, 800);
    // The gap is 20 pixels wide and high, right below and to the right of the centre. On the
    // screen it covers x 270 to 279 and y 570 to 579, so row 575 from 268 onwards crosses all of
    // it and some of the shape on both sides.
    for (int y = 0; y < 800; ++y)
        for (int x = 0; x < 800; ++x) square.At(x, y) = x / 20 == 20 && y / 20 == 20 ? 0 : 0xFFFFFFFF;
    Pictures::Put("test/pierced", std::move(square));
    Sprite& shape = NewObject().Add<Sprite>();
    shape.picture = "test/pierced";
    shape.look = Look::Backlit;
    TakePicture();
    for (int at = 0; at < 16; ++at) ASSERT_LT(PixelTools::Green(picture.At(268 + at, 575)), 60) << at;
}

TEST_F(RendererTest, ABorderKeepsItsWidth) {
    Pixels framed(90, 90);
    for (int y = 0; y < 90; ++y)
        for (int x = 0; x < 90; ++x) framed.At(x, y) = x < 30 || y < 30 || x >= 60 || y >= 60 ? 0xFF0000FF : 0xFF00FF00;
    Pictures::Put("test/framed", std::move(framed));
    Image& image = AddImage(screen, {0, 0}, {600, 200}, {});
    image.picture = "test/framed";
    // The border must stay 30 wide although the picture is stretched from 90 to 600. The points
    // lie 24 and 36 units from the edges; stretched evenly, the border would be 200 wide and all
    // the green points at the sides would be red.
    image.slice = 30;
    TakePicture();
    ExpectColour({-276, 0}, kRed);
    ExpectColour({-264, 0}, kGreen);
    ExpectColour({264, 64}, kGreen);
    ExpectColour({264, 76}, kRed);
    image.slice = 44;  // leaves next to nothing to stretch
    TakePicture();
    ExpectColour({0, 0}, kGreen);
}

TEST_F(RendererTest, AMissingPictureShowsAStandInAndIsLoggedOnce) {
    int reports = 0;
    // Counts only messages about this test's address, so that others don't disturb the result.
    Log::SetListener([&](Log::Level, std::string_view text) { reports += text.find("test-missing") != text.npos; });
    AddImage(screen, {0, 0}, {100, 100}, {}).picture = "test-missing/one";
    TakePicture();
    TakePicture();
    // The listener refers to a local variable and must be gone before the test ends.
    Log::SetListener({});
    EXPECT_EQ(reports, 1);
    EXPECT_NE(picture.At(270, 570) & 0xFFFFFF, 0u);
}

TEST_F(RendererTest, PicturesAreLoadedAgainForANewWindow) {
    PutSquare("test/large", 2200, 0xFF0000FF);  // has a texture of its own
    PutSquare("test/square", 100, 0xFF00FF00);
    AddImage(screen, {0, 0}, {400, 400}, {}).picture = "test/large";
    AddImage(screen, {0, 0}, {100, 100}, {}).picture = "test/square";
    // The second round draws after Close, so both pictures, the one with its own texture and the
    // small one, must reach the new window's textures again.
    for (int window = 0; window < 2; ++window) {
        TakePicture();
        ExpectColour({150, 0}, kRed);
        ExpectColour({0, 0}, kGreen);
        Renderer::Close();
    }
}

TEST_F(RendererTest, PicturesAndTextsGoOutTogether) {
    PutSquare("test/square", 100, 0xFFFFFFFF);
    for (int i = 0; i < 50; ++i) {
        AddImage(screen, {0, static_cast<float>(i * 10)}, {100, 100}, kRed).picture = i % 2 ? "test/square" : "";
        screen.AddChild("text").Add<Text>().text = "Text " + std::to_string(i);
    }
    TakePicture();
    // Plain areas, pictures and letters alternate here; a change of texture between them would
    // split the drawing into many submissions.
    EXPECT_EQ(Renderer::LastStatistics().submissions, 1);
}

TEST_F(RendererTest, LargePicturesComeAndGoWithoutDisturbingTheOthers) {
    constexpr int kCount = 20;  // a few more than are kept
    PutSquare("test/square", 100, 0xFF00FF00);
    AddImage(screen, {200, 0}, {100, 100}, {}).picture = "test/square";
    Image& shown = AddImage(screen, {0, 0}, {100, 100}, {});
    for (int i = 0; i < 2 * kCount; ++i) {
        const std::string address = "test/large" + std::to_string(i % kCount);
        // The pictures are put only in the first round; in the second they must come back by their
        // address alone. The count is even, so a picture keeps its colour in both rounds.
        if (i < kCount) PutSquare(address, 1000, i % 2 ? 0xFF0000FF : 0xFF00FF00);
        shown.picture = address;
        for (int frame = 0; frame < 5; ++frame) TakePicture();
        ExpectColour({0, 0}, i % 2 ? kRed : kGreen);
        ExpectColour({200, 0}, kGreen);
    }
    // One submission for the large picture and one for the small square.
    EXPECT_EQ(Renderer::LastStatistics().submissions, 2);
}

TEST_F(RendererTest, NothingIsSeenOfAPictureThatNoTextureTakes) {
    Pixels endless(100'000, 2);
    std::ranges::fill(endless.data, 0xFFFFFFFF);
    Pictures::Put("test/endless", std::move(endless));
    AddImage(screen, {0, 0}, {100, 100}, {}).picture = "test/endless";
    TakePicture();
    ExpectColour({0, 0}, kBlack);
}

TEST_F(RendererTest, PicturesStayWhatTheyAreWhenTheirTextureGrowsOrIsPackedAnew) {
    constexpr int kCount = 40;  // as many as there is room for
    // The images are 25 high and 30 apart, so none covers another's centre.
    const auto place = [](int i) { return Vec2{0, static_cast<float>(i * 30 - 900)}; };
    const auto put = [](int i, int size) {
        const std::string address = "test/square" + std::to_string(i);
        PutSquare(address, size, i % 2 ? 0xFF0000FF : 0xFF00FF00);
        return address;
    };
    const auto expectAll = [&] {
        TakePicture();
        for (int i = 0; i < kCount; ++i) ExpectColour(place(i), i % 2 ? kRed : kGreen);
        EXPECT_EQ(Renderer::LastStatistics().submissions, 1);
    };
    for (int i = 0; i < kCount; ++i) {
        AddImage(screen, place(i), {25, 25}, {}).picture = put(i, 700);
        // Drawing after each new picture makes them arrive one by one instead of all at once.
        TakePicture();
    }
    expectAll();
    // Every second one leaves a gap that is too small for the larger one.
    for (int i = 1; i < kCount; i += 2) put(i, 10);
    // The new size no longer fits the old place of 700, so this picture has to move while the
    // others keep their looks.
    put(0, 780);
    expectAll();
}

}  // namespace
