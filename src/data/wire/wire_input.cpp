/*
 * Steps into nested messages and packed runs, skips unwanted values, and raises the faults of the
 * field walker.
 */
#include "data/wire/wire_input.h"

#include <fmt/core.h>

#include "data/wire/protobuf_serializer.h"

namespace data::wire {

Input Input::Message() {
    // The root has depth 0, so 64 levels below it are accepted and the next is refused before its
    // bytes are touched.
    if (_depth >= ProtobufSerializer::MaxDepth) Fail("The messages are nested too deeply");
    return Input(Block(), _depth + 1);
}

Input Input::Packed(WireType elementType) {
    Input run(Block(), _depth);
    // A run has no headers, so field and type are set by hand; otherwise the type check of the
    // first value would fail.
    run._field = _field;
    run._type = elementType;
    return run;
}

void Input::Skip() {
    switch (_type) {
        case WireType::varint: TakeVarint(); break;
        case WireType::fixed32: Take(4); break;
        case WireType::fixed64: Take(8); break;
        // `Block` also refuses the wire types that are not handled here.
        default: Block();
    }
}

void Input::Fail(const char* fault) {
    throw FormatError(fault);
}

void Input::FailWireType() const {
    throw FormatError(fmt::format("Field {} cannot have wire type {}", _field, static_cast<int>(_type)));
}

}  // namespace data::wire
