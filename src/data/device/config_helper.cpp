/*
 * Moves records between memory, protobuf bytes and JSON. The functions take a type description and
 * an untyped pointer, so one body serves each T of the header's templates. A reader fills a value
 * that its caller has already made and answers with a bool, by which `ReadWith` keeps or drops
 * that value. Readers of byte files log an `Error` and return false, while JSON readers and
 * exporters let it through. A file conversion runs a reader and then an exporter on one fresh
 * value.
 */
#include "data/device/config_helper.h"

#include <filesystem>

#include "data/wire/protobuf_serializer.h"
#include "engine/core/log.h"
#include "engine/json/json_convert.h"
#include "engine/platform/files.h"

namespace data::ConfigHelper::detail {
namespace {

// Each kind that can be null keeps that state in its own way. All other kinds count as present,
// even when they are zero.
bool IsNullValue(Source source) {
    switch (source.Type.Kind) {
        case TypeKind::Shared: return !source.Type.As<SharedType>().Get(source.Value);
        case TypeKind::List:
        case TypeKind::Dictionary: return source.Type.As<CollectionType>().IsNull(source.Value);
        case TypeKind::String: return static_cast<const String*>(source.Value)->IsNull();
        default: return false;
    }
}

bool RequireFile(std::string_view path) {
    if (!Files::Exists(path)) Log::Error("File {} is not exist", path);
    return Files::Exists(path);
}

bool RequireBytesPath(std::string_view path) {
    if (path.empty()) Log::Error("File bytesPath is not Valid");
    return !path.empty();
}

void LogExported(std::string_view path) {
    Log::Info("Export Done File {}", path);
}

/// False for the text "null".
bool ParseJsonFile(std::string_view path, const ValueType& type, void* value) {
    const auto json = Json::Parse(Files::ReadText(path));
    // A JSON null leaves `value` as the caller made it, and only the result tells.
    if (!json.IsNull()) FromJsonValue(json, type, value);
    return !json.IsNull();
}

}  // namespace

// A null value gives null bytes rather than an empty array, because an empty protobuf message is a
// valid record with every field at its default.
Shared<Bytes> Encode(Source source) {
    return IsNullValue(source) ? nullptr : New<Bytes>(ProtobufSerializer::Serialize(source.Type, source.Value));
}

// Only null bytes end in false here. Malformed ones throw out of `Merge`, so a caller that must
// not throw needs its own catch, as `ReadLocalFile` has.
bool Decode(const Shared<Bytes>& bytes, const ValueType& type, void* value) {
    if (!bytes) {
        Log::Error("ProtobufDeserialize: byteArray is null");
        return false;
    }
    ProtobufSerializer::Merge(*bytes, type, value);
    Log::Info("ProtobufDeserialize: Deserialization successful");
    return true;
}

bool DecodeOrLog(const Shared<Bytes>& bytes, const ValueType& type, void* value) try {
    ProtobufSerializer::Merge(*bytes, type, value);
    return true;
} catch (const Error& error) {
    Log::Error("ByteArrayToInstance error, with exception : {}", error.what());
    return false;
}

bool ReadByteFile(std::string_view path, const ValueType& type, void* value) {
    Shared<Bytes> bytes;
    // The chain stops at the first failure: a missing file, then a failed read, then the decoding.
    // `bytes` is declared outside the lambda so that it outlives the guarded read.
    return RequireFile(path) && Guarded("BytesFileToInstance", [&] { bytes = New<Bytes>(Files::ReadBytes(path)); }) &&
           DecodeOrLog(bytes, type, value);
}

bool ReadLocalFile(std::string_view path, const ValueType& type, void* value) try {
    if (Files::Exists(path)) return Decode(New<Bytes>(Files::ReadBytes(path)), type, value);
    Log::Error("File not found: {}", path);
    return false;
} catch (const Error& error) {
    Log::Error("Failed to load data from file. Error: {}", error.what());
    return false;
}

// False means that the JSON was null. An error while reading or parsing is not caught here.
bool ReadJsonFile(std::string_view path, const ValueType& type, void* value) {
    if (ParseJsonFile(path, type, value)) return true;
    Log::Error("File {} is not exist", path);
    return false;
}

std::string JsonText(Source source) {
    return ToJsonValue(source.Type, source.Value, {.OmitDefaults = true}).ToString(/*indented=*/true);
}

void ExportBytes(Source source, std::string_view path) {
    if (!RequireBytesPath(path)) return;
    Files::Write(path, ProtobufSerializer::Serialize(source.Type, source.Value));
    LogExported(path);
}

void ExportJson(Source source, std::string_view path) {
    if (path.empty()) return Log::Error("byte File Path is null");
    // With an error code, `is_directory` answers false for a missing folder instead of throwing,
    // so that case is logged like any other bad path.
    std::error_code ignored;
    if (!std::filesystem::is_directory(Files::Path(path).parent_path(), ignored))
        return Log::Error("byte File Path Directory is not Valid");
    Files::Write(path, JsonText(source));
    LogExported(path);
}

void WriteCompactJson(Source source, std::string_view path) {
    Files::Write(path, ToJsonValue(source.Type, source.Value, {.OmitDefaults = true}).ToString());
}

void ConvertJsonFile(const ValueType& type, std::string_view jsonPath, std::string_view bytesPath) try {
    // Both paths are checked before the value is made, so a bad target costs no parsing.
    if (!RequireFile(jsonPath) || !RequireBytesPath(bytesPath)) return;
    const auto value = type.Create();
    if (!ParseJsonFile(jsonPath, type, value.get())) return Log::Error("File {} is cannot Read", jsonPath);
    ExportBytes({type, value.get()}, bytesPath);
} catch (const Error& error) {
    Log::Write(LogLevel::Error, error.what());
    throw;
}

void ConvertByteFile(const ValueType& type, std::string_view bytesPath, std::string_view jsonPath) {
    const auto value = type.Create();
    if (RequireBytesPath(bytesPath) && ReadByteFile(bytesPath, type, value.get()))
        ExportJson({type, value.get()}, jsonPath);
}

void ExportBoth(Source source) {
    const auto name =
        source.Type.Kind == TypeKind::Shared ? source.Type.As<SharedType>().Class().Name() : source.Type.Name;
    const auto stem = "Assets/StreamingAssets/" + std::string(name);
    // The order matters: the bytes are made by reading the JSON file back, not from `source`. If
    // the folder is missing, `ExportJson` only logs, and the conversion then stops at
    // `RequireFile`.
    ExportJson(source, stem + "_json");
    ConvertJsonFile(source.Type, stem + "_json", stem + "_bytes");
}

}  // namespace data::ConfigHelper::detail
