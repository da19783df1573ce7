/*
 * Covers text from the reading of tags over the breaking and balancing of lines to the size of a
 * whole text object, and then checks the table of terms itself. The layout tests go through Lines,
 * which needs no scene, while the Text component is tested on a stage. The last tests read the
 * real table from the assets, so a mistake in a text fails here too.
 */
#include <gmock/gmock.h>

#include <set>

#include "platform/Folders.h"
#include "platform/TestStage.h"
#include "platform/draw/Text.h"
#include "platform/text/Split.h"
#include "platform/text/Table.h"

using testing::ElementsAre;

namespace {

/// The lines into which a text breaks, as texts.
std::vector<std::string> Lines(std::string_view text, float widthInLetters, bool areBalanced = false) {
    const std::vector<RichLetter> letters = ReadRichText(text);
    // Widths are given in letters as wide as the font size, which fits Chinese signs: 5.1 gives 51
    // units, enough for five of them. Latin letters are narrower, so more fit. A width of 0 sets
    // no limit.
    const TextStyle style{.size = 10, .width = widthInLetters * 10};
    TextLayout layout = LayOutText(letters, style);
    if (areBalanced) layout = BalanceLines(letters, style, std::move(layout));
    std::vector<std::string> lines;
    for (const TextLine& line : layout.lines) {
        // A line is a range of letter indices, and spaces or line ends at its end belong to it.
        // Signs outside ASCII become '#', so only their number is compared.
        std::string& shown = lines.emplace_back();
        for (std::size_t i = line.begin; i < line.end; ++i)
            shown += letters[i].letter < 128 ? static_cast<char>(letters[i].letter) : '#';
    }
    return lines;
}

TEST(TextLayoutTest, LinesBreakWhereTheLanguageAllowsIt) {
    EXPECT_THAT(Lines("dark deep dungeon", 5.5f), ElementsAre("dark deep ", "dungeon"));
    EXPECT_THAT(Lines("stone for 2 s with luck", 5.5f), ElementsAre("stone for ", "2 s with ", "luck"));
    EXPECT_THAT(Lines("one\n\ntwo", 0), ElementsAre("one\n", "\n", "two"));
    EXPECT_THAT(Lines("魔王的地城魔物", 5.1f), ElementsAre("#####", "##"));
    // Five signs would fit, but then the full stop would begin the second line. The fifth sign
    // moves down with it, which gives four and four.
    EXPECT_THAT(Lines("魔王的地城。魔物", 5.1f), ElementsAre("####", "####")) << "no line begins with a full stop";
    EXPECT_THAT(Lines("魔王的地「城」魔", 5.1f), ElementsAre("####", "####")) << "no line ends with an opening bracket";
    EXPECT_THAT(Lines("Schlossgespensterei", 5).size(), 3) << "a word that is too long breaks anywhere";
}

TEST(TextLayoutTest, NoLastWordStandsAlone) {
    // Filling the first line would give six and one; balancing makes it four and three.
    EXPECT_THAT(Lines("魔王的地城魔物", 6.1f, true), ElementsAre("####", "###"));
    // Eight signs would fit, yet the break moves forward to the comma.
    EXPECT_THAT(Lines("現在離開，戰鬥失敗。", 8.1f, true), ElementsAre("#####", "#####"));
    EXPECT_THAT(Lines("離開，這場戰鬥失敗。", 8.1f, true), ElementsAre("###", "#######")) << "phrases stay whole";
    EXPECT_THAT(Lines("If you leave now, this battle is lost.", 16, true),
                ElementsAre("If you leave now, ", "this battle is lost."));
    EXPECT_THAT(Lines("a Schlossgespenst", 9, true), ElementsAre("a ", "Schlossgespenst")) << "words stay whole";
}

TEST(RichTextTest, TagsChangeLettersAndUnknownOnesStay) {
    const auto letters = ReadRichText("a<color=#FF0000>b<size=50><b>c</b></size></color><i>d</i><sprite=2><x>");
    // Known tags take no letter, the sprite takes one, and the unknown tag stays as its three
    // signs: four letters, one sprite and three signs make eight.
    ASSERT_EQ(letters.size(), 8u);
    EXPECT_FALSE(letters[0].colour);
    EXPECT_EQ(letters[1].colour, (Colour{1, 0, 0, 1}));
    EXPECT_TRUE(letters[2].size == 50 && letters[2].bold && letters[2].colour);
    // After the closing tags, colour and size are back to having no value of their own; a size of
    // 0 stands for that.
    EXPECT_TRUE(letters[3].italic && !letters[3].colour && letters[3].size == 0);
    EXPECT_EQ(letters[4].sprite, 2);
    EXPECT_EQ(letters[5].letter, U'<');
}

class TextTest : public TestStage {
protected:
    Text& NewText(const std::string& shown, Vec2 size) {
        SceneObject& object = NewObject();
        object.SetSize(size);
        Text& text = object.Add<Text>();
        text.text = shown;
        return text;
    }
};

TEST_F(TextTest, ShrinksUntilItFits) {
    Text& text = NewText("A caption that is far too long for its button", {200, 50});
    EXPECT_FALSE(text.Fits());
    // Allows the text to shrink down to this size; without it the text keeps its own size and
    // doesn't fit. At 38 the limit is reached too early.
    text.smallest = 8;
    EXPECT_TRUE(text.Fits());
    text.smallest = 38;
    EXPECT_FALSE(text.Fits());
}

TEST_F(TextTest, ShrinksBeforeItCutsANumber) {
    constexpr float kHeight = 80;  // room for two lines of smaller letters
    Text& text = NewText("1853000/12347178", {286, kHeight});
    text.smallest = 22;
    // Bounds adds the height of the text above and below the box, so half of the difference tells
    // how many lines there are.
    const float margin = (text.Bounds().size.y - kHeight) / 2;
    EXPECT_LT(margin, 1.5f * text.fontSize * text.lineHeight) << "one line";
}

TEST_F(TextTest, PreferredSizeFollowsTextAndWidth) {
    Text& text = NewText("one two", {});
    const Vec2 line = text.PreferredSize();
    EXPECT_FLOAT_EQ(line.y, text.fontSize * text.lineHeight);
    // A little less than the width of the single line forces a break between the two words.
    EXPECT_FLOAT_EQ(text.PreferredSize(line.x * 0.8f).y, 2 * line.y);
    text.text += " three";
    EXPECT_GT(text.PreferredSize().x, line.x);
}

TEST_F(TextTest, PhrasesStayWholeWhereTheBoxHasRoom) {
    const auto linesIn = [this](float height) {
        const Text& text = NewText("勇者越來越強，我們也得變強，提升等級吧！", {404, height});
        const float margin = (text.Bounds().size.y - height) / 2;
        // The same measure as above, divided by the height of a line: a margin of two line heights
        // means two lines.
        return static_cast<int>(margin / (text.fontSize * text.lineHeight));
    };
    EXPECT_EQ(linesIn(100), 2);
    // The text has three phrases, each ended by a mark; with enough height each gets its own line.
    EXPECT_EQ(linesIn(150), 3) << "one line more, and no phrase is cut";
}

TEST_F(TextTest, OtherPlayersNamesStandAsTheyAre) {
    Text& text = NewText("<b>x</b>", {});
    const float read = text.PreferredSize().x;
    text.rich = false;
    // Without tags being read, all eight signs are shown instead of the one letter, so the text is
    // much wider.
    EXPECT_GT(text.PreferredSize().x, 3 * read);
}

/// A longer line is cut in the middle of a word.
TEST_F(TextTest, LinesOfTheLessonsFitTheGuidesPaper) {
    constexpr float kPaper = 688, kFontSize = 48;
    for (const Table::Row& row : Table(Folders::Assets() / "texts" / "terms.tsv")) {
        // The table holds a line break as a backslash and an n, not as a real line end.
        const auto lines = Split(std::string_view(row.Text("zh-TW")), "\\n");
        // Texts of a single line have no fixed breaks to check, and other terms are not shown on
        // this paper.
        if (lines.size() == 1 || !row.Text("term").starts_with("Tutorial/")) continue;
        for (const std::string_view line : lines) {
            Text& text = NewText(std::string(line), {});
            text.fontSize = kFontSize;
            EXPECT_LE(text.PreferredSize().x, kPaper) << line;
        }
    }
}

TEST(TermsTest, EveryTermStandsOnceWithATextInEachLanguage) {
    std::set<std::string> terms;
    for (const Table::Row& row : Table(Folders::Assets() / "texts" / "terms.tsv")) {
        // The second part of the result of insert is false when the term was there already.
        EXPECT_TRUE(terms.insert(row.Text("term")).second) << row.Text("term") << " is there twice";
        for (const char* language : {"en", "zh-TW"}) EXPECT_NE(row.Text(language), "") << row.Text("term");
        // These marks are replaced by values when a text is filled, so a text must have them in
        // both languages or in neither.
        for (const char* mark : {"xx", "aa"})
            EXPECT_EQ(row.Text("en").find(mark) != std::string::npos, row.Text("zh-TW").find(mark) != std::string::npos)
                << row.Text("term") << " has no place for " << mark << " in one language";
    }
}

TEST(TermsTest, TextsFollowTheLanguage) {
    Terms::SetLanguage("en");
    EXPECT_EQ(Terms::Find("Yes"), "Yes");
    EXPECT_EQ(Terms::Fill("Error", "xx", "10-1"), "Something went wrong. (10-1)");
    Terms::SetLanguage("zh-TW");
    EXPECT_EQ(Terms::Find("Yes"), "是");
    // An unknown term comes back as itself, so only Exists can tell that it is missing.
    EXPECT_EQ(Terms::Find("No/Such"), "No/Such");
    // The language is shared by the whole program; it must not stay Chinese for the tests that
    // follow.
    Terms::SetLanguage("en");
    EXPECT_FALSE(Terms::Exists("No/Such"));
}

}  // namespace
