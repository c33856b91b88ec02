#pragma once

#include <cstdint>
#include <memory>

namespace engine {

/// Names one object for the whole run, and can tell whether that object still lives. Main thread only.
class Identity {
public:
    constexpr Identity() = default;

    bool IsAlive() const { return _generation != 0 && _generations[_slot] == _generation; }
    bool IsNone() const { return _generation == 0; }
    std::uint64_t Number() const { return std::uint64_t{_generation} << 32 | _slot; }

    bool operator==(const Identity&) const = default;

private:
    friend class Tracked;

    static Identity Acquire();
    void Release() const;

    /// The generation that each slot is in. Releasing a slot moves it on, which ends every identity that names it.
    static inline const std::uint32_t* _generations = nullptr;

    std::uint32_t _slot = 0;
    std::uint32_t _generation = 0;
};

/// The base of whatever a `Weak` handle or a bound `Handler` can point at. Scene objects, components and assets have
/// it already; a plain class derives from it to be bound to events. A class with member coroutines must also be made
/// with `New`, so that a waiting coroutine can keep its memory alive. Main thread only.
class Tracked : public std::enable_shared_from_this<Tracked> {
public:
    Tracked() : _identity(Identity::Acquire()) {}
    Tracked(const Tracked&) : Tracked() {}
    Tracked& operator=(const Tracked&) { return *this; }
    virtual ~Tracked() { EndIdentity(); }

    Identity GetIdentity() const { return _identity; }

    /// False once destroyed. A task of a destroyed object can still read its fields, and asks this after a wait.
    bool IsAlive() const { return _identity.IsAlive(); }

protected:
    /// Makes every handle to this object false, ahead of its memory being freed.
    void EndIdentity() {
        if (IsAlive()) _identity.Release();
    }

private:
    Identity _identity;
};

}  // namespace engine
