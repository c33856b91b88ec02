#include "menu/showroom/collecting/receive_income.h"

#include "common/text/ui_text_content.h"
#include "data/config/showroom_queries.h"
#include "data/records/api/api_list.h"
#include "data/rules/player/belongings.h"
#include "data/rules/showroom/income.h"
#include "data/rules/showroom/visits.h"
#include "engine/core/describe.h"
#include "engine/gui/text/rich_text.h"
#include "engine/platform/device.h"
#include "engine/text/format.h"
#include "engine/text/strings.h"
#include "menu/shared/rewards/open.h"
#include "menu/showroom/data/local_data.h"
#include "menu/showroom/money/income_rewards.h"
#include "net/store/player.h"
#include "net/store/social/showroom.h"
#include "services/time/server_clock.h"
#include "ui/popups/popup_feedback.h"
#include "ui/popups/response_cover.h"

namespace menu {

DESCRIBE(ShowRoom_ReceiveSlot);
DESCRIBE(ShowRoom_ReceiveIncome, FIELD(_playerNameTxt), FIELD(_container), FIELD(_slotPrefab), FIELD(_noCarActiveNoti),
         FIELD(_claimButton));

void ShowRoom_ReceiveSlot::Init(Shared<data::CarData> carData, ShowRoomSlotState state) {
    ShowRoom_CarItemBase::Init(std::move(carData), state);
    _parkingSign->SetActive(false);
}

void ShowRoom_ReceiveIncome::WhenCreated() {
    ShowRoom_Panel::WhenCreated();
    _cells = {_slotPrefab, _container};
    _claimButton->OnClick += Bind(this, [this] { ReceiveIncome(); });
}

void ShowRoom_ReceiveIncome::LoadData(ShowRoomPanelLoadData data) {
    PanelData = std::move(data);
    if (IsShowing()) Reload();
}

void ShowRoom_ReceiveIncome::Reload() {
    const auto& [showRoom, owner] = PanelData;
    if (!showRoom || !owner) return;
    _playerNameTxt->SetText(EscapeRichText(owner->NickName));

    bool isAnyEarning = false;
    _cells.BeginSetup();
    for (const auto& slot : showRoom->ShowRoomCarSlots) {
        const auto car = slot->Data && slot->State > ShowRoomSlotState::Unlocked
                             ? Rules::FindCar(*owner, slot->Data->InstanceId)
                             : nullptr;
        if (!car) continue;
        _cells.Get()->Init(car, slot->State);
        isAnyEarning |= slot->State > ShowRoomSlotState::Equiped;
    }
    _cells.EndSetup();
    _noCarActiveNoti->SetActive(_cells.Data().IsEmpty());
    _claimButton->GetObject()->SetActive(isAnyEarning);
    _claimButton->SetInteractable(true);
}

bool ShowRoom_ReceiveIncome::HasEquippedCarInMyRoom(const data::ShowRoomData& own) {
    const bool hasAny =
        own.ShowRoomCarSlots.Any([](const auto& slot) { return slot->State > ShowRoomSlotState::Unlocked; });
    if (!hasAny) ShowPopupFeedback(UITextContent::GetI2("ui_showroom_unabletoclaimincome"));
    return hasAny;
}

bool ShowRoom_ReceiveIncome::HasCarActiveInOtherRoom() const {
    const bool hasAny = PanelData.ShowRoomData->ShowRoomCarSlots.Any(
        [](const auto& slot) { return slot->State > ShowRoomSlotState::Equiped; });
    if (!hasAny) ShowPopupFeedback(UITextContent::GetI2("ui_showroom_unabletoclaimincome"));
    return hasAny;
}

bool ShowRoom_ReceiveIncome::ReceiveConditionCheck(const data::ShowRoomData& own) const {
    const int limit = ConfigData::GetShowRoomLevelConfig(own.Level)->MaxReceiveTimeOnceDay;
    const auto turn = Rules::CheckVisitorsTurn(own.ReceiveIncomeOtherTimes, PanelData.ShowRoomData->AccountID, limit,
                                               RequestResponeHandler::UtcNow());
    const auto tell = [](const std::string& message, const auto& value) {
        ShowPopupFeedback(UITextContent::StringFormat(message, value));
        return false;
    };
    switch (turn.Reached) {
        case Rules::VisitorsTurn::Limit::Day: return tell(UITextContent::GetI2("ui_showroom_income_enough"), limit);
        case Rules::VisitorsTurn::Limit::Pause:
            return tell(Strings::ToUpper(UITextContent::GetI2("showroom_fail_detail")), turn.MinutesToWait);
        case Rules::VisitorsTurn::Limit::ShowRoom:
            return tell(UITextContent::GetI2("ui_showroom_income_requested"),
                        ToText(Device::ToLocalTime(turn.LastHere), "HH:mm:ss dd/MM/yyyy"));
        case Rules::VisitorsTurn::Limit::None: break;
    }
    return true;
}

Task<> ShowRoom_ReceiveIncome::ReceiveIncome() {
    const ResponseCover cover;
    const auto ownerId = PanelData.ShowRoomData->AccountID;
    // A visit from a profile may be the first that the game hears of the player's own showroom.
    const auto own =
        co_await DataManagerStatic::GetShowRoomData(New<GetShowRoomDataRequest>({DataManagerStatic::AccountID()}));
    if (!own) {
        ShowPopupFeedback(UITextContent::GetI2("ui_showroom_coin"));
        co_return;
    }
    if (!HasEquippedCarInMyRoom(*own) || !HasCarActiveInOtherRoom() || !ReceiveConditionCheck(*own)) co_return;

    const auto [reply, code] = co_await DataManagerStatic::ReceiveIncomeOtherShowRoom(ownerId);
    if (!reply || !reply->ReveiceIncome) {
        const bool hasRefused = reply || code == ReturnCode::NotFound;
        const bool isSilence = code == ReturnCode::InternalServerError;
        if (!isSilence)
            ShowPopupFeedback(UITextContent::GetI2(hasRefused ? "ui_showroom_received" : "ui_showroom_coin"));
        co_return;
    }

    const auto now = RequestResponeHandler::UtcNow();
    own->ReceiveIncomeOtherTimes.Add(New<ReceiveIncomeTime>({ownerId, Rules::ToUnixMilliseconds(now)}));
    if (const auto local = ShowRoomLocalDataManager::Instance())
        local->GetShowRoomLocalData()->AddReceiveTimes(ownerId);
    PopupReward::Show(RewardsOfIncome(*reply->ReveiceIncome), ApiList::ReceiveIncomeOtherShowRoom,
                      "ReceiveIncomeOtherShowRoom", false);
    if (IsAlive()) _claimButton->GetObject()->SetActive(false);
}

}  // namespace menu
