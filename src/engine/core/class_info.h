#pragma once

#include <cstddef>
#include <memory>
#include <span>
#include <string_view>
#include <typeinfo>
#include <variant>
#include <vector>

#include "engine/core/value_type.h"

namespace engine {

struct FieldInfo {
    void* In(void* owner) const { return static_cast<std::byte*>(owner) + Offset; }
    const void* In(const void* owner) const { return static_cast<const std::byte*>(owner) + Offset; }

    /// Content may leave this reference unbound.
    FieldInfo Optional() const;
    /// The name in content and JSON, where the member cannot have it: a C++ keyword, say.
    FieldInfo Named(std::string_view name) const;
    /// Adds bits whose meaning is up to a stored form.
    FieldInfo With(unsigned flags) const;

    std::string_view Name;
    const ValueType* Type = nullptr;
    std::size_t Offset = 0;
    int Number = 0;  ///< On the wire; 0 for a member that does not travel.
    unsigned Flags = 0;
    bool IsOptional = false;
    const ClassInfo* DeclaredBy = nullptr;
};

/// A method that content may bind to an event.
struct MethodInfo {
    static constexpr std::size_t MaxParameters = 4;

    std::string_view Name;
    std::span<const ValueType* const> Parameters;
    void (*Invoke)(Object& target, const void* const* arguments) = nullptr;
};

/// The name by which a class is found, where that is not its C++ name.
struct ClassName {
    std::string_view Name;
};

/// The one description of a record, component or asset class.
class ClassInfo {
public:
    using Entry = std::variant<FieldInfo, MethodInfo, ClassName>;

    struct Traits {
        std::string_view Name;
        const std::type_info* CppType = nullptr;
        const ClassInfo* Base = nullptr;
        std::size_t BaseOffset = 0;
        std::shared_ptr<void> (*Create)() = nullptr;
        const ValueType* Handle = nullptr;
    };

    ClassInfo(const Traits& traits, std::initializer_list<Entry> entries);
    ClassInfo(const ClassInfo&) = delete;

    /// Null when the program has no such class.
    static const ClassInfo* Find(std::string_view name);
    /// Throws `InvalidOperationError` when the type has no description.
    static const ClassInfo& Of(const std::type_info& type);
    /// Every described class of the program, by name.
    static std::span<const ClassInfo* const> All();

    std::string_view Name() const { return _traits.Name; }
    const std::type_info& CppType() const { return *_traits.CppType; }
    /// The nearest described base class, or null.
    const ClassInfo* Base() const { return _traits.Base; }
    bool IsA(const ClassInfo& other) const;
    /// The type of a `Shared` handle to this class, which serves as the root of a stored form. Null for an `Object`.
    const SharedType* Handle() const { return static_cast<const SharedType*>(_traits.Handle); }

    /// The base classes' fields first. Offsets count from the address of this class.
    std::span<const FieldInfo> Fields() const { return _fields; }
    /// A field's leading underscore may be left out.
    const FieldInfo* FindField(std::string_view name) const;
    const MethodInfo* FindMethod(std::string_view name) const;

    /// False for an abstract class, and one without a default constructor.
    bool CanCreate() const { return _traits.Create != nullptr; }
    /// A new default object, addressed as this class.
    std::shared_ptr<void> Create() const;
    /// A new default object, addressed as T, which is this class or one of its described bases.
    template <Described T>
    std::shared_ptr<T> CreateAs() const {
        const auto object = Create();
        return {object, static_cast<T*>(AddressAs(T::DescribedClass(), object.get()))};
    }
    void* AddressAs(const ClassInfo& base, void* object) const;

private:
    Traits _traits;
    std::vector<FieldInfo> _fields;
    std::vector<MethodInfo> _methods;
};

/// The object as its own class, for walking its fields.
Instance InstanceOf(Object& object);

/// Makes a description known to `ClassInfo::Find` without building it before `main`.
class ClassRegistration {
public:
    explicit ClassRegistration(const ClassInfo& (*describe)());
};

/// The same for an enum and `FindEnum`.
class EnumRegistration {
public:
    explicit EnumRegistration(const ValueType& type);
};

/// A described enum by name; null when there is none.
const IntegerType* FindEnum(std::string_view name);

}  // namespace engine
