#pragma once

#include <string>
#include <vector>

#include "tests/driver/walk/sight.h"
#include "tests/driver/walk/walk.h"

namespace driver {

/// What a scout is to do.
struct Errand {
    DESCRIBED(Errand);

    std::vector<Step> Way;
    std::vector<std::string> Controls;  ///< To tap at its end, by their names. Of a list, only the first item.
    std::vector<std::string> Lists;     ///< The same, with all items.
};

struct Trouble;

/// Goes ways through the menu of a game that stands where the walk begins, and comes back from each as if it had never
/// left: it goes in copies of the process.
class Scout {
public:
    /// Starts the game. The working folder has to be an empty one.
    Scout(const Walker& walker, const WalkOptions& options);

    /// What the start looks like.
    Sight LookAtStart();
    /// What each tap leads to.
    std::vector<Sight> Run(const Errand& errand);

private:
    /// The complaint, if the player can't go on after that tap.
    std::string TapInTrouble(const Trouble& trouble, Vector2 place);

    Driver _driver;
    const bool _isTroubled;
};

}  // namespace driver
