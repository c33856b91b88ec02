#include "menu/startup/account_choice.h"

#include "data/device/config.h"
#include "data/device/config_helper.h"
#include "data/records/account/account.h"
#include "menu/startup/open.h"
#include "net/api/account_term.h"
#include "net/store/account/account.h"

namespace menu {
namespace {

List<Shared<UserInfo>> DeserializeUserInfos(const ApiReply<Shared<Bytes>>& response) {
    if (!response || !response->data || response->returnCode != ReturnCode::OK) return {};
    return ConfigHelper::ProtobufDeserialize<List<Shared<UserInfo>>>(response->data);
}

/// The account of the stored games sign-in, or else the first.
Shared<UserInfo> PreferredAccount(const List<Shared<UserInfo>>& accounts) {
    const auto& googleId = Config::Current().GoogleId;
    const auto signedIn = accounts.Find([&](const auto& account) { return account->GoogleID == googleId; });
    return signedIn && !googleId.empty() ? signedIn : accounts.First();
}

}  // namespace

Task<bool> ChooseAccount() {
    if (!Config::Current().AccountID.empty()) co_return false;

    Log::Info("Start: get accounts");
    const auto response = co_await DataManagerStatic::GetAccounts();
    Log::Info("End: get accounts");

    const auto accounts = DeserializeUserInfos(response);
    if (accounts.Count() == 1) Config::SetAccountID(accounts.First()->AccountID);
    if (accounts.Count() <= 1) co_return false;

    if (MenuFeatures::ShowSelectAccountLayer) {
        MenuFeatures::ShowSelectAccountLayer();
        co_return true;
    }
    const auto accountId = PreferredAccount(accounts)->AccountID;
    co_await DataManagerStatic::SelectAccount(New<SelectAccountRequestData>({accountId, Config::Current().DeviceId}));
    ApiManager::PlayAccount(accountId);
    co_return false;
}

}  // namespace menu
