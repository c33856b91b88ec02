#pragma once

#include <cmath>
#include <optional>

#include "engine/netplay/net_value.h"
#include "multiplayer/match/tick.h"

namespace multiplayer {

/// The lane that a car steers to at one tick.
struct InputPayload {
    /// Thousandths of the track's lateral unit, towards zero.
    static std::int16_t ToShort(float offset) {
        const float thousandths = std::trunc(offset * 1000);
        return std::isfinite(thousandths) ? static_cast<std::int16_t>(static_cast<std::int64_t>(thousandths)) : 0;
    }

    InputPayload() = default;
    InputPayload(multiplayer::Tick tick, float targetOffset) : Tick(tick), TargetOffsetShort(ToShort(targetOffset)) {}

    float TargetOffset() const { return TargetOffsetShort / 1000.0f; }

    void Serialize(NetDataWriter& writer) const { writer.PutAll(Tick, TargetOffsetShort); }
    void Deserialize(NetDataReader& reader) { reader.ReadAll(Tick, TargetOffsetShort); }
    bool operator==(const InputPayload&) const = default;

    multiplayer::Tick Tick;
    std::int16_t TargetOffsetShort = 0;
};

/// How far a car has come along the track at one tick, and how fast it is.
struct StatePayload {
    void Serialize(NetDataWriter& writer) const { writer.PutAll(Tick, Distance, ForwardSpeed); }
    void Deserialize(NetDataReader& reader) { reader.ReadAll(Tick, Distance, ForwardSpeed); }
    bool operator==(const StatePayload&) const = default;

    multiplayer::Tick Tick;
    float Distance = 0;
    float ForwardSpeed = 0;
};

}  // namespace multiplayer
