/*
 * Stores a JSON value as a variant and gives checked access to it. The As methods convert between
 * the kinds of number where they can, and otherwise end in Expect, which throws. Objects are lists
 * of pairs searched from the back, so that the last of several equal names counts.
 */
#include "engine/json/json.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <limits>

#include <fmt/core.h>

#include "engine/core/errors.h"

namespace engine {

Json::Json(Items items) : _value(std::in_place_type<Items>, std::move(items)) {}

Json::Json(Members members) : _value(std::in_place_type<Members>, std::move(members)) {}

template <class T>
const T& Json::Expect(std::string_view kind) const {
    // Looked up by the variant's index, so the order must be that of its types.
    static constexpr std::array kinds{"null", "true or false", "an integer", "a real number",
                                      "text", "an array",      "an object"};
    if (!Holds<T>()) throw FormatError(fmt::format("Expected {} but found {}", kind, kinds.at(_value.index())));
    return std::get<T>(_value);
}

bool Json::AsBool() const {
    return Expect<bool>("true or false");
}

std::int64_t Json::AsInteger() const {
    constexpr double largestExact = 1LL << std::numeric_limits<double>::digits;
    const auto* real = std::get_if<Real>(&_value);
    // 3.0 is read as 3, while 3.5 goes on to Expect and throws. From 2^53 on, neighbouring
    // integers can share one double, so those are refused too. NaN fails the comparison.
    if (real && std::abs(real->Double) < largestExact && std::trunc(real->Double) == real->Double) {
        return static_cast<std::int64_t>(real->Double);
    }
    return Expect<std::int64_t>("an integer");
}

float Json::AsFloat() const {
    if (IsInteger()) return static_cast<float>(AsInteger());
    // A text goes through AsDouble, which knows the names of NaN and the infinities.
    return Holds<Real>() ? std::get<Real>(_value).Single : static_cast<float>(AsDouble());
}

double Json::AsDouble() const {
    if (IsInteger()) return static_cast<double>(AsInteger());
    if (IsText()) {
        if (AsText() == "NaN") return std::numeric_limits<double>::quiet_NaN();
        if (AsText() == "Infinity") return std::numeric_limits<double>::infinity();
        if (AsText() == "-Infinity") return -std::numeric_limits<double>::infinity();
    }
    return Expect<Real>("a number").Double;
}

const std::string& Json::AsText() const {
    return Expect<std::string>("text");
}

const Json::Items& Json::AsArray() const {
    return Expect<Items>("an array");
}

const Json::Members& Json::AsObject() const {
    return Expect<Members>("an object");
}

const Json& Json::operator[](std::string_view name) const {
    // Static, so that the returned reference stays valid and lookups can be chained through
    // members that are missing.
    static const Json absent;
    if (!IsObject()) return absent;
    const auto& members = AsObject();
    const auto found =
        std::find_if(members.rbegin(), members.rend(), [&](const auto& member) { return member.first == name; });
    return found == members.rend() ? absent : found->second;
}

void Json::Set(std::string_view name, Json value) {
    if (IsNull()) _value = Members();
    // Called only for its exception; the std::get below then finds the right kind.
    Expect<Members>("an object");
    auto& members = std::get<Members>(_value);
    const auto found =
        std::find_if(members.rbegin(), members.rend(), [&](const auto& member) { return member.first == name; });
    if (found == members.rend()) {
        members.emplace_back(name, std::move(value));
    } else {
        found->second = std::move(value);
    }
}

void Json::Add(Json item) {
    if (IsNull()) _value.emplace<Items>();
    Expect<Items>("an array");
    std::get<Items>(_value).push_back(std::move(item));
}

bool Json::operator==(const Json& other) const {
    // So 1 equals 1.0. Members are compared in sequence, so objects with the same members in
    // another order differ.
    if (IsNumber() && other.IsNumber() && IsInteger() != other.IsInteger()) return AsDouble() == other.AsDouble();
    return _value == other._value;
}

}  // namespace engine
