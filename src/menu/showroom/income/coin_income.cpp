#include "menu/showroom/income/coin_income.h"

#include "common/text/ui_text_content.h"
#include "data/config/car_queries.h"
#include "data/display/icon_keys.h"
#include "data/records/api/api_list.h"
#include "data/records/cars/car.h"
#include "engine/core/describe.h"
#include "engine/platform/input.h"
#include "menu/showroom/data/showroom_notify.h"
#include "menu/showroom/events.h"
#include "menu/showroom/money/income_rewards.h"
#include "net/store/social/showroom.h"
#include "ui/popups/popup_feedback.h"
#include "ui/popups/response_cover.h"

namespace menu {

DESCRIBE(ShowRoom_IncomeItem, FIELD(Income), FIELD(_activeButton), FIELD(_claimButton), FIELD(_carNameText),
         FIELD(_carIcon), FIELD(_typeBackgroundImage), FIELD(_backgroundSprites));
DESCRIBE(ShowRoom_CoinIncome, FIELD(_claimAll), FIELD(_activeAll), FIELD(_itemPrefab), FIELD(_scrollContainer),
         FIELD(_selectedBorder), FIELD(_noCarActivePanel), FIELD(_noSelectedClick));

void ShowRoom_IncomeItem::WhenCreated() {
    _activeButton->OnClick += Bind(this, [this] { OnActiveSlot(this); });
    _claimButton->OnClick += Bind(this, [this] {
        if (Input::PointerCount() < 2) OnClaimSlot(this);
    });
}

void ShowRoom_IncomeItem::Init(Shared<ShowRoomData> showRoom, Shared<ShowRoomSlot> slotData, Shared<CarData> carData) {
    _slotdata = slotData;
    Income->Init(showRoom, slotData, carData);
    ShowRoom_IncomeJobManager::Instance()->Add(Income);
    const int quality = static_cast<int>(carData->Quality) - static_cast<int>(Quality::Common);
    if (quality >= 0 && quality < std::ssize(_backgroundSprites))
        _typeBackgroundImage->SetSprite(_backgroundSprites[quality]);
    _carNameText->SetText(ConfigData::GetCarById(carData->Id)->Name.Str());
    _carIcon->Show(carData, TUtilitis::GetCarImageKey(carData));
}

void ShowRoom_CoinIncome::WhenCreated() {
    ItemPool = {_itemPrefab, _scrollContainer};
    _claimAll->OnClick += Bind(this, &ShowRoom_CoinIncome::ClaimAll);
    _activeAll->OnClick += Bind(this, &ShowRoom_CoinIncome::ActiveAll);
    _noSelectedClick->OnClick += Bind(this, [this] { ItemSelected(nullptr); });
    ItemSelected(nullptr);
}

void ShowRoom_CoinIncome::ReloadData() {
    ItemSelected(nullptr);
    ItemPool.BeginSetup();
    const auto& [showRoom, owner] = panelData;
    if (owner && showRoom) {
        // The newest slot comes first.
        for (int index = showRoom->ShowRoomCarSlots.Count() - 1; index >= 0; --index) {
            const auto slot = showRoom->ShowRoomCarSlots[index];
            if (slot->State <= ShowRoomSlotState::Unlocked || !slot->Data || slot->Data->Type != ShowRoomItemType::Car)
                continue;
            const auto car =
                owner->CarDatas.Find([&](const auto& other) { return other->InstanceID == slot->Data->InstanceId; });
            if (!car) continue;

            const auto item = ItemPool.Get();
            item->GetObject()->SetAsLastSibling();
            item->OnSelected = Bind(this, &ShowRoom_CoinIncome::ItemSelected);
            item->OnActiveSlot = Bind(this, [this](Weak<ShowRoom_IncomeItem> chosen) { ActiveSlots({chosen}); });
            item->OnClaimSlot = Bind(this, [this](Weak<ShowRoom_IncomeItem> chosen) { ClaimSlots({chosen}); });
            item->Income->OnClaimable.RemoveAll();
            item->Income->OnClaimable += Bind(this, &ShowRoom_CoinIncome::UpdateButtonState);
            item->Init(showRoom, slot, car);
        }
    }
    ItemPool.EndSetup();
    _noCarActivePanel->SetActive(ItemPool.Data().IsEmpty());
    UpdateButtonState();
}

void ShowRoom_CoinIncome::SetUIUpdateActive(bool isActive) {
    for (const auto& item : ItemPool.Data()) item->Income->IsUIUpdate = isActive;
}

ShowRoom_CoinIncome::Items ShowRoom_CoinIncome::ItemsIn(ShowRoomSlotState state) const {
    return ItemPool.Data().Where([=](const auto& item) { return item->Income->CurrentState() == state; });
}

void ShowRoom_CoinIncome::UpdateButtonState() {
    const bool isAnyClaimable = !ItemsIn(ShowRoomSlotState::Claimable).IsEmpty();
    _activeAll->GetObject()->SetActive(!ItemsIn(ShowRoomSlotState::Equiped).IsEmpty());
    _claimAll->GetObject()->SetActive(isAnyClaimable);
    ShowRoomNotifyManager::Tell(ShowRoomNotifyEvent::AnyClaimableSlot, isAnyClaimable);
}

void ShowRoom_CoinIncome::ActiveAll() {
    const auto items = ItemsIn(ShowRoomSlotState::Equiped);
    if (items.IsEmpty()) return PopupFeedbackHelper::ShowPopupFeedback(UITextContent::GetI2("Showroom/NothingToStart"));
    ActiveSlots(items);
}

void ShowRoom_CoinIncome::ClaimAll() {
    const auto items = ItemsIn(ShowRoomSlotState::Claimable);
    if (items.IsEmpty())
        return PopupFeedbackHelper::ShowPopupFeedback(UITextContent::GetI2("Showroom/NothingEarnedYet"));
    ClaimSlots(items);
}

namespace {

List<int> SlotIdsOf(const List<Weak<ShowRoom_IncomeItem>>& items) {
    return items.Select([](const auto& item) { return item->SlotData()->Id; });
}

}  // namespace

Task<> ShowRoom_CoinIncome::ActiveSlots(Items items) {
    const ResponseCover cover;
    ItemSelected(items.Last());
    const auto ids = SlotIdsOf(items);
    if (!co_await DataManagerStatic::ActiveShowRoomSlot(New<ActiveShowRoomSlotRequest>({ids})) || !IsAlive()) co_return;
    StartNewPeriod(items);
    ShowRoomEventManager::ActiveLevelSlot.CallIfSet(ids);
    UpdateButtonState();
}

Task<> ShowRoom_CoinIncome::ClaimSlots(Items items) {
    const ResponseCover cover;
    ItemSelected(items.Last());
    const auto ids = SlotIdsOf(items);
    const auto claim = co_await DataManagerStatic::ClaimShowRoomCoinIncome(New<ClaimShowRoomIncomeRequest>({ids}));
    if (!claim) co_return;

    TakeIncome(*claim->IncomeClaimed, ApiList::ClaimShowRoomCoinIncome);
    if (!IsAlive()) co_return;
    StartNewPeriod(items);
    ShowRoomEventManager::ClaimedLevelSlot.CallIfSet(ids);
    UpdateButtonState();
}

void ShowRoom_CoinIncome::StartNewPeriod(const Items& items) const {
    for (const auto& item : items) item->Income->ResetTimer();
}

void ShowRoom_CoinIncome::ItemSelected(Weak<ShowRoom_IncomeItem> item) {
    CurrentItem = item;
    _selectedBorder->GetObject()->SetActive(!!item);
}

void ShowRoom_CoinIncome::LateInFrame() {
    if (!CurrentItem) return;
    const auto cell = CurrentItem->GetRectTransform();
    _selectedBorder->SetSize(cell->Size());
    _selectedBorder->SetPosition(cell->TransformPoint(Vector3(cell->LocalRect().Center(), 0)));
}

}  // namespace menu
