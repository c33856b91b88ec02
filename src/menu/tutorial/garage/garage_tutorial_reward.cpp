/*
 * Shows a section's rewards in rows and pays them out on the device when the player claims.
 * SetupData remembers the section, fills the pooled rows and cells, and holds the claim buttons
 * back for a moment. Claim then waits for the server's record of that section, pays if it is
 * there, and closes the panel in either case. After the last section it also brings out a hand,
 * which the next press anywhere puts away.
 */
#include "menu/tutorial/garage/garage_tutorial_reward.h"

#include "data/records/player/player_data.h"
#include "engine/core/describe.h"
#include "engine/platform/input.h"
#include "engine/tasks/wait.h"
#include "menu/tutorial/garage/garage_sections.h"
#include "net/store/player.h"
#include "net/store/progress/tutorials.h"
#include "ui/layers/layer_manager.h"
#include "ui/popups/response_cover.h"

namespace menu {

DESCRIBE(GarageTutorialReward, FIELD(rewardContainer), FIELD(rewardRow), FIELD(rewardItemPF), FIELD(itemPerRow),
         FIELD(claimButtons), FIELD(panel), FIELD(_canvasGroup), FIELD(updateTime), FIELD(backHandTab),
         FIELD(handCanvas), METHOD(Claim));

void GarageTutorialReward::WhenCreated() {
    _rows = {rewardRow, rewardContainer->GetObject()};
    _cells = {rewardItemPF, rewardContainer->GetObject()};
}

void GarageTutorialReward::EachFrame() {
    if (Input::PointerWentDown()) backHandTab->SetActive(false);
}

Task<> GarageTutorialReward::SetupData(int section, List<Shared<RewardItem>> rewards, bool isLast) {
    _section = section;
    _isLast = isLast;
    panel->SetActive(true);
    SetUsable(false);
    ShowRewards(rewards);
    // The token ends the wait if the component is destroyed, so the buttons are not touched
    // afterwards.
    co_await WaitSeconds(updateTime, DestructionToken());
    SetUsable(true);
}

void GarageTutorialReward::ShowRewards(const List<Shared<RewardItem>>& rewards) {
    _rows.BeginSetup();
    _cells.BeginSetup();
    Weak<RectTransform> row;
    for (int index = 0; index < rewards.Count(); ++index) {
        // Starts a row at every multiple of itemPerRow, which must not be zero. With 3 to a row,
        // seven rewards open rows at 0, 3 and 6, and the last holds one cell.
        if (index % itemPerRow == 0) row = _rows.Get();
        _cells.Get(true, row->GetObject())->Init(rewards[index]);
    }
    _cells.EndSetup();
    _rows.EndSetup();
}

void GarageTutorialReward::SetUsable(bool isUsable) {
    for (const auto& button : claimButtons) button->SetInteractable(isUsable);
    _canvasGroup->SetAlpha(isUsable ? 1.0f : 0.0f);
}

/// Pays only what the server has confirmed.
Task<> GarageTutorialReward::Claim() {
    constexpr float LongestWait = 10;
    const auto isRecorded = [section = _section] {
        return DataManagerStatic::PlayerData()->TutorialGarageCompletes.Contains(section);
    };
    // Switched off before the wait, so that a second tap cannot start another claim meanwhile.
    SetUsable(false);
    if (!isRecorded()) {
        // Lives until the end of this block, so it covers the wait whether the record arrives or
        // the ten seconds run out.
        const ResponseCover cover;
        co_await WaitUntil(isRecorded, DestructionToken()).OrAfterReal(LongestWait);
    }
    // Asked again because the wait may have ended by its time limit; then nothing is paid, but the
    // panel still closes.
    if (isRecorded()) {
        DataManagerStatic::RewardGarageTut(_section);
        for (const auto& cell : _cells.Data()) cell->TriggerEffect();
    }
    panel->SetActive(false);
    ReportGarageTutorial(static_cast<int>(GarageTutorialTab::Final_ClaimAll));
    if (!_isLast) co_return;

    // One above the highest layer at this moment, so the hand is not hidden by a layer already
    // open.
    handCanvas->SetSortingOrder(LayerManager::Instance()->GetHighestLayerSorting() + 1);
    backHandTab->SetActive(true);
}

}  // namespace menu
