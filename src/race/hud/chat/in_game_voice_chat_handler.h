#pragma once

#include <string>

#include "engine/gui/canvas.h"
#include "engine/gui/controls/toggle.h"
#include "engine/gui/graphics/image.h"
#include "engine/scene/component.h"
#include "race/layer.h"

namespace race {

/// The switches for the microphone and the speaker, which are remembered between races.
class InGameVoiceChatHandler : public Component {
public:
    DESCRIBED(InGameVoiceChatHandler);

    void LoadAndHandleSettingData();
    /// Without a usable microphone, switching on only shows a notice.
    void OnMicToggleValueChange(bool isOn);
    void OnSpeakerToggleValueChange(bool isOn);
    void OnClientSpeaking(const std::string& accID, bool speaking);
    /// Flashes the icon a few times, or until the microphone hears the player. A service may never tell of that.
    void StartMicIconAnimation();

private:
    void WhenCreated() override;
    void WhenStarted() override;
    void MicToggleOnVisualize(bool isOn) const;
    void SpeakerToggleOnVisualize(bool isOn) const;
    Routine MicIconFlashing();
    void ShowPermissionPopup();

    Weak<Toggle> MicToggle;  ///< Each toggle's own marks are its background.
    Weak<Toggle> SpeakerToggle;
    Weak<Image> MicIcon;
    Weak<Image> SpeakerIcon;
    Weak<Sprite> MicOnIcon;
    Weak<Sprite> MicOffIcon;
    Weak<Sprite> SpeakerOnIcon;
    Weak<Sprite> SpeakerOffIcon;
    Color VoiceSpeakingIconColor = Colors::White;
    Color VoiceOnIconColor = Colors::White;
    Color VoiceOffIconColor{0.5f, 0.5f, 0.5f, 1};
    Weak<CanvasGroup> PermissionPopupCanvasGroup;
    float PermissionPopupStayDuration = 2;
    float PermissionPopupFadeDuration = 0.5f;

    bool IsMyMicOn = false;
    bool IsMySpeakerOn = false;
    RoutineHandle _flashing;
};

}  // namespace race
