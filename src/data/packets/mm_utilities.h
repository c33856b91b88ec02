#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "data/packets/client_command.h"
#include "data/wire/protobuf_serializer.h"
#include "engine/net/net_data_reader.h"
#include "engine/net/net_data_writer.h"
#include "engine/net/packet_peer.h"

/// Frames the packets of the matchmaking and social links. A value is anything that `NetDataWriter::Put` takes.
namespace data::MM_Utilities {

/// Why the matchmaking server refuses a player whose access token it does not know: it may have been restarted.
inline constexpr std::string_view UnknownToken = "UnknownToken";

/// Writes a line to the standard output.
void Log(std::string_view message);

namespace detail {
void SendCommand(PacketPeer& peer, ClientCommand command, const NetDataWriter& packet);
void SendCoded(PacketPeer& peer, std::string_view codeName, Delivery delivery, const NetDataWriter& packet);
void LogCodeName(std::string_view codeName);
/// Throws `RangeError` when it does not fit.
std::int16_t NarrowCode(std::int64_t code);
void LogFailure();
}  // namespace detail

template <class T>
Bytes ToByteArray(const T& instance) {
    return ProtobufSerializer::Serialize(instance);
}

template <class T>
T ToInstance(std::span<const std::uint8_t> bytes) {
    return ProtobufSerializer::Deserialize<T>(bytes);
}

/// Decodes the rest of a packet. With nothing left it gives a null T, and not an empty record.
template <class T>
T GetInstance(NetDataReader& reader) {
    return reader.AvailableBytes() == 0 ? T() : ToInstance<T>(reader.GetRemainingBytes());
}

/// Sends a command to the matchmaking server, reliably and in order. Errors reach the caller.
template <class... Values>
void Send(PacketPeer& peer, ClientCommand command, const Values&... values) {
    NetDataWriter packet;
    packet.PutAll(Header::Client, command, values...);
    detail::SendCommand(peer, command, packet);
}

// The rest begin their packet with a 16-bit code. They never throw: a failure goes to `Log`, and nothing is sent.

template <DescribedEnum Code, class... Values>
std::optional<NetDataWriter> GetNetDataWriter(Code code, const Values&... values) try {
    NetDataWriter packet;
    packet.PutAll(detail::NarrowCode(static_cast<std::int64_t>(code)), values...);
    return packet;
} catch (const std::exception&) {
    detail::LogFailure();
    return std::nullopt;
}

template <DescribedEnum Code, class... Values>
void SendData(PacketPeer& peer, Code code, Delivery delivery, const Values&... values) {
    if (const auto packet = GetNetDataWriter(code, values...))
        detail::SendCoded(peer, EnumName(code), delivery, *packet);
}

/// The code, then the record's wire form.
template <DescribedEnum Code, class T>
void SendInstance(PacketPeer& peer, Code code, Delivery delivery, const T& record) try {
    detail::LogCodeName(EnumName(code));
    if (const auto packet = GetNetDataWriter(code, ToByteArray(record))) peer.Send(packet->Data(), delivery);
} catch (const std::exception&) {
    detail::LogFailure();
}

/// Whether the machine listens on the port with both TCP and UDP.
bool IsPortInUse(int port);

/// The first address of this host that contains the prefix, or else the fallback.
std::string GetLocalIp(std::string_view privatePrefix = "192.168.", std::string_view fallback = "127.0.0.1");

}  // namespace data::MM_Utilities

/// The wire form, where null and no bytes stand for each other.
namespace data::ProtoBufHelper {

template <class T>
Bytes SerializeProtoBuf(const Shared<T>& record) {
    return record ? ProtobufSerializer::Serialize(record) : Bytes();
}

template <class T>
T DeserializeProtoBuf(const Shared<Bytes>& bytes) {
    return ProtobufSerializer::Deserialize<T>(bytes ? std::span(*bytes) : std::span<std::uint8_t>());
}

}  // namespace data::ProtoBufHelper
