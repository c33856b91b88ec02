/*
 * Checks that a private chat's hub name doesn't depend on who asks, and that a message survives
 * its packet.
 */
#include "data/records/social/chat.h"

#include <array>

#include <gtest/gtest.h>

#include "engine/net/net_data_reader.h"

namespace data {
namespace {

TEST(ChatItem, BothEndsNameAPrivateHubAlike) {
    // Order ignores case, so "a" precedes "B"; on a tie the small letter goes first, and digits
    // precede letters. A missing party gives no name.
    const std::array<const char*, 3> cases[] = {
        {"b", "a", "a_b"}, {"B", "a", "a_B"}, {"A", "a", "a_A"}, {"a", "9", "9_a"}, {"a", "", ""}};
    for (const auto& [one, other, hub] : cases) {
        EXPECT_EQ((ChatItemData{.AccountId = one, .receiveAccountId = other}.CalculateHubnamePrivateChat()), hub);
        EXPECT_EQ((ChatItemData{.AccountId = other, .receiveAccountId = one}.CalculateHubnamePrivateChat()), hub);
    }
}

TEST(ChatItem, APacketMarksItsTimeAsUtc) {
    const ChatItemData sent{.TimeSend = {2024, 5, 6, 7}, .Message = "12", .messageType = MessageType::Emote};
    NetDataWriter writer;
    writer.Put(sent);
    // The time leads the packet as eight bytes, low byte first. The top two bits of the last hold
    // its kind, and 1 is UTC.
    EXPECT_EQ(writer.Data().at(7) >> 6, 1);

    const auto read = NetDataReader(writer.Data()).Get<ChatItemData>();
    EXPECT_EQ(read.TimeSend, sent.TimeSend);
    EXPECT_EQ(read.Message, "12");
    EXPECT_EQ(read.messageType, MessageType::Emote);
}

}  // namespace
}  // namespace data
