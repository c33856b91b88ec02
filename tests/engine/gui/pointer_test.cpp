#include "engine/gui/canvas.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/controls/slider.h"
#include "engine/gui/input/pointer_router.h"
#include "engine/platform/input.h"
#include "tests/support/content/gui_test.h"

namespace engine {
namespace {

class PointerLog : public Component,
                   public IPressHandler,
                   public IClickHandler,
                   public IDragHandler,
                   public IHoverHandler {
public:
    void OnPointerEnter(const PointerEvent& event) override { Note("enter", event); }
    void OnPointerDown(const PointerEvent& event) override { Note("down", event); }
    void OnBeginDrag(const PointerEvent& event) override { Note("begin", event); }
    void OnDrag(const PointerEvent& event) override { Note("drag", event); }
    void OnEndDrag(const PointerEvent& event) override { Note("end", event); }
    void OnPointerUp(const PointerEvent& event) override { Note("up", event); }
    void OnPointerClick(const PointerEvent& event) override { Note("click", event); }
    void OnPointerExit(const PointerEvent& event) override { Note("exit", event); }

    std::string Entries;

private:
    void Note(const char* what, const PointerEvent& event) { Entries += fmt::format("{}{} ", what, event.PointerId); }
};

class Pedal : public Component, public IPressHandler {
public:
    void OnPointerDown(const PointerEvent&) override { IsHeld = true; }
    void OnPointerUp(const PointerEvent&) override { IsHeld = false; }

    bool IsHeld = false;
};

class HoleOnTheLeft : public Component, public IHitFilter {
    bool CatchesPoint(Vector2 point) override { return point.x > 540; }
};

class GuiPointers : public test::GuiTest {
protected:
    static std::string HitAt(Vector2 point) {
        const auto hit = PointerRouter::HitTest(point);
        return hit ? hit->Name() : "nothing";
    }

    void CountClicksOf(std::string_view name) {
        Named<Button>(name)->OnClick += [this] { ++Clicks; };
    }

