/*
 * Stores a span or date-time as a nested message with a zigzag count and a unit index, and reads
 * it back. Writing takes the tick distance from an origin, zero or the Unix epoch, and reduces it
 * to the largest unit that divides it. Reading gathers the fields in whatever order they come,
 * then checks the range and multiplies back. The least and greatest values bypass this arithmetic
 * through a scale of their own.
 */
#include "data/wire/wire_time.h"

#include <array>

namespace data::wire {
namespace {

enum TimeField { CountField = 1, ScaleField = 2, KindField = 3 };

/// By scale.
constexpr std::array<std::int64_t, 6> TicksPerUnit{TimeSpan::TicksPerDay,         TimeSpan::TicksPerHour,
                                                   TimeSpan::TicksPerMinute,      TimeSpan::TicksPerSecond,
                                                   TimeSpan::TicksPerMillisecond, 1};
/// With this scale, the count -1 is the least value and 1 the greatest.
constexpr std::uint64_t ExtremeScale = 15;
constexpr std::uint64_t LastKind = 2;

struct ScaledTime {
    std::int64_t Count = 0;
    std::uint64_t Scale = 0;
};

template <class Time>
ScaledTime ToScaled(Time time, Time origin) {
    if (time == Time::MinValue()) return {-1, ExtremeScale};
    if (time == Time::MaxValue()) return {1, ExtremeScale};
    const auto ticks = time.Ticks() - origin.Ticks();
    // Ends at the latest on the last unit, which is 1 and divides everything. Ninety minutes is
    // whole in neither days nor hours, so it gives count 90 and scale 2.
    std::uint64_t scale = 0;
    while (ticks % TicksPerUnit[scale] != 0) ++scale;
    return {ticks / TicksPerUnit[scale], scale};
}

template <class Time>
Time FromScaled(ScaledTime time, Time origin) {
    if (time.Scale == ExtremeScale && time.Count == -1) return Time::MinValue();
    if (time.Scale == ExtremeScale && time.Count == 1) return Time::MaxValue();
    if (time.Scale >= TicksPerUnit.size()) Input::Fail("A time has an unknown scale");

    const auto unit = TicksPerUnit[time.Scale];
    // Divides the limits instead of multiplying the count, since the product could overflow before
    // it was checked. A limit of 36 hours gives 1 in days, so a count of 2 is refused.
    const bool fits = time.Count >= (Time::MinValue().Ticks() - origin.Ticks()) / unit &&
                      time.Count <= (Time::MaxValue().Ticks() - origin.Ticks()) / unit;
    if (!fits) Input::Fail("A time is out of range");
    return Time::FromTicks(origin.Ticks() + time.Count * unit);
}

void WriteScaled(Output& output, int field, ScaledTime time) {
    const auto start = output.Open(field);
    // Zeros are left out because the reader starts from them, so a zero span is an empty message.
    if (time.Count != 0) output.Varint(CountField, static_cast<std::int64_t>(protozero::encode_zigzag64(time.Count)));
    if (time.Scale != 0) output.Varint(ScaleField, static_cast<std::int64_t>(time.Scale));
    output.Close(start);
}

ScaledTime ReadScaled(Input message) {
    ScaledTime time;
    while (message.Next()) {
        switch (message.Field()) {
            case CountField: time.Count = protozero::decode_zigzag64(message.Varint()); break;
            case ScaleField: time.Scale = message.Varint(); break;
            // Checked but not kept: the kind has no effect on the result.
            case KindField:
                if (message.Varint() > LastKind) Input::Fail("A time has an unknown kind");
                break;
            default: message.Skip();
        }
    }
    return time;
}

}  // namespace

void WriteTime(Output& output, int field, TimeSpan span) {
    WriteScaled(output, field, ToScaled(span, TimeSpan()));
}

void WriteTime(Output& output, int field, DateTime time) {
    WriteScaled(output, field, ToScaled(time, DateTime::UnixEpoch()));
}

TimeSpan ReadTimeSpan(Input& input) {
    if (input.Type() == WireType::fixed64) return TimeSpan::FromTicks(input.Fixed<std::int64_t>());
    return FromScaled(ReadScaled(input.Message()), TimeSpan());
}

DateTime ReadDateTime(Input& input) {
    return FromScaled(ReadScaled(input.Message()), DateTime::UnixEpoch());
}

}  // namespace data::wire
