#include "net/offline/shop_twins.h"

#include "data/config/chest_queries.h"
#include "data/config/progression_queries.h"
#include "data/config/shop_queries.h"
#include "data/device/config.h"
#include "data/device/config_helper.h"
#include "data/rules/chests/chest_opening.h"
#include "data/rules/economy/cash_packs.h"
#include "data/rules/economy/energy.h"
#include "data/rules/player/daily_gifts.h"
#include "engine/core/copy.h"
#include "net/offline/twin_pattern.h"
#include "services/time/server_clock.h"

namespace net::LocalDatabaseManager {
namespace {

using OpenedChest = Shared<OpenChestResponseData>;

ApiReply<OpenedChest> OpenChestOnDevice(const Shared<OpenChestRequestData>& request) {
    const auto& id = request->ChestId;
    if (ConfigData::IsCarChest(id) || ConfigData::IsAccessoryChest(id) || ConfigData::IsBannerChest(id)) return nullptr;
    auto& player = LocalPlayer();
    const auto now = DateTime::UtcNow();
    const auto code = Rules::CheckChestOpening(player, *request, now);
    if (code != ReturnCode::OK) return GetLocalResponse<OpenedChest>(code);
    if (player.CarDatas.IsEmpty()) return nullptr;

    // The draw comes first: it may fail, and then nothing has changed.
    request->ChestRewards = Rules::DrawOpenedChest(player, *request, Config::Current().DeviceId);
    request->IsOffline = true;
    request->OpenedAt = now;
    const auto opened = Rules::RecordChestOpening(player, *request, request->ChestRewards, now);
    QueueBytesCall(ApiList::OpenChest, ConfigHelper::ProtobufSerialize(request));
    SaveLocalPlayer();
    return GetLocalResponse(code, opened);
}

}  // namespace

ApiReply<Shared<UpdateCashResponseData>> UpdateCash(const Shared<UpdateCashRequestData>& request) {
    request->isOffline = true;
    return Try(ApiList::UpdateCash, Rules::UpdateCash, request, [](const auto& change) {
        return New<UpdateCashResponseData>({.cashReward = change.Rewards.First()->Quantity});
    });
}

ApiReply<Shared<ConsumeEnergyResponse>> ConsumeEnergy(const Shared<ConsumeEnergyRequest>& request) {
    return ReplyOrNothing([&] {
        auto& energy = *LocalPlayer().EnergyData;
        Rules::RecoverEnergy(energy, ConfigData::GetEnergyRecoveryTime(request->EnergyRecoverTime),
                             RequestResponeHandler::UtcNow());
        request->IsLocal = true;
        request->LastTimeGetEnergy = energy.LastTimeGetEnergy;
        Rules::SpendRaceEnergy(energy, request->MapIndex, request->RaceIndex);
        SaveLocalPlayer();
        return QueueAndAnswer<Shared<ConsumeEnergyResponse>>(ReturnCode::OK, ApiList::ConsumeEnergy, request);
    });
}

ApiReply<Shared<GetDailyGiftResponseData>> GetDailyGiftData() {
    return ReplyOrNothing(
        [&] {
            const auto state =
                Rules::DailyGiftState(LocalPlayer(), ConfigData::GetTotalDay(RequestResponeHandler::UtcNow()));
            SaveDailyGiftData(state);
            return GetLocalResponse(ReturnCode::OK, DeepCopy(state));
        },
        "GetDailyGiftData_error ");
}

ApiReply<Shared<GetDailyGiftResponseData>> ClaimDailyGift(int day) {
    return ReplyOrNothing(
        [&] {
            const auto player = StoredUserData();
            const bool isDue = player && !player->DailyGiftRewardDay.Contains(day);
            const auto gifts = isDue ? Rules::NextDailyGift(*player, Config::Current().DeviceId) : nullptr;
            if (gifts.IsNull()) return GetLocalResponse(ReturnCode::NotFound, New<GetDailyGiftResponseData>());

            const auto request = New<ClaimDailyGiftsRequestData>(
                {.Day = day, .Date = RequestResponeHandler::UtcNow(), .rewardItems = gifts});
            const auto claim = New<GetDailyGiftResponseData>(
                {.RewardDay = player->DailyGiftRewardDay.Count(), .Claimed = true, .Rewards = gifts});
            return QueueAndAnswer(ReturnCode::OK, ApiList::ClaimDailyGift, request, claim);
        },
        "ClaimDailyGift_error ");
}

ApiReply<Shared<OpenChestResponseData>> OpenChest(const Shared<OpenChestRequestData>& request) {
    const auto reply = ReplyOrNothing([&] { return OpenChestOnDevice(request); });
    return reply ? reply : GetLocalResponse<OpenedChest>(ReturnCode::InternalServerError);
}

}  // namespace net::LocalDatabaseManager
