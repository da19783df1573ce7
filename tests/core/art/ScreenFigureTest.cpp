/*
 * Creates hero/1 on the screen and checks that its sprite is held at the feet, kFoot below the
 * picture's middle, given as a share of its height.
 */
#include "core/GameTest.h"
#include "core/art/FigureDrawing.h"
#include "core/art/ScreenFigure.h"
#include "platform/draw/Pixels.h"
#include "platform/draw/Sprite.h"
#include "platform/object/Scenes.h"

using ScreenFigures = GameTest;

TEST_F(ScreenFigures, StandWithTheirFeetOnTheirPlace) {
    const SceneObject& figure = ScreenFigure::Create(Scenes::Root(), "hero/1", 1);
    const auto height = static_cast<float>(FigureDrawing::Draw("hero/peasant", 1).height);
    EXPECT_NEAR(figure.GetBelow<Sprite>()->pivot.y, 0.5f - FigureDrawing::kFoot / height, 0.001f);
}
