#include "tools/matchmaking/popup_change_pvp_server.h"

#include "engine/content/content.h"
#include "engine/core/describe.h"
#include "engine/core/log.h"
#include "menu/pvp/open.h"
#include "services/multiplayer/multiplay_event_manager.h"
#include "services/race/game_static.h"
#include "tools/panel/server_choice.h"
#include "ui/layers/open_layer.h"

namespace tools {

DESCRIBE(PopupChangePvPServer, FIELD(_dropdown), FIELD(_dropdownAllocator), FIELD(_customAddressInputField),
         METHOD(HidePopup), METHOD(ChangeAddress));

namespace {

/// Those of the release and of the developers' own matchmaker, in the order of the list.
std::vector<std::string> KnownAddresses() {
    const auto settings = Content::Load<ToolSettings>("ToolSettings");
    return {settings->ReleaseMatchmakerAddress, settings->DevelopMatchmakerAddress};
}

}  // namespace

void PopupChangePvPServer::WhenCreated() {
    LayerBase::WhenCreated();
    _dropdown->OnValueChanged += Bind(this, &PopupChangePvPServer::OnDropdownValueChanged);
    _dropdownAllocator->OnValueChanged += Bind(this, &PopupChangePvPServer::OnDropdownAllocatorValueChanged);
}

void PopupChangePvPServer::SetupData() {
    _hasChanged = false;
    const auto known = KnownAddresses();
    const auto address = GameStatic::Setting()->MatchmakerAddress.Str();
    _dropdown->SetValueWithoutNotify(static_cast<int>(std::ranges::find(known, address) - known.begin()));
    _dropdownAllocator->SetValueWithoutNotify(static_cast<int>(GameStatic::PriorityServer()));
    _customAddressInputField->SetTextWithoutNotify(address);
    ShowAddressField();
}

void PopupChangePvPServer::OnDropdownValueChanged(int index) {
    _hasChanged = true;
    Log::Info("Selected server: {}", _dropdown->Options().at(index));
    ShowAddressField();
    if (index == static_cast<int>(ServerType::Custom)) {
        _customAddressInputField->SetTextWithoutNotify("");
    } else {
        GameStatic::Setting()->MatchmakerAddress = KnownAddresses().at(index);
    }
}

void PopupChangePvPServer::OnDropdownAllocatorValueChanged(int index) {
    _hasChanged = true;
    const auto region = static_cast<MultiplayerServer>(index);
    GameStatic::SetPriorityServer(region);
    Log::Info("Change server allocator to address: {}", EnumName(region));
}

void PopupChangePvPServer::HidePopup() {
    CloseLayer(LayerType::PopupChangePvPServer);
}

void PopupChangePvPServer::ChangeAddress() {
    HidePopup();
    if (!_hasChanged) return;
    if (_dropdown->Value() == static_cast<int>(ServerType::Custom))
        GameStatic::Setting()->MatchmakerAddress = _customAddressInputField->GetText();
    MultiplayEventManager::Call_Disconnect();
}

void PopupChangePvPServer::ShowAddressField() {
    _customAddressInputField->GetObject()->SetActive(_dropdown->Value() == static_cast<int>(ServerType::Custom));
}

Task<> ShowPopupChangePvPServer() {
    return OpenLayer<PopupChangePvPServer>(ShowLayerData::NormalPopup(LayerType::PopupChangePvPServer),
                                           [](PopupChangePvPServer& layer) { layer.SetupData(); }, {});
}

/// Holding the way into the PvP menu opens the popup.
class ChangePvPServerSlot : public Component {
public:
    DESCRIBED(ChangePvPServerSlot);

private:
    void WhenCreated() override {
        menu::ShowPopupChangePvPServer.Set([] { tools::ShowPopupChangePvPServer(); });
    }
    void Open() { tools::ShowPopupChangePvPServer(); }
};

DESCRIBE(ChangePvPServerSlot, METHOD(Open));

}  // namespace tools
