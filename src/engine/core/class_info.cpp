/*
 * Builds and searches the run-time descriptions of classes and enums. A registration only stores a
 * function or a pointer; the first lookup among all classes calls those functions and builds an
 * index by name and by type, which then stays fixed. Classes must therefore be registered before
 * that lookup. Enums are searched straight in their list. A description copies its base's fields
 * but not its methods, for which the search climbs to the base.
 */
#include "engine/core/class_info.h"

#include <algorithm>
#include <typeindex>
#include <unordered_map>

#include <fmt/core.h>

#include "engine/core/object.h"

namespace engine {
namespace {

// A local static is built on the first call, so registrations can run from the static initialisers
// of other source files, whatever their order.
std::vector<const ClassInfo& (*)()>& RegisteredClasses() {
    static std::vector<const ClassInfo& (*)()> classes;
    return classes;
}

std::vector<const IntegerType*>& RegisteredEnums() {
    static std::vector<const IntegerType*> enums;
    return enums;
}

struct ClassIndex {
    ClassIndex() {
        for (const auto describe : RegisteredClasses()) {
            ByName.push_back(&describe());
            ByType.emplace(describe().CppType(), &describe());
        }
        // `ClassInfo::Find` searches by halves and needs this order, which also puts equal names
        // side by side for the check below.
        std::ranges::sort(ByName, {}, &ClassInfo::Name);
        const auto twin = std::ranges::adjacent_find(ByName, {}, &ClassInfo::Name);
        if (twin != ByName.end()) {
            throw InvalidOperationError(fmt::format("Two classes are described as {}", (*twin)->Name()));
        }
    }

    std::vector<const ClassInfo*> ByName;
    std::unordered_map<std::type_index, const ClassInfo*> ByType;
};

const ClassIndex& TheClassIndex() {
    // When the constructor throws over a repeated name, the static stays unbuilt and the next call
    // tries again.
    static const ClassIndex index;
    return index;
}

}  // namespace

std::string_view EnumInfo::NameOf(std::int64_t value) const {
    // Where two members share a value, the first one listed gives the name.
    const auto found = std::ranges::find(Members, value, &Member::Value);
    return found == Members.end() ? std::string_view() : found->Name;
}

std::optional<std::int64_t> EnumInfo::ValueOf(std::string_view name) const {
    const auto found = std::ranges::find(Members, name, &Member::Name);
    return found == Members.end() ? std::nullopt : std::optional(found->Value);
}

// Like the two methods below, this returns a changed copy, so calls can be chained and the
// original stays as it was.
FieldInfo FieldInfo::Optional() const {
    auto field = *this;
    field.IsOptional = true;
    return field;
}

FieldInfo FieldInfo::Named(std::string_view name) const {
    auto field = *this;
    field.Name = name;
    return field;
}

FieldInfo FieldInfo::With(unsigned flags) const {
    auto field = *this;
    field.Flags |= flags;
    return field;
}

ClassInfo::ClassInfo(const Traits& traits, std::initializer_list<Entry> entries) : _traits(traits) {
    if (traits.Base) {
        // Inherited offsets are shifted to count from this class: a field at 8 in a base that sits
        // at 16 ends up at 24. Such fields keep the `DeclaredBy` of the class that listed them.
        _fields = traits.Base->_fields;
        for (auto& field : _fields) field.Offset += traits.BaseOffset;
    }
    for (const auto& entry : entries) {
        if (const auto* field = std::get_if<FieldInfo>(&entry)) _fields.emplace_back(*field).DeclaredBy = this;
        if (const auto* method = std::get_if<MethodInfo>(&entry)) _methods.push_back(*method);
        if (const auto* name = std::get_if<ClassName>(&entry)) _traits.Name = name->Name;
    }
}

const ClassInfo* ClassInfo::Find(std::string_view name) {
    const auto classes = All();
    const auto found = std::ranges::lower_bound(classes, name, {}, &ClassInfo::Name);
    // `lower_bound` gives the first name that is not smaller, which may be a different one, so
    // equality is tested as well.
    return found != classes.end() && (*found)->Name() == name ? *found : nullptr;
}

const ClassInfo& ClassInfo::Of(const std::type_info& type) {
    const auto& byType = TheClassIndex().ByType;
    const auto found = byType.find(type);
    if (found == byType.end()) throw InvalidOperationError(fmt::format("{} has no description", TypeName(type)));
    return *found->second;
}

std::span<const ClassInfo* const> ClassInfo::All() {
    return TheClassIndex().ByName;
}

bool ClassInfo::IsA(const ClassInfo& other) const {
    return this == &other || (Base() && Base()->IsA(other));
}

const FieldInfo* ClassInfo::FindField(std::string_view name) const {
    // An exact name wins: `speed` finds a field `speed` if there is one, and `_speed` otherwise.
    // Among fields of the same name the base's is found, since it comes first.
    auto found = std::ranges::find(_fields, name, &FieldInfo::Name);
    if (found == _fields.end()) {
        found = std::ranges::find_if(_fields, [&](const FieldInfo& field) {
            return field.Name.starts_with('_') && field.Name.substr(1) == name;
        });
    }
    return found == _fields.end() ? nullptr : &*found;
}

const MethodInfo* ClassInfo::FindMethod(std::string_view name) const {
    // The class's own methods are searched first, so one of the same name in a base is hidden.
    const auto found = std::ranges::find(_methods, name, &MethodInfo::Name);
    if (found != _methods.end()) return &*found;
    return Base() ? Base()->FindMethod(name) : nullptr;
}

std::shared_ptr<void> ClassInfo::Create() const {
    if (!CanCreate()) throw InvalidOperationError(fmt::format("Cannot create an instance of {}", Name()));
    return _traits.Create();
}

void* ClassInfo::AddressAs(const ClassInfo& base, void* object) const {
    if (this == &base) return object;
    if (!IsA(base)) throw ArgumentError(fmt::format("{} is not a {}", Name(), base.Name()));
    // The check above has shown that `base` lies further up the chain, so `Base()` is not null
    // here. The steps add up: a base at 16 whose own base sits at 8 gives the object's address
    // plus 24.
    return Base()->AddressAs(base, static_cast<std::byte*>(object) + _traits.BaseOffset);
}

Instance InstanceOf(Object& object) {
    // Casting to `void*` yields the address of the whole object, from which its own class's
    // offsets count, whichever base the reference came through.
    return {dynamic_cast<void*>(&object), &object.Class()};
}

ClassRegistration::ClassRegistration(const ClassInfo& (*describe)()) {
    RegisteredClasses().push_back(describe);
}

EnumRegistration::EnumRegistration(const ValueType& type) {
    // An enum with a `ReadContent` of its own is a custom type.
    if (type.Kind == TypeKind::Enum) RegisteredEnums().push_back(&type.As<IntegerType>());
}

const IntegerType* FindEnum(std::string_view name) {
    const auto& enums = RegisteredEnums();
    const auto found = std::ranges::find(enums, name, [](const IntegerType* type) { return type->Names()->Name; });
    return found == enums.end() ? nullptr : *found;
}

}  // namespace engine
