#pragma once

#include <optional>

#include "data/records/enums/progression_enums.h"
#include "data/records/quest/quest_config.h"
#include "engine/audio/audio_clip.h"
#include "engine/gui/controls/slider.h"
#include "menu/shared/red_dots/notification_node.h"
#include "menu/shared/rewards/fly/item_reward_fly.h"
#include "menu/shared/texts/moving_text.h"
#include "menu/shared/tutorial_targets/target_ui_tutorial.h"

namespace menu {

/// How far a quest has got. A list shows them in this order.
enum class QuestState { CanClaim, None, Claimed };
DESCRIBED_ENUM(QuestState);

/// What an entry of the list shows.
struct QuestItemData {
    int ID = 0;
    QuestKeyType KeyType{};
    int Progress = 0;  ///< At most the target.
    int Target = 0;
    std::string QuestName;
    int RewardValue = 0;  ///< What it adds to the score.
    data::QuestType QuestType{};
    menu::QuestState QuestState = QuestState::None;
    bool IsCanSkip = false;                                   ///< An ad finishes it.
    Shared<data::QuestUnlockCondition> QuestUnlockCondition;  ///< Absent for none.
};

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
    /// What the points fly on.
    Weak<Canvas> ItemRewardFlyCanvas() const { return _itemRewardFly->Find<Canvas>(); }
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
    std::vector<Weak<Sprite>> _spriteSheetIconReward;  ///< The points spin as they fly.
    Weak<AutoMovingText_PingPong> _questName;
    Weak<Slider> _slideBar;
    Weak<SceneObject> _progressMaxSpeite;  ///< Covers the bar's fill once the quest is done.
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
