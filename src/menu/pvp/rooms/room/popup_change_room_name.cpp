/*
 * Gives a room another name, in a popup over the room or in a layer of its own; both end in
 * OnChangeLobbyRoomName with the trimmed text. The popup has to be opened through
 * BeginEditRoomName, which keeps the old name that ApplyRoomName later compares with. The layer
 * passes on whatever was typed, without those comparisons.
 */
#include "menu/pvp/rooms/room/popup_change_room_name.h"

#include "common/text/ui_text_content.h"
#include "engine/core/describe.h"
#include "engine/text/strings.h"
#include "menu/pvp/events.h"
#include "ui/layers/open_layer.h"
#include "ui/popups/popup_feedback.h"

namespace menu {

DESCRIBE(PopupChangeRoomName, FIELD(inputRoomNameField), FIELD(textCount), FIELD(longestName), METHOD(ApplyRoomName),
         METHOD(ShowLength), METHOD(Hide));
DESCRIBE(LobbyRoomChangeNameLayer, FIELD(_nameInputField), METHOD(ChangeName));

void PopupChangeRoomName::BeginEditRoomName(const String& oldName) {
    _oldRoomName = oldName.Str();
    GetObject()->SetActive(true);
    inputRoomNameField->SetCharacterLimit(longestName);
    inputRoomNameField->SetText(_oldRoomName);
    inputRoomNameField->Select();
    ShowLength(_oldRoomName);
}

// With longestName at 20, the text "abcde" shows as 5/20.
void PopupChangeRoomName::ShowLength(const std::string& text) {
    textCount->SetText(fmt::format("{}/{}", Strings::Length(text), longestName));
}

void PopupChangeRoomName::ApplyRoomName() {
    // Trimmed before the checks, so spaces alone count as blank, and "Room" with a space typed
    // after it counts as unchanged.
    const auto name = Strings::Trim(inputRoomNameField->GetText());
    if (name.empty()) return PopupFeedbackHelper::ShowPopupFeedback(UITextContent::GetI2("ui_changeroomname_blank"));
    if (name == _oldRoomName)
        return PopupFeedbackHelper::ShowPopupFeedback(UITextContent::GetI2("ui_changeroomname_notchange"));

    EventManager::OnChangeLobbyRoomName.CallIfSet(name);
    ShowPopupFeedback(UITextContent::GetI2("ui_changeroomname_successful"));
    Hide();
}

void LobbyRoomChangeNameLayer::ChangeName() {
    EventManager::OnChangeLobbyRoomName.CallIfSet(Strings::Trim(_nameInputField->GetText()));
    CloseLayer(LayerType::LobbyRoomChangeNameLayer);
}

}  // namespace menu
