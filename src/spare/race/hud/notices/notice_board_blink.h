#pragma once

#include "engine/render/sprite_renderer.h"
#include "engine/scene/component.h"
#include "race/layer.h"

namespace race {

/// A sprite in the world that blinks: for a second each time it is shown, or for as long as it is on.
class NoticeBoardBlink : public Component {
public:
    DESCRIBED(NoticeBoardBlink);

private:
    void WhenEnabled() override { _timeBlink = 1; }
    void EachFrame() override;

    Weak<SpriteRenderer> _renderer;
    float _blinkSpeed = 5;  ///< Blinks a second.
    bool _useTime = true;

    float _timeBlink = 0;
};

}  // namespace race
