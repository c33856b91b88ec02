#include "menu/garage/garage_select_car_layer.h"

#include <algorithm>

#include "engine/core/describe.h"
#include "engine/render/graphics.h"
#include "engine/tasks/wait.h"
#include "menu/campaign/open.h"
#include "menu/shared/events/mark_events.h"
#include "menu/shared/items/car_checks.h"
#include "menu/shared/items/cars/car_data_item.h"
#include "menu/shared/items/garage_tracking.h"
#include "menu/shared/marks/customize_notify_control.h"
#include "services/events/store_events.h"
#include "ui/basics/widget_tools.h"
#include "ui/layers/menu_place.h"
#include "ui/layers/open_layer.h"
#include "ui/pressing/click_helpers.h"

namespace menu {

DESCRIBE(GaragePanel);
DESCRIBE(GarageSelectCarLayer, FIELD(carOwnerTab), FIELD(packCarTab), FIELD(accessoryTab), FIELD(bluePrintTab),
         FIELD(garageOwnerPanel), FIELD(garagePackPanel), FIELD(garageAccessoryPanel), FIELD(garageBluePrintPanel),
         FIELD(scrollRect), FIELD(scrollCG), FIELD(scrollInfinityCG), FIELD(GarageNoti).Optional());

namespace {

Task<> ShowGarage(ShowLayerType showType, LayerType bottomBar, Shared<GarageSelectCarLayerData> garage,
                  Action<> onDone) {
    return OpenLayer<GarageSelectCarLayer>(
        ShowLayerData::Build(showType, {LayerType::GarageLayer, LayerType::TopBarLayer, bottomBar}),
        [garage](GarageSelectCarLayer& layer) { layer.SetupData(garage); }, std::move(onDone));
}

/// The entries that have a garage, the top first.
List<Shared<ShowLayerData>> EntriesWithGarage() {
    return LayerManager::Instance()->GetShowedLayerStack().Where(
        [](const auto& entry) { return entry->LayerTypes.Contains(LayerType::GarageLayer); });
}

}  // namespace

Task<> ShowGarageSelectLayer(Shared<GarageSelectCarLayerData> garage, Action<> onDone) {
    return ShowGarage(ShowLayerType::Root, LayerType::BottomBarLayer, garage, std::move(onDone));
}

Task<> ShowGarageLayerWithBack(Shared<GarageSelectCarLayerData> garage, PlayMatchLayerData back, Action<> onDone) {
    return OpenLayers(
        ShowLayerData::Build(ShowLayerType::PopupFullScreen,
                             {LayerType::GarageLayer, LayerType::TopBarLayer, LayerType::PlayMatchLayer}),
        [=](LayerManager::Response placed) {
            if (const auto screen = placed->GetLayer<GarageSelectCarLayer>(LayerType::GarageLayer))
                screen->SetupData(garage);
            SetUpPlayMatchLayer(placed, back);
        },
        std::move(onDone));
}

void GarageSelectCarLayer::WhenCreated() {
    LayerBase::WhenCreated();
    for (const auto& tab : Tabs())
        tab.Toggle->OnValueChange += Bind(this, [this, tab](bool isOn) { OpenTab(tab, isOn); });
    EventManager::OnPlaceChange += Bind(this, &GarageSelectCarLayer::WhenPlaceChanges);
    EventManager::CheckNotifyNewAccessory += Bind(this, &GarageSelectCarLayer::CheckNotiAlert);
    EventManager::OnCarCustomizeNotifyChange += Bind(this, [this](int) { CheckNotiAlert(); });
}

std::array<GarageSelectCarLayer::Tab, 4> GarageSelectCarLayer::Tabs() const {
    return {{
        {GaragePanelType::CarOwner, carOwnerTab, garageOwnerPanel, scrollCG, "ui_garage_ownedcar",
         "ui_mainmenu_prerace_map{0}_stage{1}_changecar_ownedcar"},
        {GaragePanelType::CarPack, packCarTab, garagePackPanel, scrollCG, "ui_garage_buycar",
         "ui_mainmenu_prerace_map{0}_stage{1}_changecar_buycar"},
        {GaragePanelType::Accessory, accessoryTab, garageAccessoryPanel, scrollInfinityCG, "ui_garage_accessory", ""},
        {GaragePanelType::BluePrint, bluePrintTab, garageBluePrintPanel, scrollCG, "ui_garage_blueprint", ""},
    }};
}

void GarageSelectCarLayer::SetupData(Shared<GarageSelectCarLayerData> data) {
    Data = std::move(data);
    OpenType() = Data ? Data->GaragePanelType : GaragePanelType::CarOwner;
    ShowGarageAction();
}

GaragePanelType& GarageSelectCarLayer::OpenType() {
    const auto entries = EntriesWithGarage();
    return _openTypes[entries.IsEmpty() ? 0 : entries.First()->Id];
}

/// A garage that lay above this one has left its own tabs.
void GarageSelectCarLayer::WhenPlaceChanges() {
    const auto entries = EntriesWithGarage();
    std::erase_if(_openTypes, [&](const auto& each) {
        return !entries.Any([&](const auto& entry) { return entry->Id == each.first; });
    });
    if (entries.IsEmpty()) return;
    const int top = entries.First()->Id;
    if (top != _shownEntry && _openTypes.contains(top)) ShowGarageAction();
}

Task<> GarageSelectCarLayer::ShowGarageAction() {
    const auto token = _opening.Restart();  // Of two openings in one frame, only the last counts.
    Graphics::HoldPicture();
    co_await NextFrame(DestructionToken());
    if (token.IsCancelled()) co_return;

    const auto entries = EntriesWithGarage();
    _shownEntry = entries.IsEmpty() ? 0 : entries.First()->Id;
    const auto type = OpenType();
    const auto first = type == GaragePanelType::CarOnly ? GaragePanelType::CarOwner : type;
    for (const auto& tab : Tabs()) {
        const bool isOfCars = tab.Type == GaragePanelType::CarOwner || tab.Type == GaragePanelType::CarPack;
        tab.Toggle->SetActive(isOfCars || type != GaragePanelType::CarOnly);
        tab.Toggle->SetIsOnWithoutNotify(tab.Type == first);
        if (tab.Type == first) SetActiveLayout(tab.Group);
        tab.Panel->SetActive(tab.Type == first);
    }
    AwaitPictures();
}

/// What the window shows stays there until the cars have their pictures.
Task<> GarageSelectCarLayer::AwaitPictures() {
    constexpr int LongestFrames = 6;
    const auto lacksPicture = [](const auto& car) { return !car->ShowsIcon(); };
    for (int frame = 0; frame < LongestFrames; ++frame) {
        if (std::ranges::none_of(FindAllInChildren<CarDataItem>(), lacksPicture)) co_return;
        Graphics::HoldPicture();
        co_await NextFrame(DestructionToken());
    }
}

void GarageSelectCarLayer::OpenTab(const Tab& tab, bool isOn) {
    if (isOn) {
        if (auto& type = OpenType(); type != GaragePanelType::CarOnly) type = tab.Type;
        SetActiveLayout(tab.Group);
        if (CacheInputSystem::CheckLastSelectObject(tab.Toggle->GetObject()))
            TrackOnCarScreen(tab.GarageKey, tab.CampaignKey, 0);
    }
    tab.Panel->SetActive(isOn);
    if (isOn) AwaitPictures();
}

void GarageSelectCarLayer::SetActiveLayout(Weak<CanvasGroup> group) {
    for (const auto& other : {scrollCG, scrollInfinityCG}) TUtilitis::SetActive(other, other == group);
}

void GarageSelectCarLayer::CheckNotiAlert() {
    if (GarageNoti)
        GarageNoti->SetEnabled(GarageUtilities::HasGarageOwnerNotify() ||
                               CustomizeNotifyControl::Instance()->HasData());
}

}  // namespace menu
