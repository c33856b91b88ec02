#pragma once

#include "data/packets/mm_utilities.h"
#include "engine/core/date_time.h"
#include "engine/core/log.h"

/// What the packets of the social link hold, besides plain values. Each begins with a `LiteNetClientInOutType` or a
/// `LiteNetServerInOutType`.
namespace data::SocialPackets {

/// A game's request to connect.
struct Greeting {
    void Serialize(NetDataWriter& writer) const { writer.PutAll(Key, AccessToken); }
    void Deserialize(NetDataReader& reader) { reader.ReadAll(Key, AccessToken); }

    std::string Key;  ///< Tells the social server from others on the same port.
    std::string AccessToken;
};

/// The server's reason to end a connection when the same account has made another.
inline constexpr std::string_view PlaysElsewhere = "PlaysElsewhere";

// The public hubs. `ChatItemData` works out the name of a private one.

inline constexpr std::string_view WorldHub = "Global";
std::string CountryHub(int regionId);

/// Of the two accounts in a private hub's name, the one that is not this; null when there is none.
String OtherInPrivateHub(const String& hubName, const String& accountId);

/// A record's wire form behind its length, so that other values can follow.
template <class T>
Bytes Sized(const T& record) {
    const auto bytes = MM_Utilities::ToByteArray(record);
    NetDataWriter packet;
    packet.PutAll(static_cast<std::int32_t>(bytes.size()), bytes);
    return packet.Data();
}

/// Throws `FormatError` for a length that the packet does not have.
template <class T>
T ReadSized(NetDataReader& reader) {
    return MM_Utilities::ToInstance<T>(reader.GetBytes(static_cast<std::uint32_t>(reader.Get<std::int32_t>())));
}

/// Absent for one that cannot be read.
template <class T>
Shared<T> ReadSizedOrNull(NetDataReader& reader) try {
    return ReadSized<Shared<T>>(reader);
} catch (const Error& error) {
    Log::Warning("A reply of the social server cannot be read: {}", error.what());
    return nullptr;
}

// A moment in whole and partial days since the end of 1899.

double ToDays(DateTime time);
/// Throws `RangeError` for one outside the calendar.
DateTime FromDays(double days);

}  // namespace data::SocialPackets
