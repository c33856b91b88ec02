/*
 * Fills a C++ object from a `Json`, guided by a runtime description of its type. `FromJsonValue`
 * makes one reader, whose `Read` switches on the kind of type and recurses through fields, lists
 * and dictionaries down to plain values. The reader keeps the path to the current value, and an
 * error that escapes is thrown again with that path in front. Names match in any case and numbers
 * may be quoted, while `Strict` refuses unknown members and repeated keys. What was read before a
 * failure stays in the object.
 */
#include <algorithm>
#include <cctype>
#include <cmath>

#include <fmt/core.h>

#include "engine/json/json_convert.h"
#include "engine/json/json_time.h"
#include "engine/text/base64.h"

namespace engine {
namespace {

using detail::ValueAt;

bool IsSameNameInAnyCase(std::string_view a, std::string_view b) {
    const auto lower = [](unsigned char letter) { return std::tolower(letter); };
    return std::ranges::equal(a, b, {}, lower, lower);
}

const FieldInfo* FieldForMember(const ClassInfo& info, std::string_view name) {
    // An exact match wins, so fields that differ only in case can still be told apart; otherwise
    // the first match in any case is taken.
    if (const auto* exact = info.FindField(name)) return exact;
    const auto fields = info.Fields();
    const auto found =
        std::ranges::find_if(fields, [&](const FieldInfo& field) { return IsSameNameInAnyCase(field.Name, name); });
    return found == fields.end() ? nullptr : &*found;
}

/// A dictionary's keys are always text, and some servers quote their numbers too.
Json Unquoted(const Json& json) {
    if (!json.IsText()) return json;
    try {
        // The text `12` becomes the number 12. A text that is not JSON, such as `NaN`, stays a
        // text and is left to the caller's accessor.
        return Json::Parse(json.AsText());
    } catch (const FormatError&) {
        return json;
    }
}

std::int64_t IntegerWithin(const Json& json, std::int64_t min, std::int64_t max) {
    const auto number = Unquoted(json).AsInteger();
    // Checked before the callers narrow the number: 300 for a byte throws, where the cast alone
    // would make it 44.
    if (number < min || number > max) throw FormatError(fmt::format("{} lies outside {} to {}", number, min, max));
    return number;
}

std::int64_t IntegerOrMember(const Json& json, const IntegerType& type) {
    if (json.IsText() && type.Names()) {
        if (const auto member = type.Names()->ValueOf(json.AsText())) return *member;
    }
    return IntegerWithin(json, type.Min, type.Max);
}

float FloatFromJson(const Json& json) {
    const auto number = Unquoted(json);
    // 1e300 is finite as a double but infinite as a float, so it is refused. A number that is
    // already infinite as a double passes.
    if (std::isinf(number.AsFloat()) && !std::isinf(number.AsDouble()))
        throw FormatError("The number is too large for a float");
    return number.AsFloat();
}

// Takes both forms that the writer produces: Base64 text, or an array of numbers from 0 to 255.
Shared<Bytes> BytesFromJson(const Json& json) {
    if (json.IsNull()) return nullptr;
    if (!json.IsArray()) return New<Bytes>(FromBase64(json.AsText()));
    auto bytes = New<Bytes>();
    for (const auto& item : json.AsArray()) bytes->push_back(static_cast<std::uint8_t>(IntegerWithin(item, 0, 255)));
    return bytes;
}

TimeSpan TimeSpanFromJson(const Json& json) {
    // A number counts as seconds, but a quoted number is a text and goes to the time span parser.
    return json.IsNumber() ? TimeSpan::FromSeconds(json.AsDouble()) : TimeSpanFromJsonText(json.AsText());
}

class ValueFromJson {
public:
    explicit ValueFromJson(const JsonOptions& options) : _options(options) {}

    /// After a failure, the way from the root to the value that failed.
    std::string Path;

    // `value` must point to a live object of the C++ type that `type` describes, because nothing
    // here can check the bare pointer.
    void Read(const Json& json, const ValueType& type, void* value) {
        switch (type.Kind) {
            case TypeKind::Bool: ValueAt<bool>(value) = Unquoted(json).AsBool(); break;
            case TypeKind::Integer:
            case TypeKind::Enum:
                type.As<IntegerType>().Set(value, IntegerOrMember(json, type.As<IntegerType>()));
                break;
            case TypeKind::Float: ValueAt<float>(value) = FloatFromJson(json); break;
            case TypeKind::Double: ValueAt<double>(value) = Unquoted(json).AsDouble(); break;
            // A `std::string` cannot be null, so null reads as empty; the `String` below keeps the
            // difference.
            case TypeKind::Text: ValueAt<std::string>(value) = json.IsNull() ? "" : json.AsText(); break;
            case TypeKind::String: ValueAt<String>(value) = json.IsNull() ? String() : String(json.AsText()); break;
            case TypeKind::Bytes: ValueAt<Shared<Bytes>>(value) = BytesFromJson(json); break;
            case TypeKind::DateTime: ValueAt<DateTime>(value) = DateTimeFromJsonText(json.AsText()); break;
            case TypeKind::TimeSpan: ValueAt<TimeSpan>(value) = TimeSpanFromJson(json); break;
            case TypeKind::Struct: ReadFields(json, type.As<StructType>().Class(), value); break;
            case TypeKind::Shared: ReadShared(json, type.As<SharedType>(), value); break;
            case TypeKind::Optional: ReadOptional(json, type.As<OptionalType>(), value); break;
            case TypeKind::List: ReadList(json, type.As<ListType>(), value); break;
            case TypeKind::Dictionary: ReadDictionary(json, type.As<DictionaryType>(), value); break;
            default: CustomJsonForm::Of(type).Read(json, value, _options);
        }
    }

private:
    template <class Action>
    void Within(std::string_view step, Action action) {
        // No guard restores the path on an exception. Cutting it back only after success is what
        // leaves the way to the failure, such as `/items/3/name`, for `FromJsonValue`.
        const auto length = Path.size();
        Path.append("/").append(step);
        action();
        Path.resize(length);
    }

