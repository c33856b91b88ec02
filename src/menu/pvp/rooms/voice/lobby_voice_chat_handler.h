#pragma once

#include "engine/gui/controls/toggle.h"
#include "engine/gui/graphics/image.h"
#include "menu/pvp/rooms/slots/client_in_room.h"
#include "ui/setters/state_effectors.h"

namespace menu {

/// The room's switches for the microphone and the speaker, which are remembered, and whom the player has muted. The
/// matchmaking client joins the channel; until then the switches are locked.
class LobbyVoiceChatHandler : public Component {
public:
    DESCRIBED(LobbyVoiceChatHandler);

private:
    void WhenCreated() override;
    void WhenEnabled() override { OnPlayerEnterLobby(); }

    void LoadVoiceChatSetting();
    void OnMicToggleValueChange(bool isOn);
    void OnSpeakerToggleValueChange(bool isOn);
    Routine MicIconFlashing();

    void OnPlayerEnterLobby();
    void OnPlayerJoinedVoiceChatChannel();
    void LockToggles(bool isLocked);
    void OnRequestMicPermissionResult(bool isGranted);

    Weak<Toggle> MicToggle;
    Weak<Toggle> SpeakerToggle;
    Weak<Image> MicIcon;
    Weak<ImageEffectorList> MicLook;  ///< 0 for off, 1 for on, as for the next.
    Weak<ImageEffectorList> SpeakerLook;

    bool IsMyMicOn = false;
    RoutineHandle _flashing;
};

}  // namespace menu
