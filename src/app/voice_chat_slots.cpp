/*
 * Ties the voice chat manager to slots that the menu and the race call. The player's id and name
 * come in through SetUser, which initializes the manager with a local service; a race then joins
 * and leaves channels.
 */
#include "app/layer.h"
#include "engine/core/describe.h"
#include "engine/scene/component.h"
#include "menu/startup/open.h"
#include "race/session/session_slots.h"
#include "services/voice/local_voice_chat_service.h"
#include "services/voice/voice_chat_manager.h"

namespace app {

/// Gives the voice chat its service once the player is known, and lets a race join and leave its channel.
class VoiceChatSlots : public Component {
public:
    DESCRIBED(VoiceChatSlots);

private:
    void WhenCreated() override {
        MenuFeatures::SetVoiceChatUser.Set(Bind(this, &VoiceChatSlots::SetUser));
        SessionSlots::Current().JoinVoiceChannel = Bind(this, &VoiceChatSlots::Join);
        // Bound to the manager itself, so _voice has to be filled before this runs.
        SessionSlots::Current().LeaveVoiceChannel = Bind(_voice, &VoiceChatManager::LeaveCurrentChannel);
    }

    void SetUser(const String& accountId, const String& userName) {
        _voice->AccountId = accountId.Str();
        _voice->UserName = userName.Str();
        // Built from the manager's fields, so they are assigned first.
        const VoiceChatParticipantInfo self{.UserId = _voice->AccountId, .DisplayName = _voice->UserName};
        _voice->Initialize(New<LocalVoiceChatService>(self));
    }

    void Join(const std::string& channel) { _voice->JoinChannel(channel); }

    Weak<VoiceChatManager> _voice;
};

DESCRIBE(VoiceChatSlots, FIELD(_voice));

}  // namespace app
