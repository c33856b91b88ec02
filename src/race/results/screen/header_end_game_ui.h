#pragma once

#include <vector>

#include "engine/animation/clip_player.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "race/layer.h"

namespace race {

/// Shows the finishing place above the results, with a celebration for the winner.
class HeaderEndGameUi : public Component {
public:
    DESCRIBED(HeaderEndGameUi);

    /// The place counts from 1. The medal, the cup and the celebration go by the place that the race counts as, so one
    /// that is lost has none of them.
    void Set(int raceStanding, bool isWon);

private:
    using Sprites = List<Weak<Sprite>>;  ///< By place.

    void SetRank(int index, int honours);
    void SetCup(int index);
    void SetCelebration(bool isWinner);

    Weak<Image> _effectImg;
    Weak<Image> _flareImg;
    std::vector<Weak<Image>> _cupsImgs;
    Weak<Image> _rankImg;
    Weak<Image> _backGroundHeaderTextImg;
    std::vector<Weak<Image>> _lightBeamImgs;
    Weak<Text> _rankText;  ///< For a place that has no picture.
    Sprites _rankNumberSprites;
    Sprites _backGroundHeaderTextSprites;  ///< The last also serves all further places.
    Sprites _cupSprites;
    std::vector<Weak<SceneObject>> _vfxConfettiObj;
    Weak<SceneObject> _vfxSparkle;
    Weak<ClipPlayer> _flareAnimation;
    std::vector<Weak<ClipPlayer>> _lightBeamAnimations;
};

}  // namespace race
