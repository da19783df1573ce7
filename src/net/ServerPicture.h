#pragma once

#include <string>

class Image;

/// Pictures that the game server keeps, such as "event/rivals.svg".
namespace ServerPicture {

/// Shows it at once when it has been seen before, else as soon as it has arrived; until then, and when it can't be had,
/// the image is transparent.
void Show(Image& image, const std::string& name);

}  // namespace ServerPicture
