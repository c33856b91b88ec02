#pragma once

#include <bit>
#include <concepts>
#include <cstddef>
#include <cstdint>
#include <span>
#include <string_view>
#include <type_traits>

#include "engine/core/list.h"
#include "engine/core/shared.h"
#include "engine/core/string.h"

namespace engine {

static_assert(std::endian::native == std::endian::little, "Packets hold numbers as they lie in memory");

class NetDataWriter;

/// A bool, number or enum, which a packet holds in its own width.
template <class T>
concept NetScalar = std::is_arithmetic_v<T> || std::is_enum_v<T>;

/// A record that puts its fields into a packet in a fixed order, without tags, and reads them back in `Deserialize`.
template <class T>
concept NetRecord = requires(const T& record, NetDataWriter& writer) { record.Serialize(writer); };

/// Builds a packet. The type of a value decides its width, so cast where the protocol's differs.
class NetDataWriter {
public:
    template <NetScalar T>
    void Put(T value) {
        PutRaw({reinterpret_cast<const std::uint8_t*>(&value), sizeof value});
    }
    /// Its length plus one in 16 bits, then UTF-8. Text of exactly 65,535 bytes arrives empty; longer text throws.
    void Put(std::string_view text);
    template <NetRecord T>
    void Put(const T& record) {
        record.Serialize(*this);
    }
    template <NetRecord T>
    void Put(const Shared<T>& record) {
        record->Serialize(*this);
    }
    /// A 16-bit count, then the numbers or texts. `NetDataExtensions::PutArray` is for records.
    template <class T>
        requires NetScalar<T> || std::convertible_to<T, std::string_view>
    void Put(const List<T>& items) {
        PutCount(items.size());
        for (const T& item : items) Put(item);
    }
    /// Without a length, so it can only end a packet.
    void Put(const Bytes& bytes) { PutRaw(bytes); }
    void Put(std::nullptr_t) {}

    template <class... Values>
    void PutAll(const Values&... values) {
        (Put(values), ...);
    }

    const Bytes& Data() const { return _data; }

private:
    void PutRaw(std::span<const std::uint8_t> bytes) { _data.insert(_data.end(), bytes.begin(), bytes.end()); }
    void PutCount(std::size_t count);

    Bytes _data;
};

}  // namespace engine
