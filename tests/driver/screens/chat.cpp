/*
 * Shows the chat with an invented conversation, alone and under the popup for one of its players.
 * The conversation is handed in through the event that the chat asks for its messages, so it has
 * to be set before the layer opens.
 */
#include "data/records/social/chat.h"

#include "menu/chat/open.h"
#include "menu/shared/players/list_button_data.h"
#include "net/store/player.h"
#include "net/store/social/friends.h"
#include "services/events/chat_events.h"
#include "services/time/server_clock.h"
#include "tests/driver/screens.h"

namespace driver {
namespace {

// One message before it gets its time and its sender's details. An emote carries its number as
// text.
struct Line {
    int Sender;  ///< 0 for the player.
    std::string Text;
    MessageType Type = MessageType::Text;
};

/// Messages of every kind, from players with names of every length.
List<Shared<ChatItemData>> Talk() {
    // Chosen to strain the layout: a long text that must wrap, 200 wide letters without a space,
    // characters that look like markup, and Arabic, which runs from right to left.
    const Line lines[] = {
        {1, "Morning everyone! Who else is stuck behind the first rocket gate?"},
        {2,
         "Everybody, once. Save your shield for the last bend, and brake before it, not in it. It gets easier with a "
         "lighter car, but then the second gate is the hard one."},
        {2, "2", MessageType::Emote},
        {0, "That worked, thank you!"},
        {0, "1", MessageType::Emote},
        {3, std::string(200, 'W')},
        {3, "I <3 <i>drifts</i> & <u>jumps"},
        {4, "مرحبا بالجميع، من يريد أن يتسابق الليلة؟"},
        {4, "ok"},
        {0, "I'm in"},
        {0, "Any map, two laps"},
    };
    // Indexed by sender. The first is empty because sender 0 takes the player's own name and
    // account.
    const char* const names[] = {"", "kaito.k", "TurboTim", "MMMMMMMMMMMMMM", "Zoë"};

    auto talk = List<Shared<ChatItemData>>::New();
    auto time = RequestResponeHandler::UtcNow().AddHours(-49.3);
    for (const auto& [sender, text, type] : lines) {
        // Five hours apart, but never in the future. The first is 44.3 hours old and the ninth
        // 4.3; the tenth would be 0.7 hours ahead, so it and the eleventh get the present time.
        time = std::min(time.AddHours(5), RequestResponeHandler::UtcNow());
        talk.Add(New<ChatItemData>({.TimeSend = time,
                                    .AccountId = sender == 0 ? DataManagerStatic::AccountID() : String(names[sender]),
                                    .NickName = sender == 0 ? DataManagerStatic::NickName() : String(names[sender]),
                                    .RegionId = sender + 1,
                                    .FrameId = sender % 4,
                                    .AvatarId = sender + 1,
                                    .Message = text,
                                    .messageType = type}));
    }
    return talk;
}

void ShowChat() {
    DataManagerStatic::SetFriendResponseDataOverride(New<GetFriendResponseData>());
    // Whatever channel is asked for, the answer is the same talk, built anew with fresh times.
    EventManager::GetChatItemDatas.Set([](const String&) { return Talk(); });
    ShowChatLayer();
}

const ScreenSet chatScreens{
    {LayerType::ChatLayer, ShowChat},
    {LayerType::PopupListButton,
     [] {
         // The popup belongs over an open chat, so that is shown first.
         ShowChat();
         ShowPopupListButton(
             {.Id = "zoe", .IsBlock = false, .PlayerName = "MMMMMMMMMMMMMM", .clickPos = FingerAt({-300, 40})});
     }},
};

}  // namespace
}  // namespace driver
