#pragma once

#include "engine/core/list.h"
#include "engine/gui/text/text.h"
#include "engine/scene/component.h"
#include "engine/scene/transform.h"
#include "race/layer.h"
#include "ui/emotes/quick_chat_shared_properties.h"

namespace race {

class RadialChatMenu;

/// The panel that shows what the player has sent.
class QuickChatContentOutputItem : public Component {
public:
    DESCRIBED(QuickChatContentOutputItem);

    /// Only a text changes the panel, and only one that is for texts.
    void SetupContentQuickChat(QuickChatSharedProperties::QuickChatType type,
                               const QuickChatSharedProperties::QuickChatContentPreset& content);

private:
    QuickChatSharedProperties::QuickChatType quickChatType = QuickChatSharedProperties::QuickChatType::PresetText;
    Weak<Text> textContentField;  ///< Optional.
};

/// Fills the quick chat's menu with the player's emotes, and shows the one that was sent for a while.
class QuickChatInGameUI : public Component {
public:
    DESCRIBED(QuickChatInGameUI);

    void OnReceivedEmoteMessageInfo(int emoteID);

private:
    void WhenStarted() override;
    Routine LoadPresets(List<Shared<Emote>> emotesEquiped);

    Weak<RadialChatMenu> chatMenu;
    bool showEmoteOnScreen = true;
    Weak<QuickChatContentOutputItem> outPutEmote;
    Weak<Transform> previewSection;
    Vector3 previewScale{1, 1, 1};

    QuickChatSharedProperties::Presets emoteOwnedContentsForPreview = QuickChatSharedProperties::Presets::New();
    RoutineHandle _hiding;
};

}  // namespace race
