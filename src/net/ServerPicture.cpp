#include "net/ServerPicture.h"

#include <fmt/format.h>

#include "net/URLCommon.h"
#include "platform/draw/Image.h"
#include "platform/draw/Pictures.h"
#include "platform/web/Web.h"

void ServerPicture::Show(Image& image, const std::string& name, std::function<void()> shown) {
    image.colour.a = 0;
    const std::string file = fmt::format("{}/img/{}", URLCommon::LanguageVersion, name);
    Web::LoadPicture(image, URLCommon::BaseAddress() + "/" + file, [&image, file, shown](const Pixels& pixels) {
        if (pixels.width == 0) return;
        Pictures::Put(file, pixels);
        image.picture = file;
        image.colour.a = 1;
        if (shown) shown();
    });
}
