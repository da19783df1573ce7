/*
 * Compares each picture that the frame lists of figures/effects.tsv expand to with one fixed
 * reference picture, leaving out names under ui/ and icon/; a name that draws the same pixels
 * fails.
 */
#include <gtest/gtest.h>

#include "core/art/FigureTable.h"
#include "core/art/PlainThings.h"
#include "platform/Folders.h"
#include "platform/text/Table.h"

TEST(PlainThings, EveryPictureOfAnEffectIsDrawn) {
    const Pixels unknown = PlainThings::Draw("", 0.1f);
    for (const Table::Row& row : Table(Folders::Assets() / "figures/effects.tsv"))
        for (const std::string& name : FigureTable::ExpandFrames(row.Text("Frames")))
            if (!name.starts_with("ui/") && !name.starts_with("icon/"))
                EXPECT_NE(PlainThings::Draw(name, 0.1f).data, unknown.data) << name;
}
