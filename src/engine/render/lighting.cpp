#include "engine/render/lighting.h"

#include <vector>

#include "engine/core/describe.h"
#include "engine/core/global.h"

namespace engine {

DESCRIBE(Lighting, FIELD(Sun), FIELD(Halo), FIELD(AmbientAbove), FIELD(AmbientBelow), FIELD(Zenith), FIELD(Horizon),
         FIELD(FogStart), FIELD(FogEnd), FIELD(Sky).Optional());

namespace {

struct EnabledLightings {
    std::vector<Weak<Lighting>> InOrder;
};

}  // namespace

Weak<Lighting> Lighting::Current() {
    const auto& all = Global<EnabledLightings>().InOrder;
    return all.empty() ? nullptr : all.back();
}

void Lighting::MakeCurrent() {
    auto& all = Global<EnabledLightings>().InOrder;
    if (std::erase(all, Weak(this)) > 0) all.emplace_back(this);
}

void Lighting::WhenEnabled() {
    Global<EnabledLightings>().InOrder.emplace_back(this);
}

void Lighting::WhenDisabled() {
    std::erase(Global<EnabledLightings>().InOrder, Weak(this));
}

}  // namespace engine
