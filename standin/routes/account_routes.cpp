// Tokens, the accounts of a device, and the fetches of the player's whole state.

#include <algorithm>

#include "data/config/progression_queries.h"
#include "data/config/shop_queries.h"
#include "data/extensions/extensions.h"
#include "data/records/account/account.h"
#include "data/records/player/other_user_data.h"
#include "data/records/quest/daily_gift.h"
#include "data/records/shop/energy.h"
#include "data/records/social/friends.h"
#include "data/records/social/mail.h"
#include "data/rules/economy/energy.h"
#include "data/rules/player/daily_gifts.h"
#include "data/rules/player/feature_unlocks.h"
#include "data/rules/player/new_account.h"
#include "data/rules/player/quests.h"
#include "data/rules/player/user_info.h"
#include "engine/core/copy.h"
#include "engine/platform/uuid.h"
#include "standin/mailbox.h"
#include "standin/other_players.h"
#include "standin/relations.h"
#include "standin/residents.h"
#include "standin/routes/routes.h"

namespace standin {
namespace {

constexpr std::size_t MostIdBytes = MostNameBytes / 2;  ///< The ids of cars and accessories begin with one.
constexpr int GoogleSignIn = 2;
constexpr int GameCenterSignIn = 3;

bool MayPlay(Call& call, const std::string& deviceId, const std::string& accountId) {
    return std::ranges::count(call.Store.AccountsOf(deviceId), accountId) > 0;
}

/// Whether the device is signed in to a platform as the player whom the account is linked to.
bool ShowsSignInOf(const GetAccessTokenRequestData& request, const PlayerData& player) {
    const auto isSame = [](const String& shown, const String& linked) {
        return !linked.IsNullOrEmpty() && shown == linked;
    };
    return isSame(request.googleId, player.GoogleId) || isSame(request.gameCenterId, player.GameCenterId);
}

/// Whether nothing has been earned or spent since the account was made.
bool IsUntouched(const PlayerData& player) {
    const auto fresh = Rules::MakeNewAccount("", DateTime::UtcNow());
    return player.TotalRaceFinished == 0 && player.Cash == fresh->Cash && player.Gold == fresh->Gold;
}

/// The account that the device asks for, or else its own; empty when it needs a new one, whose id the server makes.
std::string KnownAccountFor(Call& call, const GetAccessTokenRequestData& request, const List<String>& handedOverCars) {
    const auto& wanted = request.accountId;
    // When the account is gone, the game plays on offline, and keeps its queue in case the account comes back. Given a
    // blank account, it would send the queue there for nothing.
    if (!wanted.IsNullOrEmpty() && (!request.isNew || call.Store.Load(wanted))) return wanted;
    for (const auto& id : call.Store.AccountsOf(request.deviceId)) {
        const auto player = call.Store.Load(id)->Player;
        // A game hands its account over again when the reply was lost, and must not get a second one.
        if (handedOverCars.IsEmpty() || Rules::FindCar(*player, handedOverCars.First()) || IsUntouched(*player))
            return id;
    }
    return {};
}

void Welcome(Database& database, const std::string& accountId) {
    Mailbox::Welcome(database, accountId);
    Residents::Greet(database, accountId);
}

String GetToken(Call& call, const GetAccessTokenRequestData& request) {
    const bool isOurClient = request.clientId == call.Options.ClientId && request.secretKey == call.Options.SecretKey;
    Require(isOurClient, ReturnCode::TokenExpired);
    Require(!request.deviceId.IsNullOrEmpty(), ReturnCode::BadRequest);
    for (const auto& id : {request.deviceId, request.accountId}) RequireShort(id, MostIdBytes);

    const auto cars = request.isNew && request.dataLocal ? request.dataLocal->CarInstanceIds : nullptr;
    auto id = KnownAccountFor(call, request, cars);
    const auto known = id.empty() ? nullptr : Found(call.Store.Load(id));
    Require(!known || MayPlay(call, request.deviceId, id) || ShowsSignInOf(request, *known->Player),
            ReturnCode::TokenExpired);
    if (!known) {
        Require(call.AccessTokens.AdmitsNewcomer(call.Http.Address), ReturnCode::TooManyRequests);
        id = Uuid::New();
    }
    // If the first replies were lost, the game has begun an account by itself. That one then takes the place of the
    // untouched one here.
    const bool isOvertaken = known && !cars.IsEmpty() && IsUntouched(*known->Player);
    if (!known || isOvertaken) call.Store.Save(Account::Create(id, cars));
    if (!known) Welcome(call.Store, id);
    call.Store.Link(request.deviceId, id);
    call.Store.ForgetOldReplies(id);
    return call.AccessTokens.Issue({id, request.deviceId});
}

Shared<Bytes> GetAccounts(Call& call) {
    const auto accounts = New<GetAccountsResponseData>();
    for (const auto& id : call.Store.AccountsOf(call.DeviceId)) {
        accounts->UserInfos.Add(TUtilitis::ConvertUserInfo(call.Store.Load(id)->Player));
    }
    return Wire(accounts);
}

Shared<Bytes> SelectAccount(Call& call, const SelectAccountRequestData& request) {
    Require(MayPlay(call, call.DeviceId, request.AccountId), ReturnCode::NotLinked);
    call.Store.Link(call.DeviceId, request.AccountId);
    return Wire(New<SelectAccountResponseData>({call.AccessTokens.Issue({request.AccountId, call.DeviceId})}));
}

void DeleteAccount(Call& call) {
    const auto id = std::exchange(call.Caller, nullptr)->Id();
    Relations::EndAll(call.Store, id);
    call.Store.Delete(id);
}

LinkDeviceToSocialResponseData LinkDeviceToSocial(Call& call, const LinkDeviceToSocialRequestData& request) {
    const int platform = request.ConnectSocialType;
    const bool isSignIn = platform == GoogleSignIn || platform == GameCenterSignIn;
    Require(isSignIn && !request.SocialID.IsNullOrEmpty(), ReturnCode::InvalidArguments);

    RequireShort(request.SocialID);

    auto& player = *call.Caller->Player;
    const auto owner =
        call.Store.ClaimSignIn(std::to_string(platform) + ":" + request.SocialID.Str(), player.AccountId);
    if (player.AccountId != owner)  // The game then offers to load that account.
        throw RefusalWithData(ReturnCode::AlreadyLinked,
                              ToJsonValue(LinkDeviceToSocialResponseData{.AccountId = owner}));
    (platform == GoogleSignIn ? player.GoogleId : player.GameCenterId) = request.SocialID;
    return {call.Http.Token, player.AccountId};
}

/// A device's id is all that it takes to play its accounts, so only developers are told.
Shared<Bytes> GetDeviceId(Call& call, const GetDeviceIdRequestData& request) {
    return Wire(New<GetDeviceIdResponseData>({List<String>::From(call.Store.DevicesOf(request.AccountId))}));
}

void RecordLogin(Account& account) {
    auto& player = *account.Player;
    const auto now = DateTime::UtcNow();
    account.Profile->lastActivity = now;
    player.IsLoginInNewDay = !Extensions::ContainsDay(player.LoginDayHistory, now);
    if (!player.IsLoginInNewDay) return;
    player.LoginDayHistory.Add(now);
    ++player.TotalDayPlay;
}

Shared<Bytes> GetPlayerData(Call& call) {
    // The client's last attempt is a GET, which has no body.
    const auto request =
        call.Http.Body.empty() ? GetPlayerDataRequestDatas{} : ReadBody<GetPlayerDataRequestDatas>(call.Http);
    if (request.IsUpdateTime && call.IsFirst()) RecordLogin(*call.Caller);

    const auto player = call.Caller->Player;
    if (auto& energy = *player->EnergyData; energy.Amount < energy.MaxEnergy)
        Rules::RecoverEnergy(energy, ConfigData::GetEnergyRecoveryTime(request.EnergyRecoverTime), DateTime::UtcNow());
    Rules::RefreshUnlockStatus(player);
    return Wire(player);
}

Shared<Bytes> GetOtherPlayerData(Call& call) {
    auto& account = *call.Caller;
    // The client counts a login of its own into the quests of this reply.
    const auto quests = DeepCopy(account.Quests);
    Rules::AdvanceQuests(*quests, {QuestKeyType::Login, -1});
    return Wire(New<GetOtherUserDataResponseData>({
        .GetFriendResponseData = New<GetFriendResponseData>({RelationsOf(call.Store, account.Id())}),
        .GetDailyGiftResponseData = Rules::DailyGiftState(*account.Player, ConfigData::GetTotalDay()),
        .GetMailPurchaseResponseData = New<GetMailResponseData>({Mailbox::Of(call.Store, account.Id())}),
        .GetProfileResponseData = account.Profile,
        .GetQuestsResponseData = quests,
        .GetEventsResponseData = account.TellEvents(),
    }));
}

}  // namespace

Routes AccountRoutes() {
    return {
        On(ApiList::GetToken, GetToken, Access::Open, ReplyForm::Bare),
        On(ApiList::GetAccounts, GetAccounts),
        On(ApiList::SelectAccount, SelectAccount, Access::Player, ReplyForm::Secret),
        On(ApiList::DeleteAccount, DeleteAccount),
        On(ApiList::LinkDeviceToSocial, LinkDeviceToSocial, Access::Player, ReplyForm::Secret),
        On(ApiList::GetDeviceId, GetDeviceId, Access::Developer),
        On(ApiList::UpdateLastTimeLogin, RecordLogin),
        On(ApiList::GetPlayerData, GetPlayerData, Access::Player, ReplyForm::Fresh),
        On(ApiList::GetOtherPlayerData, GetOtherPlayerData),
    };
}

}  // namespace standin
