#pragma once

#include <optional>

#include "engine/audio/audio_clip.h"
#include "engine/gui/controls/slider.h"
#include "menu/progression/quests/quest_board.h"
#include "menu/shared/rewards/fly/item_reward_fly.h"
#include "menu/shared/texts/moving_text.h"

namespace menu {

/// Marks what an entry shows in one of its states.
class QuestStateObject : public Component {
public:
    DESCRIBED(QuestStateObject);

    menu::QuestState QuestState() const { return _questState; }

private:
    menu::QuestState _questState = menu::QuestState::CanClaim;
};

/// One quest of the list. The player claims it, finishes it by an ad, or goes where it is done.
class QuestItem : public Component {
public:
    DESCRIBED(QuestItem);

    void UpdateContent(const QuestItemData& data);
    /// Where the points fly that a claim gives.
    void SetPointsDestination(Weak<RectTransform> destination) { _iconSlideRewardTrans = destination; }
    /// Ends the collapse of a claimed entry at once.
    void FinishCollapse() { _collapse.CompleteWithCalls(); }

    Task<> OnFinishQuestClick();
    Task<> OnWatchAdsClick();
    void GoToTaskLocation();
    /// An empty text stands for "not finished yet".
    void ShowPopupFeedback(std::string content);

    Event<bool> OnClaimQuest;  ///< After every attempt, with its success.
    Weak<menu::TargetUiTutorialTap> TargetUiTutorialTap() const { return _targetUiTutorialTap; }
    QuestType CurrentQuestType() const { return _data.QuestType; }

private:
    void ShowLock();
    void ShowDot();
    Task<> Claim(QuestItemData quest);
    void FlyPoints();
    /// Shrinks the entry until those below have closed up, and puts it last.
    void Collapse();

    Weak<Text> _quantityReward;
    Weak<Image> _iconReward;
    Weak<AutoMovingText_PingPong> _questName;
    Weak<Slider> _slideBar;
    Weak<Text> _progressText;
    std::vector<Weak<QuestStateObject>> _questStateObjects;
    Weak<SceneObject> _adsObject;
    Weak<Button> _goButtonObject;
    Weak<SceneObject> _lockObj;
    Weak<Text> _lockDesTxt;
    Weak<ItemRewardFly> _itemRewardFly;
    Weak<AudioClip> _effectFlyEndClip;
    Weak<NotificationNode> _notificationNode;
    Weak<menu::TargetUiTutorialTap> _targetUiTutorialTap;
    float _durationDisappear = 0.2f;
    float _durationRollUp = 0.3f;

    QuestItemData _data;
    Weak<RectTransform> _iconSlideRewardTrans;
    std::optional<float> _timeClick;
    Tween _collapse;
};

}  // namespace menu
