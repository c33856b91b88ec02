/*
 * Runs the chat layer, which shows one of its panels at a time. `ShowChatLayer` opens it and
 * passes the data to `SetupData`, which switches panels on or off and then picks the first one
 * through `SelectPanel`. Multiplayer events can later move it to the world's panel or close it.
 */
#include "menu/chat/chat_layer.h"

#include "engine/core/describe.h"
#include "menu/shared/events/chat_events.h"
#include "services/multiplayer/multiplay_event_manager.h"
#include "ui/layers/open_layer.h"

namespace menu {

DESCRIBE(ChatLayer, FIELD(_panels), METHOD(CloseChat));

void ChatLayer::WhenCreated() {
    LayerBase::WhenCreated();
    MultiplayEventManager::OnForceReadyCountDown +=
        Bind(this, [this](bool isOn, const Action<>&, int) { OnForceReadyCountDown(isOn); });
    MultiplayEventManager::QuitLobbyWithChatLayer += Bind(this, [this] { SelectPanel(ChatPanelType::World); });
}

void ChatLayer::SetupData(const ChatLayerData& layerData) {
    for (const auto& panel : _panels) {
        // The list decides on the room's panel alone: with {Private} the room is hidden, while
        // other panels in `_panels` stay on offer.
        const bool isOffered = panel->Type() != ChatPanelType::Room || layerData.ChatPanelTypes.Contains(panel->Type());
        panel->GetObject()->SetActive(isOffered);
    }
    // Must follow the loop, because `SelectPanel` reads the active flags set there.
    SelectPanel(layerData.FirstPanelShowUp);
}

/// The world's, if there is no such panel.
void ChatLayer::SelectPanel(ChatPanelType type) {
    const bool isOffered = std::ranges::any_of(
        _panels, [&](const auto& panel) { return panel->Type() == type && panel->GetObject()->IsActiveSelf(); });
    for (const auto& panel : _panels) panel->SetOn(panel->Type() == (isOffered ? type : ChatPanelType::World));
}

void ChatLayer::OnForceReadyCountDown(bool isOn) {
    if (isOn && IsActive()) CloseLayer(LayerType::ChatLayer);
}

void ChatLayer::CloseChat() {
    CloseLayer(LayerType::ChatLayer);
}

Task<> ShowChatLayer(ChatLayerData chatLayerData, Action<> onDone) {
    return OpenLayer<ChatLayer>(
        ShowLayerData::NormalPopup(LayerType::ChatLayer),
        [chatLayerData](ChatLayer& layer) { layer.SetupData(chatLayerData); }, std::move(onDone));
}

}  // namespace menu
