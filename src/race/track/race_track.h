#pragma once

#include "common/components/singleton.h"
#include "engine/math/spline.h"
#include "race/track/race_path_extension.h"

namespace race {

/// Holds the path of the loaded track.
class RaceTrack : public MonoSingleton<RaceTrack> {
public:
    DESCRIBED(RaceTrack);

    /// The instance, or else one in the loaded scenes that has not been created yet.
    static Weak<RaceTrack> FindInScene();

    const Shared<RacePath>& Path() const { return _path; }
    /// For a track that is built in code.
    void SetPath(Shared<RacePath> path) { _path = std::move(path); }

    // How the path was sampled. Changing these does not change it.
    bool Reverse() const { return _reverse; }
    void SetReverse(bool reverse) { _reverse = reverse; }
    void SetRef(Spline spline) { _ref = std::move(spline); }

private:
    Spline _ref;
    float _sampleDistance = 2;
    bool _reverse = false;
    Shared<RacePath> _path;
};

/// Marks the root of a map.
class MapManager : public Component {
public:
    DESCRIBED(MapManager);
};

}  // namespace race
