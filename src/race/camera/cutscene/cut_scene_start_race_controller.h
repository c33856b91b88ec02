#pragma once

#include <vector>

#include "common/events/event_object.h"
#include "engine/cameras/camera_follow.h"
#include "engine/cameras/timeline.h"
#include "race/camera/cutscene/dolly_track_info.h"

namespace engine {
class CanvasGroup;
}

namespace race {

class BaseCarController;

/// The short film around the player's car before a race. A tap skips it, and so does the setting.
class CutSceneStartRaceController : public Component {
public:
    DESCRIBED(CutSceneStartRaceController);

    /// Puts the cameras and their tracks on the car.
    void Init(Weak<Transform> playerTrans, Weak<BaseCarController> car);
    void StartCutscene() { _director->Play(); }
    bool IsPlaying() const { return _director && _director->IsPlaying(); }

    /// Hands over to the driving camera and raises `_onFinishCutScene`. Each timeline calls this when it ends.
    void StartRace();
    void EndCutScene() { DownPriorityAllVc(); }

private:
    void WhenCreated() override;
    void EachFrame() override;

    void AttachTracks(Weak<Transform> car, float raise) const;
    void DownPriorityAllVc();

    std::vector<DollyTrackInfo> _playerDollyTrackInfo;
    DollyTrackInfo _otherSetupDollyTrackInfo;   ///< Its camera looks across the car from the left.
    DollyTrackInfo _lockAtTransDollyTrackInfo;  ///< Its camera is carried by the car too.
    std::vector<Weak<VirtualCamera>> _VCPlayerCutScenes;
    std::vector<Weak<VirtualCamera>> _VCPlayerCutScenesOrtherPos;
    Weak<VirtualCamera> _VCStart;                         ///< Close behind the car.
    Weak<Transform> _lockAtTrans;                         ///< Put in the cabin, for cameras to look at.
    std::vector<Weak<CameraFollow>> _framingTransposers;  ///< These stand farther from a monster truck.
    std::vector<Weak<Timeline>> _playables;               ///< One is picked by chance, but never the last of several.
    Weak<CanvasGroup> _obj;                               ///< The overlay.
    Weak<EventObject> _onFinishCutScene;

    Weak<Timeline> _director;
};

}  // namespace race
