#pragma once

#include <vector>

#include "engine/gui/canvas.h"
#include "engine/scene/component.h"
#include "engine/scene/transform.h"
#include "race/basics/listening.h"
#include "race/layer.h"

namespace race {

class BaseCarController;
class LeaderBoardController;
class LeaderBoardTabUI;

/// Shows the leader board for a while after each piece of news, unless an achievement's notice covers it.
class LeaderBoardFade : public Component {
public:
    DESCRIBED(LeaderBoardFade);

    void Show(bool isPlayerChanged, float durationMultiplier);
    void ResetCountTime(float showTime) { _achieveNotiShowTime = showTime; }
    bool IsAchiveNotiShowing() const { return _achieveNotiShowTime > 0; }

private:
    void WhenEnabled() override;
    void EachFrame() override;
    void WhenDisabled() override;

    Weak<CanvasGroup> _fadeCanvas;
    float _duration = 3;
    float _alphaChangeSpeed = 2;

    float _timer = 0;
    float _achieveNotiShowTime = 0;
};

/// A window of five places around the player, with a tab for each car.
class LeaderBoardUI : public Component {
public:
    DESCRIBED(LeaderBoardUI);

    /// The slot of the window, from 0 at the top, for a player in that place, also from 0.
    static int PlayerSlot(int place, int carCount);

    void PositionTabs();
    void UpdateInfo();
    void AutoHideBoardOutEdge();
    bool IsOutEdge(Weak<Transform> tab) const;
    void EliminateAnItem(Weak<BaseCarController> target);
    /// An eliminated car's tab has been crossed out, and may go.
    void ResumeHiding() { _pauseUpdateVisiblity = false; }

private:
    void WhenStarted() override;
    void EachFrame() override;
    void WhenDisabled() override { RegisterEvents(false); }
    void WhenDestroyed() override;
    void CreateTab();
    void RegisterEvents(bool isListening);
    void ShowWhenPassGateTheFirstTime();
    void OnOrderChanged(bool isPlayerChanged, float durationMultiplier);

    Vector3 _firstRankLocalPosition;
    float _offset = 75;  ///< The height of a slot.
    Weak<LeaderBoardTabUI> _tabTemplate;
    Weak<LeaderBoardFade> _leaderBoardFade;

    Weak<BaseCarController> _playerVehicle;
    Weak<LeaderBoardController> _leaderBoard;
    std::vector<Weak<LeaderBoardTabUI>> _tabs;
    bool _pauseUpdateVisiblity = false;
};

}  // namespace race
