#include "menu/tutorial/workshop/ws_fuse_tutorial.h"

#include "data/records/cars/car_data.h"
#include "engine/core/describe.h"
#include "engine/tasks/wait.h"
#include "menu/shared/events/tutorial_events.h"
#include "menu/shared/items/accessories/upgrade_accessory_item.h"
#include "menu/tuning/open.h"
#include "menu/tutorial/events.h"
#include "net/store/garage/cars.h"
#include "services/cache/workshop_tutorial_data.h"

namespace menu {

DESCRIBE_ENUM(WSFuseTutorial::WSTutTab, GotoGarage, ShowInfoAccessory, InfoPopupUpgrade, GotoWorkShop,
              PromptFuseMainAccessory, PromptFuseSlotAccessory, PromptFuseInfoAccessory, PromptIngredientInfo,
              PromptSelectIngredient, PromptFuseRate, ChooseIngredient, FuseAccessory, PromptWorkshopLevel);
DESCRIBE(WSFuseTutorial, FIELD(_panels), FIELD(handRect), METHOD(GotoGarage), METHOD(GotoWorkShop),
         METHOD(EndPromptFuseMainAccessory), METHOD(EndPromptFuseSlotAccessory), METHOD(EndPromptFuseInfoAccessory),
         METHOD(EndPromptIngredientInfo));
DESCRIBE(WSTutorialLayer, FIELD(fuseItemCanvas), FIELD(fuseSlotCanvases), FIELD(fuseInfoCanvas),
         FIELD(mainContentCanvas));

void WSFuseTutorial::WhenCreated() {
    handRect->GetObject()->SetActive(false);
    EventManager::OnPromptSelectInfoAccessoryTut.Set(Bind(this, [this] { PointAtAccessory(); }));
    EventManager::OnShowPopupAccessoryWSTut.Set(Bind(this, [this] {
        PlayTutorial(WSTutTab::InfoPopupUpgrade);
        EventManager::OnShowWSUpgradeSelectItemTutorial.Raise(false);
    }));
    EventManager::OnShowGotoWorkShopTut.Set(Bind(this, &WSFuseTutorial::GotoWorkShop));
    EventManager::OnShowPromptFuseMainAccessoryWSTut.Set(Bind(this, [this] {
        PlayTutorial(WSTutTab::PromptFuseMainAccessory);
        EventManager::OnShowFuseMainAccessoryTut.Raise(true);
    }));
}

void WSFuseTutorial::WhenDestroyed() {
    EventManager::OnPromptSelectInfoAccessoryTut.Clear();
    EventManager::OnShowPopupAccessoryWSTut.Clear();
    EventManager::OnShowGotoWorkShopTut.Clear();
    EventManager::OnShowPromptFuseMainAccessoryWSTut.Clear();
}

void WSFuseTutorial::Play() {
    WSTutorialData::Current().IsInTutorial = true;
    PlayTutorial(WSTutorialData::Current().IsShowMainMenu ? WSTutTab::GotoGarage : WSTutTab::ShowInfoAccessory);
    GetObject()->SetActive(true);
}

void WSFuseTutorial::PlayTutorial(WSTutTab tab) {
    CurrentTab = tab;
    for (const auto& [step, panel] : _panels) panel->SetActive(step == tab);
}

void WSFuseTutorial::GotoGarage() {
    ShowUpgradeCarLayer({.CarInstanceId = DataManagerStatic::CarDataEquip()->InstanceID,
                         .Tab = GarageTurningTab::FrontBumper,
                         .ItemInstanceId = "Tutorial",
                         .IsShowGuide = false},
                        {.LayerTypes = {LayerType::GarageLayer, LayerType::UpgradeCarLayer}});
    PlayTutorial(WSTutTab::ShowInfoAccessory);
}

/// The card over the cell has to open first.
Task<> WSFuseTutorial::PointAtAccessory() {
    constexpr float CardSeconds = 0.35f;
    EventManager::OnShowWSUpgradeSelectItemTutorial.Raise(true);
    if (!WSTutorialData::Current().FirstAccessoryItem) co_return;

    co_await WaitSeconds(CardSeconds, DestructionToken());
    const auto cell = WSTutorialData::Current().FirstAccessoryItem;
    if (!cell) co_return;
    handRect->SetPosition(cell->CheckInfo->Position());
    handRect->GetObject()->SetActive(true);
}

void WSFuseTutorial::EndPromptFuseMainAccessory() {
    EventManager::OnShowFuseMainAccessoryTut.Raise(false);
    PlayTutorial(WSTutTab::PromptFuseSlotAccessory);
    EventManager::OnShowFuseSlotAccessoryTut.Raise(true);
}

void WSFuseTutorial::EndPromptFuseSlotAccessory() {
    EventManager::OnShowFuseSlotAccessoryTut.Raise(false);
    PlayTutorial(WSTutTab::PromptFuseInfoAccessory);
    EventManager::OnShowFuseAccessoryInfoTut.Raise(true);
}

void WSFuseTutorial::EndPromptFuseInfoAccessory() {
    EventManager::OnShowFuseAccessoryInfoTut.Raise(false);
    PlayTutorial(WSTutTab::PromptIngredientInfo);
    EventManager::OnShowIngredientInfoTut.Raise(true);
}

void WSFuseTutorial::EndPromptIngredientInfo() {
    EventManager::OnShowIngredientInfoTut.Raise(false);
    PlayTutorial(WSTutTab::PromptSelectIngredient);
}

void WSTutorialLayer::WhenCreated() {
    EventManager::OnShowFuseMainAccessoryTut += Bind(fuseItemCanvas, &Canvas::SetOverridesSorting);
    EventManager::OnShowFuseSlotAccessoryTut += Bind(this, [this](bool isOn) {
        for (const auto& canvas : fuseSlotCanvases) canvas->SetOverridesSorting(isOn);
    });
    EventManager::OnShowFuseAccessoryInfoTut += Bind(fuseInfoCanvas, &Canvas::SetOverridesSorting);
    EventManager::OnShowIngredientInfoTut += Bind(mainContentCanvas, &Canvas::SetOverridesSorting);
}

}  // namespace menu
