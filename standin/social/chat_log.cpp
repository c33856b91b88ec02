#include "standin/social/chat_log.h"

#include "data/wire/protobuf_serializer.h"
#include "engine/text/encoding.h"

namespace standin::ChatLog {
namespace {

/// Of what a client's link takes in one packet.
constexpr std::size_t MostHistoryBytes = 200 << 10;

/// From rows with the newest first.
Messages Read(const std::vector<SqlRow>& rows) {
    auto messages = Messages::New();
    std::size_t size = 0;
    for (const auto& row : rows) {
        if ((size += row.front().size()) > MostHistoryBytes) break;
        messages.Add(ProtobufSerializer::Deserialize<Shared<ChatItemData>>(BytesOf(row.front())));
    }
    messages.Reverse();
    return messages;
}

}  // namespace

void Add(Database& database, const ChatItemData& message) {
    const auto& hubName = message.hubName.Str();
    database.Run("INSERT INTO messages (hub, sender, receiver, message) VALUES (?, ?, NULLIF(?, ''), ?)",
                 {hubName, message.AccountId.Str(), message.receiveAccountId.Str(),
                  ProtobufSerializer::Serialize(New<ChatItemData>(message))});
    database.Run(R"(DELETE FROM messages WHERE hub = ?1 AND id <=
        (SELECT id FROM messages WHERE hub = ?1 ORDER BY id DESC LIMIT 1 OFFSET ?2))",
                 {hubName, std::int64_t{MostKept}});
}

Messages Of(Database& database, std::string_view hubName) {
    return Read(database.Run("SELECT message FROM messages WHERE hub = ? ORDER BY id DESC", {std::string(hubName)}));
}

Dictionary<String, Messages> PrivateOf(Database& database, const std::string& accountId) {
    const auto rows = database.Run(R"(SELECT message FROM messages
        WHERE receiver = ?1 OR (sender = ?1 AND receiver IS NOT NULL) ORDER BY id DESC)",
                                   {accountId});
    auto chats = Dictionary<String, Messages>::New();
    for (const auto& message : Read(rows)) chats.GetOrAdd(message->hubName).Add(message);
    return chats;
}

void Restamp(Database& database, const Account& sender) {
    for (const auto& row : database.Run("SELECT message, id FROM messages WHERE sender = ?", {sender.Id().Str()})) {
        const auto message = ProtobufSerializer::Deserialize<Shared<ChatItemData>>(BytesOf(row[0]));
        Stamp(*message, sender);
        database.Run("UPDATE messages SET message = ? WHERE id = ?", {ProtobufSerializer::Serialize(message), row[1]});
    }
}

void Stamp(ChatItemData& message, const Account& sender) {
    const auto& player = *sender.Player;
    message.AccountId = player.AccountId;
    message.NickName = player.NickName;
    message.RegionId = player.RegionID;
    message.FrameId = player.BorderId;
    message.AvatarId = player.AvatarId;
}

}  // namespace standin::ChatLog
