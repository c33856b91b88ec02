#pragma once

#include <concepts>
#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

#include "engine/core/string.h"

namespace engine {

/// A JSON document, for data that has no described type; "engine/json/json_convert.h" is for data that has one.
///
///     const Json body = Json::Members{{"id", 7}, {"tags", Json::Items{"a", "b"}}};
///     const auto id = Json::Parse(text)["id"].AsInteger();
class Json {
public:
    using Items = std::vector<Json>;
    /// In the order of the text.
    using Members = std::vector<std::pair<std::string, Json>>;

    /// Deeper documents are refused.
    static constexpr int MaxDepth = 200;

    /// A number with a fraction or an exponent. Both widths are kept, since narrowing would round twice.
    struct Real {
        bool operator==(const Real& other) const {
            return IsSingle || other.IsSingle ? Single == other.Single : Double == other.Double;
        }

        double Double = 0;
        float Single = 0;
        bool IsSingle = false;  ///< It came from a float, and prints in a float's shortest form.
    };

    Json() = default;
    Json(std::nullptr_t) {}
    Json(bool value) : _value(value) {}
    template <std::integral Integer>
    Json(Integer value) : _value(static_cast<std::int64_t>(value)) {}
    Json(float value) : _value(Real{value, value, true}) {}
    Json(double value) : _value(Real{value, static_cast<float>(value)}) {}
    Json(Real value) : _value(value) {}
    Json(std::string text) : _value(std::move(text)) {}
    Json(std::string_view text) : _value(std::string(text)) {}
    Json(const char* text) : _value(std::string(text)) {}
    Json(const String& text) : Json(text.IsNull() ? Json() : Json(text.Str())) {}
    Json(Items items);
    Json(Members members);

    /// Throws `FormatError`.
    static Json Parse(std::string_view text);
    /// NaN and the infinities become the texts "NaN", "Infinity" and "-Infinity", and bytes that are not UTF-8 become
    /// U+FFFD.
    std::string ToString(bool indented = false) const;

    bool IsNull() const { return Holds<std::monostate>(); }
    bool IsBool() const { return Holds<bool>(); }
    bool IsInteger() const { return Holds<std::int64_t>(); }
    bool IsNumber() const { return IsInteger() || Holds<Real>(); }
    bool IsText() const { return Holds<std::string>(); }
    bool IsArray() const { return Holds<Items>(); }
    bool IsObject() const { return Holds<Members>(); }

    // Each throws `FormatError` for a value of another kind. A whole number is an integer however it is spelt.

    bool AsBool() const;
    std::int64_t AsInteger() const;
    float AsFloat() const;
    double AsDouble() const;
    const std::string& AsText() const;
    const Items& AsArray() const;
    const Members& AsObject() const;

    /// The last member of exactly that name. Null when there is none, or this is no object.
    const Json& operator[](std::string_view name) const;
    /// Adds or replaces a member; null first becomes an object.
    void Set(std::string_view name, Json value);
    /// Adds an item; null first becomes an array.
    void Add(Json item);

    bool operator==(const Json& other) const;

private:
    friend class JsonPrinter;

    template <class T>
    bool Holds() const {
        return std::holds_alternative<T>(_value);
    }
    template <class T>
    const T& Expect(std::string_view kind) const;

    std::variant<std::monostate, bool, std::int64_t, Real, std::string, Items, Members> _value;
};

/// Whether JSON can carry the text unchanged.
bool IsWellFormedUtf8(std::string_view text);

}  // namespace engine
