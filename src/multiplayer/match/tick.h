#pragma once

#include <cstddef>
#include <cstdint>
#include <functional>
#include <string>

#include "engine/net/net_data_reader.h"
#include "multiplayer/layer.h"

namespace multiplayer {

/// A numbered step of an online race, which all its machines run at nearly the same moment. The number wraps after 546
/// seconds, so two ticks are compared by the shorter way from one to the other.
class Tick {
public:
    static constexpr int TICK_RATE = 60;
    static constexpr float SEC_PER_TICK = 1.0f / TICK_RATE;

    constexpr Tick() = default;
    /// Keeps the low 16 bits.
    constexpr Tick(int value) : Value(static_cast<std::int16_t>(value)) {}
    /// The one that covers a time of the shared clock. A negative time is logged, and gives 0.
    static Tick At(double seconds);

    constexpr Tick operator+(int ticks) const { return Tick(Value + ticks); }
    constexpr Tick& operator++() { return *this = *this + 1; }
    /// How many ticks this is after the other; negative when it is before.
    constexpr int operator-(Tick other) const { return static_cast<std::int16_t>(Value - other.Value); }

    constexpr bool operator==(const Tick&) const = default;
    constexpr bool operator<(Tick other) const { return *this - other < 0; }
    constexpr bool operator>(Tick other) const { return *this - other > 0; }

    void Serialize(NetDataWriter& writer) const { writer.Put(Value); }
    void Deserialize(NetDataReader& reader) { reader.Read(Value); }

    std::int16_t Value = 0;
};

namespace NetworkTick {

/// The tick of this moment, by the shared clock.
Tick Now();
/// When a tick begins that is no more than some minutes away, by the shared clock.
double TimeOf(Tick tick);

}  // namespace NetworkTick
}  // namespace multiplayer

template <>
struct std::hash<multiplayer::Tick> {
    std::size_t operator()(multiplayer::Tick tick) const noexcept { return static_cast<std::uint16_t>(tick.Value); }
};
