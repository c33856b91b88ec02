// The other players: searching for them, looking at them, and what they are to the caller.

#include <algorithm>
#include <ranges>

#include "data/records/account/account.h"
#include "data/records/cars/car_messages.h"
#include "data/records/social/friends.h"
#include "standin/other_players.h"
#include "standin/relations.h"
#include "standin/residents.h"
#include "standin/routes/routes.h"

namespace standin {
namespace {

constexpr int MostFound = 50;
constexpr int MostCarsAtOnce = 64;
constexpr std::string_view Everyone = "AcceptAll", Nobody = "DeclineAll";  // These stand for all who have asked.

Shared<PlayerInfoLeaderboard> SeenBy(const Call& call, const std::string& otherId) {
    const auto other = Found(call.Store.Load(otherId));
    return InfoOf(*other, Relations::Between(call.Store, call.Caller->Id(), otherId));
}

std::vector<std::string> ThoseWhoAsk(const Call& call) {
    std::vector<std::string> asking;
    for (const auto& [id, state] : Relations::Of(call.Store, call.Caller->Id())) {
        if (state == FriendStatus::Request) asking.push_back(id);
    }
    return asking;
}

GetFriendResponseData GetFriend(Call& call) {
    Residents::AnswerRequestsOf(call.Store, call.Caller->Id());
    return {RelationsOf(call.Store, call.Caller->Id())};
}

/// Accepts as many of the requests that the player sees as there is room for.
UpdateFriendStateResponseData AcceptAll(const Call& call) {
    UpdateFriendStateResponseData changes;
    const auto asking = ThoseWhoAsk(call);
    for (const auto& id : std::views::drop(asking, std::max<std::ptrdiff_t>(0, std::ssize(asking) - MostOfARelation))) {
        try {
            Relations::Accept(call.Store, call.Caller->Id(), id);
            changes.friends.Add(SeenBy(call, id));
        } catch (const Refusal&) {
            continue;
        }
    }
    return changes;
}

UpdateFriendStateResponseData DeclineAll(const Call& call) {
    UpdateFriendStateResponseData changes;
    for (const auto& id : ThoseWhoAsk(call)) {
        Relations::End(call.Store, call.Caller->Id(), id);
        changes.friendIds.Add(id);
    }
    return changes;
}

UpdateFriendStateResponseData UpdateFriendState(Call& call, const UpdateFriendStateRequestData& request) {
    if (request.FriendID == Everyone) return AcceptAll(call);
    if (request.FriendID == Nobody) return DeclineAll(call);

    const auto& own = call.Caller->Id();
    const auto& other = request.FriendID;
    Found(call.Store.Load(other));
    switch (request.State) {
        case FriendStatus::Pending: Relations::Ask(call.Store, own, other); break;
        case FriendStatus::Accept: Relations::Accept(call.Store, own, other); break;
        case FriendStatus::Block: Relations::Block(call.Store, own, other); break;
        case FriendStatus::None:
            Relations::End(call.Store, own, other);
            if (Relations::Between(call.Store, own, other) == FriendStatus::None) return {.friendIds = {other}};
            break;  // The other one still blocks the caller.
        default: throw Refusal(ReturnCode::InvalidArguments);
    }
    return {.friend_ = SeenBy(call, other)};
}

List<Shared<PlayerInfoLeaderboard>> SearchAccount(Call& call) {
    auto found = List<Shared<PlayerInfoLeaderboard>>::New();
    const auto text = call.Query("inputSearch");
    if (text.empty() || text.size() > MostNameBytes) return found;
    auto ids = call.Store.AccountsNamedLike(text, MostFound + 1);
    if (call.Store.Load(text)) ids = {text};
    for (const auto& id : ids) {
        if (id != call.Caller->Id().Str() && found.Count() < MostFound) found.Add(SeenBy(call, id));
    }
    return found;
}

Shared<Bytes> GetOtherProfile(Call& call, const GetOtherProfileRequestData& request) {
    return Wire(ProfileOf(*Found(call.Store.Load(request.AccountId))));
}

Shared<Bytes> GetPlayerDataByAccountId(Call& call, const GetPlayerDataRequestDatas& request) {
    return Wire(PublicDataOf(*Found(call.Store.Load(request.AccountID))));
}

Shared<Bytes> GetCarDataOtherPlayer(Call& call, const GetCarDatasRequest& request) {
    Require(request.DataRequests.Count() <= MostCarsAtOnce, ReturnCode::OutOfRange);
    const auto reply = New<GetCarDatasResponse>();
    for (const auto& wanted : request.DataRequests) {
        const auto owner = Found(call.Store.Load(wanted->AccountId));
        reply->DataResponses.Add(New<GetCarDataResponse>(
            {owner->Id(), PublicCarOf(*owner, wanted->CarInstanceId), PublicPartsOf(*owner, wanted->CarInstanceId)}));
    }
    return Wire(reply);
}

}  // namespace

Routes FriendRoutes() {
    return {
        On(ApiList::GetFriend, GetFriend, Access::Player, ReplyForm::Fresh),  // A repeat changes nothing.
        On(ApiList::UpdateFriendState, UpdateFriendState),
        On(ApiList::SearchAccount, SearchAccount),
        On(ApiList::GetOtherProfile, GetOtherProfile),
        On(ApiList::GetPlayerDataByAccountId, GetPlayerDataByAccountId),
        On(ApiList::GetCarDataOtherPlayer, GetCarDataOtherPlayer),
    };
}

}  // namespace standin
