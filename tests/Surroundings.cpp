#include <unistd.h>

#include <clocale>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <string_view>

namespace {

/// Part of every test program: it needs neither screen nor loudspeaker, and what belongs to a player is kept apart from
/// the tests, also from those that run at the same time. What passes here passes on machines that differ from a
/// developer's: a blank in a folder's name, a home that can't be written, a day that begins thirteen hours earlier,
/// a proxy that doesn't find the game's server, and a comma before decimals.
struct Surroundings {
    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("druvan tests " + std::to_string(getpid()));

    Surroundings() {
        setenv("DRUVAN_DATA", folder.c_str(), 1);
        // The icons that ./play has fetched are seen in the tests' pictures, and what is computed serves the next run.
        if (const char* home = std::getenv("HOME"))
            setenv("DRUVAN_CACHE", (std::filesystem::path(home) / ".cache/druvan").c_str(), 0);
        setenv("HOME", "/proc/nobody", 1);
        setenv("TZ", "<+13>-13", 1);
        setenv("http_proxy", "http://127.0.0.1:1", 1);
#ifdef LOCALES_FOLDER
        setenv("LOCPATH", LOCALES_FOLDER, 1);
        if (!std::setlocale(LC_ALL, "de_DE.UTF-8")) {
            std::fputs("There are no numbers with a comma in " LOCALES_FOLDER "\n", stderr);
            std::abort();
        }
#endif
        setenv("SDL_NO_SIGNAL_HANDLERS", "1", 1);  // Ctrl+C ends them
        setenv("SDL_VIDEODRIVER", "offscreen", 0);
        setenv("SDL_AUDIODRIVER", "dummy", 0);
        // Without a window the processor draws, the same on every machine: a graphics card's driver may leak memory.
        if (std::getenv("SDL_VIDEODRIVER") == std::string_view("offscreen")) {
            setenv("LIBGL_ALWAYS_SOFTWARE", "1", 0);
            if (const char* mesa = "/usr/share/glvnd/egl_vendor.d/50_mesa.json"; std::filesystem::exists(mesa))
                setenv("__EGL_VENDOR_LIBRARY_FILENAMES", mesa, 0);
        }
        // On a screen without a session, as by ssh -X, a library would look for one and leak memory.
        setenv("DBUS_SESSION_BUS_ADDRESS", "disabled:", 0);
    }
    ~Surroundings() {
        std::error_code ignored;
        std::filesystem::remove_all(folder, ignored);
    }
} const surroundings;

}  // namespace
