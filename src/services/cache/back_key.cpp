#include "services/cache/back_key.h"

#include <algorithm>
#include <limits>
#include <vector>

#include "engine/core/frame_time.h"
#include "engine/core/global.h"
#include "engine/scene/hidden.h"

namespace services::BackKey {
namespace {

constexpr int Endless = std::numeric_limits<int>::max();

struct Claim {
    Weak<Component> Holder;
    int LastFrame = Endless;
};

struct Claims {
    std::vector<Claim> All;
};

}  // namespace

void Hold(Weak<Component> holder) {
    auto& holds = Global<Claims>().All;
    std::erase_if(holds, [&](const auto& hold) { return !hold.Holder || hold.Holder == holder; });
    holds.push_back({holder});
}

void LetGo(Weak<Component> holder) {
    for (auto& hold : Global<Claims>().All)
        if (hold.Holder == holder) hold.LastFrame = std::min(hold.LastFrame, Time::FrameCount());
}

bool IsHeld() {
    return std::ranges::any_of(Global<Claims>().All, [](const auto& hold) {
        return hold.Holder && !IsHidden(*hold.Holder) && Time::FrameCount() <= hold.LastFrame;
    });
}

}  // namespace services::BackKey
