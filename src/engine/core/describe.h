#pragma once

#include <cstddef>
#include <utility>

#include "engine/core/type_of.h"

// A class lists its fields once, in its .cpp and in its own namespace. Base classes are found by themselves.
//
//     DESCRIBE(TollGate, FIELD(_arm), FIELD(_chime).Optional(), FIELD(OnPassed), METHOD(Open));
//     DESCRIBE(Price, WIRE(1, Cash), WIRE(2, Gold));
//     DESCRIBE_ENUM(Quality, Common, Rare, Epic);
//
// A field is a number, bool, enum, std::string, String, DateTime, TimeSpan, Weak, Event, a described class by value or
// in a Shared, a List, std::vector, std::optional or Dictionary of those, or any type for which
// `void ReadContent(const Node&, T&)` is declared. Members that are not listed are neither loaded nor cloned.

#define DESCRIBE(Type, ...)                                                                                \
    const ::engine::ClassInfo& Type::DescribedClass() {                                                    \
        static const ::engine::ClassInfo info(::engine::detail::TraitsOf<DescribedType>(), {__VA_ARGS__}); \
        return info;                                                                                       \
    }                                                                                                      \
    static const ::engine::ClassRegistration DESCRIBE_JOIN(classRegistration, __COUNTER__)(&Type::DescribedClass)

/// A member that content sets and cloning copies.
#define FIELD(member) WIRE(0, member)

/// A record's member with its field number on the wire.
#define WIRE(number, member) \
    ::engine::detail::MakeField<decltype(DescribedType::member)>(#member, offsetof(DescribedType, member), number)

/// A method that content may bind to an event. It may not be overloaded.
#define METHOD(name) ::engine::detail::MakeMethod<&DescribedType::name>(#name, &DescribedType::name)

/// The name by which content and the converter find the class, when two classes share a C++ name.
#define DESCRIBED_AS(name) ::engine::ClassName(name)

#define DESCRIBE_ENUM(Type, ...)                                                                \
    const ::engine::EnumInfo& DescriptionOfEnum(Type) {                                         \
        using Enum = Type;                                                                      \
        using enum Type;                                                                        \
        static const auto info = ::engine::detail::MakeEnum<Enum>(#__VA_ARGS__, {__VA_ARGS__}); \
        return info;                                                                            \
    }                                                                                           \
    static const ::engine::EnumRegistration DESCRIBE_JOIN(enumRegistration, __COUNTER__)(::engine::TypeOf<Type>())

#define DESCRIBE_JOIN(a, b) DESCRIBE_JOIN_EXPANDED(a, b)
#define DESCRIBE_JOIN_EXPANDED(a, b) a##b

namespace engine::detail {

template <class T>
ClassInfo::Traits TraitsOf() {
    ClassInfo::Traits traits{.Name = TypeName<T>(), .CppType = &typeid(T)};
    if constexpr (requires(T* object) { NearestDescribedBase(object, object); }) {
        using Base = std::remove_pointer_t<decltype(NearestDescribedBase(std::declval<T*>(), std::declval<T*>()))>;
        alignas(T) std::byte storage[sizeof(T)];
        traits.Base = &Base::DescribedClass();
        traits.BaseOffset = reinterpret_cast<std::byte*>(static_cast<Base*>(reinterpret_cast<T*>(storage))) - storage;
    }
    if constexpr (std::is_default_constructible_v<T>) {
        traits.Create = []() -> std::shared_ptr<void> { return std::make_shared<T>(); };
    }
    if constexpr (!std::derived_from<T, Object>) traits.Handle = &TypeOf<Shared<T>>();
    return traits;
}

template <class T>
FieldInfo MakeField(std::string_view name, std::size_t offset, int number) {
    static_assert(TypeOf<T>().Kind != TypeKind::Opaque, "This type cannot be a field; see the top of describe.h");
    return {.Name = name, .Type = &TypeOf<T>(), .Offset = offset, .Number = number};
}

template <auto method, class Class, class... Args>
MethodInfo MakeMethodOf(std::string_view name) {
    static_assert(sizeof...(Args) <= MethodInfo::MaxParameters);
    const auto invoke = [](Object& target, [[maybe_unused]] const void* const* arguments) {
        [&]<std::size_t... index>(std::index_sequence<index...>) {
            (void)(dynamic_cast<Class&>(target).*method)(ValueAt<std::remove_cvref_t<Args>>(arguments[index])...);
        }(std::index_sequence_for<Args...>());
    };
    return {.Name = name, .Parameters = TypeList<Args...>, .Invoke = invoke};
}

template <auto method, class Result, class Class, class... Args>
MethodInfo MakeMethod(std::string_view name, Result (Class::*)(Args...)) {
    return MakeMethodOf<method, Class, Args...>(name);
}
template <auto method, class Result, class Class, class... Args>
MethodInfo MakeMethod(std::string_view name, Result (Class::*)(Args...) const) {
    return MakeMethodOf<method, Class, Args...>(name);
}

/// Pairs the comma-separated `names` with `values`.
EnumInfo MakeEnumInfo(std::string_view enumName, std::string_view names, const std::vector<std::int64_t>& values);

template <class E>
EnumInfo MakeEnum(std::string_view names, std::initializer_list<E> members) {
    std::vector<std::int64_t> values;
    for (const E member : members) values.push_back(static_cast<std::int64_t>(member));
    return MakeEnumInfo(TypeName<E>(), names, values);
}

}  // namespace engine::detail
