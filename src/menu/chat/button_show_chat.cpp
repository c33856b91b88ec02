/*
 * Logs a tap on the chat button, then opens the chat layer with the button's own panel types,
 * unless the lock or a missing connection stops it.
 */
#include "menu/chat/button_show_chat.h"

#include "engine/core/describe.h"
#include "menu/shared/locks/lock_tab.h"
#include "services/analytics/analytics.h"
#include "ui/popups/no_internet.h"

namespace menu {

DESCRIBE_ENUM(ChatPanelType, World, Country, Room, Private);
DESCRIBE(ButtonShowChat, FIELD(chatPanelTypes), FIELD(fakeOpenChat), METHOD(OnMoreButtonClick));

void ButtonShowChat::OnMoreButtonClick() {
    FirebaseManager::UILogEvent("ui_mainmenu", "ui_mainmenu_chat");
    // With `fakeOpenChat` set, the short circuit skips the lock query too.
    if (!fakeOpenChat && LockTab::TellIfLocked(LockTab::Tab::Chat)) return;
    if (!NoInternetHelper::CheckNoInternet())
        ShowChatLayer({.ChatPanelTypes = List<ChatPanelType>::From(chatPanelTypes)});
}

}  // namespace menu
