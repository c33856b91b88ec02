/*
 * Plays one game as the listening end of a line-by-line dialogue on the standard streams. Each
 * turn word printed asks for one order, which either lets the driver run frames or carries a
 * script command. The frames of a command ask for orders too, through BeforeFrame. The end of the
 * input unwinds it all with an exception, and the play ends there without an error.
 */
#include "tests/driver/conducted.h"

#include <algorithm>
#include <iostream>
#include <sstream>

#include <fmt/core.h>

#include "engine/core/application.h"
#include "tests/driver/script.h"

namespace driver {
namespace {

/// The conductor has hung up.
struct EndOfConcert {};

void Say(std::string_view word, std::string_view rest = {}) {
    fmt::print("{}{}\n", word, rest);
    std::fflush(stdout);
}

// A request for the account is answered here and the turn is announced again, so callers see only
// orders that move the game on.
std::string TakeOrder() {
    while (true) {
        Say(Baton::Turn);
        std::string order;
        if (!std::getline(std::cin, order)) throw EndOfConcert();
        if (order != Baton::Account) return order;
        Say(Baton::Account, HeldPlayer().ToString());
    }
}

}  // namespace

void PlayConducted(DriverOptions options) try {
    bool hasTurn = false;
    options.BeforeFrame = [&] {
        // The first frame of a turn has been ordered already. Each further one of a command needs an order of its own.
        if (!std::exchange(hasTurn, false)) TakeOrder();
    };
    Driver driver(std::move(options));
    while (true) {
        const auto order = TakeOrder();
        try {
            if (order == Baton::Frame) {
                hasTurn = true;
                driver.RunFrames();
                driver.CheckLog();
                if (Application::IsQuitting()) return driver.Finish();
            } else {
                std::istringstream command(order.substr(Baton::Do.size()));
                RunScript(driver, command, "command");
                Say(Baton::Done);
            }
        } catch (const std::exception& error) {
            std::string reason = error.what();
            // A message is one line, so a line break inside the reason would end it early, and the
            // rest would pass for the game's own output.
            std::ranges::replace(reason, '\n', ' ');
            Say(Baton::Failed, reason);
        }
    }
} catch (const EndOfConcert&) {
}

}  // namespace driver
