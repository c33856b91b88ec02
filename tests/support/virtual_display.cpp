#include "tests/support/virtual_display.h"

#include <cstdlib>
#include <stdexcept>

/// Opening a window makes SDL start D-Bus, which keeps some memory for good.
extern "C" const char* __lsan_default_suppressions() {
    return "leak:libdbus";
}

#if __has_feature(address_sanitizer)
/// Keeps the graphics driver loaded when the window closes, or what its statics point at would count as leaked.
extern "C" int dlclose(void*) {
    return 0;
}
#endif

namespace test {

VirtualDisplay::VirtualDisplay() : _server({"Xvfb", "-displayfd", "1", "-noreset", "-screen", "0", "1280x1024x24"}) {
    const std::string name = ":" + _server.ReadLine();  // The server prints its number once it is ready.
    setenv("DISPLAY", name.c_str(), 1);
    unsetenv("WAYLAND_DISPLAY");
}

VirtualDisplay::~VirtualDisplay() {
    unsetenv("DISPLAY");
}

void VirtualDisplay::Send(const std::string& title, const std::string& commands) {
    const std::string line = "xdotool search --name '" + title + "' " + commands;
    if (std::system(line.c_str()) != 0) throw std::runtime_error("This failed: " + line);
}

}  // namespace test
