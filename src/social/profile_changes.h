#pragma once

#include "social/chat_messages.h"

namespace social {

/// Tells the other players when this one changes name, region, avatar or border, and the screens when another does.
class ProfileChanges : public Component {
public:
    DESCRIBED(ProfileChanges);

private:
    void WhenCreated() override;

    void SendChangeNickNameChange(String oldName, String newName);
    void SendChangeRegionChange(int regionId);
    void SendChangeAvatarChange(int avatarId);
    void SendChangeBorderChange(int borderId);
    template <class Value>
    Task<> Send(LiteNetClientInOutType code, Value value);

    Weak<ChatLiteNetLibManager> _link;
    Weak<ChatMessages> _chat;
};

}  // namespace social
