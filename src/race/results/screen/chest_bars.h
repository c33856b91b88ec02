#pragma once

#include "engine/animation/tween.h"
#include "engine/gui/canvas.h"
#include "engine/gui/graphics/image.h"
#include "engine/tasks/task.h"
#include "race/hud/elements/element_animations.h"

// The bars that count wins towards a chest, in the non-linear campaign and in ranked play.
namespace race {

class AchievementBoard;
class RewardEndGame;

/// A mark on such a bar.
class ChestCheckpointItem : public Component {
public:
    DESCRIBED(ChestCheckpointItem);

    /// Only the first call counts.
    void ReachThisCheckPoint();
    void SetImageVisible(bool isVisible) const { itemImage->GetObject()->SetActive(isVisible); }

    // For the event's listeners.
    void BumbSize() { bumbSizeWhenReached.TweenSize(); }
    void BumbColor() { bumbSizeWhenReached.TweenColor(); }

    Event<> OnReachThisCheckpoint;

private:
    Weak<Image> itemImage;
    GameModeUIElementSharedProperties::ElementBumpSizeAvanced bumbSizeWhenReached;

    bool _reached = false;
};

/// Fills up past three marks. It also slows the achievement board's count to its own pace.
class EndgameChestProgressBar : public Component {
public:
    DESCRIBED(EndgameChestProgressBar);

    /// `progress` is a share of the bar. The very first win fills it at one go, so only the last mark shows for that.
    Tween StartChestBarProgressing(float progress, bool hasWonFirstMatchBefore);

private:
    void WhenStarted() override;

    void CheckItemStatus(float percent, bool hasWonFirstMatch);

    Weak<AchievementBoard> board;
    Weak<Image> progressImage;
    List<Weak<ChestCheckpointItem>> ChestCheckpointItems;
    float progressingDuration = 1.5f;
};

/// The bar of a ranked race.
class EndGameChestPvPController : public Component {
public:
    DESCRIBED(EndGameChestPvPController);

    /// Empty in any other race.
    Tween PlayAnimation();

private:
    Weak<CanvasGroup> canvasGroup;
    Weak<EndgameChestProgressBar> _progress;
};

/// Tells the server of a win in the non-linear campaign when it is switched on, and fills the bar of the battle chest.
class EndGameBattleChestInfo : public Component {
public:
    DESCRIBED(EndGameBattleChestInfo);

private:
    void WhenEnabled() override;

    void ShowConnection();
    Task<> ProcessData();

    Weak<Image> _chestImage;
    Weak<EndgameChestProgressBar> _progressController;
    Weak<RewardEndGame> _rewardEndGame;
    List<Weak<SceneObject>> activeGOs;  ///< Shown while the device is online, and the next while it is not.
    Weak<SceneObject> noInternetGO;
    Weak<SceneObject> _noFreeSlotNote;  ///< Shown while a won chest waits for a slot.
    int _delayProcessTime = 900;        ///< Milliseconds.
};

}  // namespace race
