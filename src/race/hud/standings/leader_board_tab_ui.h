#pragma once

#include <vector>

#include "engine/gui/canvas.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "engine/scene/component.h"
#include "race/layer.h"

namespace race {

class BaseCarController;
class LeaderBoardUI;

/// Crosses out the tab of an eliminated car.
class LeaderBoardItemEliminatedMark : public Component {
public:
    DESCRIBED(LeaderBoardItemEliminatedMark);

    void SetUp(Weak<LeaderBoardUI> board) { leaderBoardUI = board; }
    void ShowUp();
    void HideOut() { showingUp = false; }

private:
    void WhenCreated() override { darkenLayerImage->SetFillAmount(0); }
    void EachFrame() override;

    Weak<Image> darkenLayerImage;
    std::vector<Weak<Image>> markImage;  ///< List the darkening layer too: the mark is done when that is full.
    float fillSpeed = 2;
    float delay = 1;

    Weak<LeaderBoardUI> leaderBoardUI;
    float _timer = 0;
    bool showingUp = false;
};

/// One car on the leader board. It glides to the place that it is given.
class LeaderBoardTabUI : public Component {
public:
    DESCRIBED(LeaderBoardTabUI);

    void Init(Weak<BaseCarController> car, bool highlight, Weak<LeaderBoardUI> controller);
    Weak<BaseCarController> Car() const { return _car; }
    /// The rank counts from 0; the distance is in metres from the player.
    void UpdateInfo(int rank, float distance);
    void Eliminated();
    void SetTargetLocalPosition(Vector3 position) { _targetLocalPosition = position; }
    void SetVisible(bool active) { _canvas->SetEnabled(active); }

private:
    void EachFrame() override;
    void Highlight();

    Weak<Canvas> _canvas;
    Weak<Text> _indexText;
    Weak<Text> _nameText;
    Weak<Text> _distanceText;
    Color _playerBoardColor = Colors::White;
    Weak<Image> _gradientEffect;
    Weak<LeaderBoardItemEliminatedMark> eliminatedMark;  ///< Optional.

    Weak<BaseCarController> _car;
    Vector3 _targetLocalPosition;
    bool _isHighlight = false;
};

}  // namespace race
