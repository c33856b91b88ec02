#include "net/store/account/account.h"

#include <algorithm>
#include <string_view>

#include "data/config/shop_queries.h"
#include "data/device/config.h"
#include "data/extensions/list_helpers.h"
#include "data/records/chests/battle_chest.h"
#include "data/records/enums/return_code.h"
#include "data/records/quest/collection.h"
#include "data/records/quest/quest_config.h"
#include "data/rules/player/player_state.h"
#include "data/rules/player/user_info.h"
#include "engine/scene/engine.h"
#include "engine/tasks/wait.h"
#include "net/api/account_calls.h"
#include "net/api/session.h"
#include "net/api/social_calls.h"
#include "net/api/startup_calls.h"
#include "net/api/tapped_calls.h"
#include "net/offline/cached_records.h"
#include "net/offline/local_account.h"
#include "net/store/account/player_analytics.h"
#include "net/store/garage/accessories.h"
#include "net/store/garage/cars.h"
#include "net/store/menu_slots.h"
#include "net/store/operation.h"
#include "net/store/player.h"
#include "net/store/progress/quests.h"
#include "net/store/progress/rank.h"
#include "net/store/social/emotes.h"
#include "net/store/state.h"
#include "services/analytics/analytics.h"
#include "services/analytics/event_names.h"
#include "services/events/store_events.h"
#include "services/remote/remote_config.h"
#include "services/user/forget_player.h"

