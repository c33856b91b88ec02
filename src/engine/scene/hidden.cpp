/*
 * Keeps track of what is hidden, both directly and through a parent. SetHidden marks one object,
 * and InheritHidden carries the outcome down to its components and children, so that IsHidden
 * needs a single look-up.
 */
#include "engine/scene/hidden.h"

#include <cstdint>
#include <vector>

#include "engine/core/global.h"
#include "engine/scene/component.h"

namespace engine {
namespace {

/// Marks by identity: a look-up is one comparison, and what is destroyed needs no unmarking.
class Marks {
public:
    bool Has(Identity object) const {
        // A mark counts only for the generation that set it, not for a later user of the slot. The
        // last test rejects the none identity even where an unmarked slot's 0 would match.
        const std::size_t slot = SlotOf(object);
        return slot < _generations.size() && _generations[slot] == GenerationOf(object) && !object.IsNone();
    }
    /// Whether that was a change.
    bool Set(Identity object, bool isMarked) {
        if (Has(object) == isMarked) return false;

        const std::size_t slot = SlotOf(object);
        if (slot >= _generations.size()) _generations.resize(slot + 1);
        _generations[slot] = isMarked ? GenerationOf(object) : 0;
        return true;
    }
    bool IsEmpty() const { return _generations.empty(); }

private:
    // The low 32 bits are the slot and the high ones the generation: 0x300000005 is slot 5,
    // generation 3.
    static std::size_t SlotOf(Identity object) { return static_cast<std::uint32_t>(object.Number()); }
    static std::uint32_t GenerationOf(Identity object) { return static_cast<std::uint32_t>(object.Number() >> 32); }

    std::vector<std::uint32_t> _generations;
};

struct HiddenMembers {
    Marks BySelf;
    Marks All;
};

}  // namespace

void SetHidden(Weak<SceneMember> member, bool hidden) {
    const auto object = member->GetObject();
    if (Global<HiddenMembers>().BySelf.Set(object.GetIdentity(), hidden)) InheritHidden(*object);
}

bool IsHidden(Identity member) {
    return Global<HiddenMembers>().All.Has(member);
}

void InheritHidden(const SceneObject& object) {
    auto& members = Global<HiddenMembers>();
    if (members.BySelf.IsEmpty()) return;

    // The parent's mark must be settled first, which the walk from the top down ensures.
    const bool hidden = members.BySelf.Has(object.GetIdentity()) || members.All.Has(object.Parent().GetIdentity());
    for (int index = 0; index < object.ComponentCount(); ++index) {
        members.All.Set(object.ComponentAt(index).GetIdentity(), hidden);
    }
    // Components come before this check, as a new one needs its mark even when the object's is
    // unchanged.
    if (!members.All.Set(object.GetIdentity(), hidden)) return;
    for (int index = 0; index < object.ChildCount(); ++index) InheritHidden(*object.Child(index));
}

}  // namespace engine
