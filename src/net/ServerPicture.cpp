/*
 * Shows a picture that is already kept under its server path, or else fetches it and keeps it
 * there for the next time.
 */
#include "net/ServerPicture.h"

#include <fmt/format.h>

#include "net/URLCommon.h"
#include "platform/draw/Image.h"
#include "platform/draw/Pictures.h"
#include "platform/web/Web.h"

void ServerPicture::Show(Image& image, const std::string& name) {
    const std::string file = fmt::format("{}/img/{}", URLCommon::LanguageVersion, name);
    const bool isKnown = Pictures::Exists(file);
    image.colour.a = isKnown ? 1 : 0;
    if (isKnown) {
        image.picture = file;
        return;
    }
    Web::LoadPicture(image, URLCommon::BaseAddress() + "/" + file, [&image, file](const Pixels& pixels) {
        // Without a width nothing is kept, so the image stays transparent and the next Show asks
        // the server again.
        if (pixels.width == 0) return;
        Pictures::Put(file, pixels);
        image.picture = file;
        image.colour.a = 1;
    });
}
