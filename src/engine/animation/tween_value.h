#pragma once

#include <array>
#include <cmath>
#include <concepts>
#include <functional>
#include <type_traits>

#include "engine/core/weak.h"
#include "engine/math/color.h"
#include "engine/math/vector.h"

namespace engine {

enum class Along { X, Y, Z };

/// A number, vector or colour as up to four channels, which lets one kind of tween move them all.
struct TweenValue {
    TweenValue() = default;
    /// Fills every channel, so one number does for a uniform scale.
    template <class Number>
        requires std::is_arithmetic_v<Number>
    TweenValue(Number number) {
        Channels.fill(static_cast<double>(number));
    }
    TweenValue(Vector2 vector) : Channels{vector.x, vector.y} {}
    TweenValue(Vector3 vector) : Channels{vector.x, vector.y, vector.z} {}
    TweenValue(Vector4 vector) : Channels{vector.x, vector.y, vector.z, vector.w} {}
    TweenValue(Color color) : TweenValue(color.ToVector()) {}

    /// An integer is rounded to the nearest.
    template <class T>
    T As() const {
        if constexpr (std::is_integral_v<T>) {
            return static_cast<T>(std::nearbyint(Channels[0]));
        } else if constexpr (std::is_floating_point_v<T>) {
            return static_cast<T>(Channels[0]);
        } else {
            const Vector4 all(Channels[0], Channels[1], Channels[2], Channels[3]);
            if constexpr (std::same_as<T, Color>) {
                return {all.x, all.y, all.z, all.w};
            } else {
                return T(all);
            }
        }
    }

    TweenValue operator+(TweenValue other) const {
        for (int index = 0; index < 4; ++index) other.Channels[index] += Channels[index];
        return other;
    }
    TweenValue operator*(double factor) const {
        TweenValue product = *this;
        for (double& channel : product.Channels) channel *= factor;
        return product;
    }
    TweenValue operator-(TweenValue other) const { return *this + other * -1; }

    /// For degrees: the same angles, each within half a turn of `other`'s.
    TweenValue NearestTurnTo(const TweenValue& other) const;

    std::array<double, 4> Channels{};
};

/// One value of one object, for a tween or a clip to move.
struct TweenProperty {
    /// From a getter and a setter: `TweenProperty::Of(lens, &Lens::Zoom, &Lens::SetZoom)`. Lambdas that take the object
    /// do as well. Throws `MissingError` for a handle that was never set.
    template <class T, class Get, class Set>
    static TweenProperty Of(Weak<T> object, Get get, Set set) {
        using Value = std::remove_cvref_t<std::invoke_result_t<Get, T&>>;
        if (object.GetIdentity().IsNone()) ThrowMissing(TypeName<T>());
        return {.Target = object.GetIdentity(),
                .Read = [=] { return TweenValue(std::invoke(get, *object)); },
                .Write = [=](const TweenValue& value) { std::invoke(set, *object, value.As<Value>()); }};
    }

    /// From a field: `TweenProperty::Of(Weak(this), &Gauge::_shown)`.
    template <class T, class Value, class Class>
    static TweenProperty Of(Weak<T> object, Value Class::* field) {
        return Of(object, field, [field](T& owner, Value value) { owner.*field = value; });
    }

    /// One channel of the value; the others stay as whatever else leaves them.
    TweenProperty Channel(int index) const;
    TweenProperty Only(Along axis) const { return Channel(static_cast<int>(axis)); }
    TweenProperty Alpha() const { return Channel(3); }

    Identity Target;
    std::function<TweenValue()> Read;
    std::function<void(const TweenValue&)> Write;
};

}  // namespace engine
