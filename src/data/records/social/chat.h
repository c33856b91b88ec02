#pragma once

#include <string>

#include "data/records/enums/social_enums.h"
#include "data/records/record.h"

namespace engine {
class NetDataReader;
class NetDataWriter;
}  // namespace engine

namespace data {

/// One chat message.
struct ChatItemData {
    DESCRIBED(ChatItemData);

    /// Sets and returns the name of the private hub, which is the same at both ends. Without both account ids it
    /// returns empty text and changes nothing.
    std::string CalculateHubnamePrivateChat();
    Shared<ChatItemData> Clone() const { return New<ChatItemData>(*this); }

    /// The packet form. The chat links themselves send the wire form.
    void Serialize(NetDataWriter& writer) const;
    void Deserialize(NetDataReader& reader);

    DateTime TimeSend{};
    String AccountId{};         ///< The sender's, as are the name and the pictures.
    String hubName{};           ///< "Room" in a lobby room.
    String receiveAccountId{};  ///< Only in a private chat.
    String NickName{};
    int RegionId{};
    int FrameId{};
    int AvatarId{};
    String Message{};  ///< The text, or an emote's id in digits.
    MessageType messageType{};
};

/// A player's presence on the social server.
struct ChatAccountData {
    DESCRIBED(ChatAccountData);

    String AccountId{};
    String NickName{};
    int RegionId{};
    int FrameId{};
    int AvatarId{};
    int RoomId{};  ///< In an invitation, the lobby room.
};

/// Asks which of these accounts are online.
struct CheckAccountsOnlineRequestData {
    DESCRIBED(CheckAccountsOnlineRequestData);

    List<String> accountIds{};
};

/// Which accounts are online.
struct CheckAccountsOnlineResponseData {
    DESCRIBED(CheckAccountsOnlineResponseData);

    Dictionary<String, bool> OnlineAccounts{};
};

/// Asks for an account's private chats.
struct GetAllPrivateChatDataRequestData {
    DESCRIBED(GetAllPrivateChatDataRequestData);

    String AccountId{};
};

/// The history of each private chat.
struct GetAllPrivateChatDataResponseData {
    DESCRIBED(GetAllPrivateChatDataResponseData);

    Dictionary<String, List<Shared<ChatItemData>>> PrivateChatDatas{};  ///< By hub name.
};

}  // namespace data
