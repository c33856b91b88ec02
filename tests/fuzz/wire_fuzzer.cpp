// Feeds the wire reader arbitrary bytes, as a record that the first two choose.

#include "data/wire/protobuf_serializer.h"
#include "tests/fuzz/record_types.h"

namespace data {
namespace {

void ReadOrRefuse(const ValueType& type, std::span<const std::uint8_t> bytes) {
    const auto value = type.Create();
    try {
        ProtobufSerializer::Merge(bytes, type, value.get());
    } catch (const FormatError&) {
        return;
    }
    // What was accepted can be written, and that can be read again.
    ProtobufSerializer::Merge(ProtobufSerializer::Serialize(type, value.get()), type, type.Create().get());
}

}  // namespace
}  // namespace data

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* bytes, std::size_t size) {
    if (size >= 2) data::ReadOrRefuse(fuzz::ChooseRecord(bytes), {bytes + 2, size - 2});
    return 0;
}
