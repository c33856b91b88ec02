#include "data/device/config_helper.h"
#include "data/display/profile_views.h"
#include "data/records/player/profile.h"
#include "engine/core/log.h"
#include "menu/profile/open.h"
#include "net/store/player.h"
#include "net/store/social/profile.h"
#include "ui/popups/response_cover.h"

namespace menu {
namespace {

Shared<UserProfileData> ProfileOf(const String& accountId, const GetOtherProfileResponseData& reply) {
    return New<UserProfileData>({.AccountId = accountId,
                                 .NickName = reply.displayName,
                                 .IsPlayerProfile = false,
                                 .OwnedCars = reply.carDatas,
                                 .FavoriteCars = reply.FavoriteCars.Copy(),
                                 .AccessoryDatas = reply.accessoryDatas.Copy(),
                                 .TotalRaceFinished = static_cast<int>(reply.TotalRacesFinished),
                                 .TotalPvPRaceFinished = static_cast<int>(reply.TotalPvPRacesFinished),
                                 .FirstPlaceCount = reply.FirstPlaceCount,
                                 .PvPFirstPlaceCount = reply.PvPFirstPlaceCount,
                                 .RegisteredDate = reply.RegisteredDate,
                                 .RankScore = static_cast<int>(reply.RankScore)});
}

Task<Shared<GetOtherProfileResponseData>> FetchProfile(String accountId) {
    const auto reply =
        co_await DataManagerStatic::GetOtherProfile(New<GetOtherProfileRequestData>({.AccountId = accountId}));
    if (!reply || reply->returnCode != ReturnCode::OK) co_return nullptr;
    co_return ConfigHelper::ProtobufDeserialize<Shared<GetOtherProfileResponseData>>(reply->data);
}

}  // namespace
}  // namespace menu

namespace data {

Task<> QuorUtils::GoToOtherPlayerProfile(String toAccountId) {
    if (toAccountId == net::DataManagerStatic::AccountID()) co_return;
    const ui::ResponseCover cover;
    const auto reply = co_await menu::FetchProfile(toAccountId);
    if (!reply || cover.IsGivenUp()) co_return;

    if (toAccountId.IsNullOrEmpty() || reply->displayName.IsNullOrEmpty() || reply->carDatas.IsNull())
        co_return Log::Error("Khong bat profile cho user nay");
    co_await menu::ShowProfileLayer(menu::ProfileOf(toAccountId, *reply), reply);
}

}  // namespace data
