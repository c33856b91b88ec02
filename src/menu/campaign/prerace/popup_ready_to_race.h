#pragma once

#include "engine/audio/audio_clip.h"
#include "ui/layers/layer_base.h"

namespace menu {

/// Offers to start the race, after the player has given the car the power that was missing.
class PopupReadyToRace : public LayerBase {
public:
    DESCRIBED(PopupReadyToRace);

private:
    void OnPlayAnywayClick();
    void OnHideCurrentStack();

    Weak<AudioClip> playSound;
    float _timeCheck = 0;  ///< Game time of the last press that counted.
};

}  // namespace menu
