/*
 * Drives the widget of a float variable through the screen as a user would. `Show` builds a
 * variable and its widget on a new screen, and the tests then look controls up by name and check
 * the variable's value.
 */
#include "engine/gui/controls/input_field.h"
#include "engine/gui/controls/slider.h"
#include "engine/gui/controls/toggle.h"
#include "engine/gui/layout/layout_group.h"
#include "engine/platform/platform.h"
#include "engine/scene/instantiate.h"
#include "tests/support/content/gui_test.h"
#include "tools/features/variable_object_ui.h"

namespace tools {
namespace {

class FeatureWidgets : public test::GuiTest {
protected:
    void SetUp() override {
        Content::Mount(Platform::ReadOnlyFolder() / "tool_content");
        GuiTest::SetUp();
    }
    Weak<FloatVariable> Show(const std::string& description, float value) {
        const auto variable = Asset::Create<FloatVariable>();
        variable->DeveloperDescription = description;
        variable->SetValue(value);
        const auto place = ShowScreen("{name: Place, column: 8}")->FindInChildren<LineLayout>();
        Widget = Instantiate(Content::Load<FloatVariableUI>("Tools/FloatVariable"), place->GetTransform());
        Widget->Init(variable);
        RunFrames(2);
        return variable;
    }

    Weak<FloatVariableUI> Widget;
};

TEST_F(FeatureWidgets, OnlyADescriptionThatBeginsWithARangeGetsASlider) {
    // Only the first form counts: a missing space after the comma, a negative bound or a leading
    // space gives the input field instead.
    for (const auto& [description, hasSlider] :
         {std::pair("[0, 10] Metres", true), {"[0,10]", false}, {"[-5, 5]", false}, {" [0, 10]", false}, {"", false}}) {
        // 12.5 lies above the range's end of 10, so a slider that wrote back a clamped value would
        // be noticed.
        const auto variable = Show(description, 12.5F);
        EXPECT_EQ(static_cast<bool>(ScreenReader::Find("Slider")), hasSlider) << description;
        EXPECT_EQ(static_cast<bool>(ScreenReader::Find("Input")), !hasSlider) << description;
        EXPECT_EQ(variable->Value(), 12.5F) << "Showing it must not change it";
        // Gone before the next round, whose searches could otherwise find this round's control.
        Destroy(Widget->GetObject());
        RunFrames();
    }
}

TEST_F(FeatureWidgets, AFieldTakesNumbersAsTheyAreTyped) {
    const auto variable = Show("Metres", 1);
    Tap("Input");
    Named<InputField>("Input")->SetText("");
    Type("12.5");
    EXPECT_EQ(variable->Value(), 12.5F);
    // The text is no longer a number, so the variable keeps its last value.
    Type("-");
    EXPECT_EQ(variable->Value(), 12.5F);
}

}  // namespace
}  // namespace tools
