#include "menu/garage/garage_blue_print_panel.h"

#include <map>

#include "data/config/car_queries.h"
#include "engine/core/describe.h"
#include "menu/shared/events/car_events.h"
#include "menu/shared/events/mark_events.h"
#include "menu/shared/item_popups/open.h"
#include "menu/shared/items/garage_tracking.h"
#include "menu/shared/marks/notify_blueprint_control.h"
#include "net/store/economy/rewards.h"
#include "net/store/player.h"
#include "services/analytics/analytics.h"
#include "services/events/store_events.h"
#include "ui/basics/widget_tools.h"

namespace menu {

DESCRIBE(GarageBluePrintPanel, FIELD(garageSelectCarLayer), FIELD(canvasGroup), FIELD(_blueprintItemGroup),
         FIELD(_parentContainer), FIELD(_blueprintTitleObject), FIELD(_notifyImage), FIELD(moreBluePrintButton));

void GarageBluePrintPanel::WhenCreated() {
    _blueprintGroupPool = {_blueprintItemGroup, _parentContainer};
    EventManager::OnNotifyBlueprintChange += Bind(this, &GarageBluePrintPanel::CheckNotifyBlueprint);
    EventManager::ShowBlueprintDetail.Set(Bind(this, &GarageBluePrintPanel::OnShowCarDetail));
    EventManager::RefreshItemOnGarage += Bind(this, [this](RewardType type) {
        if (type == RewardType::Blueprint) SetupDataLayer();
    });
    EventManager::OnAddBlueprintFragmentValue += Bind(this, [this](int, int) { SetupDataLayer(); });
    CheckNotifyBlueprint();
}

void GarageBluePrintPanel::SetActive(bool isOn) {
    TUtilitis::SetActive(canvasGroup, isOn);
    _blueprintTitleObject->SetActive(isOn);
    const bool wasShown = std::exchange(_isShown, isOn);
    if (isOn) {
        garageSelectCarLayer->ScrollRect()->SetContent(RectTransform::Of(this));
        SetupDataLayer();
        FirebaseManager::FirebaseEvent("garage_blueprint")->LogEvent();
    } else if (wasShown) {
        NotifyBlueprintControl::Instance()->HitAllNotify();
        EventManager::RefreshItemOnGarage.Raise(RewardType::Blueprint);
    }
}

void GarageBluePrintPanel::SetupDataLayer() {
    // A car may have several records.
    auto blueprints = Dictionary<int, Shared<BlueprintDataObject>>::New();
    for (const auto& record : DataManagerStatic::PlayerData()->CarBlueprints) {
        const auto design = ConfigData::GetCarById(record->CarId);
        if (!design) continue;
        if (!blueprints.ContainsKey(record->CarId)) {
            const auto blueprint = New<BlueprintDataObject>(design, DataManagerStatic::PlayerData());
            blueprint->FragmentProgress = {0, design->FragmentRequireAmount};
            blueprints.Add(record->CarId, blueprint);
        }
        blueprints[record->CarId]->FragmentProgress.first += record->FragmentAmount;
    }
    std::map<CarCategory, List<Shared<BlueprintDataObject>>> groups;
    for (const auto& [id, blueprint] : blueprints) groups[blueprint->CarInfo->Category].Add(blueprint);

    _blueprintGroupPool.BeginSetup();
    for (const auto& [category, group] : groups) _blueprintGroupPool.Get()->LoadBlueprintItem(group);
    _blueprintGroupPool.EndSetup();
    moreBluePrintButton->SetActive(groups.empty());
}

void GarageBluePrintPanel::CheckNotifyBlueprint() {
    _notifyImage->SetEnabled(NotifyBlueprintControl::Instance()->IsHasNotify(0) ||
                             DataManagerStatic::CheckHasBlueprintCanUnlock());
    EventManager::OnReloadBottomBarNotify.Raise();
}

void GarageBluePrintPanel::OnShowCarDetail(Shared<BlueprintDataObject> blueprint) {
    TrackOnCarScreen("ui_garage_blueprint_detail_car{0}", "", blueprint->CarID);
    ShowPopupBluePrintPreview(blueprint);
    NotifyBlueprintControl::Instance()->HitANotify(blueprint->CarID);
}

}  // namespace menu
