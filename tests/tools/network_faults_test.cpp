/*
 * Works the lobby network tool through its sliders and its button, and reads the effect from the
 * conditions of the current matchmaking connection. Those conditions belong to the connection and
 * not to the tool, so they would outlive it unless it put them back.
 */
#include "tools/network/network_faults.h"

#include "engine/gui/controls/slider.h"
#include "engine/scene/instantiate.h"
#include "multiplayer/matchmaking/client_match_making.h"
#include "multiplayer/matchmaking/connection.h"
#include "tests/tools/tester_panel.h"

namespace tools {
namespace {

class NetworkFaultsTest : public TesterPanelTest {
protected:
    // The base class comes first because it mounts the content from which the tool is loaded.
    void SetUp() override {
        TesterPanelTest::SetUp();
        multiplayer::Client_MatchMaking::ConnectSlots();
        _tool = Instantiate(Content::Load<SceneObject>("Tools/LobbyNetwork"));
        RunFrames(10);
    }

    static const NetworkConditions& Conditions() { return multiplayer::MatchmakingConnection::Current().Conditions; }
    static std::string TextOf(std::string_view name) { return Named<Text>(name)->GetText(); }

    Weak<SceneObject> _tool;
};

TEST_F(NetworkFaultsTest, TheSlidersWorsenTheConnectionUntilTheToolIsOff) {
    // The slider counts milliseconds and the connection seconds. The label cuts the fraction off:
    // 120.75 shows as 120, not 121.
    Named<Slider>("Latency")->SetValue(120.75f);
    EXPECT_FLOAT_EQ(static_cast<float>(Conditions().DelaySeconds), 0.12075f);
    EXPECT_EQ(TextOf("Latency/Value"), "120");
    // Per cent become a share: 2.5 / 100 = 0.025.
    Named<Slider>("PackageLoss")->SetValue(2.5f);
    EXPECT_FLOAT_EQ(static_cast<float>(Conditions().LossShare), 0.025f);
    EXPECT_EQ(TextOf("PackageLoss/Value"), "2.50");
    Destroy(_tool);
    RunFrames();
    EXPECT_EQ(Conditions().DelaySeconds, 0);
    EXPECT_EQ(Conditions().LossShare, 0);
}

TEST_F(NetworkFaultsTest, ACutLobbyComesBackByItself) {
    const auto expectCut = [&](bool isCut) {
        EXPECT_EQ(Conditions().IsBlackout, isCut);
        EXPECT_EQ(TextOf("FakeDisconnect/Label"), isCut ? "Reconnect" : "Disconnect");
    };
    Tap("FakeDisconnect");
    expectCut(true);
    Tap("FakeDisconnect");  // Too soon.
    expectCut(true);
    // Nobody taps here; the cut ends by itself within this time.
    RunSeconds(10.5);
    expectCut(false);
    Tap("FakeDisconnect");  // It cuts again at once.
    expectCut(true);
    // One second is enough for the next tap to count, and that tap ends the cut early.
    RunSeconds(1);
    Tap("FakeDisconnect");
    expectCut(false);
}

TEST_F(NetworkFaultsTest, TrafficIsToldInTheUnitThatSuitsIt) {
    // Each unit is 1024 of the one before: 1,572,864 is 1.5 * 1024 * 1024. The last value is too
    // large for 32 bits.
    for (const auto& [bytes, text] : std::map<std::int64_t, std::string>{
             {1023, "1023 Bytes"}, {1024, "1.00 KB"}, {1'572'864, "1.50 MB"}, {3'221'225'472, "3.00 GB"}}) {
        EXPECT_EQ(NetworkUsageMonitor::Total(bytes), text);
    }
}

}  // namespace
}  // namespace tools
