#include "engine/core/tracked.h"

#include <vector>

namespace engine {
namespace {

struct IdentitySlots {
    std::vector<std::uint32_t> Generations;
    std::vector<std::uint32_t> Free;
};

/// Never destroyed, because handles in other statics may be tested while the program ends.
IdentitySlots& TheIdentitySlots() {
    static auto* const slots = new IdentitySlots;
    return *slots;
}

}  // namespace

Identity Identity::Acquire() {
    auto& slots = TheIdentitySlots();
    Identity identity;
    if (slots.Free.empty()) {
        identity._slot = static_cast<std::uint32_t>(slots.Generations.size());
        slots.Generations.push_back(1);
        slots.Free.reserve(slots.Generations.capacity());  // Releasing happens in destructors and must not fail.
        _generations = slots.Generations.data();
    } else {
        identity._slot = slots.Free.back();
        slots.Free.pop_back();
    }
    identity._generation = slots.Generations[identity._slot];
    return identity;
}

void Identity::Release() const {
    auto& slots = TheIdentitySlots();
    const bool wornOut = ++slots.Generations[_slot] == 0;
    if (!wornOut) slots.Free.push_back(_slot);
}

}  // namespace engine
