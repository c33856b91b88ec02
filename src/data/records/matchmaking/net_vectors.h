/*
 * Stores vectors with a chosen component type for packets: From converts an engine vector, and
 * Convert turns it back. Both ends have to use the same T, since the components are written and
 * read as that type.
 */
#pragma once

#include <cstdint>

#include "engine/math/scalar.h"
#include "engine/math/vector.h"
#include "engine/net/net_data_reader.h"

// Vectors as packets hold them. The integer ones drop the fraction, and then whatever exceeds their width.

namespace data {

// For integers, 3.9 gives 3 and -3.9 gives -3. The narrowing then wraps: as a byte, 260.7 becomes
// 260 and ends as 4, and -1.5 becomes -1 and ends as 255.
template <class T>
T ToNetComponent(float value) {
    if constexpr (std::is_integral_v<T>) {
        return static_cast<T>(Math::TruncateToInt(value));
    } else {
        return value;
    }
}

template <class T>
struct NetVector2 {
    static NetVector2 From(Vector2 vector) { return {ToNetComponent<T>(vector.x), ToNetComponent<T>(vector.y)}; }
    // Does not restore what From dropped: 3.9 sent as a short comes back as 3.
    Vector2 Convert() const { return Vector2(X, Y); }

    void Serialize(NetDataWriter& writer) const { writer.PutAll(X, Y); }
    void Deserialize(NetDataReader& reader) { reader.ReadAll(X, Y); }
    // Compares what is stored, so the x values 1.2 and 1.9 are equal once both are integers.
    bool operator==(const NetVector2&) const = default;

    T X{};
    T Y{};
};

template <class T>
struct NetVector3 {
    static NetVector3 From(Vector3 vector) {
        return {ToNetComponent<T>(vector.x), ToNetComponent<T>(vector.y), ToNetComponent<T>(vector.z)};
    }
    Vector3 Convert() const { return Vector3(X, Y, Z); }

    void Serialize(NetDataWriter& writer) const { writer.PutAll(X, Y, Z); }
    void Deserialize(NetDataReader& reader) { reader.ReadAll(X, Y, Z); }
    bool operator==(const NetVector3&) const = default;

    T X{};
    T Y{};
    T Z{};
};

using NetVector2Float = NetVector2<float>;
using NetVector2Int = NetVector2<std::int32_t>;
using NetVector2Short = NetVector2<std::int16_t>;
using NetVector2Byte = NetVector2<std::uint8_t>;
using NetVector3Float = NetVector3<float>;
using NetVector3Int = NetVector3<std::int32_t>;
using NetVector3Short = NetVector3<std::int16_t>;
using NetVector3Byte = NetVector3<std::uint8_t>;

}  // namespace data
