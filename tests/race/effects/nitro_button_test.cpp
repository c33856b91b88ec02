/*
 * Raises a car's nitro events, or calls the lesson's methods on the button, and reads the light's
 * progress from the slider of its material. Two kinds of light are put through the same events and
 * must agree.
 */
#include "engine/core/frame_time.h"
#include "race/effects/gui/nitro_button_looks.h"
#include "race/effects/shader_id_lib.h"
#include "race/vehicle/player.h"
#include "spare/race/effects/gui/nitro_button_timing.h"
#include "tests/race/camera/camera_test.h"

namespace race {
namespace {

class NitroButtonLight : public CameraTest {
protected:
    void SetUp() override {
        CameraTest::SetUp();
        // The player's car and the fixture's are one object, so the events raised on Car are those
        // of the player's car.
        Spawn<Player>()->Car = Car = MakeCar("Car");
    }

    static float SliderOf(Weak<Image> image) { return image->GetMaterial()->GetFloat(ShaderIDLib::Slider); }
};

TEST_F(NitroButtonLight, HoldsThroughAUseAndGoesOutAfterItsStop) {
    LoadObjects(R"({canvas: true, children: [{use: fx/NitroButtonLight}, {use: fx/GuiLight, name: Plain,
        shader: button_light, NitroButtonTiming: {introTimings: [[0.8, 0.2], [1, 0.4], [1, 0.2, 0.8]]}}]})");
    const std::array lights{Named<Image>("ImageIngame"), Named<Image>("Plain")};

    Car->OnPlayerUseNitro.Raise();
    RunSeconds(0.4);
    // Nitro that arrives during a use must not start the light anew; 0.5 s into the use the slider
    // stands at about 0.77.
    Car->OnReceviedNitro.Raise();
    RunSeconds(0.1);
    for (const auto& light : lights) EXPECT_NEAR(SliderOf(light), 0.77f, 0.04f) << light->Name();

    Car->OnStopUseNitro.Raise();
    Car->OnInterruptNitro.Raise();
    RunSeconds(0.4);
    for (const auto& light : lights) EXPECT_FALSE(light->IsEnabled()) << light->Name();

    Car->OnReceviedNitro.Raise();
    for (const auto& light : lights) EXPECT_TRUE(light->IsEnabled()) << light->Name();
}

TEST_F(NitroButtonLight, TheLessonsAnimationsRunDuringAPause) {
    const auto button =
        LoadObjects("{canvas: true, children: {use: fx/NitroButtonLight}}")->FindInChildren<NitroEffectButton>();
    const auto light = Named<Image>("ImageIngame");
    // At a scale of 0 scaled time stands still, so a light that ran on it would not reach 0.7
    // below.
    Time::SetScale(0);

    button->ShowButtonTutorial();
    EXPECT_TRUE(light->IsEnabled());
    button->PlayUseAnimTut();
    RunSeconds(0.4);
    EXPECT_GT(SliderOf(light), 0.7f);
    button->PlayStopAnimTut();
    RunSeconds(0.4);
    EXPECT_FALSE(light->IsEnabled());
}

}  // namespace
}  // namespace race
