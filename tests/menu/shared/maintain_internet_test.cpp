#include "menu/shared/connection/maintain_internet.h"

#include "engine/platform/device.h"
#include "tests/menu/shell/shell_test.h"
#include "ui/layers/open_layer.h"
#include "ui/popups/no_internet.h"

namespace menu {
namespace {

/// Over a home screen, a market that needs the network.
class MaintainInternetTest : public ShellTest {
protected:
    void SetUp() override {
        ShellTest::SetUp();
        AddTemplates(
            "Prefabs/Layers/MarketLayer: {use: ui/Layer, LayerBase: {}, MaintainInternet: {mainLayer: .}, children: "
            "{name: Board, size: 200, box: $slate}}");
        Open(LayerType::MainPvPLayer, ShowLayerType::Root);
        Open(LayerType::MarketLayer, ShowLayerType::PopupFullScreen);
        Named<MaintainInternet>("MarketLayer")->OnInternetDisconnected += [this] { ++Returns; };
    }
    void Open(LayerType screen, ShowLayerType showType) {
        Await(QuickShowStack({screen}, showType));
        RunSeconds(0.6);
    }

    int Returns = 0;
};

TEST_F(MaintainInternetTest, ALostConnectionIsToldOnceAndLeadsHome) {
    Device::SetNetworkReachability(Reachability::None);
    RunSeconds(0.1);
    Device::SetNetworkReachability(Reachability::Lan);
    RunSeconds(1);
    EXPECT_EQ(Screen(), LayerType::MarketLayer) << "a short loss passes";

    ShowPopupNoInternet("The chest is not open yet", {});
    Device::SetNetworkReachability(Reachability::None);
    RunSeconds(2);
    EXPECT_TRUE(ShowsText("THE CHEST IS NOT OPEN YET")) << "the answer to a tap stays";
    TapAndWait("RetryBtn");
    RunSeconds(2);
    EXPECT_EQ(Screen(), LayerType::PopupNoInternetLayer);
    TapAndWait("RetryBtn");
    EXPECT_EQ(Screen(), LayerType::MainPvPLayer);
    EXPECT_EQ(Returns, 1);

    RunSeconds(2);
    EXPECT_EQ(Screen(), LayerType::MainPvPLayer) << "out of sight it keeps still";
}

}  // namespace
}  // namespace menu
