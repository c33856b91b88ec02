#include "engine/core/describe.h"
#include "menu/campaign/open.h"
#include "menu/garage/open.h"
#include "menu/shared/events/bar_events.h"
#include "menu/shell/open.h"
#include "menu/startup/open.h"
#include "services/events/screen_events.h"
#include "ui/layers/open_layer.h"

namespace menu {
namespace {

using Response = MenuFeatures::Response;

Task<> PlaceHome(Action<Response> onPlaced) {
    const auto request = ShowLayerData::Build(
        ShowLayerType::Root, {LayerType::MainPvPLayer, LayerType::TopBarLayer, LayerType::BottomBarLayer,
                              LayerType::ShortcutLayer, LayerType::RewardEndGameLayer});
    return PlaceLayers(request, [](Response) { EventManager::OnCheckTopbarLayer.Raise(true); }, std::move(onPlaced));
}

}  // namespace

/// Gives start-up the screens that can come first. It lives on the persistent root.
class FirstScreenSlots : public Component {
public:
    DESCRIBED(FirstScreenSlots);

private:
    void WhenCreated() override {
        MenuFeatures::ShowCampaignHorizontalLayerAsync.Set([] { return ShowCampaignHorizontalLayer(); });
        MenuFeatures::ShowGarageSelectLayer.Set([](Action<Response> onDone) {
            ShowGarageSelectLayer(New<GarageSelectCarLayerData>({.GaragePanelType = GaragePanelType::CarOwner}),
                                  [onDone] { onDone(New<ShowLayerResponse>()); });
        });
        MenuFeatures::ShowMainPvpLayerAsync.Set([](Action<Response> onDone, bool isShow) {
            return PlaceHome([=](Response placed) {
                LayerManager::SetShowOrHideLayerResponse(placed, isShow, isShow);
                onDone(placed);
            });
        });
    }
};

DESCRIBE(FirstScreenSlots);

Task<> ShowMainPvpLayer(Action<> onDone) {
    return PlaceHome([onDone](Response placed) {
        LayerManager::ShowLayerResponse(placed, true);
        onDone();
    });
}

}  // namespace menu
