/*
 * Holds a value together with its type, so that code without knowledge of the type can write it
 * and rebuild it. A reader first obtains an empty place from `OfType`, then fills it through
 * `Type` and `Value`. The JSON functions here work that way, and an `AnyRecord` without a type
 * stands for null.
 */
#include "data/wire/any_record.h"

#include <fmt/core.h>

#include "data/wire/describe_record.h"
#include "engine/json/json_convert.h"

namespace data {

DESCRIBE(UnknownRecord, WIRE(1, Name));

namespace {

constexpr std::string_view TextTypeName = "String";

Json AnyRecordToJson(const void* value, const JsonOptions& options) {
    const auto& record = *static_cast<const AnyRecord*>(value);
    if (!record) return {};
    return Json::Members{{"Type", record.Name()}, {"Value", ToJsonValue(record.Type(), record.Value(), options)}};
}

void AnyRecordFromJson(const Json& json, void* value, const JsonOptions& options) {
    auto& record = *static_cast<AnyRecord*>(value);
    // The old content is dropped, never merged into. An object with a type but a null value also
    // ends up empty, and is then refused below, since only a plain null may mean nothing.
    record = json["Value"].IsNull() ? AnyRecord() : AnyRecord::OfType(json["Type"].AsText());
    if (record) {
        FromJsonValue(json["Value"], record.Type(), record.Value(), options);
    } else if (!json.IsNull()) {
        throw FormatError(R"(Expected null, or an object with a "Type" and a "Value")");
    }
}

const CustomJsonForm anyRecordJsonForm(TypeOf<AnyRecord>(), AnyRecordToJson, AnyRecordFromJson);

}  // namespace

AnyRecord::AnyRecord(String text) {
    // A null text leaves no type behind, so it cannot be told from an empty `AnyRecord`.
    if (text.IsNull()) return;
    _type = &TypeOf<String>();
    _value = std::make_shared<String>(std::move(text));
}

bool AnyRecord::HasType(std::string_view name) {
    const auto* const info = ClassInfo::Find(name);
    // A class that is known but cannot be created does not count, because `OfType` has to make an
    // instance for the reader.
    return name == TextTypeName || (info && info->Handle() && info->CanCreate());
}

AnyRecord AnyRecord::OfType(std::string_view name) {
    if (name == TextTypeName) return String("");

    if (!HasType(name)) throw FormatError(fmt::format("No record is called {}", Json(name).ToString()));
    AnyRecord record;
    record._type = ClassInfo::Find(name)->Handle();
    record._value = record._type->Create();
    return record;
}

String AnyRecord::AsText() const {
    return _type == &TypeOf<String>() ? *static_cast<const String*>(Value()) : String();
}

std::string_view AnyRecord::Name() const {
    // An empty `AnyRecord` has no name: `Type` throws before anything is compared.
    return Type().Kind == TypeKind::String ? TextTypeName : Type().As<SharedType>().Class().Name();
}

const ValueType& AnyRecord::Type() const {
    if (!_type) ThrowMissing("AnyRecord");
    return *_type;
}

void* AnyRecord::Value() const {
    if (!_value) ThrowMissing("AnyRecord");
    return _value.get();
}

void ReadContent(const Node&, AnyRecord&) {
    throw InvalidOperationError("Content cannot hold a record of any type");
}

}  // namespace data
