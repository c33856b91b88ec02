#pragma once

#include "engine/core/event.h"
#include "engine/gui/controls/control.h"

namespace engine {

/// The way in which a slider's or a scrollbar's value grows.
enum class SlideDirection { Right, Left, Up, Down };
DESCRIBED_ENUM(SlideDirection);

/// What sliders and scrollbars share: a value that the player drags along a track.
class TrackControl : public Control, public IDragHandler {
public:
    DESCRIBED(TrackControl);

    float Value() const { return _value; }
    /// Notifies only on a change.
    void SetValue(float value);
    void SetValueWithoutNotify(float value);

    bool WaitsForDragThreshold() const override { return false; }

    Event<float> OnValueChanged;

protected:
    explicit TrackControl(SlideDirection direction) : Control(Colors::White), _direction(direction) {}

    virtual float Constrain(float value) const = 0;
    virtual void ShowValue() const = 0;

    void WhenEnabled() override;

    /// How far along `track` the pointer is: 0 at the start and 1 at the end.
    std::optional<float> FractionAt(Weak<RectTransform> track, const PointerEvent& event) const;
    /// Anchors `part` between two such fractions of its parent.
    void AnchorBetween(Weak<RectTransform> part, float from, float to) const;

private:
    Axis TrackAxis() const;
    float Oriented(float fraction) const;

    float _value = 0;
    SlideDirection _direction;
};

/// Picks a number in a range. Without a handle, and not interactable, it is a progress bar.
class Slider : public TrackControl {
public:
    DESCRIBED(Slider);
    Slider() : TrackControl(SlideDirection::Right) {}

    float MinValue() const { return _minValue; }
    float MaxValue() const { return _maxValue; }
    /// The value is brought into the new range, and notifies if that changes it.
    void SetRange(float min, float max);
    void SetMinValue(float min) { SetRange(min, _maxValue); }
    void SetMaxValue(float max) { SetRange(_minValue, max); }
    void SetWholeNumbers(bool whole);

    float NormalizedValue() const { return Math::InverseLerp(_minValue, _maxValue, Value()); }
    void SetNormalizedValue(float fraction) { SetValue(Math::Lerp(_minValue, _maxValue, fraction)); }

    void OnPointerDown(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;

private:
    float Constrain(float value) const override;
    void ShowValue() const override;

    float _minValue = 0;
    float _maxValue = 1;
    bool _wholeNumbers = false;
    Weak<RectTransform> _fill;    ///< Covers its parent from the start to the value.
    Weak<RectTransform> _handle;  ///< Travels across its parent.
};

/// A handle that covers part of its track; the value runs from 0 to 1.
class Scrollbar : public TrackControl {
public:
    DESCRIBED(Scrollbar);
    Scrollbar() : TrackControl(SlideDirection::Up) {}

    /// The share of the track that the handle covers.
    float HandleSize() const { return _handleSize; }
    void SetHandleSize(float size);

    void OnPointerDown(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;

private:
    float Constrain(float value) const override { return Math::Clamp01(value); }
    void ShowValue() const override;
    float HandleStart() const { return Value() * (1 - _handleSize); }

    Weak<RectTransform> _handle;
    float _handleSize = 0.2f;
    float _grip = 0;  ///< From the handle's start to the finger.
};

}  // namespace engine