    int Clicks = 0;
};

TEST_F(GuiPointers, EventsComeInOrderForEachFinger) {
    ShowScreen("{name: Pad, size: 400, children: {box: red}}");
    const auto log = Named("Pad")->Add<PointerLog>();
    Press({540, 960});
    MoveTo({545, 960});
    Press({500, 900}, 1);
    MoveTo({600, 960});
    Release({600, 960});
    EXPECT_EQ(std::exchange(log->Entries, ""), "enter0 down0 enter1 down1 begin0 drag0 end0 up0 click0 exit0 ");

    Release({10, 10}, 1);
    EXPECT_EQ(log->Entries, "exit1 begin1 drag1 end1 up1 ");
}

TEST_F(GuiPointers, HitsFollowWhatIsDrawn) {
    const std::pair<const char*, const char*> cases[]{
        {"{name: Over, box: red}", "Over"},
        {"{name: Over, box: red, scale: [-1, 1, 1], rotation: [0, 60, 0]}", "Over"},
        {"{name: Over, box: red, CanvasGroup: {alpha: 0}}", "Over"},
        {"{name: Over, size: 10, TouchArea: {touchPadding: -100}}", "Over"},
        {"{size: 10, RectClip: {}, children: {name: Over, size: 500, box: red, canvas: 1}}", "Over"},
        {"{size: 10, RectClip: {}, children: {name: Over, size: 500, box: red}}", "Under"},
        {"{box: red, scale: [0, 1, 1]}", "Under"},
        {"{box: red, canvas: -1}", "Under"},
        {"{text: Words}", "Under"},
        {"{CanvasGroup: {blocksTouches: false}, children: {box: red, canvas: 9}}", "Under"},
        {"{Canvas: {receivesTouches: false}, box: red}", "Under"},
    };
    for (const auto& [over, hit] : cases) {
        const auto screen = ShowScreen(fmt::format("[{{name: Under, box: blue}}, {}]", over));
        EXPECT_EQ(HitAt({600, 1000}), hit) << over;
        DestroyNow(screen);
    }
}

TEST_F(GuiPointers, FilterLetsPressesThroughAndLiftedControlBeatsTheDim) {
    ShowScreen("[{name: Go, button: true}, {name: Dim, box: black, canvas: 100}]");
    EXPECT_THROW(Tap("Go"), MissingError);

    Named("Dim")->Add<HoleOnTheLeft>();
    EXPECT_EQ(HitAt({100, 100}), "Go");
    EXPECT_EQ(HitAt({900, 100}), "Dim");

    const auto lift = Named("Go")->Add<Canvas>();
    lift->SetOverridesSorting(true);
    lift->SetSortingOrder(101);
    EXPECT_EQ(HitAt({900, 100}), "Go");
    DestroyNow(lift);
    EXPECT_EQ(HitAt({900, 100}), "Dim");
}

TEST_F(GuiPointers, PressJustBesideASmallControlReachesTheNearest) {
    ShowScreen(R"([{name: Panel, box: red},
                   {name: Row, anchor: center, height: 60, row: 40, children: {repeat: [Left, Right], name: "${item}", width: 60, button: true, box: blue}},
                   {name: Card, anchor: bottom, height: 200, box: red, button: true,
                    children: {name: Info, anchor: center, size: 40, box: blue, button: true}},
                   {name: Lid, anchor: bottom-left, size: 200, box: red}])");
    const std::pair<Vector2, const char*> cases[]{
        {{490, 1015}, "Left"}, {{538, 960}, "Left"}, {{542, 960}, "Right"}, {{490, 1025}, "Panel"},
        {{540, 150}, "Info"},  {{540, 165}, "Card"}, {{540, 205}, "Panel"}, {{199, 100}, "Lid"},
    };
    for (const auto& [point, name] : cases) EXPECT_EQ(HitAt(point), name) << point.x << ", " << point.y;
}

TEST_F(GuiPointers, ButtonClicksOnlyForAWholePressThatItAccepts) {
    ShowScreen("{name: Panel, CanvasGroup: {}, button: true, children: {name: Go, size: 200, button: true}}");
    CountClicksOf("Go");
    Drag({540, 960}, {100, 100});
    Press({540, 960});
    EXPECT_EQ(PointerRouter::Selected(), Named("Go"));
    Input::PostReleaseAll();
    RunFrames();

    Named<CanvasGroup>("Panel")->SetInteractable(false);
    Tap("Go");
    Named<CanvasGroup>("Panel")->SetInteractable(true);
    CountClicksOf("Panel");
    Named<Button>("Go")->SetInteractable(false);
    Tap("Go");
    EXPECT_EQ(Clicks, 0);
    EXPECT_FALSE(PointerRouter::Selected());

    Named<Button>("Go")->SetEnabled(false);
    Tap("Go");
    EXPECT_EQ(Clicks, 1) << "the panel gets it";
}

TEST_F(GuiPointers, AButtonThatMovesAwayFromARestingFingerIsClickedUnlessItGetsCovered) {
    ShowScreen("[{name: Go, size: 200, button: true}, {name: Over, size: 600, active: false, box: red}]");
    CountClicksOf("Go");
    for (const bool isCovered : {false, true}) {
        const auto place = Named<RectTransform>("Go");
        place->SetAnchoredPosition({});
        Press({540, 960});
        place->SetAnchoredPosition({0, 250});
        Named("Over")->SetActive(isCovered);
        Release({540, 960});
        EXPECT_EQ(Clicks, 1) << isCovered;
    }
}

TEST_F(GuiPointers, WhatHasOpenedTakesNoTapBeforeItCanBeSeenNorTheSecondOfADoubleTap) {
    ShowScreen(R"([{name: Open, anchor: center, size: 200, button: true},
                   {name: Popup, box: black, children: [{name: Buy, anchor: center, size: 200, button: true},
                                                        {name: Far, anchor: top, size: 200, button: true}]}])");
    const auto popup = Named("Popup");
    CountClicksOf("Buy");
    CountClicksOf("Far");
    struct Case {
        const char* Tapped;
        double OpensAfter;
        double Seconds;
        int Clicks;
    };
    for (const auto& [tapped, opensAfter, seconds, clicks] : {Case{"Buy", 0, 0.1, 0},
                                                              {"Buy", 0, 0.5, 0},
                                                              {"Buy", 0, 0.7, 1},
                                                              {"Buy", 1, 0.1, 0},
                                                              {"Buy", 1, 0.4, 1},
                                                              {"Far", 0, 0.1, 0},
                                                              {"Far", 0, 0.4, 1}}) {
        const auto place = AreaOf(tapped).Center();
        popup->SetActive(false);
        RunSeconds(1);
        Tap("Open");
        RunSeconds(opensAfter);
        popup->SetActive(true);
        PointerRouter::IgnoreSecondTap();
        RunSeconds(seconds);
        Tap(place);
        EXPECT_EQ(std::exchange(Clicks, 0), clicks) << tapped << " after " << opensAfter << " and " << seconds;
    }
}

