#include "engine/render/renderer.h"

#include <algorithm>

#include "engine/core/describe.h"
#include "engine/core/global.h"
#include "engine/render/camera.h"

namespace engine {

DESCRIBE(Renderer, FIELD(_materials), FIELD(SortingOrder));

namespace {

constexpr const char* OwnCopySuffix = " (Instance)";

struct EnabledRenderers {
    std::vector<Weak<Renderer>> Unordered;
};

}  // namespace

std::span<const Weak<Renderer>> Renderer::All() {
    return Global<EnabledRenderers>().Unordered;
}

Weak<Material> Renderer::SharedMaterial(int slot) const {
    return slot >= 0 && slot < std::ssize(_materials) ? _materials[slot] : nullptr;
}

void Renderer::SetSharedMaterial(Weak<Material> material, int slot) {
    if (slot < 0) ThrowBadIndex(slot, _materials.size());
    if (slot >= std::ssize(_materials)) _materials.resize(slot + 1);
    _materials[slot] = material;
}

Weak<Material> Renderer::OwnMaterial(int slot) {
    const auto material = SharedMaterial(slot);
    if (!material || std::ranges::count(_copies, material) > 0) return material;

    const auto copy = Instantiate(material);
    if (!copy->Name().ends_with(OwnCopySuffix)) copy->SetName(copy->Name() + OwnCopySuffix);
    _copies.push_back(copy);
    return _materials[slot] = copy;
}

const std::vector<Weak<Material>>& Renderer::OwnMaterials() {
    for (int slot = 0; slot < std::ssize(_materials); ++slot) OwnMaterial(slot);
    return _materials;
}

bool Renderer::IsVisible() const {
    if (!IsActiveAndEnabled()) return false;

    const Bounds bounds = WorldBounds();
    return std::ranges::any_of(
        Camera::All(), [&](Weak<Camera> camera) { return camera->CurrentView().Sees(bounds, GetObject()->Layer()); });
}

void Renderer::WhenCreated() {
    // A clone must not depend on the copies of its original, which may be destroyed first.
    for (int slot = 0; slot < std::ssize(_materials); ++slot) {
        if (_materials[slot] && _materials[slot]->Name().ends_with(OwnCopySuffix)) OwnMaterial(slot);
    }
}

void Renderer::WhenEnabled() {
    auto& all = Global<EnabledRenderers>().Unordered;
    _indexInAll = static_cast<int>(all.size());
    all.emplace_back(this);
}

void Renderer::WhenDisabled() {
    if (_indexInAll < 0) return;

    auto& all = Global<EnabledRenderers>().Unordered;
    all.back()->_indexInAll = _indexInAll;
    all[_indexInAll] = all.back();
    all.pop_back();
    _indexInAll = -1;
}

void Renderer::WhenDestroyed() {
    for (const auto& copy : _copies) Destroy(copy);
}

}  // namespace engine
