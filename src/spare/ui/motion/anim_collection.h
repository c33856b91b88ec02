#pragma once

#include <vector>

#include "engine/animation/tween_value.h"
#include "engine/gui/canvas.h"
#include "engine/gui/graphics/graphic.h"
#include "engine/math/curve.h"
#include "spare/ui/motion/indexed_animation.h"
#include "ui/layer.h"

namespace ui {

enum class AnimType { Move, Rotate, Scale, Size, Alpha, Color };
DESCRIBED_ENUM(AnimType);

/// Moves one property of any kind to one of several stored values. The kind decides which target and list it reads.
class Anim_Collection : public Tracked {
public:
    DESCRIBED(Anim_Collection);

    /// The index is clamped to the list.
    void PlayAnim(int index);

private:
    /// The property, and the values that it may go to. There are none when the target is missing.
    struct Track {
        TweenProperty Property;
        std::vector<TweenValue> Ends;
    };

    Track ChooseTrack() const;
    void RearrangeAnimCurveTo01();
    void PlayAnimProcess();

    AnimType animType = AnimType::Move;
    EaseType easeType = EaseType::None;
    PosType posType = PosType::Local;
    float animTime = 1;
    Curve animCurve;

    Weak<Graphic> _targetGraphic;
    Weak<CanvasGroup> _canvasGroup;
    Weak<RectTransform> targetRectTrans;  ///< For `Size`.
    Weak<RectTransform> targetTrans;      ///< For `Move`, `Rotate` and `Scale`.

    std::vector<Color> _color;
    std::vector<float> _alphas;
    std::vector<Vector2> _vector2s;  ///< Sizes and anchored positions.
    std::vector<Vector3> _vector3s;
    std::vector<Quaternion> _quaternions;

    IndexedRun _run;
    TweenProperty _property;
    TweenValue _startData;
    TweenValue _endData;
};

/// Plays several collections with one index.
class Anim_SetAllInOne : public Component {
public:
    DESCRIBED(Anim_SetAllInOne);

    void PlayAnim(int index);

private:
    std::vector<Shared<Anim_Collection>> animCollection;
};

}  // namespace ui
