#pragma once

#include "menu/chat/open.h"
#include "menu/shared/chat/chat_panel_base.h"
#include "ui/layers/layer_base.h"

namespace menu {

/// Where the player talks with everybody, with the own region, and with the lobby room.
class ChatLayer : public LayerBase {
public:
    DESCRIBED(ChatLayer);

    void SetupData(const ChatLayerData& layerData);

private:
    void WhenCreated() override;

    void SelectPanel(ChatPanelType type);
    /// The race is about to start.
    void OnForceReadyCountDown(bool isOn);
    void CloseChat();

    std::vector<Weak<ChatPanelBase>> _panels;
};

}  // namespace menu
