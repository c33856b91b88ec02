/*
 * Runs the gold block: it finds the gold slot in the showroom data, has one saved if there is
 * none, and starts or claims its period. The buttons start coroutines that first wait for the
 * server and restart the timer only when it has agreed. ReloadData ties the timer to the slot and
 * enters it with the job manager, which then ticks it.
 */
#include "menu/showroom/income/gold_income.h"

#include "common/text/ui_text_content.h"
#include "data/records/api/api_list.h"
#include "data/rules/showroom/slots.h"
#include "engine/core/describe.h"
#include "engine/platform/input.h"
#include "menu/showroom/money/income_rewards.h"
#include "net/store/social/showroom.h"
#include "services/events/loading_events.h"
#include "services/time/server_clock.h"
#include "ui/popups/response_cover.h"

namespace menu {

DESCRIBE(ShowRoom_GoldIncome, FIELD(_activeButton), FIELD(_claimButton), FIELD(Income));

void ShowRoom_GoldIncome::WhenCreated() {
    _activeButton->OnClick += Bind(this, [this] { ActiveGoldIncome(); });
    _claimButton->OnClick += Bind(this, [this] {
        // A click while two or more pointers are down claims nothing.
        if (Input::PointerCount() < 2) ClaimedGoldIncome();
    });
}

void ShowRoom_GoldIncome::ReloadData() {
    const auto showRoom = panelData.ShowRoomData;
    if (!showRoom) return;
    const auto slot = showRoom->ShowRoomCarSlots.Find([](const auto& other) {
        return other->Id == Rules::ShowRoomGoldSlotId && other->Data && !other->Data->InstanceId.IsNullOrEmpty() &&
               other->Data->Type == ShowRoomItemType::Currency;
    });
    // Not awaited: the timer below starts at once on a local slot in the state Equiped.
    if (!slot) AddGoldIncome();
    Income->Init(showRoom, slot ? slot : New<ShowRoomSlot>({.State = ShowRoomSlotState::Equiped}));
    ShowRoom_IncomeJobManager::Instance()->Add(Income);
}

// Static, as it uses no member and so does not depend on the block outliving the save.
Task<> ShowRoom_GoldIncome::AddGoldIncome() {
    EventManager::RequestCurrentTimeFromChatServer.CallIfSet();
    // Type and InstanceId have to pass the search in ReloadData, which skips a slot whose
    // InstanceId is empty.
    const auto item = New<ShowRoomItemData>({.Type = ShowRoomItemType::Currency,
                                             .InstanceId = "Currency",
                                             .TimeStartShowOff = RequestResponeHandler::UtcNow()});
    co_await DataManagerStatic::SaveShowRoomItemData(
        New<ShowRoomSlot>({.Id = Rules::ShowRoomGoldSlotId, .State = ShowRoomSlotState::Equiped, .Data = item}));
}

Task<> ShowRoom_GoldIncome::ActiveGoldIncome() {
    const ResponseCover cover;
    const auto request = New<ActiveShowRoomSlotRequest>({List<int>{Rules::ShowRoomGoldSlotId}});
    // The block may be destroyed during the wait, so IsAlive is asked after it and before Income
    // is touched.
    if (!co_await DataManagerStatic::ActiveShowRoomSlot(request) || !IsAlive()) co_return;
    Income->ResetTimer();
}

Task<> ShowRoom_GoldIncome::ClaimedGoldIncome() {
    const ResponseCover cover;
    const auto claim = co_await DataManagerStatic::ClaimShowRoomGoldIncome(Rules::ShowRoomGoldSlotId);
    if (!claim) co_return;

    // Comes before the IsAlive test because it needs no member: the reward is shown even if the
    // block has gone meanwhile.
    TakeIncome(*claim->IncomeClaimed, ApiList::ClaimShowRoomGoldIncome);
    if (!IsAlive()) co_return;
    Income->ResetTimer();
}

}  // namespace menu
