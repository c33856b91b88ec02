#pragma once

#include <cstdint>
#include <optional>

#include "engine/net/net_data_reader.h"
#include "engine/net/net_data_writer.h"

/// How the arguments of remote calls and the values of synchronised members travel: as `NetDataWriter` puts them, but
/// an `int` takes only as many bytes as it needs. A type whose values differ in class has the functions `PutNetValue`
/// and `ReadNetValue` beside it, which are then used for it and for lists of it.
namespace engine::NetValue {

/// Seven bits a byte, the lowest first.
void PutCompact(NetDataWriter& writer, std::uint32_t value);
std::uint32_t GetCompact(NetDataReader& reader);

template <class T>
void Put(NetDataWriter& writer, const T& value) {
    if constexpr (requires { PutNetValue(writer, value); }) {
        PutNetValue(writer, value);
    } else if constexpr (std::same_as<T, int>) {
        PutCompact(writer, (static_cast<std::uint32_t>(value) << 1) ^ static_cast<std::uint32_t>(value >> 31));
    } else {
        writer.Put(value);
    }
}

template <class T>
void Read(NetDataReader& reader, T& value) {
    if constexpr (requires { ReadNetValue(reader, value); }) {
        ReadNetValue(reader, value);
    } else if constexpr (std::same_as<T, int>) {
        const auto bits = GetCompact(reader);
        value = static_cast<int>((bits >> 1) ^ (0 - (bits & 1)));
    } else {
        reader.Read(value);
    }
}

/// A flag, then the value if there is one.
template <class T>
void Put(NetDataWriter& writer, const std::optional<T>& value) {
    writer.Put(value.has_value());
    if (value) Put(writer, *value);
}

template <class T>
void Read(NetDataReader& reader, std::optional<T>& value) {
    value.reset();
    if (reader.Get<bool>()) Read(reader, value.emplace());
}

template <class T>
void Put(NetDataWriter& writer, const List<T>& items) {
    PutCompact(writer, static_cast<std::uint32_t>(items.Count()));
    for (const T& item : items) Put(writer, item);
}

template <class T>
void Read(NetDataReader& reader, List<T>& items) {
    items = List<T>::New();
    // Every item has a byte at least, so a false count runs into the end of the packet.
    for (auto left = GetCompact(reader); left > 0; --left) {
        T item{};
        Read(reader, item);
        items.Add(std::move(item));
    }
}

}  // namespace engine::NetValue
