#pragma once

#include "engine/gui/controls/toggle.h"
#include "engine/scene/component.h"
#include "services/sound/sound_define.h"

namespace services {

/// Plays one sound when the toggle on its object goes on, and another when it goes off.
class SoundToggleElement : public Component {
public:
    DESCRIBED(SoundToggleElement);

    SoundDefine OnSound;
    SoundDefine OffSound;

private:
    void WhenEnabled() override;
    void WhenDisabled() override;
    void OnValueChanged(bool isOn);

    Weak<Toggle> _toggle;
};

/// Plays a clip once whenever it is asked to.
class AudioPlayer : public Component {
public:
    DESCRIBED(AudioPlayer);

    void Play();

private:
    Weak<AudioClip> _clip;
    float _volume = 1;
};

/// Plays when the button on its object is clicked.
class ButtonAudioPlayer : public AudioPlayer {
public:
    DESCRIBED(ButtonAudioPlayer);

private:
    void WhenEnabled() override;
    void WhenDisabled() override;
    Routine ListenNextFrame();

    RoutineHandle _listening;
};

}  // namespace services
