#pragma once

#include <functional>
#include <map>
#include <string>

#include "data/records/social/chat.h"
#include "engine/net/link.h"
#include "standin/account.h"
#include "standin/social/speech.h"

namespace standin {

/// A player who is connected.
struct Member {
    const std::string& Id() const { return Card->AccountId.Str(); }

    Shared<LinkPeer> Peer;
    Shared<ChatAccountData> Card;  ///< What the others see of the player.
    Pace Speech = SpeechPace();
    Pace Reading{10, 5};  ///< Of old messages, which are long.
    Pace Searching{10, 5};
    Pace Inviting{50, 60};             ///< Each invited player counts.
    std::map<std::string, Pace> News;  ///< Of each other player, by account.

    /// Whether this player is to be told what that one has done. So nobody can ask for friendship and withdraw it
    /// without end.
    bool HearsOf(const std::string& otherId) { return News.try_emplace(otherId, 10, 300).first->second.Allows(); }
};

/// Everyone who is connected to the social server, each account once.
class Members {
public:
    static Shared<ChatAccountData> CardOf(const Account& account);

    /// An earlier connection of the same account ends.
    void Join(const Shared<LinkPeer>& peer, const Account& account);
    void Leave(const LinkPeer& peer);

    // Absent for one who is not connected.
    Shared<Member> Of(const LinkPeer& peer) const;
    Shared<Member> Of(const String& accountId) const;

    void Send(const String& accountId, const Bytes& packet) const;
    void SendToAll(const Bytes& packet, const std::function<bool(const Member&)>& isMeant) const;

    /// No more than that many, in no lasting order.
    List<Shared<ChatAccountData>> Some(int most, const std::function<bool(const Member&)>& isMeant) const;

private:
    std::map<std::string, Shared<Member>> _members;  ///< By account id.
    std::map<int, std::string> _accounts;            ///< By the peer's id.
};

}  // namespace standin
