#pragma once

#include <cmath>
#include <cstring>
#include <span>
#include <string>

#include "engine/net/net_data_writer.h"

namespace engine {

/// Reads back what `NetDataWriter` wrote. Reading past the end throws `FormatError`.
class NetDataReader {
public:
    /// The packet must outlive the reader.
    explicit NetDataReader(std::span<const std::uint8_t> packet) : _rest(packet) {}
    explicit NetDataReader(Bytes&&) = delete;

    /// From now on, a number that is infinite or none at all throws `RangeError`.
    void RequireFinite() { _requiresFinite = true; }

    template <NetScalar T>
    void Read(T& value) {
        std::memcpy(&value, Take(sizeof value).data(), sizeof value);
        if constexpr (std::is_floating_point_v<T>) {
            if (_requiresFinite && !std::isfinite(value))
                throw RangeError("The packet holds a number that is not finite");
        }
    }
    /// Only 1 is true.
    void Read(bool& value) { value = Get<std::uint8_t>() == 1; }
    void Read(std::string& text);
    /// Never null.
    void Read(String& text) { text = Get<std::string>(); }
    template <NetRecord T>
    void Read(T& record) {
        record.Deserialize(*this);
    }
    /// Always into a new record.
    template <NetRecord T>
    void Read(Shared<T>& record) {
        record = New<T>();
        record->Deserialize(*this);
    }
    /// A 16-bit count, then numbers or texts. Never null.
    template <class T>
        requires NetScalar<T> || std::convertible_to<T, std::string_view>
    void Read(List<T>& items) {
        items = GetItems<T>(Get<std::uint16_t>());
    }

    template <class... Values>
    void ReadAll(Values&... values) {
        (Read(values), ...);
    }
    template <class T>
    T Get() {
        T value{};
        Read(value);
        return value;
    }
    /// A count that is negative, or more than the packet can hold, throws before anything is made.
    template <class T>
    List<T> GetItems(int count) {
        RequireRoomFor(count);
        auto items = List<T>::New();
        while (items.Count() < count) items.Add(Get<T>());
        return items;
    }

    std::size_t AvailableBytes() const { return _rest.size(); }
    std::span<const std::uint8_t> GetBytes(std::size_t count) { return Take(count); }
    std::span<const std::uint8_t> GetRemainingBytes() { return Take(_rest.size()); }

private:
    std::span<const std::uint8_t> Take(std::size_t size);
    void RequireRoomFor(int count) const;

    std::span<const std::uint8_t> _rest;
    bool _requiresFinite = false;
};

}  // namespace engine
