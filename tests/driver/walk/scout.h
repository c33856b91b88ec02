#pragma once

#include <string>
#include <vector>

#include "tests/driver/account.h"
#include "tests/driver/walk/sight.h"

namespace driver {

/// What a scout is to do.
struct Errand {
    DESCRIBED(Errand);

    std::vector<Step> Way;
    std::vector<std::string> Controls;  ///< To tap at its end, by their names. Of a list, only the first item.
    std::vector<std::string> Lists;     ///< The same, with all items.
};

/// Goes ways through the menu of a game that stands at its home, and comes back from each as if it had never left: it
/// goes in copies of the process.
class Scout {
public:
    /// Starts the game. The working folder has to be an empty one.
    Scout(const AccountWishes& wishes, bool isOffline, double secondsForCall);

    /// What the home looks like.
    Sight LookAtHome();
    /// What each tap leads to.
    std::vector<Sight> Run(const Errand& errand);

private:
    Driver _driver;
};

}  // namespace driver
