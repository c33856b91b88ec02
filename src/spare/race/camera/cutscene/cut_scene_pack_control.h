#pragma once

#include <vector>

#include "engine/cameras/timeline.h"
#include "race/camera/cutscene/dolly_track_info.h"

namespace race {

class RacePath;

/// The tutorial's cut-scene: tracks on the cars, an anchor that runs down the road, and cameras on two billboards.
class CutScenePackControl : public Component {
public:
    DESCRIBED(CutScenePackControl);

    /// Opponents beyond the number of their tracks get none.
    void Init(Weak<Transform> playerTrans, const std::vector<Weak<Transform>>& enemyTrans);
    void StartCutscene() { _director->Play(); }
    void EndCutScene();

private:
    void EachFrame() override;

    DollyTrackInfo _playerDollyTrackInfo;
    std::vector<DollyTrackInfo> _enemyDollyTrackInfos;
    std::vector<Weak<VirtualCamera>> _VCPlayerCutScenes;
    Weak<VirtualCamera> _VCRace;
    Weak<VirtualCamera> _VCBB1;
    Weak<VirtualCamera> _VCBB2;
    Weak<Transform> _raceFollowTrans;  ///< The anchor.
    float _speed = 20;
    Weak<Timeline> _director;

    Shared<RacePath> _path;  ///< Absent until the track has been loaded.
    float _dis = 0;
};

}  // namespace race
