// Feeds the wire reader arbitrary bytes; the first two choose the record. Run it with `./dev fuzz`.

#include <algorithm>

#include "data/wire/protobuf_serializer.h"

namespace data {
namespace {

std::vector<const ValueType*> RecordTypes() {
    std::vector<const ValueType*> types;
    for (const auto* info : ClassInfo::All()) {
        if (std::ranges::any_of(info->Fields(), &FieldInfo::Number)) types.push_back(info->Handle());
    }
    return types;
}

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
    static const auto types = data::RecordTypes();
    if (size >= 2) data::ReadOrRefuse(*types[(bytes[0] | bytes[1] << 8) % types.size()], {bytes + 2, size - 2});
    return 0;
}
