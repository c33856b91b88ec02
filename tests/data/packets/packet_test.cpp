/*
 * Checks the exact bytes of packets and how damaged or empty input is read. A recording peer takes
 * the place of the network, so that what was sent can be compared or handed to a reader. Numbers
 * travel low byte first, and a text's two-byte prefix holds its length plus one, with 0 for an
 * empty text.
 */
#include <gtest/gtest.h>
#include <netinet/in.h>
#include <unistd.h>

#include "data/packets/mm_utilities.h"
#include "data/packets/net_data_extensions.h"
#include "data/records/enums/social_enums.h"
#include "data/records/values/price.h"
#include "tests/data/wire/hex.h"

namespace data {
namespace {

struct RecordingPeer : PacketPeer {
    void Send(std::span<const std::uint8_t> packet, Delivery delivery) override {
        // The span just borrows the sender's bytes, so they are copied to outlast the call.
        Packets.emplace_back(packet.begin(), packet.end());
        LastDelivery = delivery;
    }
    std::string EndPoint() const override { return "127.0.0.1:9050"; }

    std::vector<Bytes> Packets;
    Delivery LastDelivery = Delivery::Unreliable;
};

TEST(Packets, ACommandCarriesEachValueInItsOwnWidth) {
    RecordingPeer peer;
    MM_Utilities::Send(peer, ClientCommand::JoinRoom, -2, nullptr, "é", String(), true, std::int16_t{1}, 1.5f,
                       List<int>{7}, Hex("AA BB"));
    // After the two leading bytes come -2 in four bytes, nothing at all for the nullptr, "é" as 03
    // 00 and its two bytes, and 00 00 for the empty text. The list has a two-byte count, while the
    // raw bytes at the end have none.
    EXPECT_EQ(peer.Packets.at(0),
              Hex("02 03 FE FF FF FF 03 00 C3 A9 00 00 01 01 00 00 00 C0 3F 01 00 07 00 00 00 AA BB"));
    EXPECT_EQ(peer.LastDelivery, Delivery::ReliableOrdered);
}

TEST(Packets, ATypedMessageIsItsCodeAndTheWireForm) {
    RecordingPeer peer;
    constexpr auto code = LiteNetClientInOutType::SendNewChatToServer;
    MM_Utilities::SendInstance(peer, code, Delivery::ReliableUnordered, New<Price>({.Gold = 3}));
    MM_Utilities::SendInstance(peer, code, Delivery::ReliableUnordered, Shared<Price>());
    MM_Utilities::SendData(peer, MessageType{40'000}, Delivery::ReliableUnordered, 1);
    // One packet from three calls: neither the null record nor the code 40,000, too large for a
    // signed 16-bit number, is sent.
    ASSERT_EQ(peer.Packets, std::vector<Bytes>{Hex("02 00 10 03")});

    NetDataReader reader(peer.Packets[0]);
    EXPECT_EQ(reader.Get<LiteNetClientInOutType>(), code);
    EXPECT_EQ(MM_Utilities::GetInstance<Shared<Price>>(reader)->Gold, 3);
    // The reader is at its end by now, which gives null instead of an error.
    EXPECT_FALSE(MM_Utilities::GetInstance<Shared<Price>>(reader));
}

TEST(Packets, TextHasALongestLength) {
    NetDataWriter writer;
    // 65,534 is the longest text whose length plus one fits the prefix. One more is written as an
    // empty text without its characters, and beyond that the writer throws.
    writer.PutAll(std::string(65'534, 'a'), std::string(65'535, 'b'));
    EXPECT_THROW(writer.Put(std::string(65'536, 'c')), RangeError);

    NetDataReader reader(writer.Data());
    EXPECT_EQ(reader.Get<std::string>().size(), 65'534U);
    EXPECT_EQ(reader.Get<std::string>(), "");
    EXPECT_EQ(reader.AvailableBytes(), 0U);
}

TEST(Packets, ACountOrLengthBeyondThePacketIsRefused) {
    // In turn: a count with all bits set, a huge count with almost nothing behind it, a text of
    // four bytes with one present, and a count cut short.
    for (const auto* wire : {"FF FF FF FF", "FF FF FF 7F 00 00", "01 00 00 00 05 00 61", "01 00"}) {
        const auto packet = Hex(wire);
        NetDataReader reader(packet);
        EXPECT_THROW(NetDataExtensions::GetStringArray(reader), FormatError) << wire;
    }
}

TEST(Packets, NoRecordAndNoBytesStandForEachOther) {
    EXPECT_EQ(ProtoBufHelper::SerializeProtoBuf(Shared<Price>()), Bytes());
    // Null bytes give a record with default values, not a null record.
    EXPECT_EQ(ProtoBufHelper::DeserializeProtoBuf<Shared<Price>>(nullptr)->Gold, 0);

    const auto bytes = New<Bytes>(ProtoBufHelper::SerializeProtoBuf(New<Price>({.Gold = 3})));
    EXPECT_EQ(ProtoBufHelper::DeserializeProtoBuf<Shared<Price>>(bytes)->Gold, 3);
}

TEST(Packets, APortIsInUseOnlyWithBothKindsOfListener) {
    sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    auto* const generic = reinterpret_cast<sockaddr*>(&address);
    socklen_t size = sizeof address;
    const int tcp = socket(AF_INET, SOCK_STREAM, 0);
    // The port is left at zero, so the system picks a free one. getsockname writes it back into
    // the address, which the UDP socket below then reuses.
    ASSERT_TRUE(bind(tcp, generic, size) == 0 && listen(tcp, 1) == 0 && getsockname(tcp, generic, &size) == 0);
    const int port = ntohs(address.sin_port);

    const int udp = socket(AF_INET, SOCK_DGRAM, 0);
    const bool isOurs = bind(udp, generic, size) == 0;  // If not, another process has bound it, which serves too.
    EXPECT_TRUE(MM_Utilities::IsPortInUse(port));
    close(udp);
    // With UDP closed, the TCP listener alone doesn't count. If another process holds the UDP
    // port, this can't be checked and is skipped.
    EXPECT_FALSE(isOurs && MM_Utilities::IsPortInUse(port));
    close(tcp);
}

TEST(Packets, AHostWithoutThePrefixGivesTheFallbackAddress) {
    EXPECT_EQ(MM_Utilities::GetLocalIp("no such prefix", "10.0.0.1"), "10.0.0.1");
}

}  // namespace
}  // namespace data
