#pragma once

#include <string>
#include <string_view>

#include "data/device/config_files.h"
#include "engine/core/type_of.h"

/// Turns records into bytes, JSON and files, and back. T is always the whole type, such as `Shared<PlayerData>` or
/// `List<int>`; a "null" T is one that is default-made. Any thread may convert.
namespace data::ConfigHelper {

namespace detail {

/// A value of any type, so that the templates below are one line each.
struct Source {
    template <class T>
    explicit Source(const T& value) : Type(TypeOf<T>()), Value(&value) {}
    Source(const ValueType& type, const void* value) : Type(type), Value(value) {}

    const ValueType& Type;
    const void* Value;
};

/// A reader returns false when it has failed, and what it read so far is then dropped.
template <class T, class Reader, class Input>
T ReadWith(Reader read, const Input& input) {
    T value{};
    return read(input, TypeOf<T>(), &value) ? value : T{};
}

Shared<Bytes> Encode(Source source);
bool Decode(const Shared<Bytes>& bytes, const ValueType& type, void* value);
bool DecodeOrLog(const Shared<Bytes>& bytes, const ValueType& type, void* value);
bool ReadByteFile(std::string_view path, const ValueType& type, void* value);
bool ReadLocalFile(std::string_view path, const ValueType& type, void* value);
bool ReadJsonFile(std::string_view path, const ValueType& type, void* value);
std::string JsonText(Source source);
void ExportBytes(Source source, std::string_view path);
void ExportJson(Source source, std::string_view path);
void WriteCompactJson(Source source, std::string_view path);
void ConvertJsonFile(const ValueType& type, std::string_view jsonPath, std::string_view bytesPath);
void ConvertByteFile(const ValueType& type, std::string_view bytesPath, std::string_view jsonPath);
void ExportBoth(Source source);

}  // namespace detail

/// Null for a null value.
template <class T>
Shared<Bytes> ProtobufSerialize(const T& value) {
    return detail::Encode(detail::Source(value));
}
template <class T>
Shared<Bytes> InstanceToByteArray(const T& value) {
    return ProtobufSerialize(value);
}

/// Throws `FormatError` for malformed bytes. Null bytes are logged, and give null.
template <class T>
T ProtobufDeserialize(const Shared<Bytes>& bytes) {
    return detail::ReadWith<T>(detail::Decode, bytes);
}

// These three log any failure, and give null.

template <class T>
T ByteArrayToInstance(const Shared<Bytes>& bytes) {
    return detail::ReadWith<T>(detail::DecodeOrLog, bytes);
}
template <class T>
T BytesFileToInstance(std::string_view path) {
    return detail::ReadWith<T>(detail::ReadByteFile, path);
}
template <class T>
T LoadFromLocal(std::string_view path) {
    return detail::ReadWith<T>(detail::ReadLocalFile, path);
}

// The rest serve tools. Their JSON leaves out null and default members. A path that makes no sense is logged, and
// nothing is written; a failure to read or write throws.

template <class T>
std::string InstanceToJsonString(const T& value) {
    return detail::JsonText(detail::Source(value));
}
template <class T>
void InstanceToByteFile(const T& value, std::string_view path) {
    detail::ExportBytes(detail::Source(value), path);
}
template <class T>
void InstanceToJson(const T& value, std::string_view path) {
    detail::ExportJson(detail::Source(value), path);
}
/// Not indented, and without any check of the path.
template <class T>
void WriteJsonFile(const T& content, std::string_view path) {
    detail::WriteCompactJson(detail::Source(content), path);
}
template <class T>
T JsonFileToInstance(std::string_view path) {
    return detail::ReadWith<T>(detail::ReadJsonFile, path);
}
template <class T>
void JsonFileToByteFile(std::string_view jsonPath, std::string_view bytesPath) {
    detail::ConvertJsonFile(TypeOf<T>(), jsonPath, bytesPath);
}
template <class T>
void ByteFileToJsonFile(std::string_view bytesPath, std::string_view jsonPath) {
    detail::ConvertByteFile(TypeOf<T>(), bytesPath, jsonPath);
}
/// Writes both forms into "Assets/StreamingAssets" under the working folder.
template <class T>
void SaveToLocal(const T& value) {
    detail::ExportBoth(detail::Source(value));
}

}  // namespace data::ConfigHelper
