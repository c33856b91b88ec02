#include "engine/render/draw_groups.h"

#include <algorithm>
#include <utility>

namespace engine {

namespace {

bool HasOverrides(const RenderQueue::Item& item) {
    return item.Place.Overrides && !item.Place.Overrides->IsEmpty();
}

bool HaveSameOverrides(const RenderQueue::Item& a, const RenderQueue::Item& b) {
    if (!HasOverrides(a) || !HasOverrides(b)) return HasOverrides(a) == HasOverrides(b);

    const auto shader = a.Look->GetShader();
    return shader && std::ranges::all_of(shader->DeclaredProperties(), [&](const Shader::Property& property) {
               const PropertyValue* const first = a.Place.Overrides->FindOwn(property.Id);
               const PropertyValue* const second = b.Place.Overrides->FindOwn(property.Id);
               return first && second ? *first == *second : first == second;
           });
}

bool AreCopies(const RenderQueue::Item& a, const RenderQueue::Item& b) {
    return a.Shape == b.Shape && a.SubMesh == b.SubMesh && a.Look == b.Look && a.Place.Opacity == b.Place.Opacity &&
           Mirrors(a.Place.LocalToWorld) == Mirrors(b.Place.LocalToWorld) && HaveSameOverrides(a, b);
}

bool AreListsAlike(const RenderQueue::Item& a, const RenderQueue::Item& b) {
    const auto isPlain = [](const RenderQueue::Item& item) {
        return item.List && item.List->Batches().size() == 1 && !HasOverrides(item);
    };
    return isPlain(a) && isPlain(b) && a.List->Batches()[0].State == b.List->Batches()[0].State &&
           a.Place.LocalToWorld == b.Place.LocalToWorld;
}

/// The depth buffer sorts these, whenever they are drawn.
bool IsSolidMesh(const RenderQueue::Item& item) {
    const auto shader = item.Look ? item.Look->GetShader() : nullptr;
    const bool isSorted = item.Queue < Queues::Sky || item.Place.Opacity < 1;
    return shader && isSorted && shader->Blend() == BlendMode::Opaque && shader->Depth() == DepthMode::Write;
}

/// Smoke, glows, flames and glass.
bool IsSoft(const RenderQueue::Item& item) {
    const Material* const look = item.List ? item.List->Batches()[0].State.Look.Get() : item.Look;
    const auto shader = look ? look->GetShader() : nullptr;
    return shader && shader->Blend() == BlendMode::Premultiplied && shader->Depth() == DepthMode::Test;
}

/// Soft things at about one distance run through each other, so no order of theirs is more right than another.
bool Mingle(const RenderQueue::Item& farther, const RenderQueue::Item& nearer) {
    constexpr float shareOfDistance = 0.25f;
    return farther.Queue == nearer.Queue && farther.Place.SortingOrder == nearer.Place.SortingOrder &&
           farther.Distance - nearer.Distance < shareOfDistance * farther.Distance && IsSoft(farther) && IsSoft(nearer);
}

/// Whether nobody would see that the later one is drawn first.
bool CanSwap(const RenderQueue::Item& earlier, const RenderQueue::Item& later) {
    return !earlier.Footprint.Overlaps(later.Footprint) || Mingle(earlier, later);
}

}  // namespace

DrawGroup TakeDrawGroup(std::span<const RenderQueue::Item*> sorted) {
    DrawGroup group;
    const RenderQueue::Item& first = *group.emplace_back(std::exchange(sorted.front(), nullptr));
    const bool isSolid = IsSolidMesh(first);
    Scratch<const RenderQueue::Item*> passed;
    for (auto& other : sorted) {
        if (!other) continue;

        const bool isAlike = first.List ? AreListsAlike(first, *other) : AreCopies(first, *other);
        if (isAlike && std::ranges::all_of(passed, [&](const auto* item) { return CanSwap(*item, *other); })) {
            group.push_back(std::exchange(other, nullptr));
        } else if (!isSolid) {
            passed.push_back(other);
        }
    }
    return group;
}

}  // namespace engine
