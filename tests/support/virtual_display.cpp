#include "tests/support/virtual_display.h"

#include <csignal>
#include <cstdlib>
#include <stdexcept>

#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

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

VirtualDisplay::VirtualDisplay() {
    int ends[2]{};
    if (pipe(ends) != 0) throw std::runtime_error("There is no pipe for Xvfb");

    const std::string writeEnd = std::to_string(ends[1]);
    _process = fork();
    if (_process == 0) {
        prctl(PR_SET_PDEATHSIG, SIGTERM);
        execlp("Xvfb", "Xvfb", "-displayfd", writeEnd.c_str(), "-noreset", "-screen", "0", "1280x1024x24", nullptr);
        _exit(EXIT_FAILURE);
    }
    close(ends[1]);

    // The server writes its number once it is ready.
    std::string name = ":";
    for (char digit = 0; read(ends[0], &digit, 1) == 1 && digit != '\n';) name += digit;
    close(ends[0]);
    if (name == ":") throw std::runtime_error("Xvfb did not start");

    setenv("DISPLAY", name.c_str(), 1);
    unsetenv("WAYLAND_DISPLAY");
}

VirtualDisplay::~VirtualDisplay() {
    unsetenv("DISPLAY");
    kill(_process, SIGTERM);
    waitpid(_process, nullptr, 0);
}

void VirtualDisplay::Send(const std::string& title, const std::string& commands) {
    const std::string line = "xdotool search --name '" + title + "' " + commands;
    if (std::system(line.c_str()) != 0) throw std::runtime_error("This failed: " + line);
}

}  // namespace test
