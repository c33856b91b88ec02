#pragma once

#include <initializer_list>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "app/layer.h"

namespace driver {

using namespace app;

/// Something that a player relies on, wherever the game is played.
struct Truth {
    std::string_view Name;     ///< What holds, as a sentence.
    std::string (*Untruth)();  ///< What speaks against it at this moment. Empty if nothing does, or it cannot be told.
    double SecondsToHeal = 1;  ///< For so long it may be untrue, since a figure takes a moment to follow.
};

/// A static one of these holds every game that a `Driver` plays to its truths.
class TruthSet {
public:
    TruthSet(std::initializer_list<Truth> truths);
};

/// Those of every set.
const std::vector<Truth>& AllTruths();

/// Whether this is a known exception to that truth.
bool IsMeant(std::string_view truth, std::string_view untruth);

/// Looks at a running game a few times a second, and logs an error for each truth that is broken.
class Witness {
public:
    /// Call it after each frame, with the time that has gone by in the game.
    void Watch(double seconds);

private:
    struct Doubt {
        double Seconds = 0;
        bool IsReported = false;
    };

    void Look(double seconds);

    double _sinceLastLook = 0;
    std::map<std::string_view, Doubt> _doubts;  ///< By the truth's name.
};

}  // namespace driver
