#pragma once

#include <string>
#include <string_view>

#include "engine/core/type_of.h"
#include "engine/json/json.h"

// JSON for any value that can be a described field: `ToJson(record)`, `FromJson<List<Shared<Price>>>(text)`.
// A described class is an object keyed by member name, and an enum is its number. Any thread may convert.

namespace engine {

enum class JsonDialect {
    /// Loses nothing. Bytes are Base64 and times are text. A dictionary is an object where its keys can be names, and
    /// otherwise an array of "Key" and "Value". An object of a derived class names that class in "$type".
    Full,
    /// What the game server expects of a request. Bytes are an array of numbers, a date-time has milliseconds and a
    /// "Z", a time span is its seconds, and only a dictionary with text keys is an object.
    Request,
};

struct JsonOptions {
    JsonDialect Dialect = JsonDialect::Full;
    bool Indented = false;
    bool OmitDefaults = false;  ///< Leaves out the members that are null, zero or false.
    /// Refuses what would otherwise be lost: unknown members and repeated keys in reading, broken UTF-8 in writing.
    bool Strict = false;
};

Json ToJsonValue(const ValueType& type, const void* value, const JsonOptions& options = {});

/// Reads either dialect, and enums also by name. A member is matched exactly, or else in any letter case; one that the
/// text lacks keeps its value. Throws `FormatError`, whose message tells where the fault lies.
void FromJsonValue(const Json& json, const ValueType& type, void* value, const JsonOptions& options = {});

template <class T>
Json ToJsonValue(const T& value, const JsonOptions& options = {}) {
    if constexpr (std::is_same_v<T, Json> || std::is_null_pointer_v<T>) {
        return value;
    } else {
        return ToJsonValue(TypeOf<T>(), &value, options);
    }
}

template <class T>
T FromJsonValue(const Json& json, const JsonOptions& options = {}) {
    if constexpr (std::is_same_v<T, Json>) {
        return json;
    } else {
        T value{};
        FromJsonValue(json, TypeOf<T>(), &value, options);
        return value;
    }
}

template <class T>
std::string ToJson(const T& value, const JsonOptions& options = {}) {
    return ToJsonValue(value, options).ToString(options.Indented);
}

/// T is the whole type: `Shared<Price>` can be null, `Price` cannot.
template <class T>
T FromJson(std::string_view text, const JsonOptions& options = {}) {
    return FromJsonValue<T>(Json::Parse(text), options);
}

/// Gives a JSON form to a type of the kind `Custom`. Define one as a constant in that type's .cpp.
class CustomJsonForm {
public:
    using Writer = Json (*)(const void* value, const JsonOptions& options);
    using Reader = void (*)(const Json& json, void* value, const JsonOptions& options);

    CustomJsonForm(const ValueType& type, Writer write, Reader read);
    CustomJsonForm(const CustomJsonForm&) = delete;

    /// Throws `InvalidOperationError` for a type that has none.
    static const CustomJsonForm& Of(const ValueType& type);

    const Writer Write;
    const Reader Read;
};

}  // namespace engine
