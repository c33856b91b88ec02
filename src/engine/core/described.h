#pragma once

#include <concepts>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

// The light half of type descriptions, for headers. The .cpp includes "engine/core/describe.h" for the other half.

/// Goes in the public section of a class whose .cpp has a `DESCRIBE`. A record stays an aggregate.
#define DESCRIBED(Type)                                                                                   \
    using DescribedType = Type;                                                                           \
    template <class Derived>                                                                              \
    friend std::enable_if_t<!std::is_same_v<Derived, Type>, Type*> NearestDescribedBase(Type*, Derived*); \
    static const ::engine::ClassInfo& DescribedClass()

/// Follows an enum, in its namespace, whose .cpp has a `DESCRIBE_ENUM`.
#define DESCRIBED_ENUM(Type) const ::engine::EnumInfo& DescriptionOfEnum(Type)

namespace engine {

class ClassInfo;

/// The names of an enum's members.
struct EnumInfo {
    struct Member {
        std::string_view Name;
        std::int64_t Value;
    };

    /// The first member's name with that value, or empty.
    std::string_view NameOf(std::int64_t value) const;
    std::optional<std::int64_t> ValueOf(std::string_view name) const;

    std::string_view Name;
    std::vector<Member> Members;
};

template <class T>
concept Described = std::same_as<typename T::DescribedType, T>;

template <class T>
concept DescribedEnum = std::is_enum_v<T> && requires(T value) { DescriptionOfEnum(value); };

/// The member's name, or the digits of a value that names none. In a fmt pattern, pass `EnumName(value)`.
template <DescribedEnum E>
std::string EnumName(E value) {
    const auto number = static_cast<std::int64_t>(value);
    const auto name = DescriptionOfEnum(value).NameOf(number);
    return name.empty() ? std::to_string(number) : std::string(name);
}

template <DescribedEnum E>
std::optional<E> ParseEnum(std::string_view name) {
    const auto value = DescriptionOfEnum(E()).ValueOf(name);
    return value ? std::optional(static_cast<E>(*value)) : std::nullopt;
}

/// Every member, in the described order.
template <DescribedEnum E>
std::vector<E> EnumValues() {
    std::vector<E> values;
    for (const auto& member : DescriptionOfEnum(E()).Members) values.push_back(static_cast<E>(member.Value));
    return values;
}

template <DescribedEnum E>
bool IsEnumMember(E value) {
    return !DescriptionOfEnum(value).NameOf(static_cast<std::int64_t>(value)).empty();
}

}  // namespace engine