namespace net::DataManagerStatic {
namespace {

constexpr int DelayFrame = 2;
constexpr int GoogleSignIn = 2;
constexpr int GameCenterSignIn = 3;
constexpr std::string_view PlayerDecodeFailure = "GetAccount.Deserialize error ";

Shared<GetPlayerDataRequestDatas> PlayerRequest(bool isLogin, String accountId = {}) {
    const int recoverTime = ConfigData::GetEnergyRecoveryTime(FirebaseManager::PlayerEnergyRecoverTime());
    return New<GetPlayerDataRequestDatas>({isLogin, std::move(accountId), recoverTime});
}

/// The same as `Renewed`, for chests that are known by their slots.
List<Shared<BattleChestItem>> RenewedSlots(const List<Shared<BattleChestItem>>& known,
                                           const List<Shared<BattleChestItem>>& fetched) {
    auto slots = fetched.Copy();
    for (int index = 0; index < std::min(known.Count(), fetched.Count()); ++index) {
        *known[index] = *fetched[index];
        slots[index] = known[index];
    }
    return slots;
}

/// False when the reply has no player.
bool AdoptPlayer(const ApiReply<Shared<Bytes>>& reply) {
    const auto player = DataOrLog<Shared<data::PlayerData>>(reply, PlayerDecodeFailure);
    if (!player || (reply->isOutdated && PlayerData() && !CheckNews(reply))) return false;

    const bool isEmpty = player->AccountId.IsNullOrEmpty() || player->CarDatas.IsEmpty();
    if (!reply->isLocal && !isEmpty && !LocalDatabaseManager::IsAheadOf(*player)) {
        if (const auto held = PlayerData(); held && held->AccountId == player->AccountId) {
            // Then whatever is open can stay as it is.
            if (Rules::IsSameState(held, player, RequestResponeHandler::UtcNow())) {
                ApiManager::TappedCalls::DropAll();
                return true;
            }
            player->CarDatas = Renewed(held->CarDatas, player->CarDatas, &CarData::InstanceID);
            player->AccessoryDatas = Renewed(held->AccessoryDatas, player->AccessoryDatas, &AccessoryData::instanceId);
            if (held->BattleChestInfo && player->BattleChestInfo)
                player->BattleChestInfo->ChestItems =
                    RenewedSlots(held->BattleChestInfo->ChestItems, player->BattleChestInfo->ChestItems);
        }
        SetPlayerData(player);
        Account().UnpaidSections.clear();  // This one has been paid.
        ApiManager::TappedCalls::DropAll();
        return true;
    }
    // Until the server's has taken its place, nobody knows whether this one is up to date.
    if (reply->isLocal || !isEmpty) NoteIncomplete();
    // The offline twins change the local database's record, so the store must hold that very one.
    const auto kept = LocalDatabaseManager::LoadUserData();
    if (!reply->isLocal) {
        Log::Warning("The device's player is kept, as the server's is {}", isEmpty ? "empty" : "behind it");
        if (!isEmpty) kept->AccountId = player->AccountId;
    }
    SetPlayerData(kept);
    return true;
}

/// An account that was made on the device gets its id before the device plays another. Its files would be taken for
/// those of the other one, and its races would be paid there.
Task<bool> LearnOwnId() {
    const auto held = LocalDatabaseManager::StoredUserData();
    if (!Config::Current().AccountID.empty() || !held || LocalDatabaseManager::HasServerAccountId(*held))
        co_return true;

    const auto player = co_await GetPlayerDataAsync();
    if (!player || !LocalDatabaseManager::HasServerAccountId(*player)) co_return false;
    held->AccountId = player->AccountId;
    LocalDatabaseManager::SaveUserData(held);
    Config::SetAccountID(player->AccountId);
    co_return true;
}

/// Without its player, a line that drops now would leave the device with a new player's game.
Task<bool> HoldPlayerOf(String accountId, std::string accessToken) {
    if (LocalDatabaseManager::HasPlayerOf(accountId)) co_return true;
    const auto reply = co_await ApiManager::GetPlayerDataAs(accessToken, PlayerRequest(false));
    const auto player = DataOrLog<Shared<data::PlayerData>>(reply, PlayerDecodeFailure);
    if (!player || player->AccountId != accountId) co_return false;
    LocalDatabaseManager::KeepPlayerOf(accountId, player);
    co_return true;
}

/// Spread over frames, to keep the loading screen moving.
Task<> PrepareLoadedAccount() {
    ValidateAccessoryListData();
    co_await ValidateCarDataEquip();
    co_await WaitFrames(DelayFrame);

    ThisRun().isUpdateTimeLogin = false;
    FirebaseManager::FetchRemoteConfigValues();
    for (const auto step :
         {UpdateListAccessoryData, SetFirebaseUserProperties, LoadOwnedEmoteDataOwned,
          SendFirebaseTrackingAboutPlayerCamera, SendFirebaseTracking_LoginDayAndPlaytime, CacheCarIcon}) {
        step();
        co_await WaitFrames(DelayFrame);
    }
}

}  // namespace

ApiCall<Shared<GetVersionResponseData>> GetVersion(Shared<GetVersionRequestData> request) {
    const auto reply = co_await ApiManager::GetVersion(request);
    Account().getVersionResponseData = reply;
    if (IsResponseSuccess(reply, true) && !reply->isLocal) LocalDatabaseManager::SaveVersionData(reply->data);
    co_return reply;
}

Task<Shared<Bytes>> GetMetaFileCollection(Shared<GetVersionRequestData> request, Action<float> progress) {
    return ApiManager::GetMetaFileCollection(std::move(request), std::move(progress));
}

Task<Shared<Bytes>> GetShareDataByte(Shared<GetVersionRequestData> request, Action<float> progress) {
    return ApiManager::GetShareDataByte(std::move(request), std::move(progress));
}

Task<Shared<Bytes>> GetBattleDataByte(Shared<GetVersionRequestData> request, Action<float> progress) {
    return ApiManager::GetBattleDataByte(std::move(request), std::move(progress));
}

BytesCall GetAccount() {
    ApiReply<Shared<Bytes>> reply;
    if (!PlayerData()) {
        ThisRun().PlayerAskedAt = Engine::SleeplessClock();
        reply = co_await ApiManager::GetPlayerData(PlayerRequest(ThisRun().isUpdateTimeLogin));
        if (!AdoptPlayer(reply)) co_return reply;

        FirebaseManager::FirebaseLogEventWithoutParam(FirebaseManager::EventName::LOGIN);
        if (PlayerData()->IsLoginInNewDay) UpdateQuestResponseData({QuestKeyType::Login});
    }

    co_await PrepareLoadedAccount();
    if (reply && !reply->isLocal) UpdateLocalUserData();
    GetPVPSeasonInfo(true);
    co_return reply;
}

Task<Shared<data::PlayerData>> GetPlayerDataAsync() {
    const auto reply = co_await ApiManager::GetPlayerData(PlayerRequest(false));
    co_return DataOrLog<Shared<data::PlayerData>>(reply, PlayerDecodeFailure);
}

Task<bool> TakeOverPlayer() {
    const auto reply = co_await ApiManager::GetPlayerData(PlayerRequest(false));
    if (!AdoptPlayer(reply)) co_return false;

    // At a first start without the server, nobody has told the device yet.
    if (Config::Current().AccountID.empty() && LocalDatabaseManager::HasServerAccountId(*PlayerData()))
        Config::SetAccountID(PlayerData()->AccountId);
    co_return true;
}

Task<Shared<data::PlayerData>> GetPlayerDataAndOverride() {
    if (!co_await TakeOverPlayer()) co_return nullptr;
    Tell(EventManager::UpdateLocalDataDone);
    co_return PlayerData();
}

Task<Shared<data::PlayerData>> GetPlayerDataByAccountId(String id) {
    const auto reply = co_await ApiManager::GetPlayerDataByAccountId(PlayerRequest(false, id));
    if (!reply) co_return nullptr;

    // Whatever the code, the data is used if there is any.
    co_return DataOrLog<Shared<data::PlayerData>>(MakeReply(ReturnCode::OK, reply->data),
                                                  "GetPlayerDataByAccountId.Deserialize error ");
}

BytesCall GetAccounts() {
    if (!Account().getAccountsResponseData) Account().getAccountsResponseData = co_await ApiManager::GetAccounts();

    const auto accounts = DataOf<Shared<GetAccountsResponseData>>(Account().getAccountsResponseData);
    if (accounts && !accounts->UserInfos.IsNull()) ThisRun()._userInfos = accounts->UserInfos;
    co_return Account().getAccountsResponseData;
}

Task<List<Shared<UserInfo>>> GetUserInfos() {
    if (!Account().getAccountsResponseData) co_await GetAccounts();

    if (const auto player = PlayerData()) {
        ListExtensions::ReplaceOrAdd(ThisRun()._userInfos, Having(&UserInfo::AccountID, player->AccountId),
                                     TUtilitis::ConvertUserInfo(player));
    }
    co_return ThisRun()._userInfos;
}

BytesCall SelectAccount(Shared<SelectAccountRequestData> request) {
    if (co_await LearnOwnId()) {
        const auto token = co_await ApiManager::GetAccessTokenOf(request->AccountId);
        // Another device may have deleted the account.
        if (token && !token->IsSuccess()) co_return MakeReply<Shared<Bytes>>(token->returnCode);
        if (token) {
            const auto reply = co_await ApiManager::SelectAccount(request, token->data.Str());
            if (IsResponseFail(reply) || co_await HoldPlayerOf(request->AccountId, token->data.Str())) co_return reply;
        }
    }
    Tell(ApiManager::OnTapUnanswered, false);
    co_return nullptr;
}

BytesCall DeleteAccount() {
    const auto apply = [] {
        LocalDatabaseManager::DeleteAccountFiles();
        UserData::ForgetPlayer();
        Tell(MenuSlots::ClearCarImages);
        Account().getAccountsResponseData = nullptr;
        SetPlayerData(nullptr);
    };
    return Perform(ApiManager::DeleteAccount(), apply, Save::Never);
}

ApiCall<Shared<LinkDeviceToSocialResponseData>> LinkDeviceToSocial(Shared<LinkDeviceToSocialRequestData> request) {
    return Perform(ApiManager::LinkDeviceToSocial(request), [=] { LinkSocialSuccess(request); });
}

void LinkSocialSuccess(const Shared<LinkDeviceToSocialRequestData>& request) {
    const auto player = PlayerData();
    if (!player) return;

    const auto listed = ThisRun()._userInfos.Find(Having(&UserInfo::Name, player->NickName));
    if (request->ConnectSocialType == GoogleSignIn) {
        player->GoogleId = request->SocialID;
        if (listed) listed->GoogleID = request->SocialID;
    } else if (request->ConnectSocialType == GameCenterSignIn) {
        player->GameCenterId = request->SocialID;
        if (listed) listed->GameCenterID = request->SocialID;
    }
}

Task<Shared<GetDeviceIdResponseData>> GetDeviceId(Shared<GetDeviceIdRequestData> request) {
    const auto reply = co_await ApiManager::GetDeviceId(request);
    co_return DataOrLog<Shared<GetDeviceIdResponseData>>(reply, "GetDeviceId.Deserialize error ");
}

}  // namespace net::DataManagerStatic
