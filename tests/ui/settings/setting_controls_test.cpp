/*
 * Operates the settings controls by taps and events and compares what is stored in the user data
 * afterwards. The stored value is set before the screen is built, since the controls take their
 * first state from it. Resets arrive as events, so a test raises them directly.
 */
#include <gmock/gmock.h>

#include "common/events/static_event_broker.h"
#include "engine/gui/controls/slider.h"
#include "engine/gui/controls/toggle.h"
#include "engine/render/graphics.h"
#include "services/events/settings_events.h"
#include "services/user/user_data.h"
#include "tests/support/content/gui_test.h"
#include "tests/support/game/root_test.h"
#include "ui/layers/layer_base.h"

namespace ui {
namespace {

using SettingControlsTest = test::WithRoot<test::GuiTest>;

TEST_F(SettingControlsTest, MuteGoesToZeroAndBackToTheMiddle) {
    UserData::SetSound(0.7f);
    ShowScreen("{use: ui/MusicSetting}");
    EXPECT_FLOAT_EQ(Named<Slider>("Slider")->Value(), 0.7f);
    Tap("Button");
    EXPECT_EQ(UserData::SettingData()->Sound, 0);
    Tap("Button");
    // The second tap gives the fixed middle value, not the 0.7 from before the muting.
    EXPECT_EQ(UserData::SettingData()->Sound, 0.5f);
}

TEST_F(SettingControlsTest, AResetInTheTutorialKeepsTheLayout) {
    UserData::SetSensitivity(0.9f);
    ShowScreen("{column: 0, children: [{use: ui/SensitivitySetting}, {use: ui/LayoutSetting}]}");
    Tap("LeftHanded");
    // With true the reset returns the sensitivity to its middle but leaves the layout as the tap
    // set it; with false everything goes back to default.
    Broker().DefautSetting.Raise(true);
    EXPECT_EQ(UserData::SettingData()->Sensitivity, 0.5f);
    EXPECT_EQ(UserData::SettingData()->ButtonLayout, SettingButtonLayout::Right);
    Broker().DefautSetting.Raise(false);
    EXPECT_TRUE(UserData::IsDefaultSetting());
}

TEST_F(SettingControlsTest, TheQualityIsChosenByTabsOnceShownOrFromTheList) {
    const auto stored = [] { return UserData::SettingData()->Quality; };
    ShowScene("SettingControlsGallery");
    // The layer is not shown yet, so switching a tab must not reach the stored quality.
    Named<Toggle>("LowQuality")->SetIsOn(true);
    EXPECT_EQ(stored(), SettingQuality::High);

    Named<LayerBase>("Settings")->ShowLayer();
    EXPECT_TRUE(Named<Toggle>("HighQuality")->IsOn());
    Tap("MediumQuality");
    EXPECT_EQ(Graphics::QualityLevel(), 1);

    Tap("ToggleSelect");
    Tap("SelectPanel/Low");
    EXPECT_EQ(stored(), SettingQuality::Low);
    // The device's quality is set before the event, and the reset then lifts the stored value from
    // Low to High.
    UserData::SetUserDeviceRamQuality(SettingQuality::High);
    EventManager::DefautSetting.Raise();
    EXPECT_EQ(stored(), SettingQuality::High);
}

}  // namespace
}  // namespace ui