TEST_F(GuiPointers, WhoeverTapsOnAndOnWorksNothingThatHasJustOpenedThere) {
    ShowScreen(R"([{name: Open, size: 200, button: true}, {name: Buy, size: 200, button: true, active: false}])");
    CountClicksOf("Buy");
    Tap("Open");
    for (const bool isHeld : {false, true}) {
        Named("Buy")->SetActive(false);
        RunSeconds(1);
        if (isHeld) Press({540, 960});
        RunSeconds(1);
        Named("Buy")->SetActive(true);
        PointerRouter::IgnoreSecondTap();
        RunSeconds(0.2);
        isHeld ? Release({540, 960}) : Tap({540, 960});
        RunSeconds(0.2);
        Tap({540, 960});
        EXPECT_EQ(Clicks, 0) << isHeld;
    }
    RunSeconds(0.6);
    Tap({540, 960});
    EXPECT_EQ(Clicks, 1);
}

TEST_F(GuiPointers, APedalIsHeldAtOnceAfterSomethingHasOpenedAndASliderWaitsForADrag) {
    ShowScreen(R"([{name: Pedal, anchor: top, size: 200, box: red},
                   {name: Volume, anchor: center, size: [400, 200], box: black, Slider: {}}])");
    const auto pedal = Named("Pedal")->Add<Pedal>();
    const auto slider = Named<Slider>("Volume");
    PointerRouter::IgnoreSecondTap();
    RunFrames();
    Press(AreaOf("Pedal").Center());
    EXPECT_TRUE(pedal->IsHeld);
    Release(AreaOf("Pedal").Center());
    EXPECT_FALSE(pedal->IsHeld);

    Press({540, 960});
    EXPECT_EQ(slider->Value(), 0);
    MoveTo({640, 960});
    EXPECT_GT(slider->Value(), 0.5f);
}

TEST_F(GuiPointers, ATabMayBeTappedAgainAsSoonAsItsScreenIsOpen) {
    ShowScreen("{name: Tab, size: 200, button: true}");
    Named<Button>("Tab")->OnClick += [] { PointerRouter::IgnoreSecondTap(0); };
    CountClicksOf("Tab");
    for (int tap = 0; tap < 3; ++tap) Tap("Tab");
    EXPECT_EQ(Clicks, 3);
}

TEST_F(GuiPointers, AButtonThatSellsSomethingElseByNowTakesNoDoubleTap) {
    ShowScreen("{name: Upgrade, size: 200, button: true}");
    Named<Button>("Upgrade")->OnClick += [] { PointerRouter::IgnoreSecondTapThere(); };
    CountClicksOf("Upgrade");
    for (int tap = 0; tap < 2; ++tap) Tap({540, 960});
    EXPECT_EQ(Clicks, 1);
    RunSeconds(0.6);
    Tap({540, 960});
    EXPECT_EQ(Clicks, 2);
}

TEST_F(GuiPointers, HandlerMayDestroyItsScreenInMidPress) {
    const auto screen = ShowScreen("{name: Go, button: true}");
    Named<Button>("Go")->OnClick += [screen] { DestroyNow(screen); };
    Press({100, 100}, 1);
    Tap("Go");
    Release({300, 300}, 1);
    EXPECT_FALSE(screen);
}

TEST_F(GuiPointers, CanvasesInTheWorldAndBeforeACameraTakePresses) {
    ShowScene("gallery/gui_world");
    EXPECT_NEAR(AreaOf("Pause").width, 1000, 0.5f);

    for (const char* const name : {"Pit", "Pause"}) {
        CountClicksOf(name);
        Tap(name);
    }
    EXPECT_EQ(Clicks, 2);
    EXPECT_EQ(HitAt({540, 1500}), "nothing");
}

}  // namespace
}  // namespace engine
