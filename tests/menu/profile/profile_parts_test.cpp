/*
 * Checks two parts of the profile screens in the gallery/profile_parts scene: how far the status
 * bars fill after an update, and which words the add-friend popup chooses for a first and for a
 * repeated request. Each test drives one controller directly and reads the outcome from the
 * widgets or the visible text.
 */
#include <gtest/gtest.h>

#include "spare/menu/profile/profile_popups.h"
#include "tests/ui/layers/menu_test.h"

namespace menu {
namespace {

using ProfileParts = MenuTest;

TEST_F(ProfileParts, BarsShowACarsShareOfTheBestInTheGarage) {
    ShowScene("gallery/profile_parts");
    Named<ProfileDetailStatusController>("Status")->UpdateStatus();
    const std::vector<std::pair<const char*, float>> shares{
        {"MaxSpeedFill", 0.75f}, {"AccelerationFill", 0.5f}, {"DurabilityFill", 1.0f}, {"NitroFill", 0.2f}};
    for (const auto& [bar, share] : shares) EXPECT_FLOAT_EQ(Named<Image>(bar)->FillAmount(), share) << bar;
    Draw("profile_parts");
}

TEST_F(ProfileParts, ASecondRequestToAFriendHasWordsOfItsOwn) {
    ShowScene("gallery/profile_parts");
    const auto popup = Scenes::Find<ProfilePopupAddFriendLayer>();
    // True comes first, so the second pass also proves that the popup changes back to the first
    // wording.
    for (const bool isSecond : {true, false}) {
        popup->SetUpTextData(isSecond);
        RunFrames();
        EXPECT_EQ(static_cast<bool>(ScreenReader::FindText("Your request is on its way.")), !isSecond);
        EXPECT_EQ(static_cast<bool>(ScreenReader::FindText("You have asked already. They will see it.")), isSecond);
    }
}

}  // namespace
}  // namespace menu
