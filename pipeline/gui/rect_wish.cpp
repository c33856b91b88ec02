/*
 * Turns the placement wishes gathered on an object into the fields of a `RectTransform`. Each axis
 * is worked out on its own: first its anchors, then either a stretch between them or a size at one
 * point, and last the shift given by `at`. The results are written as defaults, so fields already
 * on the object win. The wish is taken off the object in the process.
 */
#include "pipeline/gui/rect_wish.h"

#include <optional>

#include <fmt/core.h>

#include "engine/gui/layout/alignment.h"
#include "pipeline/gui/fields.h"

namespace pipeline {
namespace {

// An absent key gives nullopt rather than a zero value, so callers can tell it from a written zero
// and choose their own fallback.
template <class T>
std::optional<T> ReadWish(const Node& wish, std::string_view key) {
    const Node* const written = wish.Find(key);
    if (!written) return std::nullopt;

    T value{};
    ReadContent(*written, value);
    return value;
}

bool IsWord(const Node* node, std::string_view word) {
    return node && node->IsScalar() && node->Text() == word;
}

Node PairNode(Vector2 pair, const Node& origin) {
    Node list(Node::Kind::List, origin.Where());
    for (const float number : {pair.x, pair.y}) list.Append(Node::Scalar(fmt::format("{}", number), origin.Where()));
    return list;
}

/// The part of the parent that an `anchor` names.
struct Anchoring {
    Vector2 Min{0, 0};
    Vector2 Max{1, 1};
};

// No anchor, `none` and `fill` mean the whole parent. Four numbers are the minimum x and y, then
// the maximum x and y; a shorter list is one point used for both ends.
Anchoring ReadAnchoring(const Node& wish) {
    const Node* const anchor = wish.Find("anchor");
    if (!anchor || IsWord(anchor, "none") || IsWord(anchor, "fill")) return {};

    if (anchor->IsList() && anchor->Items().size() == 4) {
        const Vector4 span = *ReadWish<Vector4>(wish, "anchor");
        return {{span.x, span.y}, {span.z, span.w}};
    }
    if (anchor->IsList()) return {*ReadWish<Vector2>(wish, "anchor"), *ReadWish<Vector2>(wish, "anchor")};

    // An edge leaves the other axis free.
    const Vector2 point = AlignmentPoint(*ReadWish<Alignment>(wish, "anchor"));
    // A point of (0.5, 1) becomes the span from (0, 1) to (1, 1). The centre and the corners fail
    // both tests and stay points.
    if (point.x == 0.5f && point.y != 0.5f) return {{0, point.y}, {1, point.y}};
    if (point.y == 0.5f && point.x != 0.5f) return {{point.x, 0}, {point.x, 1}};
    return {point, point};
}

struct AxisPlacement {
    float AnchorMin = 0;
    float AnchorMax = 1;
    float Pivot = 0.5f;
    float Position = 0;
    float SizeDelta = 0;
    bool Fits = false;
};

AxisPlacement PlaceAxis(const Node& wish, int axis) {
    const Anchoring anchoring = ReadAnchoring(wish);
    const Insets margin = ReadWish<Insets>(wish, "margin").value_or(Insets());
    const auto pivot = ReadWish<Vector2>(wish, "pivot");
    const float low = margin.Low()[axis];
    const float high = margin.High()[axis];
    const Node* const size = wish.Find(axis == 0 ? "width" : "height");

    AxisPlacement placement{anchoring.Min[axis], anchoring.Max[axis]};
    // Anchors that coincide leave nothing to fill, so this axis goes back to spanning the parent
    // from 0 to 1.
    if (IsWord(size, "fill") && placement.AnchorMin == placement.AnchorMax) placement = {};

    if (IsWord(size, "fill") || (!size && placement.AnchorMin != placement.AnchorMax)) {
        if (pivot) placement.Pivot = (*pivot)[axis];
        // The size is relative to the anchored span. Margins of 10 and 30 give -40, and with a
        // pivot of 0.5 the position is 10 - 20 = -10.
        placement.SizeDelta = 0 - low - high;
        placement.Position = low + placement.SizeDelta * placement.Pivot;
    } else {
        // A sized or fitted axis needs a single anchor, so a span collapses to its middle. Only
        // exactly 0 or 1 counts as an edge. At edge 1 with a high margin of 10, a size of 100 and
        // a pivot of 0.5, the position is -10 - 50 = -60, which leaves the far side 10 short of
        // the anchor.
        const float point = (placement.AnchorMin + placement.AnchorMax) / 2;
        const float edge = point == 0 || point == 1 ? point : 0.5f;
        placement = {.AnchorMin = point, .AnchorMax = point, .Pivot = pivot ? (*pivot)[axis] : edge};
        placement.Fits = !size || IsWord(size, "fit");
        placement.SizeDelta = placement.Fits ? 0 : size->Float();
        // The margin counts to the rectangle's edge, wherever its pivot is.
        placement.Position = low * (1 - edge) - high * edge + (placement.Pivot - edge) * placement.SizeDelta;
        if (edge == 0.5f) placement.Position = (low - high) / 2;
    }
    placement.Position += ReadWish<Vector2>(wish, "at").value_or(Vector2())[axis];
    return placement;
}

}  // namespace

// This reads the collected wish, so ask before `ResolveRectWish` removes it. An anchor of `fill`
// counts as anchored too.
bool IsAnchored(const Node& object) {
    const Node* const wish = object.Find(RectWishKey);
    return wish && wish->Find("anchor") && !IsWord(wish->Find("anchor"), "none");
}

void ResolveRectWish(Node& object) {
    const Node* const written = object.Find(RectWishKey);
    // An object with its own `RectTransform` and no wish is left alone. With neither, the empty
    // map below makes it fill its parent.
    if (!written && object.Find("RectTransform")) return;

    // The copy has to come before the removal, because `written` points into the object.
    const Node wish = written ? *written : Node(Node::Kind::Map, object.Where());
    object.Remove(RectWishKey);

    const AxisPlacement x = PlaceAxis(wish, 0);
    const AxisPlacement y = PlaceAxis(wish, 1);
    SetDefault(object, "RectTransform", "anchorMin", PairNode({x.AnchorMin, y.AnchorMin}, wish));
    SetDefault(object, "RectTransform", "anchorMax", PairNode({x.AnchorMax, y.AnchorMax}, wish));
    SetDefault(object, "RectTransform", "pivot", PairNode({x.Pivot, y.Pivot}, wish));
    SetDefault(object, "RectTransform", "anchoredPosition", PairNode({x.Position, y.Position}, wish));
    SetDefault(object, "RectTransform", "sizeDelta", PairNode({x.SizeDelta, y.SizeDelta}, wish));
    if (x.Fits) SetDefault(object, "FitToContent", "width", "true");
    if (y.Fits) SetDefault(object, "FitToContent", "height", "true");
}

}  // namespace pipeline
