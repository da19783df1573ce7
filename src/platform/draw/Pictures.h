#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "platform/draw/Picture.h"
#include "platform/draw/Pixels.h"

/// Where pictures come from. Everything loads on worker threads and is seen on a later frame; a missing picture shows a
/// stand-in and is logged once.
namespace Pictures {

struct Source {
    /// Whether an address can be meant ("monster/12" of "portrait/monster/12"); asked while files are read.
    std::function<bool(std::string_view name)> knows;
    /// Draws it at its natural size times `density`. Called on worker threads, several at a time. Empty when the file
    /// is missing.
    std::function<Pixels(std::string_view name, float density)> load;
};

/// Serves all addresses that begin with "<family>/".
void AddSource(std::string family, Source source);

bool Exists(std::string_view address);

/// Begins to load, so that the picture is there when it is needed, so many times its natural size. False while someone
/// would see it missing.
bool Prepare(Picture picture, float times = 1);
bool IsLoading();
void WaitForAll();

/// A picture made by the program, such as one from the web. Replaces an older one of that address.
void Put(std::string_view address, Pixels pixels);

}  // namespace Pictures
