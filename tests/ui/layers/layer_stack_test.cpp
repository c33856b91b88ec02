/*
 * Checks the stack of screens and popups through a real menu scene: what is drawn on top, what can
 * be pressed, and what the back key closes. Shows are queued and run one after another, so a test
 * either settles after each step or piles up requests on purpose to see how they interact. Stack()
 * names the first layer of each entry from the bottom up, and the fixture has already put the
 * campaign screen and the top bar there as the root entry.
 */
#include "engine/core/application.h"
#include "engine/gui/controls/button.h"
#include "engine/scene/hidden.h"
#include "services/events/screen_events.h"
#include "spare/ui/layers/layer_hooks.h"
#include "tests/ui/layers/menu_test.h"
#include "ui/popups/popup_feedback.h"

namespace ui {
namespace {

using testing::ElementsAre;
using enum LayerType;
using LayerStack = MenuTest;

int OrderOf(LayerType layerType) {
    return LayerManager::Instance()->GetLayer(layerType)->Find<Canvas>()->SortingOrder();
}

TEST_F(LayerStack, PopupsTakeTheNextBandAndCoverWhatIsBelow) {
    Show({EnergyLayer});
    Show({PopupNoInternetLayer});

    // Each entry has its own hundred and each layer in it the next number: the root entry holds
    // 101 and 102, the first popup gets 201 and the second 301.
    EXPECT_THAT((std::array{OrderOf(CampaignHorizontalLayer), OrderOf(TopBarLayer), OrderOf(EnergyLayer),
                            OrderOf(PopupNoInternetLayer)}),
                ElementsAre(101, 102, 201, 301));
    EXPECT_FALSE(CanPress("CampaignButton"));
    EXPECT_FALSE(CanPress("EnergyButton"));
    EXPECT_EQ(Named<Transform>("Chip")->LocalScale().x, 0);

    Tap("PopupNoInternetLayer/CloseButton");
    // The entry is off the stack at once, before its closing has settled.
    EXPECT_THAT(Stack(), ElementsAre(CampaignHorizontalLayer, EnergyLayer));
    EXPECT_FALSE(CanPress("EnergyButton"));  // By the second tap of a double one.
    Settle();
    EXPECT_TRUE(CanPress("EnergyButton"));
    EXPECT_FALSE(LayerManager::Instance()->GetLayer(PopupNoInternetLayer)->IsActive());
}

TEST_F(LayerStack, AFullScreenSweepsThePopupsOffAndHidesTheRootUntilItCloses) {
    std::vector<LayerType> prepared;
    EventManager::OnPrepareHideLayer +=
        [&](Shared<ShowLayerData> entry) { prepared.push_back(entry->LayerTypes.First()); };
    Show({EnergyLayer});
    Show({PopupNoInternetLayer});
    Show({MarketLayer, TopBarLayer}, ShowLayerType::PopupFullScreen);

    // The popups are swept off from the top down, and each is announced before it is hidden.
    EXPECT_THAT(prepared, ElementsAre(PopupNoInternetLayer, EnergyLayer));
    EXPECT_THAT(Stack(), ElementsAre(CampaignHorizontalLayer, MarketLayer));
    EXPECT_TRUE(CanPress("MarketButton"));
    // The root entry stays on the stack under the full screen but is hidden, so the screen reader
    // can't find its button either.
    EXPECT_FALSE(ScreenReader::Find("CampaignButton"));
    const auto campaign = LayerManager::Instance()->GetLayer(CampaignHorizontalLayer);
    EXPECT_TRUE(IsHidden(*campaign));

    PressBack();
    EXPECT_FALSE(IsHidden(*campaign));
    EXPECT_TRUE(CanPress("CampaignButton"));
    EXPECT_FALSE(ScreenReader::Find("MarketButton"));
    // Going back brings the root into view again, but not the popup that was swept off.
    EXPECT_FALSE(ScreenReader::Find("EnergyButton"));
}

TEST_F(LayerStack, ShowingALowerEntryAgainTakesOffAllAboveIt) {
    Show({EnergyLayer});
    Show({PopupNoInternetLayer});
    // The energy popup is already second in the stack, so the entry above it is removed and no
    // duplicate is added.
    Show({EnergyLayer});
    EXPECT_THAT(Stack(), ElementsAre(CampaignHorizontalLayer, EnergyLayer));

    CloseTopLayer();
    // The first call has closed the popup, so this one meets the root entry, which must stay.
    CloseTopLayer();
    EXPECT_THAT(Stack(), ElementsAre(CampaignHorizontalLayer));
}

TEST_F(LayerStack, TheBackKeyClosesOneLayerAtATimeThenOffersToQuit) {
    Show({PopupNoInternetLayer});  // Made first, so it also hears of the key first.
    CloseTopLayer();
    Show({EnergyLayer});
    Show({PopupNoInternetLayer});

    PressBack();
    EXPECT_THAT(Stack(), ElementsAre(CampaignHorizontalLayer, EnergyLayer));
    PressBack();
    // With the root alone, the back key asks before quitting. The first round cancels and must
    // return to the same state, so that the second can ask again and confirm.
    for (int round = 0; round < 2; ++round) {
        EXPECT_THAT(Stack(), ElementsAre(CampaignHorizontalLayer));
        PressBack();
        EXPECT_THAT(Stack(), ElementsAre(CampaignHorizontalLayer, PopupOkLayer));
        EXPECT_FALSE(Application::IsQuitting());
        Tap(round == 0 ? "CancelButton" : "OkButton");
    }
    EXPECT_TRUE(Application::IsQuitting());
}

TEST_F(LayerStack, ShowsTakeTheirTurnsWhileTouchesAreBlocked) {
    std::string done;
    ShowPopupFeedback("Saved", {}, [&] { done += "toast "; });
    QuickShowStack({EnergyLayer}, ShowLayerType::PopupNormal, [&](auto) { done += "energy "; });
    // There is no template for this type. Its callback must not run, and the requests queued
    // behind it must still get their turn.
    QuickShowStack({LayerType{999}}, ShowLayerType::PopupNormal, [&](auto) { done += "missing "; });
    const auto last = QuickShowStack({PopupNoInternetLayer}, ShowLayerType::PopupNormal);
    // Nothing covers the campaign screen yet; the waiting requests alone are enough to block
    // touches.
    EXPECT_FALSE(CanPress("CampaignButton"));

    Settle(last);
    Errors.Expect("Instantiating Prefabs/Layers/999");
    Errors.Expect("Failed to load layer: 999");
    EXPECT_EQ(done, "toast energy ");
    EXPECT_TRUE(ScreenReader::FindText("Saved"));
    EXPECT_THAT(Stack(), ElementsAre(CampaignHorizontalLayer, EnergyLayer, PopupNoInternetLayer));
}

TEST_F(LayerStack, TwoTapsOnOneButtonOpenOneScreenAndTwoOnItsCloseButtonCloseOne) {
    Named<Button>("CampaignButton")->OnClick += [] { QuickShowStack({EnergyLayer}, ShowLayerType::PopupNormal); };
    const auto tapTwice = [this](std::string_view button) {
        const Vector2 point = PointOf(button);
        Press(point, 0);
        // A second finger goes down on the same point before the first is lifted, so both presses
        // begin before any click has had a chance to block the other.
        Press(point, 1);
        Release(point, 0);
        Release(point, 1);
        Settle();
    };
    tapTwice("CampaignButton");
    EXPECT_THAT(Stack(), ElementsAre(CampaignHorizontalLayer, EnergyLayer));

    Show({PopupNoInternetLayer});
    tapTwice("PopupNoInternetLayer/CloseButton");
    EXPECT_THAT(Stack(), ElementsAre(CampaignHorizontalLayer, EnergyLayer));
}

TEST_F(LayerStack, AClosingMeansWhatWasOnTopAlsoWhenAnotherScreenComesBetween) {
    Show({EnergyLayer});
    QuickShowStack({PopupNoInternetLayer}, ShowLayerType::PopupNormal);
    // The energy popup is on top when both closings are asked for, while the other popup is still
    // waiting to open. Both therefore mean the energy popup: the second finds it gone and must not
    // close the one that came in between.
    CloseTopLayer();
    Settle(CloseTopLayer());
    EXPECT_THAT(Stack(), ElementsAre(CampaignHorizontalLayer, PopupNoInternetLayer));
    EXPECT_TRUE(CanPress("PopupNoInternetLayer/CloseButton"));
    EXPECT_FALSE(ScreenReader::Find("EnergyButton"));
}

TEST_F(LayerStack, APopupMayBeTheLastToCloseButNoScreen) {
    DestroyNow(LayerManager::Instance()->GetObject());
    // This manager starts without a root entry, so a popup can be the lowest thing on the stack
    // and its closing leaves the stack empty. A screen shown as root in the same place refuses to
    // close.
    LoadObjects("{use: ui/LayerHost, LayerManager: {hasLayerRoot: false}}");
    Show({EnergyLayer});
    Settle(CloseTopLayer());
    EXPECT_THAT(Stack(), ElementsAre());

    Show({CampaignHorizontalLayer}, ShowLayerType::Root);
    Settle(CloseTopLayer());
    EXPECT_THAT(Stack(), ElementsAre(CampaignHorizontalLayer));
    EXPECT_TRUE(CanPress("CampaignButton"));
}

TEST_F(LayerStack, WhatWaitsWhenTheSceneGoesIsDropped) {
    bool isDone = false;
    QuickShowStack({EnergyLayer}, ShowLayerType::PopupNormal, [&](auto) { isDone = true; });
    const auto last = QuickShowStack({MarketLayer}, ShowLayerType::Root, [&](auto) { isDone = true; });
    // The manager goes while both shows are waiting. The awaited task must end with an empty
    // result instead of hanging, and neither callback may run.
    DestroyNow(LayerManager::Instance()->GetObject());
    EXPECT_FALSE(Await(last));
    EXPECT_FALSE(isDone);
}

TEST_F(LayerStack, AScreenThatCannotBeFilledLeavesTheStackAsItWas) {
    // The market is opened and closed once beforehand, so the loop below works on a layer that has
    // been in use before.
    Show({MarketLayer}, ShowLayerType::PopupFullScreen);
    CloseTopLayer();
    Show({EnergyLayer});
    for (const auto type : {ShowLayerType::PopupNormal, ShowLayerType::PopupFullScreen, ShowLayerType::Root,
                            ShowLayerType::PopupNotStack}) {
        bool isDone = false;
        // Filling fails after the layer was asked for, so each show type has to be undone
        // completely: no callback, the same stack, and the popup below still pressable.
        const auto throws = [](LayerBase&) { throw ArgumentError("No such offer"); };
        Settle(OpenLayer<LayerBase>(ShowLayerData::Build(MarketLayer, type), throws, [&] { isDone = true; }));
        Errors.Expect("Filling MarketLayer: No such offer");
        EXPECT_FALSE(isDone);
        EXPECT_THAT(Stack(), ElementsAre(CampaignHorizontalLayer, EnergyLayer));
        EXPECT_TRUE(CanPress("EnergyButton"));
        EXPECT_FALSE(ScreenReader::Find("MarketButton"));
    }
}

TEST_F(LayerStack, AScreenWithoutATemplateLeavesTheStackAsItWas) {
    // The top bar does have a template, but one layer that fails to load is enough to give up the
    // whole entry, even for a root.
    Show({LayerType{999}, TopBarLayer}, ShowLayerType::Root);

    Errors.Expect("Instantiating Prefabs/Layers/999");
    Errors.Expect("Failed to load layer: 999");
    EXPECT_THAT(Stack(), ElementsAre(CampaignHorizontalLayer));
    EXPECT_TRUE(CanPress("CampaignButton"));
}

TEST_F(LayerStack, ANoticeStaysOffTheStackLetsTouchesPassAndClosesItself) {
    Settle(ShowPopupFeedback("Not enough gold", "Win a race first"));
    EXPECT_TRUE(ScreenReader::FindText("Win a race first"));
    EXPECT_THAT(Stack(), ElementsAre(CampaignHorizontalLayer));
    EXPECT_TRUE(CanPress("CampaignButton"));

    // Together with the settling above, about 3.1 seconds have passed since the notice was shown.
    RunSeconds(2.5);
    EXPECT_FALSE(ScreenReader::FindText("Win a race first"));
}

TEST_F(LayerStack, AClosingAnimationHidesItsLayerOnceAfterItsTime) {
    Show({EnergyLayer});
    int hides = 0;
    // Replaces the real hiding by a counter. Two taps start the closing, nothing is hidden while
    // the animation runs, and afterwards the count is one, not two.
    Named<LayerShowHideAnim>("EnergyLayer")->hideLayer = [&](bool, int) { ++hides; };
    Tap("EnergyButton");
    Tap("EnergyButton");
    EXPECT_EQ(hides, 0);
    Settle();
    EXPECT_EQ(hides, 1);
}

}  // namespace
}  // namespace ui
