/*
 * Turns the descriptions of all classes into plans that say, for each field number, where the
 * member lies and in what shape it travels. The first request builds every plan at once: `Plans`
 * creates them empty, then fills them, so that they can point to each other. Later calls only look
 * plans up, or derive a small one for a root type. A derived record's members are split over two
 * messages, and its base's plan points to it.
 */
#include "data/wire/wire_plan.h"

#include <algorithm>
#include <unordered_map>

#include <fmt/core.h>

#include "data/wire/any_record.h"
#include "data/wire/field_flags.h"
#include "engine/core/type_of.h"

namespace data::wire {
namespace {

Shape ShapeOfInteger(const IntegerType& type) {
    // The size is tested first, so unsigned integers of 8 or 16 bits are supported, while those of
    // 32 or 64 bits are not.
    if (type.Size < sizeof(std::int32_t)) return Shape::NarrowInt;
    if (type.Min == 0) return Shape::Unsupported;
    return type.Size == sizeof(std::int32_t) ? Shape::Int32 : Shape::Int64;
}

bool IsCollection(const ValueType& type) {
    return type.Kind == TypeKind::List || type.Kind == TypeKind::Dictionary;
}

bool SuitsMapForm(const DictionaryType& type) {
    const auto& key = type.Key();
    // Only `int` itself qualifies among the numbers. An enum key of the same width has another
    // type object, and so gets pair form.
    return (&key == &TypeOf<int>() || key.Kind == TypeKind::String || key.Kind == TypeKind::Text) &&
           !IsCollection(type.Value());
}

Shape ShapeOf(const ValueType& type, bool mayBeMap) {
    switch (type.Kind) {
        case TypeKind::Bool: return Shape::Bool;
        case TypeKind::Integer:
        case TypeKind::Enum: return ShapeOfInteger(type.As<IntegerType>());
        case TypeKind::Float: return Shape::Float;
        case TypeKind::Double: return Shape::Double;
        case TypeKind::Text: return Shape::Text;
        case TypeKind::String: return Shape::String;
        case TypeKind::Bytes: return Shape::Bytes;
        case TypeKind::DateTime: return Shape::DateTime;
        case TypeKind::TimeSpan: return Shape::TimeSpan;
        case TypeKind::Struct: return Shape::Struct;
        case TypeKind::Shared: return Shape::Record;
        // Each element is a field of its own or part of a number run, which leaves no place to
        // mark where an inner collection ends.
        case TypeKind::List: return IsCollection(type.As<ListType>().Element()) ? Shape::Unsupported : Shape::List;
        case TypeKind::Dictionary:
            return mayBeMap && SuitsMapForm(type.As<DictionaryType>()) ? Shape::Map : Shape::Pairs;
        default: return &type == &TypeOf<AnyRecord>() ? Shape::Any : Shape::Unsupported;
    }
}

/// The plans of all described classes. They never change once made, so threads share them without a lock.
class Plans {
public:
    // Filling inserts nothing into the map, and an `unordered_map` does not move its elements, so
    // the pointers taken meanwhile stay valid.
    Plans() {
        // Records refer to each other in circles, so every plan has its address before any is filled.
        for (const auto* info : ClassInfo::All()) _plans[info].Class = info;
        for (const auto* info : ClassInfo::All()) Fill(_plans.at(info));
    }

    const RecordPlan& Of(const ClassInfo& info) const { return _plans.at(&info); }

    ValuePlan Plan(const ValueType& type, bool mayBeMap = false) const {
        ValuePlan plan{.Form = ShapeOf(type, mayBeMap), .Type = &type};
        if (plan.Form == Shape::Struct) plan.Record = &Of(type.As<StructType>().Class());
        if (plan.Form == Shape::Record) plan.Record = &Of(type.As<SharedType>().Class());
        // Parts are planned without map form, so a dictionary inside another one travels as pairs.
        // The recursion ends at records and structs, which are only pointed to, even if they
        // contain themselves.
        if (plan.Form == Shape::List) plan.Parts = {Plan(type.As<ListType>().Element())};
        if (type.Kind == TypeKind::Dictionary)
            plan.Parts = {Plan(type.As<DictionaryType>().Key()), Plan(type.As<DictionaryType>().Value())};
        return plan;
    }

private:
    void Fill(RecordPlan& plan) {
        const auto* const base = plan.Class->Base();
        // A base without numbered fields has no message of its own. Its derived class is then
        // planned like a plain record, and field 100 plays no part.
        const bool isSubclass = base && std::ranges::any_of(base->Fields(), &FieldInfo::Number);
        if (isSubclass) {
            plan.Subclass = &plan;
            auto& ofBase = _plans.at(base).Subclass;
            // Field 100 does not say which class it holds, so a base can have just one derived
            // record.
            if (ofBase)
                throw InvalidOperationError(fmt::format("{} cannot have a further derived record", base->Name()));
            ofBase = &plan;
        }
        for (const auto& field : plan.Class->Fields()) {
            // A member without a number is carried by JSON only.
            if (field.Number == 0) continue;
            // For a derived record, `Fields` includes the base's members. Those go to the outer
            // message, and its own go to the one in field 100.
            auto& message = isSubclass && field.DeclaredBy == plan.Class ? plan.SubclassMessage : plan.Message;
            message.Add({.Number = field.Number,
                         .Offset = field.Offset,
                         .Value = Plan(*field.Type, (field.Flags & PairForm) == 0),
                         .SkipsNulls = (field.Flags & SkipsNulls) != 0});
        }
    }

    std::unordered_map<const ClassInfo*, RecordPlan> _plans;
};

const Plans& ThePlans() {
    // The language makes this once even if threads arrive together. A class that is not registered
    // by then gets no plan, and `Of` throws for it.
    static const Plans plans;
    return plans;
}

}  // namespace

void MessagePlan::Add(FieldPlan field) {
    if (Find(field.Number))
        throw InvalidOperationError(
            fmt::format("A record uses field {} again for a {}", field.Number, field.Value.Type->Name));
    // Fields are kept sorted whatever the order of their description, which also makes the last
    // one the highest.
    const auto place = std::ranges::lower_bound(_fields, field.Number, {}, &FieldPlan::Number);
    _fields.insert(place, std::move(field));
    // An insertion shifts the positions after it, so the whole table is rebuilt. With fields 1 and
    // 3 it holds -1, 0, -1, 1; adding 2 makes it -1, 0, 1, 2. Its size follows the highest number,
    // not the count.
    _indexByNumber.assign(_fields.back().Number + 1, -1);
    for (int index = 0; index < std::ssize(_fields); ++index) _indexByNumber[_fields[index].Number] = index;
}

const RecordPlan& PlanOf(const ClassInfo& info) {
    return ThePlans().Of(info);
}

ValuePlan PlanOfRoot(const ValueType& type) {
    // A root dictionary takes pair form even if its types would suit map form, since `mayBeMap`
    // stays false.
    return ThePlans().Plan(type);
}

void ThrowUnsupported(const ValueType& type) {
    throw InvalidOperationError(fmt::format("{} has no wire form", type.Name));
}

}  // namespace data::wire
