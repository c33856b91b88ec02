#pragma once

#include <cstdint>
#include <span>

#include "data/layer.h"
#include "engine/core/type_of.h"

/// The Protocol Buffers form of the records, driven by their descriptions. Any record, list, dictionary, enum or plain
/// value can be the root; `ClassInfo::Find(name)->Handle()` gives the type of a record by its name. Any thread may
/// convert. docs/records.md has the rules.
namespace data::ProtobufSerializer {

/// Messages nested deeper than this are refused, in both directions.
inline constexpr int MaxDepth = 64;

/// Throws for an absent root record, a null element of a list, and a record that contains itself.
Bytes Serialize(const ValueType& type, const void* value);

/// Reads into what is there: plain members are replaced, records merged, and collections and bytes added to. A root
/// record or collection is never left null. Throws `FormatError` for malformed bytes, leaving the value partly read.
void Merge(std::span<const std::uint8_t> bytes, const ValueType& type, void* value);

template <class T>
Bytes Serialize(const T& value) {
    return Serialize(TypeOf<T>(), &value);
}

template <class T>
void Merge(std::span<const std::uint8_t> bytes, T& value) {
    Merge(bytes, TypeOf<T>(), &value);
}

/// T is the whole type: `Deserialize<Shared<PlayerData>>(bytes)`, `Deserialize<List<int>>(bytes)`.
template <class T>
T Deserialize(std::span<const std::uint8_t> bytes) {
    T value{};
    Merge(bytes, value);
    return value;
}

}  // namespace data::ProtobufSerializer
