/*
 * Reads the tracks of a clip from content and works out the value of a track at a given time. The
 * key of each member names an object's path, a property from the table below and perhaps one
 * channel; what it holds is either one constant value or a map from times to keys. `ValueAt` finds
 * the keys on both sides of a time and eases between them, relying on the order that the reader
 * enforces.
 */
#include "engine/animation/clip_track.h"

#include <algorithm>

#include <fmt/core.h>

#include "engine/animation/gui_tweens.h"
#include "engine/content/load_value.h"
#include "engine/content/spelling.h"
#include "engine/core/type_of.h"
#include "engine/math/rotation.h"

namespace engine {

namespace {

// Gives a function for a component the signature that `ClipProperty::Of` needs. Both are template
// arguments, so that the result is a plain function pointer and fits the constant table.
template <class T, TweenProperty (*propertyOf)(Weak<T>)>
TweenProperty OfComponent(const SceneObject& object) {
    return propertyOf(object.Find<T>());
}

// A canvas group takes precedence; without one, the alpha of the graphic's own colour is driven.
TweenProperty OpacityOfObject(const SceneObject& object) {
    const auto group = object.Find<CanvasGroup>();
    return group ? Tweens::AlphaOf(group) : Tweens::ColorOf(object.Find<Graphic>()).Alpha();
}

TweenProperty ActiveFlagOf(const SceneObject& object) {
    return TweenProperty::Of(object.GetObject(), &SceneObject::IsActiveSelf, &SceneObject::SetActive);
}

TweenProperty TurnOfObject(const SceneObject& object) {
    const auto read = [](const Transform& transform) {
        const Quaternion turn = transform.LocalRotation();
        return Vector4(turn.x, turn.y, turn.z, turn.w);
    };
    // Mixing quaternions number by number shortens them: halfway between (0, 0, 0, 1) and (0, 0,
    // 1, 0) lies (0, 0, 0.5, 0.5), of length 0.71. The vector has w last, but the constructor
    // takes it first.
    const auto write = [](Transform& transform, Vector4 turn) {
        transform.SetLocalRotation(Normalized(Quaternion(turn.w, turn.x, turn.y, turn.z)));
    };
    return TweenProperty::Of(object.GetTransform(), read, write);
}

// Tracks keep pointers into this table. The place of a letter in `Channels` is the number of its
// bit in `ClipTrack::Channels`, so the letters must follow the order of the value's components.
constexpr ClipProperty ClipProperties[] = {
    {"position", "xyz", OfComponent<Transform, Tweens::LocalPositionOf>},
    {.Name = "rotation", .Channels = "xyz", .Of = OfComponent<Transform, Tweens::LocalAnglesOf>, .IsAngle = true},
    {.Name = "quaternion", .Channels = "xyzw", .Of = TurnOfObject, .IsTurn = true},
    {"scale", "xyz", OfComponent<Transform, Tweens::ScaleOf>},
    {"anchoredPosition", "xy", OfComponent<RectTransform, Tweens::AnchoredPositionOf>},
    {"size", "xy", OfComponent<RectTransform, Tweens::SizeDeltaOf>},
    {"color", "rgba", OfComponent<Graphic, Tweens::ColorOf>},
    {"alpha", "", OpacityOfObject},
    {"fill", "", OfComponent<Image, Tweens::FillOf>},
    {.Name = "active", .Of = ActiveFlagOf, .IsSwitch = true},
};

const ClipProperty& ClipPropertyNamed(std::string_view name, const Node& where) {
    std::vector<std::string_view> names;
    for (const ClipProperty& property : ClipProperties) {
        if (property.Name == name) return property;
        names.push_back(property.Name);
    }
    where.Fail(fmt::format("a clip cannot drive '{}'{}", name, SpellingHint(name, names)));
}

/// Everything but the keys.
ClipTrack ReadTrackTarget(const Node& node) {
    const std::string_view key = node.Key();
    // `Arm/Hand/position.x` splits into the path `Arm/Hand`, the property `position` and the
    // channel `x`. Without a slash, `npos + 1` wraps round to 0, so `value` is the whole key.
    const auto slash = key.rfind('/');
    const std::string_view value = key.substr(slash + 1);
    const auto dot = value.find('.');

    ClipTrack track{.Path = std::string(slash == key.npos ? "" : key.substr(0, slash)),
                    .Property = &ClipPropertyNamed(value.substr(0, dot), node)};
    // No channel means the whole value. All four bits are set even for a property with fewer
    // channels, as `ReadKeyValue` tells a whole value by `all()`.
    if (dot == value.npos) {
        track.Channels.set();
        return track;
    }

    const auto channel = track.Property->Channels.find(value.substr(dot + 1));
    // The length is checked too, since `find` would also accept `xy`, or nothing after the dot.
    if (value.size() != dot + 2 || channel == value.npos) node.Fail(fmt::format("there is no '{}'", value));
    track.Channels.set(channel);
    return track;
}

template <class T>
T LoadedAs(const Node& node) {
    T value{};
    LoadValue(node, TypeOf<T>(), &value);
    return value;
}

TweenValue ReadKeyValue(const Node& node, const ClipTrack& track) {
    if (track.Property->IsSwitch) return node.Bool();

    // A track of one channel counts as 0 here and so reads a plain number, as does a property
    // without channels. Colours and quaternions both have four, so `IsTurn` decides between them.
    switch (track.Channels.all() ? track.Property->Channels.size() : 0) {
        case 2: return LoadedAs<Vector2>(node);
        case 3: return LoadedAs<Vector3>(node);
        case 4: return track.Property->IsTurn ? TweenValue(LoadedAs<Vector4>(node)) : LoadedAs<Color>(node);
        default: return node.Float();
    }
}

Ease EaseOr(const Node& map, Ease fallback) {
    const Node* const ease = map.IsMap() ? map.Find("ease") : nullptr;
    return ease ? LoadedAs<Ease>(*ease) : fallback;
}

ClipTrack ReadClipTrack(const Node& node) {
    ClipTrack track = ReadTrackTarget(node);
    if (!node.IsMap()) {
        // The only key, at time 0, makes the value hold at every time.
        track.Keys.push_back({.Value = ReadKeyValue(node, track)});
        return track;
    }

    // A key's own ease goes before the track's, and that before the default of `Key`.
    const Ease trackEase = EaseOr(node, ClipTrack::Key().Arrival);
    for (const Node& key : node.Members()) {
        if (key.Key() == "ease") continue;

        const float time = Node::Scalar(key.Key(), key.Where()).Float();
        // The first key may lie at 0 or later, and each further one strictly after the last,
        // because `ValueAt` searches by halves.
        if (track.Keys.empty() ? time < 0 : time <= track.Keys.back().Time) key.Fail("the keys must rise in time");
        track.Keys.push_back({time, ReadKeyValue(key.IsMap() ? key.At("to") : key, track), EaseOr(key, trackEase)});
    }
    // A map with nothing but `ease` ends up here. `ValueAt` reads a key without checking that
    // there is one.
    if (track.Keys.empty()) node.Fail("the track has no keys");
    return track;
}

}  // namespace

TweenValue ClipTrack::ValueAt(float time) const {
    // Finds the first key after `time`; a time right on a key therefore gives that key's value.
    // With linear keys of 10 at 0 and 30 at 2, the time 0.5 gives 10 + 20 * 0.25 = 15. The divisor
    // cannot be 0, since `next` lies after `time` and `last` does not.
    const auto next = std::ranges::upper_bound(Keys, time, {}, &Key::Time);
    if (next == Keys.begin()) return next->Value;

    const Key& last = next[-1];
    if (next == Keys.end() || Property->IsSwitch) return last.Value;
    return last.Value +
           (next->Value - last.Value) * Eased(next->Arrival, (time - last.Time) / (next->Time - last.Time));
}

void ReadContent(const Node& node, ClipTracks& tracks) {
    tracks.All.clear();
    for (const Node& member : node.Members()) tracks.All.push_back(ReadClipTrack(member));
}

}  // namespace engine
