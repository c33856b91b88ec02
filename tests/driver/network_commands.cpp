/*
 * Adds script commands that worsen or cut the UDP links, and one that prints the device's clock
 * beside the game's idea of the server's.
 */
#include <fmt/core.h>

#include "engine/net/bad_network.h"
#include "engine/net/link.h"
#include "engine/text/format.h"
#include "services/time/server_clock.h"
#include "tests/driver/script.h"

namespace driver {
namespace {

const CommandSet networkCommands{
    {"network", "DELAY JITTER LOSS", "worsen the UDP links: milliseconds each way, and per cent",
     [](Driver&, Words& words) {
         const double delay = words.Number(), jitter = words.Number(), loss = words.Number();
         // The links count in seconds and shares, so 50 20 1 becomes 0.05, 0.02 and 0.01.
         Link::SetConditionsOfAll({delay / 1000, jitter / 1000, loss / 100});
     }},
    {"blackout", "[SECONDS]", "let time pass while nothing gets through the UDP links; without a time, until `network`",
     [](Driver& driver, Words& words) {
         // Hands back the conditions until then, which are restored after the given time; without
         // one the blackout stays.
         const auto usual = Link::SetConditionsOfAll({.IsBlackout = true});
         if (words.IsEmpty()) return;
         driver.RunSeconds(words.Number());
         Link::SetConditionsOfAll(usual);
     }},
    {"print-clock", "", "the device's time, and what the game takes for the server's",
     [](Driver&, Words&) {
         fmt::print("{}\n{}\n", ToText(DateTime::UtcNow(), "o"),
                    ToText(services::RequestResponeHandler::UtcNow(), "o"));
     }},
};

}  // namespace
}  // namespace driver
