#include "menu/progression/quests/quest_reward_progress.h"

#include <algorithm>

#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"
#include "menu/shared/events/tutorial_controls.h"

namespace menu {

DESCRIBE(NewQuestRewardProgress, FIELD(_scoreText), FIELD(_container), FIELD(_viewPortRectTransform),
         FIELD(_progressRect), FIELD(_mileStoneRewardItems), FIELD(_animationQueue), FIELD(_blockDim),
         FIELD(_targetUiTutorial), FIELD(_itemWidth), FIELD(_durationSlideProgress), FIELD(_durationScroll));

void NewQuestRewardProgress::WhenCreated() {
    _animationQueue->InitTween();
    EventManager::GetRewardProgressTutorial.Set(Bind(this, [this] { return _targetUiTutorial; }));
    EventManager::GetMileStoneRewardItemTutorial.Set(Bind(this, [this] {
        return _mileStoneRewardItems.empty() ? Weak<MileStoneRewardItem>() : _mileStoneRewardItems.front();
    }));
}

void NewQuestRewardProgress::WhenDestroyed() {
    EventManager::GetRewardProgressTutorial.Clear();
    EventManager::GetMileStoneRewardItemTutorial.Clear();
}

float NewQuestRewardProgress::FillOf(const std::vector<RewardProgressItemData>& milestones, int score) {
    float passed = 0;
    int from = 0;
    for (const auto& milestone : milestones) {
        if (score < milestone.Score) {
            passed += static_cast<float>(score - from) / static_cast<float>(milestone.Score - from);
            break;
        }
        ++passed;
        from = milestone.Score;
    }
    return milestones.empty() ? 0 : std::clamp(passed / static_cast<float>(milestones.size()), 0.0f, 1.0f);
}

void NewQuestRewardProgress::LoadRewardProgressData(const std::vector<RewardProgressItemData>& milestones, int score,
                                                    bool animates) {
    _scoreText->SetText(std::to_string(score));
    // The last milestone's picture reaches beyond the end of the bar.
    _container->SetWidth((static_cast<float>(milestones.size()) + 0.5f) * _itemWidth);
    const float barWidth = static_cast<float>(milestones.size()) * _itemWidth;
    const auto show = [=, this](float fill) {
        _fill = fill;
        _progressRect->SetWidth(fill * barWidth);
    };

    const float fill = FillOf(milestones, score);
    const float from = animates ? _fill : fill;
    const float strip = StripAt(fill);
    const bool scrolls = animates && strip != _container->AnchoredPosition().x;
    _growth.Kill();
    _blockDim->SetActive(true);
    _growth = Tweens::Sequence(this)
                  .Append(Tweens::Slide(_container, Along::X, strip, scrolls ? _durationScroll : 0))
                  .Append(Tweens::Value(from, fill, animates ? _durationSlideProgress : 0, Bind(this, show))
                              .With(Ease::InOutSine))
                  .Call(Bind(this, [this, milestones] {
                      ShowMilestones(milestones);
                      _blockDim->SetActive(false);
                  }));
}

float NewQuestRewardProgress::StripAt(float fill) const {
    const float seen = _viewPortRectTransform->Width();
    const float beyond = std::max(_container->Width() - seen, 0.0f);
    return -std::clamp(fill * (_container->Width() - _itemWidth / 2) - seen / 2, 0.0f, beyond);
}

void NewQuestRewardProgress::ShowMilestones(const std::vector<RewardProgressItemData>& milestones) {
    for (std::size_t index = 0; index < _mileStoneRewardItems.size(); ++index) {
        const bool isUsed = index < milestones.size();
        _mileStoneRewardItems[index]->GetObject()->SetActive(isUsed);
        if (isUsed) _mileStoneRewardItems[index]->LoadRewardItemData(milestones[index]);
    }
}

}  // namespace menu
