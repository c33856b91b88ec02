#pragma once

#include <bit>
#include <cstdint>
#include <cstring>
#include <memory>
#include <string_view>

#include <protozero/types.hpp>
#include <protozero/varint.hpp>

#include "data/layer.h"
#include "engine/core/string.h"

namespace data::wire {

static_assert(std::endian::native == std::endian::little, "Floats are written as they lie in memory");

/// Puts fields into a growing buffer. The library's own writer will not do: it drops a message that is empty, and here
/// that differs from an absent one.
class Output {
public:
    Output();
    ~Output();

    void Varint(int field, std::int64_t value) {
        Header(field, protozero::pbf_wire_type::varint, 0);
        Put(static_cast<std::uint64_t>(value));
    }

    template <class Real>
    void Fixed(int field, Real value) {
        Header(field, sizeof value == 4 ? protozero::pbf_wire_type::fixed32 : protozero::pbf_wire_type::fixed64, 0);
        std::memcpy(_end, &value, sizeof value);
        _end += sizeof value;
    }

    void Block(int field, std::string_view bytes) {
        Header(field, protozero::pbf_wire_type::length_delimited, bytes.size());
        Put(bytes.size());
        _end += bytes.copy(_end, bytes.size());
    }

    /// Starts a nested message, with one byte for its length, and returns what `Close` needs.
    std::size_t Open(int field) {
        Header(field, protozero::pbf_wire_type::length_delimited, 0);
        ++_end;
        return Size();
    }

    void Close(std::size_t start) {
        const auto length = Size() - start;
        if (length >= 0x80) MoveUp(start, protozero::length_of_varint(length) - 1);
        protozero::add_varint_to_buffer(_buffer.get() + start - 1, length);
    }

    Bytes ToBytes() const {
        const auto* const first = reinterpret_cast<const std::uint8_t*>(_buffer.get());
        return {first, first + Size()};
    }

private:
    std::size_t Size() const { return static_cast<std::size_t>(_end - _buffer.get()); }
    void Put(std::uint64_t varint) { _end += protozero::add_varint_to_buffer(_end, varint); }

    /// Also makes room for one more number and `extra` bytes.
    void Header(int field, protozero::pbf_wire_type type, std::size_t extra) {
        Reserve(2 * protozero::max_varint_length + extra);
        Put(static_cast<std::uint64_t>(field) << 3 | static_cast<std::uint64_t>(type));
    }

    void Reserve(std::size_t count) {
        if (static_cast<std::size_t>(_limit - _end) < count) [[unlikely]]
            Grow(count);
    }
    void Grow(std::size_t count);
    void MoveUp(std::size_t start, std::size_t distance);

    std::unique_ptr<char[]> _buffer;
    char* _end = nullptr;
    char* _limit = nullptr;
};

}  // namespace data::wire
