#pragma once

#include <vector>

#include "engine/animation/tween_value.h"
#include "engine/gui/canvas.h"
#include "engine/gui/graphics/image.h"
#include "spare/ui/motion/indexed_animation.h"
#include "ui/layer.h"

namespace ui {

/// Moves one property to one of several stored values. Its target is on its own object unless content names another.
class Anim_SetBase : public Component {
public:
    DESCRIBED(Anim_SetBase);

    /// An index without a value changes nothing.
    virtual void PlayAnim(int index);
    /// Stores the present value: at the end for a negative index, and in every new place up to one beyond the end.
    virtual void SaveDataToIndex(int index) = 0;
    float GetEaseProcess(float time) const;

protected:
    virtual void SetAnim(float process) = 0;

    int currentIndex = 0;

private:
    void PlayAnimProcess();

    EaseType easeType = EaseType::None;
    float animTime = 1;
    IndexedRun _run;
};

/// Changes the sprite in the first frame.
class Anim_ChangeSprite : public Anim_SetBase {
public:
    DESCRIBED(Anim_ChangeSprite);

    void SaveDataToIndex(int index) override;

private:
    void SetAnim(float process) override;

    std::vector<Weak<Sprite>> sprites;
    Weak<Image> imageDefault;
};

/// The base of those whose values can be blended.
template <class Value>
class Anim_SetValue : public Anim_SetBase {
public:
    void PlayAnim(int index) override;
    void SaveDataToIndex(int index) override;

protected:
    virtual TweenProperty Property() const = 0;

    std::vector<Value> _values;

private:
    void SetAnim(float process) override;

    TweenValue _start;
};

class Anim_SetCanvasAlpha : public Anim_SetValue<float> {
public:
    DESCRIBED(Anim_SetCanvasAlpha);

private:
    TweenProperty Property() const override;

    Weak<CanvasGroup> _canvasGroup;
};

class Anim_SetColor : public Anim_SetValue<Color> {
public:
    DESCRIBED(Anim_SetColor);

private:
    TweenProperty Property() const override;

    Weak<Graphic> _targetGraphic;
};

class Anim_SetPosition : public Anim_SetValue<Vector3> {
public:
    DESCRIBED(Anim_SetPosition);

private:
    TweenProperty Property() const override;

    PosType _posType = PosType::Local;
    Weak<Transform> targetTrans;
};

class Anim_SetSize : public Anim_SetValue<Vector2> {
public:
    DESCRIBED(Anim_SetSize);

private:
    TweenProperty Property() const override;

    Weak<RectTransform> targetTrans;
};

/// Without a rectangle, `Anchored` means the position in the world.
TweenProperty PositionProperty(Weak<Transform> target, PosType posType);

}  // namespace ui
