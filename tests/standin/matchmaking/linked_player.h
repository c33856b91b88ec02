/*
 * Plays a client of the matchmaking server in tests. Connect sends a greeting with the player's
 * Token over a new link, Do sends commands, and Listen sorts what arrives by its code, from where
 * Heard reads it. Nothing arrives unless Listen is called again and again, and the Token has to be
 * set before Connect.
 */
#pragma once

#include <map>
#include <optional>
#include <string>

#include "data/config/config_store.h"
#include "data/packets/client_remote.h"
#include "data/packets/mm_utilities.h"
#include "data/records/matchmaking/participant.h"
#include "engine/net/link.h"
#include "standin/layer.h"

namespace standin {

/// One player's end of the link, with what has come over it.
class LinkedPlayer {
public:
    std::string AccountId;
    std::string Token;

    void Connect(int port, const String& version = ConfigData::GetPVPDataVersion(), const NetProfileData& profile = {},
                 const NetVehicleInfo& car = {}) {
        Client claimed("anyone");
        claimed.ChangeProfile(New<NetProfileData>(profile));
        claimed.ChangeCar(New<NetVehicleInfo>(car));
        NetDataWriter greeting;
        greeting.PutAll(Header::Client, version, claimed, String(Token));
        // Replaces a link that is still open, so a second Connect plays a device that comes back
        // without having called Disconnect. What was heard before is kept.
        _link.emplace();
        _server = _link->Connect("127.0.0.1", port, greeting.Data());
    }
    void Disconnect() { _link.reset(); }

    template <class... Values>
    void Do(ClientCommand command, const Values&... values) {
        MM_Utilities::Send(*_server, command, values...);
    }

    void Listen() {
        if (_link) _link->Service();
        while (const auto event = _link ? _link->Poll() : std::nullopt) {
            // A later packet with the same code overwrites the earlier one.
            if (event->Type == LinkEvent::Received) _heard[static_cast<ClientRemote>(event->Data.at(1))] = event->Data;
            if (event->Type == LinkEvent::Disconnected) Farewell = event->Text;
        }
    }
    bool HasHeard(ClientRemote code) const { return _heard.contains(code); }
    /// What came after the last message with that code.
    NetDataReader Heard(ClientRemote code) {
        if (!HasHeard(code)) throw KeyError("Nothing came with code " + EnumName(code));
        NetDataReader reader(_heard.at(code));
        // The code is the second byte, so the values begin after two. Each call reads from the
        // start again; to read several values in turn, keep one reader.
        reader.GetBytes(2);
        return reader;
    }
    void Forget() { _heard.clear(); }

    int Id() { return Heard(ClientRemote::Init).Get<Shared<Client>>()->Id; }

    std::string Farewell;  ///< What the server said when it ended the connection.

private:
    std::optional<engine::Link> _link;
    Shared<LinkPeer> _server;
    std::map<ClientRemote, Bytes> _heard;  ///< The latest packet of each kind.
};

}  // namespace standin
