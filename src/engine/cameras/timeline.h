#pragma once

#include <vector>

#include "engine/animation/ease.h"
#include "engine/cameras/virtual_camera.h"

namespace engine {

struct TimelineShot {
    DESCRIBED(TimelineShot);

    Weak<VirtualCamera> Camera;
    float Seconds = 1;
    float Blend = 0;             ///< Seconds from what was shown before; 0 cuts.
    Ease Travel = Ease::Linear;  ///< How the camera's dolly, if it has one, runs from one end of its path to the other.
};

struct TimelineSignal {
    DESCRIBED(TimelineSignal);

    float Time = 0;
    Event<> Raise;
};

/// A cut-scene: shots one after another, and signals at their times, in game time. While it plays, its shot is shown
/// whatever the priorities are.
class Timeline : public Component {
public:
    DESCRIBED(Timeline);

    /// Of the playing timeline that was started last; null when there is none. For use on the spot.
    static const TimelineShot* CurrentShot();

    /// From the beginning.
    void Play();
    /// Raises neither the remaining signals nor `OnFinished`.
    void Stop();
    bool IsPlaying() const { return _isPlaying; }
    /// To the end of its last shot, or to its last signal if that is later.
    float Duration() const;

    std::vector<TimelineShot> Shots;
    std::vector<TimelineSignal> Signals;
    bool PlayOnEnable = false;
    Event<> OnFinished;

private:
    void WhenEnabled() override;
    void WhenDisabled() override { Stop(); }
    void EachFrame() override;

    void ChooseShot();

    bool _isPlaying = false;
    float _time = 0;
    std::size_t _shot = 0;
};

}  // namespace engine
