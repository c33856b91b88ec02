/*
 * Checks the basic widgets as a player meets them: by touch, by typed text and by what is drawn.
 * The gallery scenes supply the widgets, and the popup is also built alone to watch it open. Waits
 * let animations end before an exact size or colour is compared, or cut them short on purpose.
 */
#include "engine/gui/controls/dropdown.h"
#include "engine/gui/controls/input_field.h"
#include "engine/gui/controls/toggle.h"
#include "engine/platform/screen.h"
#include "tests/support/content/gui_test.h"
#include "ui/layers/layer_base.h"

namespace ui {
namespace {

using WidgetTest = test::GuiTest;

TEST_F(WidgetTest, ControlsStayOnTheScreenAndAreLargeEnoughAtBothWidths) {
    for (const char* const scene : {"gallery/widgets", "gallery/widgets_form", "gallery/widgets_popup"})
        ShowScene(scene);
    for (const int width : {886, 1080}) {
        Screen::Resize(width, 1920);
        RunFrames(2);
        for (const auto& control : Scenes::FindAll<Control>()) {
            // Controls that take no input, and scrollbars, are exempt from the limits below.
            if (!control->IsInteractable() || control.Is<Scrollbar>()) continue;
            const Rect area = control->GetRectTransform()->ScreenRect();
            SCOPED_TRACE(control->GetObject()->Path());
            EXPECT_GE(area.Min().x, 0);
            EXPECT_LE(area.Max().x, width);
            // The padding is subtracted, so a negative one enlarges the touch area: a control 100
            // high with a total of -20 counts as 120.
            EXPECT_GE(area.Size().y - control->Find<Graphic>()->TouchPadding().Total().y, 120);
        }
    }
}

TEST_F(WidgetTest, AButtonIsOrangeAndShrinksWhileHeld) {
    ShowScene("gallery/widgets");
    const Rect area = AreaOf("Race");
    Draw("widgets");
    EXPECT_THAT(PixelAt(area.Min() + Vector2(50, 16)), test::IsColor(Color::FromBytes(255, 120, 19), 8));

    Press(PointOf("Race"));
    RunSeconds(0.2);
    // The held button is read after 0.2 seconds, when it has shrunk to 95 percent.
    EXPECT_NEAR(AreaOf("Race").Size().x, area.Size().x * 0.95f, 0.5f);
    Release(PointOf("Race"));
    EXPECT_EQ(AreaOf("Race").Size(), area.Size());
}

TEST_F(WidgetTest, TheChosenTabLightsUp) {
    ShowScene("gallery/widgets");
    Tap("Parts");
    // The text must be exactly white, so the change of colour has to be over before it is read.
    RunSeconds(0.3);
    EXPECT_FALSE(Named<Toggle>("Cars")->IsOn());
    EXPECT_EQ(Named<Text>("Parts")->GetColor(), Colors::White);
    EXPECT_NE(Named<Text>("Cars")->GetColor(), Colors::White);
}

TEST_F(WidgetTest, AFormTakesInput) {
    ShowScene("gallery/widgets_form");
    Tap("InputField");
    Type("Ada");
    Tap("Vibration");
    Tap("Dropdown");
    Tap("Option2");
    EXPECT_EQ(Named<InputField>("InputField")->GetText(), "Ada");
    EXPECT_TRUE(Named<Toggle>("Vibration")->IsOn());
    EXPECT_EQ(Named<Dropdown>("Dropdown")->Value(), 2);
}

TEST_F(WidgetTest, APopupClosesByItsCrossAndItsDimmerButNotByItsWindow) {
    ShowScene("gallery/widgets_popup");
    RunSeconds(0.6f);  // Until then it takes no tap, or not the second of a double tap.
    // The points are worked out once, before the first pass, while the popup is still open. The
    // last one lies just inside the lower edge of the window.
    for (const auto& [point, staysOpen] : {std::pair(PointOf("CloseButton"), false),
                                           {{20, 20}, false},
                                           {AreaOf("Window").Min() + Vector2(100, 12), true}}) {
        // An earlier pass may have closed the popup, so each one opens it again and waits anew.
        Named("Popup")->SetActive(true);
        RunSeconds(0.6f);
        Tap(point);
        EXPECT_EQ(Named("Popup")->IsActiveSelf(), staysOpen);
    }
}

TEST_F(WidgetTest, APopupPopsUpWhenItsLayerIsShown) {
    ShowScreen("{use: ui/Popup, canvas: true, CanvasGroup: {}, LayerBase: {}}");
    Named<LayerBase>("Popup")->ShowLayer();
    RunFrames(2);
    // Two frames in, the window is still small; it reaches its full 822 only with the wait below,
    // which shows that it grows and does not just appear.
    EXPECT_LT(AreaOf("Window").Size().x, 600);
    RunSeconds(0.3);
    EXPECT_EQ(AreaOf("Window").Size().x, 822);
}

}  // namespace
}  // namespace ui
