#pragma once

#include <vector>

#include "data/records/matchmaking/lobby.h"
#include "engine/gui/canvas.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "engine/scene/component.h"
#include "race/hud/standings/car_overlay.h"
#include "race/layer.h"

namespace race {

/// The name, flag and place above another player's car.
class PlayerNameUi : public CarOverlay {
public:
    DESCRIBED(PlayerNameUi);

    void Init(Weak<BaseCarController> targetCar, const Shared<ILobbyMember>& member);
    /// From 0.
    void RankText(int rank);
    void SetAlpha(float alpha) { _canvasGroup->SetAlpha(_isEndRace ? 0 : alpha); }
    /// Hides the tag for good.
    void EndRace() { _isEndRace = true; }

private:
    void SetInRange(bool isInRange) override;

    Weak<Text> _playerNameText;
    Weak<Text> _playerRankText;
    Weak<CanvasGroup> _canvasGroup;
    Weak<Image> _playerRegionImage;

    bool _isEndRace = false;
};

/// Gives the other cars of an online race their name tags.
class PlayerNameUiController : public Component {
public:
    DESCRIBED(PlayerNameUiController);

    static constexpr float SCALE_RATIO = 120;

    void AddPlayerNameUi(Weak<BaseCarController> targetCar);

private:
    void WhenStarted() override;
    void LateInFrame() override;

    Weak<PlayerNameUi> _tagTemplate;

    std::vector<Weak<PlayerNameUi>> _playerNameUis;  ///< Nearest first.
};

}  // namespace race
