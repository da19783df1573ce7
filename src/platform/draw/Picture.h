#pragma once

#include <string>
#include <string_view>

#include "platform/Geometry.h"
#include "platform/object/FieldText.h"

struct PictureEntry;

/// A picture by its address: "ui/panel" is the drawing assets/ui/panel.svg, other first words belong to the
/// sources that were added to Pictures. Cheap to copy and to compare. It loads when it is first drawn.
class Picture {
public:
    Picture() = default;
    Picture(std::string_view address);
    Picture(const char* address) : Picture(std::string_view(address)) {}
    Picture(const std::string& address) : Picture(std::string_view(address)) {}

    explicit operator bool() const { return entry != nullptr; }
    const std::string& Address() const;
    /// Natural size in layout units. Waits for the picture if it was never loaded.
    Vec2 Size() const;
    /// The same for drawing, which never waits for a picture from elsewhere: 0 0 until it has arrived.
    Vec2 SizeIfKnown() const;
    /// It is there, or is known to be missing.
    bool IsLoaded() const;
    /// The same picture "white", "grey", "backlit" or as "outline" or "thin-outline": a white shape a little wider than
    /// the picture.
    Picture Variant(std::string_view name) const;
    friend bool operator==(Picture, Picture) = default;

private:
    friend class Painter;
    friend PictureEntry* EntryOf(Picture);
    PictureEntry* entry = nullptr;
};

/// An address that neither a drawing nor a source knows is an error.
template <>
struct FieldText<Picture> {
    static void Read(std::string_view text, Picture& field, FieldContext&);
};
