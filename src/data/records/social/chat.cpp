/*
 * Numbers the chat records for the wire and gives ChatItemData a second, hand-written packet form.
 * Both ends of a private chat reach the same hub because its name joins their ids in an order that
 * doesn't depend on who sends. Serialize and Deserialize must list the same fields in the same
 * order.
 */
#include "data/records/social/chat.h"

#include <algorithm>
#include <cctype>
#include <utility>

#include "data/wire/describe_record.h"
#include "engine/net/net_data_reader.h"

namespace data {

DESCRIBE(ChatItemData, WIRE(1, TimeSend), WIRE(2, AccountId), WIRE(3, hubName), WIRE(4, receiveAccountId),
         WIRE(5, NickName), WIRE(6, RegionId), WIRE(7, FrameId), WIRE(8, AvatarId), WIRE(9, Message),
         WIRE(10, messageType));
DESCRIBE(ChatAccountData, WIRE(1, AccountId), WIRE(2, NickName), WIRE(3, RegionId), WIRE(4, FrameId), WIRE(5, AvatarId),
         WIRE(6, RoomId));
DESCRIBE(CheckAccountsOnlineRequestData, WIRE(1, accountIds));
DESCRIBE(CheckAccountsOnlineResponseData, WIRE(1, OnlineAccounts));
DESCRIBE(GetAllPrivateChatDataRequestData, WIRE(1, AccountId));
DESCRIBE(GetAllPrivateChatDataResponseData, WIRE(1, PrivateChatDatas));

namespace {

// A packet's date-time has its kind in the top two bits. Every time in a chat is UTC.
constexpr std::int64_t UtcKind = std::int64_t{1} << 62;
constexpr std::int64_t TicksMask = UtcKind - 1;

/// Dictionary order, as every peer sorts account ids: case only breaks a tie, lower case first.
bool SortsBefore(const std::string& a, const std::string& b) {
    // Other characters sort before letters and digits, so "a_b" comes before "ab". The parameter
    // is unsigned because the cctype functions are undefined for most negative values.
    const auto folded = [](unsigned char c) { return std::pair(std::isalnum(c) != 0, std::tolower(c)); };
    // Lower case has the higher ASCII codes, so > puts "abc" before "Abc". Identical ids give
    // false, as a strict order needs.
    if (std::ranges::equal(a, b, {}, folded, folded)) return a > b;
    return std::ranges::lexicographical_compare(a, b, {}, folded, folded);
}

}  // namespace

// Sender "bob" and receiver "Al" give "Al_bob", and so does the reply, where the two are swapped.
std::string ChatItemData::CalculateHubnamePrivateChat() {
    if (AccountId.IsNullOrEmpty() || receiveAccountId.IsNullOrEmpty()) return "";

    const auto& [first, second] = std::minmax(AccountId.Str(), receiveAccountId.Str(), SortsBefore);
    hubName = first + "_" + second;
    return hubName;
}

void ChatItemData::Serialize(NetDataWriter& writer) const {
    writer.PutAll(TimeSend.Ticks() | UtcKind, AccountId, hubName, receiveAccountId, NickName, RegionId, FrameId,
                  AvatarId, Message, static_cast<std::uint8_t>(messageType));
}

void ChatItemData::Deserialize(NetDataReader& reader) {
    // The kind bits are dropped without any conversion, so the ticks are taken as they stand.
    TimeSend = DateTime::FromTicks(reader.Get<std::int64_t>() & TicksMask);
    reader.ReadAll(AccountId, hubName, receiveAccountId, NickName, RegionId, FrameId, AvatarId, Message);
    messageType = static_cast<MessageType>(reader.Get<std::uint8_t>());
}

}  // namespace data
