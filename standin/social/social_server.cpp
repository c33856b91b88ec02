#include "standin/social/social_server.h"

#include <cmath>

#include "data/packets/social_packets.h"
#include "data/records/lobby/lobby_requests.h"
#include "data/records/social/friends.h"
#include "engine/text/parse.h"
#include "engine/text/strings.h"
#include "standin/market/books.h"
#include "standin/relations.h"
#include "standin/residents.h"
#include "standin/showroom/guest_book.h"
#include "standin/social/chat_log.h"

namespace standin {
namespace {

using SocialPackets::ReadSized;
using SocialPackets::Sized;

constexpr int MostListed = 50;  ///< Players in one list, or invited together.
constexpr int MostAskedAfter = 500;
constexpr std::size_t MostInvitations = 1000;

template <class... Values>
Bytes Packet(LiteNetServerInOutType code, const Values&... values) {
    NetDataWriter packet;
    packet.PutAll(code, values...);
    return packet.Data();
}

template <class... Values>
void Reply(const Member& member, LiteNetServerInOutType code, const Values&... values) {
    member.Peer->Send(Packet(code, values...), Delivery::ReliableOrdered);
}

bool IsPublicHubOf(int regionId, std::string_view hubName) {
    return hubName == SocialPackets::WorldHub || hubName == SocialPackets::CountryHub(regionId);
}

}  // namespace

SocialServer::SocialServer(const ServerOptions& options, Database& database, const Tokens& tokens)
    : _options(options), _database(database), _tokens(tokens), _speech(options.BannedWords) {}

SocialServer::Desk SocialServer::DeskFor(LiteNetClientInOutType code) {
    using enum LiteNetClientInOutType;
    using Notice = LiteNetServerInOutType;
    switch (code) {
        case SendRequestListChatFromServer: return &SocialServer::SendHistory;
        case SendNewChatToServer: return &SocialServer::TakeMessage;
        case SendNotiFriendRequestToServer: return &SocialServer::PassFriendRequest;
        case SendCheckPlayerOnlineToServer: return &SocialServer::TellWhoIsOnline;
        case SendRequestListPrivateChatFromServer: return &SocialServer::SendPrivateChats;
        case SendChangeNickNameToServer:
            return &SocialServer::TakeProfileChange<String, &ChatAccountData::NickName,
                                                    Notice::SendChangeNickNameToClient>;
        case SendChangeRegionToServer:
            return &SocialServer::TakeProfileChange<int, &ChatAccountData::RegionId, Notice::SendChangeRegionToClient>;
        case SendChangeAvatarToServer:
            return &SocialServer::TakeProfileChange<int, &ChatAccountData::AvatarId, Notice::SendChangeAvatarToClient>;
        case SendChangeBorderToServer:
            return &SocialServer::TakeProfileChange<int, &ChatAccountData::FrameId, Notice::SendChangeBorderToClient>;
        case SendRequestListPlayerOnlineFromServer: return &SocialServer::ListPlayers;
        case SendMarketLiveHistoryToServer: return &SocialServer::PassMarketNews;
        case RequestMarketLiveHistoryFromServer: return &SocialServer::SendMarketNews;
        case SendBuyMarketItemSuccess: return &SocialServer::PassSale;
        case SendShowRoomVisitorToServer: return &SocialServer::PassVisit;
        case RequestServerCurrentTime: return &SocialServer::TellTime;
        case SearchForSpecificPlayersOnline: return &SocialServer::SearchPlayers;
        case ResponseOtherPlayerNotUnlockPVP: return &SocialServer::PassRefusal;
        case InviteClientToLobby: return &SocialServer::PassInvitations;
        // Among these are the account's own record, which the token tells already, and notices between friends, whom
        // the server tells itself.
        default: return nullptr;
    }
}

bool SocialServer::Greet(const Shared<LinkPeer>& peer, const Bytes& greeting) {
    SocialPackets::Greeting request;
    try {
        NetDataReader(greeting).Read(request);
    } catch (const Error&) {
        return false;
    }
    if (request.Key != _options.SocialKey) return false;

    const auto bearer = _tokens.Find(request.AccessToken);
    const auto account = bearer ? _database.Load(bearer->AccountId) : nullptr;
    if (account) {
        peer->Accept();
        _members.Join(peer, *account);
    } else {
        peer->Disconnect("The access token is not valid");
    }
    return true;
}

void SocialServer::Receive(const Shared<LinkPeer>& peer, const Bytes& packet) {
    const auto member = _members.Of(*peer);
    if (!member) return;
    if (!_database.Has(member->Id())) return peer->Disconnect("The account has been deleted");

    NetDataReader reader(packet);
    if (const auto desk = DeskFor(reader.Get<LiteNetClientInOutType>()))
        _database.InTransaction([&] { (this->*desk)(*member, reader); });
}

void SocialServer::SendHistory(Member& member, NetDataReader& packet) {
    const auto asked = Strings::Split(packet.Get<std::string>(), ";");
    if (!member.Reading.Allows()) return;

    // The database knows of a new region before the game announces it here.
    const int region = _database.Load(member.Id())->Player->RegionID;
    for (const auto& hubName : {std::string(SocialPackets::WorldHub), SocialPackets::CountryHub(region)}) {
        if (std::ranges::count(asked, hubName) == 0) continue;
        Reply(member, LiteNetServerInOutType::SendListChatToClient, hubName, Sized(ChatLog::Of(_database, hubName)));
    }
}

void SocialServer::TakeMessage(Member& member, NetDataReader& packet) {
    const auto hubName = packet.Get<String>();
    const auto said = ReadSized<Shared<ChatItemData>>(packet);
    if (!member.Speech.Allows()) return;

    const auto sender = _database.Load(member.Id());
    ChatItemData message{.TimeSend = DateTime::UtcNow(),
                         .hubName = hubName,
                         .Message = _speech.Clean(*sender, *said),
                         .messageType = said->messageType};
    ChatLog::Stamp(message, *sender);
    if (message.Message.IsNullOrEmpty()) return;

    const bool isPublic = IsPublicHubOf(member.Card->RegionId, hubName);
    if (isPublic && !MayTellAll(member)) return;
    if (!isPublic) {
        message.receiveAccountId = said->receiveAccountId;
        Require(AreFriends(_database, member.Id(), message.receiveAccountId), ReturnCode::NotAllowed);
        message.CalculateHubnamePrivateChat();
    }
    ChatLog::Add(_database, message);

    const auto news = Packet(LiteNetServerInOutType::SendNewChatToClient, message.hubName, Sized(message));
    _members.SendToAll(news, [&](const Member& each) {
        if (isPublic) return IsPublicHubOf(each.Card->RegionId, message.hubName);
        return each.Id() == message.AccountId || each.Id() == message.receiveAccountId;
    });
}

void SocialServer::SendPrivateChats(Member& member, NetDataReader&) {
    if (!member.Reading.Allows()) return void(_owedChats.insert(member.Id()));
    _owedChats.erase(member.Id());
    const auto reply = New<GetAllPrivateChatDataResponseData>();
    for (const auto& [hubName, messages] : ChatLog::PrivateOf(_database, member.Id())) {
        if (AreFriends(_database, member.Id(), SocialPackets::OtherInPrivateHub(hubName, member.Card->AccountId)))
            reply->PrivateChatDatas.Add(hubName, messages);
    }
    Reply(member, LiteNetServerInOutType::SendListPrivateChatToClient, Sized(reply));
}

void SocialServer::TellWhoIsOnline(Member& member, NetDataReader& packet) {
    const auto asked = ReadSized<Shared<CheckAccountsOnlineRequestData>>(packet)->accountIds;
    Require(asked.Count() <= MostAskedAfter, ReturnCode::OutOfRange);
    const auto reply = New<CheckAccountsOnlineResponseData>();
    for (const auto& accountId : asked) reply->OnlineAccounts.Set(accountId, static_cast<bool>(_members.Of(accountId)));
    Reply(member, LiteNetServerInOutType::SendCheckPlayerOnlineToClient, Sized(reply));
}

void SocialServer::ListPlayers(Member& member, NetDataReader& packet) {
    const int wanted = std::min(packet.Get<std::int32_t>(), MostListed);
    if (!member.Searching.Allows()) return;
    const auto others = _members.Some(wanted, [&](const Member& each) { return MayMeet(member, each); });
    Reply(member, LiteNetServerInOutType::SendListPlayerOnlineToClient, MM_Utilities::ToByteArray(others));
}

void SocialServer::SearchPlayers(Member& member, NetDataReader& packet) {
    const auto searched = packet.Get<std::string>();
    if (!member.Searching.Allows()) return;
    const auto found = _members.Some(MostListed, [&](const Member& each) {
        return Strings::ContainsIgnoringCase(each.Card->NickName, searched) && MayMeet(member, each);
    });
    Reply(member, LiteNetServerInOutType::SendSpecificPlayersOnline, MM_Utilities::ToByteArray(found));
}

/// Passes on what the account has by now, if that is new, and not what the packet says.
template <class Value, Value ChatAccountData::* field, LiteNetServerInOutType notice>
void SocialServer::TakeProfileChange(Member& member, NetDataReader&) {
    const auto account = _database.Load(member.Id());
    const auto value = (*Members::CardOf(*account)).*field;
    auto& shown = (*member.Card).*field;
    if (shown == value) return;

    shown = value;  // Even if nobody can be told now: by the region, the player is in the country's chat.
    ChatLog::Restamp(_database, *account);
    if (!MayTellAll(member)) return;
    _members.SendToAll(Packet(notice, value, member.Id()), [&](const Member& each) { return &each != &member; });
}

void SocialServer::PassFriendRequest(Member& member, NetDataReader& packet) {
    const auto receiver = packet.Get<std::string>();
    const auto asked = _members.Of(String(receiver));
    if (asked && Relations::Between(_database, receiver, member.Id()) == FriendStatus::Request &&
        asked->HearsOf(member.Id()))
        Reply(*asked, LiteNetServerInOutType::SendNotiFriendRequestToClient, member.Id());
}

void SocialServer::PassSale(Member& member, NetDataReader& packet) {
    const auto seller = packet.Get<String>();
    packet.Get<String>();  // This is the buyer, and so the member.
    const auto type = static_cast<MarketItemType>(packet.Get<std::int16_t>());
    const int slot = packet.Get<std::int16_t>();
    const auto bill = MarketBooks(_database).UncollectedBill(seller, slot);
    const auto told = _members.Of(seller);
    const bool isTrue = bill && bill->BuyerId == member.Id() && bill->MarketSellData->GetMarketItemType() == type;
    if (isTrue && told && told->HearsOf(member.Id())) TellOfSale({seller.Str(), member.Id(), type, slot});
}

void SocialServer::TellOfSale(const MarketSale& sale) const {
    _members.Send(sale.Seller, Packet(LiteNetServerInOutType::SendBuyMarketItemSuccessToClient, sale.Seller, sale.Buyer,
                                      static_cast<std::int16_t>(sale.ItemType), static_cast<std::int16_t>(sale.Slot)));
}

void SocialServer::Update() {
    constexpr double everySeconds = 1;
    if (const auto now = DateTime::UtcNow(); now >= _nextUpdate) {
        _nextUpdate = now.AddSeconds(everySeconds);
        Residents::AnswerRequests(_database, std::exchange(_answeredUntil, now));
        for (const auto& accountId : std::set(_owedChats)) {
            NetDataReader nothing(std::span<const std::uint8_t>{});
            const auto member = _members.Of(String(accountId));
            member ? SendPrivateChats(*member, nothing) : void(_owedChats.erase(accountId));
        }
    }
    const int changes = _database.ChangeCount();
    if (std::exchange(_knownChanges, changes) == changes) return;
    for (const auto& sale : MarketBooks(_database).TakeAnnouncements()) TellOfSale(sale);
    // Whoever is away fetches the list on coming back.
    for (const auto& [accountId, otherId, status] : Relations::TakeNews(_database)) {
        const auto notice = NoticeOf(status);
        const auto member = _members.Of(String(accountId));
        if (notice && member && member->HearsOf(otherId))
            Reply(*member, LiteNetServerInOutType::SendNotificatonToClient, *notice, otherId);
    }
}

/// What the packet says of the trade is in the books already, if it is true.
void SocialServer::PassMarketNews(Member&, NetDataReader&) {
    const auto news = MM_Utilities::ToByteArray(MarketBooks(_database).News());
    if (news == std::exchange(_lastMarketNews, news)) return;
    _members.SendToAll(Packet(LiteNetServerInOutType::SendMarketLiveHistoryToClient, news),
                       [](const Member&) { return true; });
}

void SocialServer::SendMarketNews(Member& member, NetDataReader&) {
    Reply(member, LiteNetServerInOutType::SendMarketLiveHistoryToClient,
          MM_Utilities::ToByteArray(MarketBooks(_database).News()));
}

void SocialServer::PassVisit(Member& member, NetDataReader& packet) {
    const auto host = packet.Get<std::string>();
    if (GuestBook::Sign(_database, host, member.Id()))
        _members.Send(host, Packet(LiteNetServerInOutType::SendShowRoomVisitorToClient));
}

void SocialServer::PassInvitations(Member& member, NetDataReader& packet) {
    const auto invitation = MM_Utilities::GetInstance<Shared<LobbyInvitation>>(packet);
    Require(invitation && invitation->Invitees.Count() <= MostListed, ReturnCode::OutOfRange);

    const auto inviter = New<ChatAccountData>(*member.Card);
    inviter->RoomId = invitation->LobbyID;
    for (const auto& accountId : invitation->Invitees) {
        const auto invitee = _members.Of(accountId);
        if (!invitee || !MayMeet(member, *invitee)) continue;
        if (!member.Inviting.Allows()) return;
        if (IsPestered(*invitee, member)) continue;
        if (Admits && !Admits(invitation->LobbyID, member.Id(), invitee->Id())) return;
        _invitations[++_lastInvitation] = {member.Id(), invitee->Id(), DateTime::UtcNow()};
        if (_invitations.size() > MostInvitations) _invitations.erase(_invitations.begin());
        Reply(*invitee, LiteNetServerInOutType::SendClientLobbyInvitation, std::to_string(_lastInvitation),
              inviter->NickName, MM_Utilities::ToByteArray(inviter));
    }
}

void SocialServer::PassRefusal(Member& member, NetDataReader& packet) {
    const auto found = _invitations.find(ParseNumber<std::int64_t>(packet.Get<std::string>()).value_or(0));
    if (found == _invitations.end() || found->second.InviteeId != member.Id()) return;
    _members.Send(found->second.InviterId, Packet(LiteNetServerInOutType::ResponseOtherPlayerNotUnlockPVP));
    _invitations.erase(found);
}

void SocialServer::TellTime(Member& member, NetDataReader&) {
    Reply(member, LiteNetServerInOutType::SendCurrentTimeToClient, SocialPackets::ToDays(DateTime::UtcNow()));
}

bool SocialServer::MayTellAll(const Member& member) {
    constexpr std::size_t MostAddresses = 10000;
    if (_toldAll.size() > MostAddresses) _toldAll.clear();
    return _toldAll.try_emplace(AddressOf(*member.Peer), 20, 5).first->second.Allows();
}

bool SocialServer::IsPestered(const Member& invitee, const Member& inviter) {
    constexpr double SecondsBetweenInvitations = 5, SecondsAmongStrangers = 300;
    constexpr int MostStrangers = 3;
    std::set<std::string> others;
    const auto now = DateTime::UtcNow();
    for (const auto& [number, earlier] : _invitations) {
        const double age = std::abs((now - earlier.Time).TotalSeconds());  // The clock may have been set back since.
        if (earlier.InviteeId != invitee.Id() || age > SecondsAmongStrangers) continue;
        if (earlier.InviterId != inviter.Id()) {
            others.insert(earlier.InviterId);
        } else if (age <= SecondsBetweenInvitations) {
            return true;
        }
    }
    const auto isStranger = [&](const std::string& id) { return !AreFriends(_database, invitee.Id(), id); };
    return isStranger(inviter.Id()) && std::ranges::count_if(others, isStranger) >= MostStrangers;
}

bool SocialServer::MayMeet(const Member& one, const Member& other) {
    return &one != &other && standin::MayMeet(_database, one.Id(), other.Id());
}

}  // namespace standin
