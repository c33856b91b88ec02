#pragma once

#include <string>

#include "engine/audio/audio_source.h"
#include "engine/gui/canvas.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "engine/scene/component.h"
#include "race/hud/elements/mode_visuals.h"
#include "race/layer.h"

namespace race {

class BaseCarController;

/// The banner for a car that has been eliminated. The player's own stays.
class EliminatedAnnouncementItem : public Component {
public:
    DESCRIBED(EliminatedAnnouncementItem);

    void AnnounceAEliminatedCar(Weak<BaseCarController> participant);
    /// The banner without its sound.
    void Setup(const std::string& name, bool isPlayer);

private:
    void WhenCreated() override;
    void WhenDisabled() override;
    Routine AutoHide();

    Weak<ElimilationModeVisualConfigure> config;
    bool CrossNameWhenEliminated = true;
    Weak<CanvasGroup> _canvasGroup;
    Weak<Text> nameTag;
    Weak<Text> sloganText;
    Weak<Text> missionFailedText;
    Weak<Image> crossImage;
    Weak<Image> darkenLayer;
    Weak<AudioSource> AnnouncementAudioSource;
};

/// The banner for a player whose time has run out.
class TimeModesAnnouncementItem : public Component {
public:
    DESCRIBED(TimeModesAnnouncementItem);

    void OnCarRunOutOfTime(Weak<BaseCarController> car);

private:
    void WhenCreated() override;
    void WhenDisabled() override;

    Weak<TimeAttackModeVisualConfigure> CheckPointConfig;
    Weak<TimeTrialModeVisualConfigure> TimeTrialConfig;
    Weak<Image> DimLayer;
    Weak<CanvasGroup> OoTCanvasgroup;
    Weak<Text> OutOfTimeField;
    Weak<Text> OoTSloganField;
    Event<> OnShown;
};

}  // namespace race
