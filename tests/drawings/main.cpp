/*
 * Draws characters into PNG sheets for people to look at. Each known name on the command line gets
 * a sheet of its own with close and distant views, its face and rows of movements; without names,
 * each folder in assets/figures becomes one picture of all its drawings. Pictures are placed
 * through LayMiddle, so the positions it is given are centres, not corners, and both kinds of
 * sheet end in Save.
 */
#include <fmt/format.h>

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <string>
#include <vector>

#include "core/art/FigureDrawing.h"
#include "platform/CommandLine.h"
#include "platform/Folders.h"
#include "platform/draw/PixelTools.h"

namespace {

constexpr std::string_view kUsage = R"(Shows characters as the game draws them, in build/pictures/drawings:

    drawing monster/cellar-rat hero/peasant

gives each a sheet: from near, in a crowd, its face, and how it stands, walks, strikes, casts and falls. Without a name
all stand side by side in one picture for each folder of assets/figures.
)";

constexpr int kFloor = 0x40;
constexpr std::uint32_t kStone = PixelTools::Pack(kFloor + 10, kFloor, kFloor + 26, 255);

Pixels Sheet(int width, int height) {
    Pixels sheet(width, height);
    std::ranges::fill(sheet.data, kStone);
    return sheet;
}

void LayMiddle(Pixels& sheet, const Pixels& picture, int x, int y) {
    PixelTools::Lay(sheet, picture, x - picture.width / 2, y - picture.height / 2);
}

void Save(const Pixels& sheet, const std::string& name) {
    // Relative to the folder the tool is started in. A name such as monster/wolf holds a folder
    // too, which is why the parent is made first.
    const std::filesystem::path file = fmt::format("build/pictures/drawings/{}.png", name);
    std::filesystem::create_directories(file.parent_path());
    SavePng(sheet, file);
    std::puts(file.c_str());
}

/// How somebody stands, walks, strikes and casts, each ahead, up and down, and falls, a row each.
void DrawMoves(Pixels& sheet, const std::string& name, int left, int top) {
    constexpr int step = 150;
    int row = 0;
    for (const auto& [movement, last] : {std::pair("idle", 2),
                                         {"move", 4},
                                         {"attack", 4},
                                         {"attack-up", 4},
                                         {"attack-down", 4},
                                         {"cast", 4},
                                         {"cast-up", 4},
                                         {"cast-down", 4},
                                         {"die", 4}}) {
        for (int i = 0; i < 8; ++i) {
            // Spreads eight pictures evenly from 0 to the last moment, both included: with last 4,
            // i 1 gives 0.57 and i 7 gives 4.00.
            const double moment = static_cast<double>(last * i) / 7;
            LayMiddle(sheet, FigureDrawing::Draw(fmt::format("{}@{}-{:.2f}", name, movement, moment), 0.35f),
                      left + step / 2 + step * i, top + step / 2 + step * row);
        }
        ++row;
    }
}

void ShowOne(const std::string& name) {
    // Wide and high enough for the moves, which end at 650 + 8 x 150 = 1850 and 120 + 9 x 150 =
    // 1470.
    Pixels sheet = Sheet(1860, 1500);
    LayMiddle(sheet, FigureDrawing::Draw(name, 1.4f), 330, 350);
    LayMiddle(sheet, FigureDrawing::DrawFace(name, 300), 180, 840);
    for (int i = 0; i < 3; ++i) LayMiddle(sheet, FigureDrawing::Draw(name, 0.18f), 410 + 80 * i, 800);
    LayMiddle(sheet, FigureDrawing::Draw(name, 0.35f), 480, 920);
    DrawMoves(sheet, name, 650, 120);
    Save(sheet, name);
}

void ShowAll(const std::filesystem::path& folder) {
    std::vector<std::string> names;
    for (const auto& entry : std::filesystem::directory_iterator(folder))
        names.push_back(folder.filename().string() + "/" + entry.path().stem().string());
    // A directory is listed in no fixed order; sorted, everybody keeps their place from run to
    // run.
    std::ranges::sort(names);
    constexpr int columns = 11, step = 170;
    const int count = static_cast<int>(names.size());
    // Rounds the rows up: 23 names in 11 columns need 33 / 11 = 3.
    Pixels sheet = Sheet(columns * step, (count + columns - 1) / columns * step);
    for (int i = 0; i < count; ++i)
        LayMiddle(sheet, FigureDrawing::Draw(names[static_cast<std::size_t>(i)], 0.38f),
                  step / 2 + step * (i % columns), step / 2 + step * (i / columns));
    Save(sheet, folder.filename().string());
}

}  // namespace

int main(int count, char** words) {
    CommandLine::AnswerHelp(count, words, kUsage);
    bool isAllThere = true;
    for (int i = 1; i < count; ++i) {
        if (FigureDrawing::Exists(words[i])) {
            ShowOne(words[i]);
        } else {
            fmt::print(stderr, "There is no assets/figures/{}.svg\n", words[i]);
            // An unknown name doesn't stop the others; it just makes the program return 1 at the
            // end.
            isAllThere = false;
        }
    }
    // With names given, the pictures of whole folders aren't drawn.
    if (count > 1) return isAllThere ? 0 : 1;
    for (const auto& entry : std::filesystem::directory_iterator(Folders::Assets() / "figures"))
        if (entry.is_directory()) ShowAll(entry.path());
}
