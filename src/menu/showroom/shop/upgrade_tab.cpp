#include "menu/showroom/shop/upgrade_tab.h"

#include "common/text/text_extensions.h"
#include "common/text/ui_text_content.h"
#include "data/config/showroom_queries.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "menu/shared/prices/checkout.h"
#include "menu/showroom/data/showroom_data_manager.h"
#include "menu/showroom/events.h"
#include "net/store/social/showroom.h"
#include "services/analytics/analytics.h"
#include "ui/popups/popup_feedback.h"
#include "ui/popups/screen_chores.h"

namespace menu {

DESCRIBE(ShowRoomLevelUpgrade::LevelUpgradeInfor, FIELD(Level), FIELD(Slot), FIELD(MaxFloor), FIELD(MaximumDecoration));
DESCRIBE(ShowRoomLevelUpgrade, FIELD(UpgradeButton), FIELD(_upgradePriceTxt), FIELD(_priceParts),
         FIELD(_currentLevelInfor), FIELD(_nextLevelInfor));
DESCRIBE(ShowRoomFloorUpgrade, FIELD(UpgradeButton), FIELD(_upgradePriceTxt));
DESCRIBE(ShowRoom_UpgradeTab, FIELD(_levelUpgrade), FIELD(_floorUpgrade), FIELD(_refusedSound), FIELD(_upgradeSound));

namespace {

std::string Capitalised(std::string_view term) {
    return TorvicExtensions::ToUpperFirst(UITextContent::GetI2(term));
}

int LevelCount() {
    return ConfigData::GetShowRoomConfig()->ShowRoomlevels.Count();
}

void Announce(std::string_view term) {
    PopupFeedbackHelper::ShowPopupFeedback(UITextContent::GetI2(term));
}

}  // namespace

void ShowRoomLevelUpgrade::LevelUpgradeInfor::UpdateInfor(const std::string& level, const std::string& slot,
                                                          const std::string& maxFloor,
                                                          const std::string& maximumDecoration) const {
    Level->SetText(level);
    Slot->SetText(slot);
    MaxFloor->SetText(maxFloor);
    MaximumDecoration->SetText(maximumDecoration);
}

void ShowRoomLevelUpgrade::SetUpgradeInfor(int level, int ownedFloors) {
    const auto prefix = Capitalised("ui_shop_bottom_4") + " ";
    const auto maximum = Capitalised("weekly_energy_label");
    const auto current = ConfigData::GetShowRoomLevelConfig(level);
    const bool hasNext = level < LevelCount() - 1;
    UpgradePrice = current->UpdatePrice;
    _upgradePriceTxt->SetText(hasNext ? ToText(UpgradePrice, "N0") : maximum);
    _currentLevelInfor.UpdateInfor(prefix + ToText(level + 1), ToText(current->MaxSlot), ToText(ownedFloors),
                                   ToText(current->MaxShowOffTime));
    for (const auto& part : _priceParts) part->SetActive(hasNext);
    if (!hasNext) return _nextLevelInfor.UpdateInfor(maximum, maximum, maximum, maximum);

    const auto next = ConfigData::GetShowRoomLevelConfig(level + 1);
    _nextLevelInfor.UpdateInfor(prefix + ToText(level + 2), ToText(next->MaxSlot),
                                ToText(next->ShowRoomLevelInfor->MaxFloor), ToText(next->MaxShowOffTime));
}

void ShowRoomFloorUpgrade::SetData(const data::ShowRoomData& data) {
    const auto floor = ConfigData::GetShowRoomFloorConfig(data.Level);
    if (!floor) return;
    UpgradePrice = floor->UnlockPrice;
    _upgradePriceTxt->SetText(ToText(UpgradePrice, "N0"));
}

void ShowRoomFloorUpgrade::SetUpgradeInfor(int level) {
    const bool hasNext = level < LevelCount() - 1;
    UpgradePrice = ConfigData::GetShowRoomLevelConfig(level)->UpdatePrice;
    _upgradePriceTxt->SetText(hasNext ? ToText(UpgradePrice, "N0") : Capitalised("weekly_energy_label"));
    UpgradeButton->SetInteractable(hasNext);
}

void ShowRoom_UpgradeTab::WhenCreated() {
    _levelUpgrade.UpgradeButton->OnClick += Bind(this, [this] { UpgradeLevel(); });
    _floorUpgrade.UpgradeButton->OnClick += Bind(this, [this] { UpgradeFloor(); });
}

void ShowRoom_UpgradeTab::SetData(Shared<data::ShowRoomData> showRoomData, Shared<data::PlayerData> playerData) {
    ShowRoom_TabContent::SetData(std::move(showRoomData), std::move(playerData));
    ReloadData();
}

void ShowRoom_UpgradeTab::ReloadData() {
    if (!ShowRoomData) return;
    const bool isFloorPending = ConfigData::HaveShowRoomFloorUpgrade(ShowRoomData);
    _levelUpgrade.SetUpgradeInfor(ShowRoomData->Level, ShowRoomData->ShowRoomFloor + 1);
    _floorUpgrade.SetData(*ShowRoomData);
    _levelUpgrade.UpgradeButton->GetObject()->SetActive(!isFloorPending);
    _floorUpgrade.UpgradeButton->GetObject()->SetActive(isFloorPending);
}

Task<> ShowRoom_UpgradeTab::UpgradeLevel() {
    const int newLevel = ShowRoomData->Level + 1;
    if (newLevel >= LevelCount()) {
        PlayUpgradeSound(false);
        co_return PopupFeedbackHelper::ShowPopupFeedback(UITextContent::GetI2("Showroom/MaxLevel"));
    }

    const Bill bill{.Costs = {{CurrencyId::ShowroomMoney, _levelUpgrade.UpgradePrice}}, .RefusedSound = _refusedSound};
    if (!co_await CheckOut(bill, &DataManagerStatic::UpgradeShowRoomLevel) || !IsAlive()) co_return;

    PlayUpgradeSound(true);
    FirebaseManager::UILogEvent("ui_showroom", "ui_showroom_store_uplevelbutton{0}", newLevel + 1);
    if (const auto manager = ShowRoomDataManager::Instance()) manager->UpdateShowRoomPoint();
    ReloadData();
    ShowRoomEventManager::OnUpgrade.Raise();
    Announce("ui_workshop_upgrade_successful");
}

Task<> ShowRoom_UpgradeTab::UpgradeFloor() {
    const Bill bill{.Costs = {{CurrencyId::ShowroomMoney, _floorUpgrade.UpgradePrice}}, .RefusedSound = _refusedSound};
    if (!co_await CheckOut(bill, &DataManagerStatic::UpgradeShowRoomFloor) || !IsAlive()) co_return;

    PlayUpgradeSound(true);
    ReloadData();
    ShowRoomEventManager::OnReloadUI.Raise();
    ShowRoomEventManager::OnReloadChangeFloorUI.CallIfSet();
    Announce("ui_workshop_upgrade_successful");
}

void ShowRoom_UpgradeTab::PlayUpgradeSound(bool isSuccess) const {
    QuorUtils::PlayBuySound(isSuccess, _upgradeSound, _refusedSound);
}

}  // namespace menu
