/*
 * Lets code that knows a value only as a `void*` and a `ValueType` read, fill and copy it.
 * `TypeOf` has the `ChooseType` overloads pick a class for the C++ type and returns that class's
 * single constant instance. The instances hold no values: each call is given the address of the
 * value to work on. Containers answer with the `ValueType` of their elements, so a caller can
 * descend through nested types one level at a time.
 */
#pragma once

#include <array>
#include <limits>
#include <optional>
#include <string>
#include <type_traits>
#include <vector>

#include "engine/core/class_info.h"
#include "engine/core/date_time.h"
#include "engine/core/event.h"
#include "engine/core/list.h"
#include "engine/core/shared.h"
#include "engine/core/string.h"

// Maps C++ types to their `ValueType`. Heavy on templates: include it from .cpp files, and from headers only for a
// function template that needs `TypeOf`.

namespace engine {

// Only declared here; a file that asks for the type of a dictionary needs the full class.
template <class K, class V>
class Dictionary;

// Declared ahead of its definition because the container classes below call it for their elements.
template <class T>
constexpr const ValueType& TypeOf();

namespace detail {

// The address must be that of a T itself. A cast from `void*` cannot adjust a pointer from a
// derived class to its base.
template <class T>
T& ValueAt(void* address) {
    return *static_cast<T*>(address);
}
template <class T>
const T& ValueAt(const void* address) {
    return *static_cast<const T*>(address);
}

// Supplies what the types have in common on top of the given interface. The constructor is
// constexpr so that the instances can be constants.
template <class T, class Interface, TypeKind kind>
class BasicType : public Interface {
public:
    constexpr BasicType() {
        this->Kind = kind;
        this->Name = TypeName<T>();
        this->Size = sizeof(T);
    }

    // Null when T has no default constructor.
    std::shared_ptr<void> Create() const final {
        if constexpr (std::is_default_constructible_v<T>) return std::make_shared<T>();
        return nullptr;
    }
    void Assign([[maybe_unused]] void* to, [[maybe_unused]] const void* from) const final {
        // Described classes are copied field by field, and need not be assignable.
        if constexpr (kind != TypeKind::Struct && kind != TypeKind::Opaque) {
            ValueAt<T>(to) = ValueAt<T>(from);
        } else {
            throw InvalidOperationError("The type is not assigned as a whole");
        }
    }
};

// T is the stored type, and Number the integer behind it: the underlying type for an enum, T
// itself otherwise.
template <class T, class Number, TypeKind kind>
class IntegerTypeOf : public BasicType<T, IntegerType, kind> {
public:
    constexpr IntegerTypeOf() {
        constexpr auto largest = std::numeric_limits<std::int64_t>::max();
        this->Min = std::numeric_limits<Number>::min();
        // The largest unsigned 64-bit number does not fit the signed field, so types of 8 bytes
        // stop at the signed maximum. An unsigned 8-bit type gets 0 to 255.
        this->Max = sizeof(Number) < 8 ? static_cast<std::int64_t>(std::numeric_limits<Number>::max()) : largest;
    }

    std::int64_t Get(const void* value) const final { return static_cast<std::int64_t>(ValueAt<T>(value)); }
    // Does not check the range: 300 put into an unsigned 8-bit number becomes 44. Compare with
    // `Min` and `Max` beforehand.
    void Set(void* value, std::int64_t number) const final {
        ValueAt<T>(value) = static_cast<T>(static_cast<Number>(number));
    }
    // Null for plain integers and for enums without a description.
    const EnumInfo* Names() const final {
        if constexpr (DescribedEnum<T>) return &DescriptionOfEnum(T());
        return nullptr;
    }
};

template <class T>
class CustomTypeOf : public BasicType<T, CustomType, TypeKind::Custom> {
public:
    void Read(const Node& node, void* value) const final { ReadContent(node, ValueAt<T>(value)); }
};

template <class T>
class StructTypeOf : public BasicType<T, StructType, TypeKind::Struct> {
public:
    const ClassInfo& Class() const final { return T::DescribedClass(); }
};

template <class T>
class SharedTypeOf : public BasicType<Shared<T>, SharedType, TypeKind::Shared> {
public:
    const ClassInfo& Class() const final { return T::DescribedClass(); }
    // An object of a derived class is reported with its own class and the address where the whole
    // object begins, which may differ from that of its T part. An absent object gives a null
    // address with the declared class.
    Instance Get(const void* shared) const final {
        T* const object = ValueAt<Shared<T>>(shared).Pointer().get();
        if constexpr (std::is_polymorphic_v<T>) {
            if (object && typeid(*object) != typeid(T)) {
                return {dynamic_cast<void*>(object), &ClassInfo::Of(typeid(*object))};
            }
        }
        return {object, &Class()};
    }
    // The new pointer owns the whole object but points at its T part, which need not lie at the
    // same address. `instance` has to be filled before `object` is moved from.
    Instance Emplace(void* shared, const ClassInfo& actual) const final {
        auto object = actual.Create();
        const Instance instance{object.get(), &actual};
        auto* const asT = static_cast<T*>(actual.AddressAs(Class(), instance.Address));
        ValueAt<Shared<T>>(shared) = Shared<T>(std::shared_ptr<T>(std::move(object), asT));
        return instance;
    }
    void Reset(void* shared) const final { ValueAt<Shared<T>>(shared) = nullptr; }
};

template <class T>
class ReferenceTypeOf : public BasicType<Weak<T>, ReferenceType, TypeKind::Reference> {
public:
    constexpr ReferenceTypeOf() { this->TargetName = TypeName<T>(); }

