#include "menu/showroom/notices/notify_observers.h"
#include "tests/support/content/gui_test.h"

namespace menu {
namespace {

using ShowRoomNotices = test::GuiTest;

TEST_F(ShowRoomNotices, AButtonThatNeedsAnEarningCarSaysSoWhileThereIsNone) {
    LoadObjects(R"([{name: Notices, ShowRoomNotifyManager: {}}, {name: Screen, canvas: 0, children: {
        name: Visit, size: 200, box: $white, button: true, ShowRoomTooltipTarget: {spawnTrans: .},
        ShowRoomSlotActiveObserver: {eventType: AnyActivedSlot, interactableButtons: [.], buttonImages: [.],
                                     roomTooltipTargets: [.]}}}])");
    RunFrames(2);
    for (const bool isEarning : {false, true}) {
        ShowRoomNotifyManager::Tell(ShowRoomNotifyEvent::AnyActivedSlot, isEarning);
        ShowRoomNotifyManager::Tell(ShowRoomNotifyEvent::AnyActivedSlot, 7);  // No answer to the question.
        RunSeconds(0.2);
        EXPECT_EQ(Named<Button>("Visit")->IsInteractable(), isEarning);
        EXPECT_EQ(Named<ShowRoomTooltipTarget>("Visit")->IsEnabled(), !isEarning);
        EXPECT_FLOAT_EQ(Named<Image>("Visit")->GetColor().a, isEarning ? 1 : 0.5f);
    }
}

}  // namespace
}  // namespace menu
