/*
 * Saves and loads one record as a magic, a type name and compact JSON, with a length before each
 * of the last two. Reading walks a shrinking view over the loaded text, and the stored type name
 * is checked before the JSON is parsed into the caller's value.
 */
#include "common/files/object_file.h"

#include <cstdint>

#include "engine/json/json_convert.h"
#include "engine/platform/files.h"

namespace common::DeviceFileHelper {
namespace {

constexpr std::string_view ObjectMagic = "TSOB";
constexpr std::string_view NullRoot = "null";
constexpr int LengthBytes = 4;

void AppendSection(std::string& file, std::string_view section) {
    // Lowest byte first: a length of 300 is written as 44, 1, 0, 0.
    for (int byte = 0; byte < LengthBytes; ++byte) file += static_cast<char>(section.size() >> 8 * byte);
    file += section;
}

std::string_view TakeBytes(std::string_view& rest, std::size_t count) {
    // Checked before cutting, so a corrupt length throws instead of yielding a shorter section.
    if (count > rest.size()) throw FormatError("The object file is cut short");
    const auto taken = rest.substr(0, count);
    rest.remove_prefix(count);
    return taken;
}

std::string_view TakeSection(std::string_view& rest) {
    const auto digits = TakeBytes(rest, LengthBytes);
    std::size_t length = 0;
    // Goes from the highest byte down: 0, 0, 1, then 1 * 256 + 44 = 300. Without the unsigned
    // cast, a byte above 127 could be sign-extended and spoil the length.
    for (int byte = LengthBytes - 1; byte >= 0; --byte) length = length << 8 | static_cast<std::uint8_t>(digits[byte]);
    return TakeBytes(rest, length);
}

}  // namespace

void SaveObject(std::string_view typeName, const ValueType& type, const void* value, const std::string& path) {
    std::string file(ObjectMagic);
    try {
        AppendSection(file, typeName);
        AppendSection(file, ToJsonValue(type, value).ToString(false));
    } catch (const std::exception& error) {
        Log::Info("Failed to serialize. Reason: {}", error.what());
        throw;
    }
    // Reached only once the whole record is serialized, so a failure above leaves the old file
    // untouched.
    Files::Write(path, file);
}

void ReadObject(std::string_view typeName, const ValueType& type, void* value, const std::string& path) {
    const auto file = Files::ReadText(path);
    try {
        std::string_view rest = file;
        if (TakeBytes(rest, ObjectMagic.size()) != ObjectMagic) throw FormatError("This is not an object file");

        const auto storedType = TakeSection(rest);
        const auto payload = TakeSection(rest);
        // Comes before the type check: an absent record can be read as any type, and `value` keeps
        // what it held.
        if (payload == NullRoot) return;
        if (storedType != typeName) throw InvalidCastError(fmt::format("{} does not hold a {}", path, typeName));
        FromJsonValue(Json::Parse(payload), type, value);
    } catch (const FormatError& error) {
        Log::Info("Failed to deserialize. Reason: {}", error.what());
        throw;
    }
}

}  // namespace common::DeviceFileHelper
