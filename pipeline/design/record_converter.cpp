/*
 * Turns a record into wire bytes or back by way of a value created from its described type. Both
 * directions look the type up by name first and use the same strict JSON options.
 */
#include "pipeline/design/record_converter.h"

#include <fmt/core.h>

#include "data/wire/protobuf_serializer.h"
#include "engine/json/json_convert.h"
#include "pipeline/layer.h"

namespace pipeline {
namespace {

constexpr JsonOptions LosslessJson{.Strict = true};

const ValueType& RecordTypeNamed(std::string_view name) {
    const auto* const info = ClassInfo::Find(name);
    // Writing the name as JSON escapes line breaks and quotes in it, which keeps the message to
    // one line.
    if (!info || !info->Handle()) throw ArgumentError(fmt::format("No record is called {}", Json(name).ToString()));
    return *info->Handle();
}

}  // namespace

Bytes EncodeRecord(std::string_view record, std::string_view json) {
    const auto& type = RecordTypeNamed(record);
    const auto value = type.Create();
    FromJsonValue(Json::Parse(json), type, value.get(), LosslessJson);
    try {
        return data::ProtobufSerializer::Serialize(type, value.get());
    } catch (const MissingError&) {
        // Serializing reports a null as a MissingError, which is restated here as a fault of the
        // input's format.
        throw FormatError("Neither the record nor an element of a list can be null");
    }
}

std::string DecodeRecord(std::string_view record, std::span<const std::uint8_t> bytes) {
    const auto& type = RecordTypeNamed(record);
    const auto value = type.Create();
    // Merging starts from a newly created value, so a field that the bytes leave out keeps what
    // Create gave it.
    data::ProtobufSerializer::Merge(bytes, type, value.get());
    return ToJsonValue(type, value.get(), LosslessJson).ToString(/*indented=*/true);
}

}  // namespace pipeline
