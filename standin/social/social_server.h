#pragma once

#include <set>

#include "data/records/enums/social_enums.h"
#include "engine/net/net_data_reader.h"
#include "standin/link_front.h"
#include "standin/server_options.h"
#include "standin/social/members.h"
#include "standin/social/speech.h"
#include "standin/tokens.h"

namespace standin {

struct MarketSale;

/// The other end of the game's social link: chat, who is online, and the notices that players send each other. It takes
/// a player's word for nothing that the database knows better.
class SocialServer : public LinkService {
public:
    /// All three must outlive it.
    SocialServer(const ServerOptions& options, Database& database, const Tokens& tokens);

    bool Greet(const Shared<LinkPeer>& peer, const Bytes& greeting) override;
    void Receive(const Shared<LinkPeer>& peer, const Bytes& packet) override;
    void Leave(const Shared<LinkPeer>& peer) override { _members.Leave(*peer); }
    /// Tells players what the residents have bought of them, and what others have done to their friendships.
    void Update() override;

    /// Lets the invited player into the inviter's room, if there is such a room.
    std::function<bool(int roomId, const std::string& inviterId, const std::string& inviteeId)> Admits;

private:
    using Desk = void (SocialServer::*)(Member& member, NetDataReader& packet);
    static Desk DeskFor(LiteNetClientInOutType code);

    struct Invitation {
        std::string InviterId;
        std::string InviteeId;
        DateTime Time;
    };

    // Chat.
    void SendHistory(Member& member, NetDataReader& packet);
    void TakeMessage(Member& member, NetDataReader& packet);
    void SendPrivateChats(Member& member, NetDataReader& packet);

    // Who is online.
    void TellWhoIsOnline(Member& member, NetDataReader& packet);
    void ListPlayers(Member& member, NetDataReader& packet);
    void SearchPlayers(Member& member, NetDataReader& packet);
    template <class Value, Value ChatAccountData::* field, LiteNetServerInOutType notice>
    void TakeProfileChange(Member& member, NetDataReader& packet);

    // From one player to another.
    void PassFriendRequest(Member& member, NetDataReader& packet);
    void PassSale(Member& member, NetDataReader& packet);
    void TellOfSale(const MarketSale& sale) const;
    void PassMarketNews(Member& member, NetDataReader& packet);
    void SendMarketNews(Member& member, NetDataReader& packet);
    void PassVisit(Member& member, NetDataReader& packet);
    void PassInvitations(Member& member, NetDataReader& packet);
    void PassRefusal(Member& member, NetDataReader& packet);

    void TellTime(Member& member, NetDataReader& packet);

    /// Whether the member's address has told everybody little enough of late. Accounts cost nothing, and what one says
    /// to all is sent as often as there are players.
    bool MayTellAll(const Member& member);
    /// Whether the last invitation from the same player, or those of enough other strangers, have only just come.
    bool IsPestered(const Member& invitee, const Member& inviter);
    /// Whether the two are different players, neither of whom blocks the other.
    bool MayMeet(const Member& one, const Member& other);

    const ServerOptions& _options;
    Database& _database;
    const Tokens& _tokens;
    const SpeechRules _speech;
    Members _members;
    std::map<std::int64_t, Invitation> _invitations;  ///< The latest, by the number that goes along.
    std::int64_t _lastInvitation = 0;
    std::set<std::string> _owedChats;      ///< The accounts that have asked for their private chats too often just now.
    std::map<std::string, Pace> _toldAll;  ///< By address.
    Bytes _lastMarketNews;
    DateTime _nextUpdate;
    DateTime _answeredUntil = DateTime::UtcNow();  ///< Until when the residents have looked at what they are asked.
    int _knownChanges = -1;  ///< The database's, when the players were last told what is new there.
};

}  // namespace standin