    void ReadOptional(const Json& json, const OptionalType& type, void* optional) {
        if (json.IsNull()) return type.Reset(optional);
        Read(json, type.Element(), type.Emplace(optional));
    }

    void ReadShared(const Json& json, const SharedType& type, void* shared) {
        if (json.IsNull()) return type.Reset(shared);
        const auto& name = json["$type"];
        // Without a `$type` the declared class is built. A named class must be of its kind, or the
        // pointer would hold an unrelated object.
        const auto* const actual = name.IsNull() ? &type.Class() : ClassInfo::Find(name.AsText());
        if (!actual || !actual->IsA(type.Class()))
            throw FormatError(fmt::format("The \"$type\" is no kind of {}", type.Class().Name()));
        ReadFields(json, *actual, type.Emplace(shared, *actual).Address);
    }

    // Goes by the members of the JSON, so a field that none of them names keeps the value it had.
    void ReadFields(const Json& json, const ClassInfo& info, void* object) {
        for (const auto& [name, member] : json.AsObject()) {
            Within(name, [&] {
                if (const auto* field = FieldForMember(info, name))
                    return Read(member, *field->Type, field->In(object));
                if (_options.Strict && name != "$type")
                    throw FormatError(fmt::format("{} has no such member", info.Name()));
            });
        }
    }

    void ReadList(const Json& json, const ListType& type, void* list) {
        if (json.IsNull()) return type.Reset(list);
        type.Renew(list);
        for (const auto& item : json.AsArray()) {
            Within(std::to_string(type.Count(list)),
                   [&] { type.Append(list, [&](void* element) { Read(item, type.Element(), element); }); });
        }
    }

    void ReadDictionary(const Json& json, const DictionaryType& type, void* dictionary) {
        if (json.IsNull()) return type.Reset(dictionary);
        type.Renew(dictionary);
        if (json.IsArray()) {
            for (const auto& entry : json.AsArray()) {
                Within(std::to_string(type.Count(dictionary)), [&] { ReadEntry(entry, type, dictionary); });
            }
        } else {
            // The name is passed on as a JSON text, so the key `7` of a dictionary with integer
            // keys becomes a number again through `Unquoted`.
            for (const auto& [name, value] : json.AsObject())
                Within(name, [&] { ReadEntry(name, value, type, dictionary); });
        }
    }

    void ReadEntry(const Json& entry, const DictionaryType& type, void* dictionary) {
        // Takes the place of a missing key or value, which therefore reads like a null.
        static const Json absent;
        const Json* key = &absent;
        const Json* value = &absent;
        for (const auto& [name, member] : entry.AsObject()) {
            if (IsSameNameInAnyCase(name, "Key")) {
                key = &member;
            } else if (IsSameNameInAnyCase(name, "Value")) {
                value = &member;
            } else if (_options.Strict) {
                throw FormatError(R"(An entry has only "Key" and "Value")");
            }
        }
        ReadEntry(*key, *value, type, dictionary);
    }

    void ReadEntry(const Json& keyJson, const Json& valueJson, const DictionaryType& type, void* dictionary) {
        const auto key = type.Key().Create();
        const auto value = type.Value().Create();
        // Both are read into temporaries first, so a failure leaves no half-made entry in the
        // dictionary.
        Read(keyJson, type.Key(), key.get());
        Read(valueJson, type.Value(), value.get());
        if (_options.Strict && type.Contains(dictionary, key.get())) throw FormatError("The key is repeated");
        type.Set(dictionary, key.get(), value.get());
    }

    const JsonOptions& _options;
};

}  // namespace

void FromJsonValue(const Json& json, const ValueType& type, void* value, const JsonOptions& options) {
    ValueFromJson reader(options);
    try {
        reader.Read(json, type, value);
    } catch (const Error& error) {
        if (reader.Path.empty()) throw FormatError(error.what());
        // Printing the path as JSON puts it in quotes and escapes control characters that came in
        // with member names.
        throw FormatError(fmt::format("At {}: {}", Json(reader.Path).ToString(), error.what()));
    }
}

}  // namespace engine
