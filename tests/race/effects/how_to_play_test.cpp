/*
 * Follows the lesson's light through one use of the button: lit at 1 s, past half of its slider at
 * 2 s and out at 3.2 s. Closing the popup must not light it again.
 */
#include "engine/gui/graphics/image.h"
#include "engine/render/material.h"
#include "tests/ui/layers/menu_test.h"
#include "ui/popups/popup_how_to_play.h"

namespace race {
namespace {

using HowToPlayPage = ui::MenuTest;

TEST_F(HowToPlayPage, ShowsTheNitroButtonAtWorkUntilItIsClosed) {
    Await(ui::ShowHowToPlayLayer());
    const auto light = Named<Image>("ImageIngame");
    RunSeconds(1);
    EXPECT_TRUE(light->IsEnabled());
    Draw("how_to_play");
    RunSeconds(1);
    EXPECT_GT(light->GetMaterial()->GetFloat("_Slider"), 0.5f);
    RunSeconds(1.2);
    EXPECT_FALSE(light->IsEnabled());

    Tap("PopupHowToPlay/ExitButton");
    RunSeconds(1);
    EXPECT_FALSE(light->IsEnabled());
    EXPECT_EQ(Stack().size(), 1U);
}

}  // namespace
}  // namespace race
