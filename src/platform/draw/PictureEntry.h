#pragma once

#include <memory>
#include <string>

#include "platform/Geometry.h"
#include "platform/draw/Atlas.h"
#include "platform/draw/Pictures.h"

/// What is known of one address. Lives as long as the program.
struct PictureEntry {
    enum class State { Unasked, Loading, Ready };

    std::string address;
    const PictureEntry* original = nullptr;    // of a variant: the picture that it is made from
    const Pictures::Source* source = nullptr;  // none: one of the program's own drawings
    std::shared_ptr<const Pixels> made;        // given by the program

    State state = State::Unasked;
    bool reported = false;  // that it is missing
    int lastScene = 0;      // in which it was drawn
    int enlarged = 1;       // the most times its natural size that it was drawn, a whole number
    Vec2 size;              // natural size; 0 0 until it is known

    const PictureEntry& Original() const { return original ? *original : *this; }

    AtlasPlace place;
    Rect filled{{0, 0}, {1, 1}};  // what lies there, in shares of the picture from its lower left
    float density = 0;            // pixels there for one of its natural pixels, as it was asked for
};

PictureEntry* EntryOf(Picture picture);

/// A picture as it was drawn: its variants are made from it.
struct DrawnPicture {
    Pixels pixels;
    Vec2 size;
    bool missing = false;
};
DrawnPicture DrawPicture(const PictureEntry& original, float density);

/// A picture on its way from a worker to the textures.
struct LoadedPicture {
    Vec2 size;
    Rect filled;
    Pixels pixels;
    bool missing = false;
};
LoadedPicture FinishPicture(const PictureEntry& entry, DrawnPicture drawn, float density);
LoadedPicture LoadPicture(const PictureEntry& entry, float density);

/// The size of one of the program's own drawings or of a source's picture, without keeping the picture.
Vec2 MeasurePicture(const PictureEntry& entry);
