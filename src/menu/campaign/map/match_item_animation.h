#pragma once

#include <vector>

#include "engine/animation/tween.h"
#include "engine/gui/rect_transform.h"
#include "engine/scene/component.h"
#include "menu/layer.h"

namespace menu {

/// The motion of a stage's cell, which has one look while it is chosen and one while it is not. Each motion stops the
/// one before it and ends in an idle sway.
class MatchItemAnimation : public Component {
public:
    DESCRIBED(MatchItemAnimation);

    void MatchItemIdle();
    void MatchItemOpen(Action<> onShowPopupReady);
    void MatchItemClose();
    /// Opens a cell that is chosen already as its map appears.
    void MatchOpenEmpty();
    /// Gives the stars of a stage that has just been passed.
    void MatchPlayed(Action<> onPlayUnlockedSound, Action<> onActiveIncreaseProgress, int starHave);

private:
    Tween Restart();
    float Step() const { return _sampleRate * static_cast<float>(_durationTime); }
    void ShowStar(int index, int starHave) const;

    Weak<Transform> glowTransform;
    Weak<RectTransform> _selectedRectTransform;
    Weak<RectTransform> shadowRectTransform;
    Weak<RectTransform> _unselectedRectTransform;
    Weak<RectTransform> _rootImage;
    float _sampleRate = 1.0f / 30;  ///< Seconds of a frame of the animation.
    int _durationTime = 6;          ///< Frames of a step.
    float _selectedYMax = 32;       ///< Where the chosen look rises to.
    float _selectedYMin = -7.5f;
    float _selectedYIdle = 42;  ///< It sways between this and the highest place.
    Vector2 _shadowIdle;        ///< Its shadow sways to here.
    Vector3 _vector309{0.9f, 0.9f, 0.9f};
    Vector3 _vector311{1.1f, 1.1f, 1.1f};
    std::vector<Weak<RectTransform>> _imageStars;
    Weak<SceneObject> _lightningObject;  ///< Flashes as it appears.

    Tween _sequence;
    std::vector<Tween> _idle;
};

}  // namespace menu
