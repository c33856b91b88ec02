#pragma once

#include <cstdint>
#include <cstring>
#include <string_view>

#include <protozero/types.hpp>
#include <protozero/varint.hpp>

#include "data/layer.h"

namespace data::wire {

using WireType = protozero::pbf_wire_type;

/// Walks the fields of one message. It checks every wire type, and every length in its full width against what is left.
/// A broken varint throws the library's error, and any other fault `FormatError`.
class Input {
public:
    explicit Input(std::string_view bytes, int depth = 0)
        : _next(bytes.data()), _end(_next + bytes.size()), _depth(depth) {}

    bool AtEnd() const { return _next == _end; }

    /// Reads a field's header; false at the end of the message.
    bool Next() {
        if (AtEnd()) return false;
        const auto header = TakeVarint();
        if (header < 8 || header > UINT32_MAX) Fail("A field has an impossible number");
        _field = static_cast<std::uint32_t>(header >> 3);
        _type = static_cast<WireType>(header & 7);
        return true;
    }

    std::uint32_t Field() const { return _field; }
    WireType Type() const { return _type; }

    // Each of these takes the value of the field whose header was just read.

    std::uint64_t Varint() {
        Expect(WireType::varint);
        return TakeVarint();
    }

    template <class Number>
    Number Fixed() {
        Expect(sizeof(Number) == 4 ? WireType::fixed32 : WireType::fixed64);
        Number value;
        std::memcpy(&value, Take(sizeof value).data(), sizeof value);
        return value;
    }

    std::string_view Block() {
        Expect(WireType::length_delimited);
        return Take(TakeVarint());
    }

    Input Message();
    /// The values of a packed run, which have no headers: take them until `AtEnd`.
    Input Packed(WireType elementType);
    void Skip();

    [[noreturn]] static void Fail(const char* fault);

private:
    std::uint64_t TakeVarint() { return protozero::decode_varint(&_next, _end); }

    std::string_view Take(std::uint64_t count) {
        if (count > static_cast<std::uint64_t>(_end - _next)) Fail("The bytes end inside a field");
        _next += count;
        return {_next - count, static_cast<std::size_t>(count)};
    }

    void Expect(WireType type) const {
        if (_type != type) FailWireType();
    }
    [[noreturn]] void FailWireType() const;

    const char* _next;
    const char* _end;
    int _depth;
    std::uint32_t _field = 0;
    WireType _type = WireType::unknown;
};

}  // namespace data::wire