    Weak<Object> Get(const void* weak) const final { return ValueAt<Weak<T>>(weak).template As<Object>(); }
    // An object of the wrong class is refused and the old handle stays. An absent one is accepted
    // and clears the handle.
    bool Set(void* weak, Weak<Object> object) const final {
        const auto target = object.As<T>();
        if (object && !target) return false;
        ValueAt<Weak<T>>(weak) = target;
        return true;
    }
    const ClassInfo* TargetClass() const final {
        if constexpr (Described<T>) return &T::DescribedClass();
        return nullptr;
    }
};

template <class T>
class OptionalTypeOf : public BasicType<std::optional<T>, OptionalType, TypeKind::Optional> {
public:
    const ValueType& Element() const final { return TypeOf<T>(); }
    // Points into the optional, or is null when that is empty. `Emplace` and `Reset` end the value
    // it points to.
    const void* Get(const void* optional) const final {
        const auto& value = ValueAt<std::optional<T>>(optional);
        return value ? &*value : nullptr;
    }
    void* Emplace(void* optional) const final { return &ValueAt<std::optional<T>>(optional).emplace(T()); }
    void Reset(void* optional) const final { ValueAt<std::optional<T>>(optional).reset(); }
};

template <class Collection, class Interface, TypeKind kind>
class CollectionTypeOf : public BasicType<Collection, Interface, kind> {
    // Only a collection with a static `New` can be null; a `std::vector` has none, so it never is.
    static constexpr bool HasNull = requires { Collection::New(); };

public:
    bool IsNull([[maybe_unused]] const void* collection) const final {
        if constexpr (HasNull) return ValueAt<Collection>(collection).IsNull();
        return false;
    }
    int Count(const void* collection) const final { return static_cast<int>(ValueAt<Collection>(collection).size()); }
    // Unlike `Reset`, which leaves a default-constructed collection, this goes on to store the
    // result of `New` where there is one.
    void Renew(void* collection) const final {
        Reset(collection);
        if constexpr (HasNull) ValueAt<Collection>(collection) = Collection::New();
    }
    void Reset(void* collection) const final { ValueAt<Collection>(collection) = Collection(); }
};

template <class Collection, class T>
class ListTypeOf : public CollectionTypeOf<Collection, ListType, TypeKind::List> {
    static constexpr bool IsVector = std::is_same_v<Collection, std::vector<T>>;

public:
    const ValueType& Element() const final { return TypeOf<T>(); }
    // The index must lie between 0 and `Count` - 1. For bool the result points at a shared
    // constant and not into the list.
    const void* At(const void* list, int index) const final {
        const auto& items = ValueAt<Collection>(list);
        if constexpr (std::is_same_v<T, bool>) {  // A vector of bool has no addresses to give.
            static constexpr std::array<bool, 2> values{false, true};
            return &values[items[index] ? 1 : 0];
        } else {
            return &items[index];
        }
    }
    // The element is filled before it is added, so when `fill` throws, the list is unchanged.
    // `context` is passed through untouched.
    void Append(void* list, void (*fill)(void*, void*), void* context) const final {
        T element{};
        fill(&element, context);
        if constexpr (IsVector) {
            ValueAt<Collection>(list).push_back(std::move(element));
        } else {
            ValueAt<Collection>(list).Add(std::move(element));
        }
    }
};

template <class K, class V>
class DictionaryTypeOf : public CollectionTypeOf<Dictionary<K, V>, DictionaryType, TypeKind::Dictionary> {
    using Map = Dictionary<K, V>;

public:
    const ValueType& Key() const final { return TypeOf<K>(); }
    const ValueType& Value() const final { return TypeOf<V>(); }
    const void* KeyAt(const void* map, int index) const final {
        // Qualified, because the member `ValueAt` hides the function of that name.
        return &detail::ValueAt<Map>(map).EntryAt(index).first;
    }
    const void* ValueAt(const void* map, int index) const final {
        return &detail::ValueAt<Map>(map).EntryAt(index).second;
    }
    bool Contains(const void* map, const void* key) const final {
        return detail::ValueAt<Map>(map).ContainsKey(detail::ValueAt<K>(key));
    }
    void Set(void* map, const void* key, const void* value) const final {
        detail::ValueAt<Map>(map).Set(detail::ValueAt<K>(key), detail::ValueAt<V>(value));
    }
};

// References and const are stripped, so an argument of type `const String&` is listed as `String`.
// The array is static, which lets `Arguments` return a span of it.
template <class... Args>
inline constexpr std::array<const ValueType*, sizeof...(Args)> TypeList{&TypeOf<std::remove_cvref_t<Args>>()...};

template <class... Args>
class EventTypeOf : public BasicType<Event<Args...>, EventFieldType, TypeKind::Event> {
public:
    std::span<const ValueType* const> Arguments() const final { return TypeList<Args...>; }
    EventBase& Get(void* event) const final { return ValueAt<Event<Args...>>(event); }
};

template <class T, TypeKind kind>
using PlainType = BasicType<T, ValueType, kind>;

// Overloads on a pointer to the type choose its `ValueType` class.

PlainType<bool, TypeKind::Bool> ChooseType(bool*);
PlainType<float, TypeKind::Float> ChooseType(float*);
PlainType<double, TypeKind::Double> ChooseType(double*);
PlainType<std::string, TypeKind::Text> ChooseType(std::string*);
PlainType<String, TypeKind::String> ChooseType(String*);
// Needs its own line: `Bytes` is a plain vector and has no `DescribedClass` for `SharedTypeOf` to
// call.
PlainType<Shared<Bytes>, TypeKind::Bytes> ChooseType(Shared<Bytes>*);
PlainType<DateTime, TypeKind::DateTime> ChooseType(DateTime*);
PlainType<TimeSpan, TypeKind::TimeSpan> ChooseType(TimeSpan*);
template <Described T>
SharedTypeOf<T> ChooseType(Shared<T>*);
template <class T>
ReferenceTypeOf<T> ChooseType(Weak<T>*);
template <class T>
OptionalTypeOf<T> ChooseType(std::optional<T>*);
template <class T>
ListTypeOf<List<T>, T> ChooseType(List<T>*);
template <class T>
ListTypeOf<std::vector<T>, T> ChooseType(std::vector<T>*);
template <class K, class V>
DictionaryTypeOf<K, V> ChooseType(Dictionary<K, V>*);
template <class... Args>
EventTypeOf<Args...> ChooseType(Event<Args...>*);

// Takes whatever no overload above matches more closely. The order of the tests matters: a type
// with a `ReadContent` is custom even if it is also an enum or described. This one needs a body,
// since its return type is deduced from it, whereas the others are only asked for their declared
// type.
template <class T>
auto ChooseType(T*) {
    if constexpr (requires(const Node& node, T& value) { ReadContent(node, value); }) {
        return CustomTypeOf<T>();
    } else if constexpr (std::is_enum_v<T>) {
        return IntegerTypeOf<T, std::underlying_type_t<T>, TypeKind::Enum>();
    } else if constexpr (std::is_integral_v<T>) {
        return IntegerTypeOf<T, T, TypeKind::Integer>();
    } else if constexpr (Described<T>) {
        return StructTypeOf<T>();
    } else {
        return PlainType<T, TypeKind::Opaque>();
    }
}

// One instance for each type, shared by all source files, so references to it stay valid
// throughout the run. The null pointer only selects the overload and is never followed.
template <class T>
inline constexpr decltype(detail::ChooseType(static_cast<T*>(nullptr))) TypeInstance{};

}  // namespace detail

// For `std::vector<int>` this gives a `ListTypeOf`, whose `Element` in turn gives the
// `IntegerTypeOf` for int. Elements are looked up when asked for and not on construction, so a
// class may contain a list of its own kind.
template <class T>
constexpr const ValueType& TypeOf() {
    return detail::TypeInstance<T>;
}

}  // namespace engine
