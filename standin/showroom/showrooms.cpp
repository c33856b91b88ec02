#include "standin/showroom/showrooms.h"

#include "data/config/showroom_queries.h"
#include "data/rules/showroom/income.h"
#include "data/rules/showroom/points.h"
#include "engine/core/copy.h"
#include "standin/mailbox.h"
#include "standin/other_players.h"

namespace standin::ShowRooms {
namespace {

Shared<ShowRoomData> Open(const String& ownerId) {
    const auto showRoom = New<ShowRoomData>({.AccountID = ownerId,
                                             .FirstTimeEnter = true,
                                             .ShowRoomPoint = New<ShowRoomPoint>(),
                                             .OpenShowRoomDay = DateTime::UtcNow()});
    for (int id = 0; id < ConfigData::GetShowRoomLevelConfig(0)->MaxSlot; ++id)
        showRoom->ShowRoomCarSlots.Add(New<ShowRoomSlot>({.Id = id, .State = ShowRoomSlotState::Unlocked}));
    return showRoom;
}

}  // namespace

Shared<ShowRoomData> Of(Account& account) {
    auto& showRoom = account.ShowRoom;
    if (!showRoom) showRoom = Open(account.Id());

    Rules::EndShowRoomPeriods(*showRoom, DateTime::UtcNow());
    return showRoom;
}

Shared<ShowRoomData> AsOthersSee(Account& account) {
    const auto shown = DeepCopy(Of(account));
    shown->FirstTimeEnter = false;
    shown->ReceiveIncomeOtherTimes = nullptr;
    for (const auto& slot : shown->ShowRoomCarSlots) {
        if (slot->Data) slot->Data->InstanceId = PublicInstanceId(slot->Data->InstanceId);
    }
    for (const auto& earned : shown->EarnCoinByItems) earned->InstanceId = PublicInstanceId(earned->InstanceId);
    return shown;
}

void MailIncome(Database& database, Account& account) {
    const int coin = std::exchange(account.IncomeToMail, 0);
    if (coin == 0) return;
    Mailbox::Send(
        database, account.Id(),
        {.title = "Your showroom",
         .message = "Your car had earned this there before it left.",
         .reward = {RewardItem::Granted(RewardType::Currency, static_cast<int>(CurrencyId::ShowroomMoney), coin)},
         .mailType = MailType::SystemReward});
}

void CountPoints(Account& account) {
    auto& showRoom = *account.ShowRoom;
    showRoom.ShowRoomPoint->LevelPoint = Rules::ShowRoomLevelPoint(showRoom.Level);
    showRoom.ShowRoomPoint->CarPoint = Rules::ShowRoomCarPoint(showRoom.ShowRoomCarSlots, account.Player->CarDatas);
}

}  // namespace standin::ShowRooms
