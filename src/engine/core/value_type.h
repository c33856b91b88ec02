#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <span>
#include <string_view>

#include "engine/core/described.h"
#include "engine/core/weak.h"

// What the wire form, JSON, content loading and cloning know about a value: each walks these, and none is written per
// type. Values are passed by address. `TypeOf<T>()` in "engine/core/type_of.h" gives the one for a C++ type.

namespace engine {

class EventBase;
class Node;
class Object;

enum class TypeKind : std::uint8_t {
    Bool,
    Integer,  ///< `IntegerType`
    Enum,     ///< `IntegerType`
    Float,
    Double,
    Text,    ///< std::string
    String,  ///< String, which may be null
    Bytes,   ///< Shared<Bytes>, which may be null
    DateTime,
    TimeSpan,
    Custom,      ///< `CustomType`: vectors, colours, curves and whatever else has a `ReadContent`
    Struct,      ///< `StructType`: a described class held by value
    Shared,      ///< `SharedType`
    Reference,   ///< `ReferenceType`: a Weak
    Optional,    ///< `OptionalType`
    List,        ///< `ListType`: a List or a std::vector
    Dictionary,  ///< `DictionaryType`
    Event,       ///< `EventFieldType`
    Opaque,      ///< Anything else. It can be an event's argument, but not a field.
};

/// There is one for each C++ type, so they compare by address.
class ValueType {
public:
    /// A new default value; null for a type that has none.
    virtual std::shared_ptr<void> Create() const = 0;
    /// C++ assignment, so handles and shared collections end up shared.
    virtual void Assign(void* to, const void* from) const = 0;

    /// The more specific interface that `Kind` promises.
    template <class Specific>
    const Specific& As() const {
        return static_cast<const Specific&>(*this);
    }

    TypeKind Kind = TypeKind::Opaque;
    std::string_view Name;
    std::size_t Size = 0;

protected:
    ~ValueType() = default;
};

class IntegerType : public ValueType {
public:
    virtual std::int64_t Get(const void* value) const = 0;
    /// Keeps the low bits of a number that does not fit; test it against `Min` and `Max` first.
    virtual void Set(void* value, std::int64_t number) const = 0;
    /// Null for a plain integer and for an enum that has no description.
    virtual const EnumInfo* Names() const = 0;

    std::int64_t Min = 0;
    std::int64_t Max = 0;
};

class CustomType : public ValueType {
public:
    virtual void Read(const Node& node, void* value) const = 0;
};

class StructType : public ValueType {
public:
    virtual const ClassInfo& Class() const = 0;
};

/// A described object: its address as its own most derived class, and that class.
struct Instance {
    explicit operator bool() const { return Address != nullptr; }

    void* Address = nullptr;
    const ClassInfo* Class = nullptr;
};

class SharedType : public ValueType {
public:
    /// The declared class; the object may be of a derived one.
    virtual const ClassInfo& Class() const = 0;
    virtual Instance Get(const void* shared) const = 0;
    /// Makes the handle hold a new object of `actual`, which is `Class()` or derives from it.
    virtual Instance Emplace(void* shared, const ClassInfo& actual) const = 0;
    virtual void Reset(void* shared) const = 0;
};

class ReferenceType : public ValueType {
public:
    virtual Weak<Object> Get(const void* weak) const = 0;
    /// False, and nothing changes, when the object is not of the target type. An empty handle always fits.
    virtual bool Set(void* weak, Weak<Object> object) const = 0;
    /// Null when the target is an interface or a class without a description.
    virtual const ClassInfo* TargetClass() const = 0;

    std::string_view TargetName;
};

class OptionalType : public ValueType {
public:
    virtual const ValueType& Element() const = 0;
    /// Null when there is no value.
    virtual const void* Get(const void* optional) const = 0;
    virtual void* Emplace(void* optional) const = 0;
    virtual void Reset(void* optional) const = 0;
};

class CollectionType : public ValueType {
public:
    virtual bool IsNull(const void* collection) const = 0;
    virtual int Count(const void* collection) const = 0;
    /// Makes it a new empty collection, shared with nobody and not null.
    virtual void Renew(void* collection) const = 0;
    /// Makes it null, or empty where the type has no null.
    virtual void Reset(void* collection) const = 0;
};

class ListType : public CollectionType {
public:
    virtual const ValueType& Element() const = 0;
    virtual const void* At(const void* list, int index) const = 0;
    /// Adds a default element and lets `fill` write to it.
    virtual void Append(void* list, void (*fill)(void* element, void* context), void* context) const = 0;

    template <class Fill>
    void Append(void* list, Fill fill) const {
        Append(list, [](void* element, void* context) { (*static_cast<Fill*>(context))(element); }, &fill);
    }
};

class DictionaryType : public CollectionType {
public:
    virtual const ValueType& Key() const = 0;
    virtual const ValueType& Value() const = 0;
    virtual const void* KeyAt(const void* dictionary, int index) const = 0;
    virtual const void* ValueAt(const void* dictionary, int index) const = 0;
    virtual bool Contains(const void* dictionary, const void* key) const = 0;
    /// Adds or replaces an entry with copies of the two.
    virtual void Set(void* dictionary, const void* key, const void* value) const = 0;
};

class EventFieldType : public ValueType {
public:
    virtual std::span<const ValueType* const> Arguments() const = 0;
    virtual EventBase& Get(void* event) const = 0;
};

}  // namespace engine
