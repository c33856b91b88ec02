// Feeds the records of the matchmaking, social and race links arbitrary bytes; the first chooses the record.

#include "data/packets/social_packets.h"
#include "data/records/matchmaking/lobby.h"
#include "data/records/social/chat.h"
#include "engine/netplay/spawn_message.h"
#include "multiplayer/match/match_messages.h"
#include "multiplayer/match/network_data.h"
#include "multiplayer/match/payloads.h"
#include "race/snapshots/snapshot_records.h"

namespace {

using engine::NetDataReader;
using engine::NetDataWriter;

/// What was accepted can be written, and that can be read again.
template <class T>
void Read(NetDataReader& reader) {
    T record;
    // A record that is refused throws here, so the lines below see only accepted ones.
    reader.Read(record);
    NetDataWriter writer;
    writer.Put(record);
    NetDataReader(writer.Data()).Read(record);
}

// Actions go through NetworkDataSerialization instead of the reader's own Read, so they need a
// function of their own with the same signature. What was accepted is written once more, but not
// read again.
void ReadAction(NetDataReader& reader) {
    const auto record = multiplayer::NetworkDataSerialization::ReadData(reader);
    NetDataWriter writer;
    multiplayer::NetworkDataSerialization::WriteData(writer, *record);
}

// The position is the number that the first byte chooses, so reordering changes what saved inputs
// mean. Of the 14 readers, byte 13 chooses the last, ReadAction, and byte 14 the first again.
constexpr void (*Readers[])(NetDataReader&) = {
    Read<data::Lobby>,
    Read<data::Client>,
    Read<data::Bot>,
    Read<data::LobbyData>,
    Read<data::ConnectionInfo>,
    Read<data::RankSettingInfo>,
    Read<data::ChatItemData>,
    Read<engine::SpawnMessage>,
    Read<multiplayer::RequestSyncMessage>,
    Read<multiplayer::OnClientSetNetworkIdMessage>,
    Read<multiplayer::InputPayload>,
    Read<multiplayer::StatePayload>,
    Read<race::OilSnapshotData>,
    ReadAction,
};

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* bytes, std::size_t size) {
    // An empty input has no byte to choose a record with.
    if (size == 0) return 0;
    NetDataReader reader({bytes + 1, size - 1});
    // Has to come before the reader is handed on, since the record is read in that call.
    reader.RequireFinite();
    try {
        Readers[bytes[0] % std::size(Readers)](reader);
    } catch (const engine::FormatError&) {
    } catch (const engine::RangeError&) {
    }
    return 0;
}
