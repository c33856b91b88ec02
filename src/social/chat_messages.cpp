/*
 * Carries chat between the screens' slots and the social link. A sent message is not shown at
 * once: it waits in `_unheard` until the server sends it back, and then enters `_chatDatas`
 * through `Accept` like anybody else's. When the link returns, the histories of the public hubs
 * are requested again, and `RepeatLost` compares them with `_unheard` to send what never arrived.
 * Private histories come on request through `GetListPrivateChat` and are held apart in
 * `_privateChats`.
 */
#include "social/chat_messages.h"

#include <algorithm>

#include "data/packets/social_packets.h"
#include "engine/core/describe.h"
#include "engine/text/strings.h"
#include "net/store/player.h"
#include "net/store/social/friends.h"
#include "services/events/chat_events.h"
#include "services/events/friend_events.h"
#include "services/events/player_events.h"
#include "services/time/server_clock.h"
#include "social/chat_filter.h"

namespace social {
namespace {

/// Names of public hubs are shorter.
constexpr std::size_t MinPrivateHubLength = 20;

// Goes by the length in bytes: 19 is still public, 20 is private. An empty name does not count as
// public.
bool IsPublic(const String& hubName) {
    return !hubName.IsNullOrEmpty() && hubName.Str().size() < MinPrivateHubLength;
}

// In a public hub everybody is welcome but barred players; in a private one, only the player and
// accepted friends. The ids are taken by value because the coroutine may outlive the caller's
// arguments.
Task<bool> IsWelcome(String hubName, String senderId) {
    if (IsPublic(hubName)) co_return !(co_await DataManagerStatic::GetBarredIDs()).Contains(senderId);
    if (senderId == DataManagerStatic::AccountID()) co_return true;
    co_return (co_await DataManagerStatic::GetFriendIDs(FriendStatus::Accept)).Contains(senderId);
}

// Compares whole parts between underscores, so "12_34" has the user "12" but not "1", which a
// search for a substring would find.
bool HasUserInHubName(const String& hubName, const String& accountId) {
    const auto accountIds = Strings::Split(hubName.Str(), "_");
    return std::ranges::find(accountIds, accountId.Str()) != accountIds.end();
}

// The text is censored here, before sending, so the copy kept in `_unheard` is the same text that
// the server gets and `IsSameLine` can recognize it later.
Shared<ChatItemData> GetCreateChatItemData(const String& message, const String& hubName, const String& receiver,
                                           MessageType type) {
    return New<ChatItemData>({.AccountId = DataManagerStatic::AccountID(),
                              .hubName = hubName,
                              .receiveAccountId = receiver,
                              .NickName = DataManagerStatic::NickName(),
                              .RegionId = DataManagerStatic::PlayerRegionId(),
                              .FrameId = DataManagerStatic::FrameBorderID(),
                              .AvatarId = DataManagerStatic::AvatarId(),
                              .Message = ChatFilter::CensorBannedWords(message),
                              .messageType = type});
}

// Messages are matched by author, text and hub. Equal lines that a player writes twice in one hub
// are therefore told apart only by time or order.
bool IsSameLine(const ChatItemData& one, const ChatItemData& other) {
    return one.AccountId == other.AccountId && one.Message == other.Message && one.hubName == other.hubName;
}

}  // namespace

DESCRIBE(ChatMessages, FIELD(_link));

template <class Value>
auto ChatMessages::Rewriting(Value ChatItemData::* field) {
    // Changes the shared message objects in place, in all hubs of `_chatDatas`, so whoever already
    // holds one of them sees the new value too.
    return Bind(this, [this, field](const String& accountId, const Value& value) {
        for (const auto& [hubName, messages] : _chatDatas) {
            for (const auto& message : messages) {
                if (message->AccountId == accountId) (*message).*field = value;
            }
        }
    });
}

void ChatMessages::WhenCreated() {
    using enum LiteNetServerInOutType;
    _link->OnConnected += Bind(this, &ChatMessages::RequestListChatOnServer);
    _link->OnDisconnected += Bind(this, [this] {
        // Their replies cannot come any more, so those who wait get an absent one without sitting
        // out the whole patience.
        _privateChatReplies.Abandon();
        // `OnConnected` is also raised when packets were missed but the link stayed up. No mark is
        // set in that case, so the history that follows makes nothing be sent twice.
        for (auto& each : _unheard) each.MayBeLost = true;
    });
    _link->On(SendListChatToClient, Bind(this, &ChatMessages::OnGetListChatData));
    _link->On(SendNewChatToClient, Bind(this, &ChatMessages::OnReviceNewChat));
    _link->On(SendListPrivateChatToClient, Bind(this, &ChatMessages::OnGetListPrivateChatData));

    EventManager::GetChatItemDatas.Set(Bind(this, &ChatMessages::GetChatItemDatas));
    EventManager::SendGlobalMessage.Set(Bind(this, &ChatMessages::SendGlobalMessage));
    EventManager::SendCountryMessage.Set(Bind(this, &ChatMessages::SendCountryMessage));
    EventManager::SendPrivateMessage.Set(Bind(this, &ChatMessages::SendPrivateMessage));
    EventManager::GetListPrivateChat.Set(Bind(this, &ChatMessages::GetListPrivateChat));
    EventManager::UpdateSingleFriendStatus += Bind(this, &ChatMessages::WhenRelationChanged);
    EventManager::OnOtherNickNameChange += Rewriting(&ChatItemData::NickName);
    EventManager::OnOtherRegionChange += Rewriting(&ChatItemData::RegionId);
    EventManager::OnOtherAvatarChange += Rewriting(&ChatItemData::AvatarId);
    EventManager::OnOtherBorderChange += Rewriting(&ChatItemData::FrameId);
}

// Both hubs are asked for in one string, divided by ";". Each packet that `OnGetListChatData`
// reads is about one hub.
void ChatMessages::RequestListChatOnServer() const {
    const auto country = SocialPackets::CountryHub(DataManagerStatic::PlayerRegionId());
    _link->Send(LiteNetClientInOutType::SendRequestListChatFromServer,
                fmt::format("{};{}", SocialPackets::WorldHub, country));
}

// For an unknown hub this is a new list that is not put into `_chatDatas`; what is added to it
// would be lost. `Accept` therefore adds through `GetOrAdd`.
ChatMessages::Messages ChatMessages::GetChatItemDatas(const String& hubName) const {
    return _chatDatas.GetOrDefault(hubName, Messages::New());
}

bool ChatMessages::SendGlobalMessage(const String& message, MessageType type) {
    return SendPublic(SocialPackets::WorldHub, message, type);
}

bool ChatMessages::SendCountryMessage(const String& message, MessageType type) {
    return SendPublic(SocialPackets::CountryHub(DataManagerStatic::PlayerRegionId()), message, type);
}

bool ChatMessages::SendPublic(const String& hubName, const String& message, MessageType type) {
    if (message.IsNullOrEmpty() || !Send(GetCreateChatItemData(message, hubName, {}, type))) return false;
    // Reached only when the message has been handed to the link.
    DataManagerStatic::SendMessageChatLayer();
    return true;
}

bool ChatMessages::SendPrivateMessage(const String& receiver, const String& message, MessageType type) {
    if (message.IsNullOrEmpty() || receiver.IsNullOrEmpty() || !DataManagerStatic::PlayerData()) return false;
    const auto item = GetCreateChatItemData(message, {}, receiver, type);
    // The hub name was left empty above. It has to be there before `Send`, which puts it at the
    // head of the packet, and for the later comparison with the echo.
    item->CalculateHubnamePrivateChat();
    return Send(item);
}

bool ChatMessages::Send(const Shared<ChatItemData>& message) {
    if (!ChatLiteNetLibManager::IsConnectedServer()) return false;
    _link->Send(LiteNetClientInOutType::SendNewChatToServer, message->hubName, SocialPackets::Sized(message));
    // A repeated message comes through here as well and gets a new time and a clear mark, so it
    // can be repeated again if the link dies once more.
    _unheard.push_back({message, RequestResponeHandler::UtcNow()});
    return true;
}

void ChatMessages::RepeatLost(const String& hubName, const Messages& history) {
    constexpr double SecondsToRepeat = 60;  // Later, nobody would know what it is about.
    const auto earliest = RequestResponeHandler::UtcNow().AddSeconds(-SecondsToRepeat);
    // Outdated messages are forgotten whatever their hub.
    std::erase_if(_unheard, [&](const auto& each) { return each.SentAt < earliest; });
    // Goes through a copy, because both the erasing and `Send` below change `_unheard`.
    for (const auto& [message, sentAt, mayBeLost] : std::vector(_unheard)) {
        if (!mayBeLost || message->hubName != hubName) continue;
        // Taken out in either case: it has arrived, or `Send` enters it anew.
        std::erase_if(_unheard, [&](const auto& each) { return each.Message == message; });
        // The second of tolerance allows for clocks that differ a little. For a line sent at
        // 12:00:10, an equal one of 12:00:09.5 counts as its arrival, but one of 12:00:05 is an
        // earlier message with the same words.
        const bool hasArrived = history.Any(
            [&](const auto& known) { return IsSameLine(*known, *message) && known->TimeSend > sentAt.AddSeconds(-1); });
        if (!hasArrived) Send(message);
    }
}

void ChatMessages::OnGetListChatData(NetDataReader& packet) {
    const auto hubName = packet.Get<String>();
    const auto messages = SocialPackets::ReadSized<Messages>(packet);
    RepeatLost(hubName, messages);
    KeepHistory(hubName, messages);
}

Task<> ChatMessages::KeepHistory(String hubName, Messages messages) {
    const auto barred = co_await DataManagerStatic::GetBarredIDs();
    if (!IsAlive()) co_return;
    // This is a new list, so one obtained earlier from `GetChatItemDatas` is no longer the held
    // one. The event lets its readers fetch again.
    _chatDatas.Set(hubName, messages.Where([&](const auto& message) { return !barred.Contains(message->AccountId); }));
    EventManager::OnReceivedChatHistory.Raise(hubName);
}

void ChatMessages::WhenRelationChanged(const String&, FriendStatus status) {
    if (status == FriendStatus::None) RequestListChatOnServer();
}

void ChatMessages::OnReviceNewChat(NetDataReader& packet) {
    const auto hubName = packet.Get<String>();
    const auto message = SocialPackets::ReadSized<Shared<ChatItemData>>(packet);
    // Finds the oldest waiting message with these words, so two equal lines are ticked off one by
    // one as their echoes come.
    const auto own =
        std::ranges::find_if(_unheard, [&](const auto& each) { return IsSameLine(*each.Message, *message); });
    if (own != _unheard.end()) _unheard.erase(own);
    Accept(hubName, message);
}

Task<> ChatMessages::Accept(String hubName, Shared<ChatItemData> message) {
    try {
        if (!co_await IsWelcome(hubName, message->AccountId)) co_return;
    } catch (const Error&) {
        // An error while looking up the sender does not stop the message: the steps below still
        // run.
        Log::Info("Chat data received not right somehow!");
    }
    if (!IsAlive()) co_return;
    // Must come before the message is added, or it would be compared with itself and show no
    // change.
    CheckChatDataChangeAndSendEvent(GetChatItemDatas(hubName), *message);
    EventManager::OnReceivedMessage.Raise(hubName, message);
    // Added after the event, so a listener that reads the held list during the event does not find
    // the message there yet.
    _chatDatas.GetOrAdd(hubName).Add(message);
}

// Compares with the sender's latest held message. If that one says "Ann" and the new one "Bo",
// `OnOtherNickNameChange` is raised, and the handler from `Rewriting` corrects the older messages.
// With none held from this sender there is nothing to compare.
void ChatMessages::CheckChatDataChangeAndSendEvent(const Messages& held, const ChatItemData& news) {
    const auto known = held.FindLast([&](const auto& message) { return message->AccountId == news.AccountId; });
    if (!known) return;
    const auto tellIfNew = [&](const auto& change, auto field) {
        if ((*known).*field != news.*field) change.Raise(news.AccountId, news.*field);
    };
    tellIfNew(EventManager::OnOtherNickNameChange, &ChatItemData::NickName);
    tellIfNew(EventManager::OnOtherRegionChange, &ChatItemData::RegionId);
    tellIfNew(EventManager::OnOtherAvatarChange, &ChatItemData::AvatarId);
    tellIfNew(EventManager::OnOtherBorderChange, &ChatItemData::FrameId);
}

Task<ChatMessages::PrivateChats> ChatMessages::GetListPrivateChat(String accountId) {
    if (!ChatLiteNetLibManager::IsConnectedServer()) co_return nullptr;
    // Until the new reply is in, `ConcatenateHubNames` gives an empty string instead of relying on
    // the old one.
    _privateChats = nullptr;
    _link->Send(LiteNetClientInOutType::SendRequestListPrivateChatFromServer,
                SocialPackets::Sized(New<GetAllPrivateChatDataRequestData>({accountId})));
    const auto reply = co_await _privateChatReplies.Next();
    const auto friends = co_await DataManagerStatic::GetFriendIDs(FriendStatus::Accept);
    // No reply in time, a lost link and an unknown list of friends all end in an absent result.
    if (!reply || friends.IsNull()) co_return nullptr;

    auto chats = Dictionary<String, Messages>::New();
    // Goes by friends and not by the reply's hubs: a lost message may have been the first to that
    // friend, and then the reply has no such hub.
    for (const auto& friendId : friends) {
        const auto hubName =
            ChatItemData{.AccountId = accountId, .receiveAccountId = friendId}.CalculateHubnamePrivateChat();
        RepeatLost(hubName, reply->PrivateChatDatas.GetOrDefault(hubName));
    }
    for (const auto& [hubName, messages] : reply->PrivateChatDatas) {
        if (friends.Contains(SocialPackets::OtherInPrivateHub(hubName, accountId))) chats.Add(hubName, messages);
    }
    reply->PrivateChatDatas = chats;
    co_return _privateChats = reply;
}

void ChatMessages::OnGetListPrivateChatData(NetDataReader& packet) {
    // A packet that reads as null answers nobody: `Deliver` leaves the requests waiting until one
    // fits or their patience ends.
    _privateChatReplies.Deliver(SocialPackets::ReadSizedOrNull<GetAllPrivateChatDataResponseData>(packet));
}

String ChatMessages::ConcatenateHubNames() const {
    if (!_privateChats) return "";

    // Joins the hubs heard from during this visit with those of the last reply, then keeps the
    // ones that name the player, which leaves out the world and country hubs.
    auto hubNames = _chatDatas.Keys();
    hubNames.AddRange(_privateChats->PrivateChatDatas.Keys());
    return Strings::Join("|", hubNames.Where([me = DataManagerStatic::AccountID()](const auto& hubName) {
        return HasUserInHubName(hubName, me);
    }));
}

}  // namespace social
