#include "common/events/static_event_broker.h"
#include "engine/core/describe.h"
#include "menu/shared/menu_checks/main_menu_event_manager.h"
#include "services/cache/menu_entry.h"
#include "tests/ui/layers/menu_test.h"

namespace menu {
namespace {

/// Writes down when it starts.
class NotedCheck : public UIMainMenuEvent {
public:
    DESCRIBED(NotedCheck);

    void Finish() { End(); }

    static inline std::string Started;

private:
    Task<bool> CheckRequire() override {
        if (_fails) throw Error("No reply");
        co_await NextFrame();
        co_return _applies;
    }
    void Invoke() override { Started += Name() + " "; }

    bool _applies = true;
    bool _fails = false;
};
DESCRIBE(NotedCheck, FIELD(_applies), FIELD(_fails));

class MenuChecks : public MenuTest {
protected:
    void SetUp() override {
        MenuTest::SetUp();
        AddTemplates("Prefabs/Layers/PvPMenuLayer: {use: gallery/MarketLayer}");
        NotedCheck::Started.clear();
    }

    void Load(const std::string& checks) {
        LoadObjects("{name: Checks, UIMainMenuEventManager: {lockScreenGO: Lock}, children: [{name: Lock}, " + checks +
                    "]}");
        EXPECT_EQ(Named("Lock")->IsActiveSelf(), MenuEntry::Current().LayerToShowOnExit == OutGameLayer::CampaignLayer);
        Broker().OnCompleteLoadingMainMenu.Raise();
        RunFrames(8);
    }
    static std::string Finish(std::string_view check) {
        Named<NotedCheck>(check)->Finish();
        return NotedCheck::Started;
    }
};

TEST_F(MenuChecks, RunOneAfterAnotherByPriority) {
    bool hasFinished = false;
    Broker().OnFinishLoadingEveryEvents += [&] { hasFinished = true; };
    Load(
        "{name: A, NotedCheck: {Priority: 5}}, {name: B, NotedCheck: {Priority: 10}}, {name: C, NotedCheck: {Priority: "
        "1}},"
        "{name: D, NotedCheck: {Priority: 7, applies: false}}");
    EXPECT_EQ(NotedCheck::Started, "B ");
    EXPECT_FALSE(Named("Lock")->IsActiveSelf());
    EXPECT_EQ(Finish("B"), "B A ");
    EXPECT_EQ(Finish("B"), "B A ") << "It ended twice.";
    EXPECT_EQ(Finish("A"), "B A C ");
    EXPECT_FALSE(hasFinished);
    Finish("C");
    EXPECT_TRUE(hasFinished);
}

TEST_F(MenuChecks, OneThatFailsIsSkippedAndALoneOneStarts) {
    Load("{name: A, NotedCheck: {fails: true}}, {name: B, NotedCheck: {}}");
    Errors.Expect("No reply");
    EXPECT_EQ(NotedCheck::Started, "B ");
}

TEST_F(MenuChecks, WaitForAMainScreenAndEndWithTheirLayer) {
    Show({LayerType::MarketLayer}, ShowLayerType::PopupFullScreen);
    Load(
        "{name: A, NotedCheck: {Priority: 2, InvokeWhenInMainMenu: false, LayerHide: MarketLayer}}, {name: B, "
        "NotedCheck: {}}");
    EXPECT_EQ(NotedCheck::Started, "A ");
    PressBack();
    EXPECT_EQ(NotedCheck::Started, "A B ");

    Show({LayerType::MarketLayer}, ShowLayerType::PopupFullScreen);
    Named<NotedCheck>("B")->Run();
    EXPECT_EQ(NotedCheck::Started, "A B ");
    Show({LayerType::PvPMenuLayer}, ShowLayerType::PopupFullScreen);
    EXPECT_EQ(NotedCheck::Started, "A B ") << "Whoever looks for an online race meanwhile is left alone.";
    Show({LayerType::CampaignHorizontalLayer}, ShowLayerType::Root);
    EXPECT_EQ(NotedCheck::Started, "A B B ");
}

TEST_F(MenuChecks, StartOnceAndNotOverTheGarage) {
    MenuEntry::Current().LayerToShowOnExit = OutGameLayer::GarageLayer;
    Load("{name: A, NotedCheck: {}}");
    EXPECT_EQ(NotedCheck::Started, "");

    MenuEntry::Current().LayerToShowOnExit = OutGameLayer::MainMenuLayer;
    for (int entry = 0; entry < 2; ++entry) {
        Broker().OnCompleteLoadingMainMenu.Raise();
        RunFrames(4);
    }
    EXPECT_EQ(NotedCheck::Started, "A ");
}

}  // namespace
}  // namespace menu
