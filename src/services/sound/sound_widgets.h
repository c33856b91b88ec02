#pragma once

#include "engine/gui/input/pointer_event.h"
#include "engine/scene/component.h"
#include "services/sound/sound_define.h"

// Components that give a screen its sounds, through the `SoundManager`.

namespace services {

/// Plays its sound at the moment that the sound's type names. A tap counts only with a control on the same object.
class SoundUIElement : public Component, public IClickHandler {
public:
    DESCRIBED(SoundUIElement);

    /// Starts a sound of the type `BackgroundMusic`.
    void PlayBGM();
    void OnPointerClick(const PointerEvent& event) override;

    SoundDefine Sound;
    bool PlayOnEnable = true;
    bool StopOnDisable = false;
    bool playWithInteractable = false;        ///< Also when the control is not interactable.
    bool isPlayRandomBackGroundMusic = true;  ///< The playlist, and not the one clip in a loop.

private:
    void WhenEnabled() override;
    void WhenDisabled() override;
};

enum class BGM { MainMenu, Macth, ShowRoom };
DESCRIBED_ENUM(BGM);

/// Starts its playlist whenever the player arrives at its kind of place.
class BGMControl : public Component {
public:
    DESCRIBED(BGMControl);

private:
    void WhenEnabled() override;
    void WhenDisabled() override;
    std::vector<Event<>*> Arrivals() const;
    void Play();

    BGM _type = BGM::MainMenu;
    List<Weak<AudioClip>> _bgms;
};

}  // namespace services
