#include "engine/gui/layout/layout.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "engine/core/global.h"
#include "engine/core/scratch.h"
#include "engine/gui/canvas.h"
#include "engine/gui/graphics/graphic.h"
#include "engine/gui/layout/layout_element.h"
#include "engine/gui/layout/layout_group.h"

namespace engine::Layout {

namespace {

/// Resizing one layout can unsettle those nested in it. This bounds a loop between them.
constexpr int MaxRounds = 16;

struct Backlog {
    struct HiddenScreen {
        Weak<Canvas> Screen;
        std::vector<Weak<RectTransform>> Roots;
    };

    std::vector<Weak<RectTransform>> Marked;
    std::vector<HiddenScreen> Hidden;
    int RebuildCount = 0;
};

bool GovernsLayout(const RectTransform& rect) {
    return rect.Parts.Group || rect.Parts.Fitter;
}

int DepthOf(Weak<Transform> transform) {
    int depth = 0;
    for (; transform; transform = transform->Parent()) ++depth;
    return depth;
}

Weak<Canvas> FindHiddenScreen(Weak<RectTransform> rect) {
    for (; rect; rect = rect->ParentRect()) {
        if (rect->Parts.OwnCanvas && rect->Parts.OwnCanvas->IsPutAway()) return rect->Parts.OwnCanvas;
    }
    return nullptr;
}

void Arrange(RectTransform& rect, Axis axis) {
    const auto fitter = rect.Parts.Fitter;
    if (fitter && fitter->Fits(axis) && !IsPlacedByGroup(rect)) {
        rect.SetLaidOutSize(axis, Measure(rect, axis).Preferred);
    }
    if (!rect.Parts.Group) return;

    const auto children = rect.Parts.Group->PlacedChildren();
    rect.Parts.Group->Arrange(children, axis);
    for (const auto& child : children) Arrange(*child, axis);
}

void Rebuild(RectTransform& rect) {
    ++Global<Backlog>().RebuildCount;
    Arrange(rect, AxisX);
    Arrange(rect, AxisY);
}

void RebuildBelow(const SceneMember& parent) {
    for (const auto& child : parent.GetObject()->Children()) {
        if (!child->IsActiveSelf()) continue;

        const auto rect = RectTransform::Of(child);
        if (rect && GovernsLayout(*rect) && !IsPlacedByGroup(*rect)) Rebuild(*rect);
        RebuildBelow(*child);
    }
}

void RebuildOrPostpone(Weak<RectTransform> root, Weak<Canvas> wanted) {
    const auto screen = FindHiddenScreen(root);
    if (!screen || screen == wanted) {
        root->Parts.IsLayoutMarked = false;
        Guarded("Layout", [&] { Rebuild(*root); });
        return;
    }

    auto& hidden = Global<Backlog>().Hidden;
    auto entry = std::ranges::find(hidden, screen, &Backlog::HiddenScreen::Screen);
    if (entry == hidden.end()) entry = hidden.insert(entry, {screen});
    std::erase_if(entry->Roots, [](const auto& waiting) { return !waiting; });
    entry->Roots.push_back(root);
}

struct MarkedRoot {
    int Depth = 0;
    std::size_t Sequence = 0;
    Weak<RectTransform> Root;
};

/// The outermost first, and otherwise as they were marked.
Scratch<MarkedRoot> TakeMarked(Backlog& backlog) {
    Scratch<MarkedRoot> roots;
    for (const auto& root : backlog.Marked) {
        if (root) roots.push_back({DepthOf(root), roots.size(), root});
    }
    backlog.Marked.clear();
    std::ranges::sort(roots, {}, [](const MarkedRoot& each) { return std::pair(each.Depth, each.Sequence); });
    return roots;
}

void WakeShownScreens(Backlog& backlog, Weak<Canvas> wanted) {
    std::erase_if(backlog.Hidden, [&](const Backlog::HiddenScreen& entry) {
        if (entry.Screen && entry.Screen != wanted && entry.Screen->IsPutAway()) return false;
        backlog.Marked.insert(backlog.Marked.end(), entry.Roots.begin(), entry.Roots.end());
        return true;
    });
}

}  // namespace

float ContentSize(const RectTransform& rect, Axis axis) {
    if (rect.Parts.Group) return rect.Parts.Group->ContentSize(axis);
    return rect.Parts.Drawn ? rect.Parts.Drawn->ContentSize(axis) : 0.0f;
}

SizeWish Measure(const RectTransform& rect, Axis axis) {
    const auto element = rect.Parts.Element;
    const bool fits = rect.Parts.Fitter && rect.Parts.Fitter->Fits(axis);

    float own = fits ? 0.0f : rect.OwnSize()[axis];
    const bool hasOwn = own > 0 || (element && element->PreferredSize()[axis] >= 0);
    if (element && element->PreferredSize()[axis] >= 0) own = element->PreferredSize()[axis];

    SizeWish wish{.Min = own, .Preferred = hasOwn ? own : ContentSize(rect, axis), .IsFixed = hasOwn || fits};
    if (element) {
        wish.Min = std::max(wish.Min, element->MinSize()[axis]);
        wish.Preferred = std::max(wish.Preferred, wish.Min);
        wish.Flex = element->Flex()[axis];
    }
    return wish;
}

bool IsPlacedByGroup(const RectTransform& rect) {
    const auto parent = rect.ParentRect();
    return parent && parent->Parts.Group && !(rect.Parts.Element && rect.Parts.Element->IgnoresLayout());
}

void MarkDirty(Weak<RectTransform> rect) {
    if (!rect) return;

    while (IsPlacedByGroup(*rect)) rect = rect->ParentRect();
    if (GovernsLayout(*rect) && !std::exchange(rect->Parts.IsLayoutMarked, true)) {
        Global<Backlog>().Marked.push_back(rect);
    }
}

void RebuildNow(Weak<RectTransform> rect) {
    auto root = rect;
    while (IsPlacedByGroup(*root)) root = root->ParentRect();
    Rebuild(*root);
    RebuildBelow(*rect);
}

void Flush() {
    FlushFor(nullptr);
}

void FlushFor(Weak<RectTransform> rect) {
    auto& backlog = Global<Backlog>();
    const auto wanted = FindHiddenScreen(rect);
    WakeShownScreens(backlog, wanted);
    for (int round = 0; round < MaxRounds && !backlog.Marked.empty(); ++round) {
        for (const auto& [depth, sequence, root] : TakeMarked(backlog)) {
            if (root && !IsPlacedByGroup(*root)) {
                RebuildOrPostpone(root, wanted);
            } else if (root) {
                // It has joined a group since it was marked.
                root->Parts.IsLayoutMarked = false;
                MarkDirty(root);
            }
        }
    }
}

bool IsPending() {
    return !Global<Backlog>().Marked.empty();
}

int RebuildCount() {
    return Global<Backlog>().RebuildCount;
}

}  // namespace engine::Layout
