#pragma once

class Sprite;
struct FigureShape;

/// What is seen of who can't move by itself, whatever its clip shows.
namespace HeldPose {

/// From the finger, by the scruff of its neck.
void Dangle(Sprite& body, const FigureShape& shape);
/// In a rush.
void Gallop(Sprite& body, const FigureShape& shape);
/// Flat on the ground after a fall, then it pulls itself together.
void Lie(Sprite& body, const FigureShape& shape);
/// Stunned where it stands, but no statue.
void Reel(Sprite& body, const FigureShape& shape);

}  // namespace HeldPose
