#include "standin/social/members.h"

#include "data/packets/social_packets.h"
#include "engine/math/random.h"

namespace standin {

Shared<ChatAccountData> Members::CardOf(const Account& account) {
    const auto& player = *account.Player;
    return New<ChatAccountData>({.AccountId = player.AccountId,
                                 .NickName = player.NickName,
                                 .RegionId = player.RegionID,
                                 .FrameId = player.BorderId,
                                 .AvatarId = player.AvatarId});
}

void Members::Join(const Shared<LinkPeer>& peer, const Account& account) {
    const auto card = CardOf(account);
    if (const auto earlier = Of(card->AccountId)) {
        _accounts.erase(earlier->Peer->Id());
        earlier->Peer->Disconnect(SocialPackets::PlaysElsewhere);
    }
    _accounts[peer->Id()] = card->AccountId.Str();
    _members[card->AccountId.Str()] = New<Member>({peer, card});
}

void Members::Leave(const LinkPeer& peer) {
    const auto found = _accounts.find(peer.Id());
    if (found == _accounts.end()) return;
    _members.erase(found->second);
    _accounts.erase(found);
}

Shared<Member> Members::Of(const LinkPeer& peer) const {
    const auto found = _accounts.find(peer.Id());
    return found == _accounts.end() ? nullptr : Of(found->second);
}

Shared<Member> Members::Of(const String& accountId) const {
    const auto found = _members.find(accountId.Str());
    return found == _members.end() ? nullptr : found->second;
}

void Members::Send(const String& accountId, const Bytes& packet) const {
    if (const auto member = Of(accountId)) member->Peer->Send(packet, Delivery::ReliableOrdered);
}

void Members::SendToAll(const Bytes& packet, const std::function<bool(const Member&)>& isMeant) const {
    for (const auto& [accountId, member] : _members) {
        if (isMeant(*member)) member->Peer->Send(packet, Delivery::ReliableOrdered);
    }
}

List<Shared<ChatAccountData>> Members::Some(int most, const std::function<bool(const Member&)>& isMeant) const {
    std::vector<Shared<Member>> all;
    for (const auto& [accountId, member] : _members) all.push_back(member);
    Random::Generator().Shuffle(all);  // Before the question, which takes long for a thousand players.

    auto cards = List<Shared<ChatAccountData>>::New();
    for (const auto& member : all) {
        if (cards.Count() >= most) break;
        if (isMeant(*member)) cards.Add(member->Card);
    }
    return cards;
}

}  // namespace standin
