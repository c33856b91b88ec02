#include "menu/shared/rewards/popup/popup_reward_layer.h"

#include <utility>

#include "common/components/hierarchy.h"
#include "common/text/ui_text_content.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "menu/shared/events/bar_events.h"
#include "menu/shared/events/tutorial_controls.h"
#include "menu/shared/rewards/merge_reward.h"
#include "menu/shared/rewards/open.h"
#include "services/events/screen_events.h"
#include "ui/basics/widget_tools.h"
#include "ui/layers/open_layer.h"

namespace menu {

DESCRIBE(PopupRewardLayer, FIELD(itemPerRow), FIELD(contentBoard), FIELD(rewardRow), FIELD(popupRewardItem),
         FIELD(receivedNotiText), FIELD(dimBtn), FIELD(okBtn), FIELD(closeBtn), FIELD(_targetUiTutorialTap),
         FIELD(_mostScale), FIELD(OnClaim), METHOD(Close));

namespace {

constexpr float DimmerLockSeconds = 0.5f;
constexpr float CloseSeconds = 0.3f;
constexpr float FirstCellDelay = 0.2f;
constexpr float DelayPerCell = 0.12f;
constexpr float FollowUpDelay = 1;

std::string NoticeOf(const List<Shared<RewardItem>>& rewards) {
    if (rewards.Count() > 1) return UITextContent::GetI2("ui_popup_noti_recieved_much");

    const auto text = UITextContent::GetI2("ui_popup_noti_recieved");
    const auto& reward = *rewards.First();
    if (reward.RewardType != RewardType::Chest) return text;
    return fmt::format("{} <color=yellow>{}</color>", text,
                       UITextContent::GetI2(fmt::format("ui_chest_name_{}", reward.ItemId)));
}

/// Updates the counters that wait for icons which will not fly.
void RollCounters() {
    EventManager::OnChangeTextGold.Raise();
    EventManager::OnChangeTextCash.Raise();
    EventManager::OnChangeTextMSR.Raise();
}

}  // namespace

void PopupRewardLayer::WhenCreated() {
    LayerBase::WhenCreated();
    _rows = {rewardRow, contentBoard};
    _cells = {popupRewardItem, contentBoard};
    EventManager::OnBackPopupRewardLayer += Bind(this, &PopupRewardLayer::Close);
    EventManager::GetPopupreward.Set(Bind(this, [this] { return Weak(this); }));
}

void PopupRewardLayer::WhenDestroyed() {
    EventManager::OnBackPopupRewardLayer -= Bind(this, &PopupRewardLayer::Close);
    EventManager::GetPopupreward.Clear();
}

void PopupRewardLayer::SetupData(PopupRewardData data, WonChests chests) {
    _showings.push_back({std::move(data), std::move(chests)});
    if (_showings.size() == 1) ShowFirst();
}

void PopupRewardLayer::ShowFirst() {
    const auto& data = _showings.front().Data;
    _isClaimed = false;
    LockDimmer();
    LayOut(MergeReward(data.rewardItems));
    ShowNotice(data);
}

void PopupRewardLayer::LayOut(const List<Shared<RewardItem>>& rewards) {
    _rows.BeginSetup();
    _cells.BeginSetup();
    Weak<RectTransform> row;
    for (int index = 0; index < rewards.Count(); ++index) {
        if (index % itemPerRow == 0) row = _rows.Get();
        const auto cell = _cells.Get(true, row);
        Guarded("A reward's cell", [&] { cell->Init(rewards[index]); });
        cell->Appear(FirstCellDelay + static_cast<float>(index) * DelayPerCell);
    }
    _cells.EndSetup();
    _rows.EndSetup();
    TUtilitis::ForceUpdateCanvas(contentBoard);
}

/// In each frame, since the window can be resized.
void PopupRewardLayer::LateInFrame() {
    const auto room = contentBoard->ParentRect()->Size() / glm::max(contentBoard->Size(), Vector2(1));
    contentBoard->SetLocalScale(Vectors::One * std::min({room.x, room.y, _mostScale}));
}

void PopupRewardLayer::ShowNotice(const PopupRewardData& data) {
    const auto text = !data.content.IsNullOrEmpty() ? data.content.Str()
                      : data.rewardItems.IsEmpty()  ? receivedNotiText->GetText()
                                                    : NoticeOf(data.rewardItems);
    Helper::SetActive(receivedNotiText, !text.empty());
    receivedNotiText->SetText(text);
}

/// So that a tap meant for the screen beneath does not close the popup unseen.
void PopupRewardLayer::LockDimmer() {
    dimBtn->SetInteractable(false);
    _dimmerLock.Kill();
    _dimmerLock = Tweens::Delay(DimmerLockSeconds, Bind(this, [this] { dimBtn->SetInteractable(true); }));
}

void PopupRewardLayer::Close() {
    if (_showings.empty() || _closing) return;

    _isClaimed = true;
    _closing = Tweens::Delay(CloseSeconds, Bind(this, &PopupRewardLayer::EndFirst));
    for (const auto& cell : _cells.Data()) cell->OnClosePopupReward();
}

void PopupRewardLayer::EndFirst() {
    if (_showings.size() < 2) {
        CloseLayer(LayerType::PopupRewardLayer);  // Goes on in `HideLayer`.
        return;
    }
    const auto ended = std::move(_showings.front());
    _showings.pop_front();
    ShowFirst();
    FollowUp(ended);
}

void PopupRewardLayer::HideLayer() {
    LayerBase::HideLayer();
    _closing.Kill();
    if (!_showings.empty() && !_isClaimed) RollCounters();  // Another screen has swept it off.
    for (const auto& ended : std::exchange(_showings, {})) FollowUp(ended);
}

void PopupRewardLayer::FollowUp(const Showing& showing) {
    showing.Data.okAction();
    OnClaim.Raise();
    _followUps.Enqueue(Bind(this, [this, showing] { return ShowCarsAndChests(showing); }));
}

Task<> PopupRewardLayer::ShowCarsAndChests(Showing showing) {
    if (!_showings.empty()) co_await WaitUntil(Bind(this, [this] { return _showings.empty(); }), DestructionToken());

    const auto cars = MergeReward(showing.Data.rewardItems).Where([](const auto& reward) {
        return reward->RewardType == RewardType::Car && reward->CarData;
    });
    if (!cars.IsEmpty()) co_await WaitSeconds(FollowUpDelay, DestructionToken());
    for (const auto& reward : cars) {
        const TaskCompletion<> closed;
        const auto type =
            showing.Data.isShowPopupNormalCarReward ? ShowLayerType::PopupNormal : ShowLayerType::PopupFullScreen;
        if (co_await ShowPopupCarRewardLayer(reward->CarData, [closed] { closed.Complete(); }, {}, type))
            co_await closed.GetTask();
    }
    co_await showing.Chests.OfferDownloadAndShow();
}

Task<> ShowPopupRewardLayer(PopupRewardData data, Action<> onDone) {
    data.rewardItems = data.rewardItems.Where(&Shared<RewardItem>::operator bool);
    DataManagerStatic::AddItemProcess(data);
    const WonChests chests(data.rewardItems);
    const bool isShown = co_await OpenLayer<PopupRewardLayer>(
        ShowLayerData::NormalPopup(LayerType::PopupRewardLayer),
        [data, chests](PopupRewardLayer& popup) { popup.SetupData(data, chests); }, onDone);
    if (!isShown) RollCounters();
}

}  // namespace menu
