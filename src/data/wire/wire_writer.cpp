/*
 * Serializes a described value to protobuf bytes by walking its plan recursively. A struct or
 * record at the root puts its members directly at the top level, while other shapes go into the
 * root field. Write dispatches on the shape, and nested messages pass through Nest, which bounds
 * the depth. The place handed along with a value decides whether a null, zero or empty text is
 * left out, written or refused. Output, depth and type numbers build up over the whole message, so
 * one Writer serves one root value.
 */
#include <algorithm>

#include <fmt/core.h>

#include "data/wire/any_record.h"
#include "data/wire/protobuf_serializer.h"
#include "data/wire/wire_output.h"
#include "data/wire/wire_plan.h"
#include "data/wire/wire_time.h"

namespace data::wire {
namespace {

using engine::detail::ValueAt;

/// Where a value stands, which decides when it is left out.
enum class Place {
    Member,    ///< Left out when null or zero.
    MapEntry,  ///< Also when it is an empty text.
    Optional,  ///< Only when null.
    Required,  ///< Never; null is an error.
};

/// Reads an integer or an enum of that width.
template <class Integer>
Integer LoadInteger(const void* value) {
    // Copies the bytes, because reading an enum through a pointer to an integer type would break
    // the aliasing rules.
    Integer number;
    std::memcpy(&number, value, sizeof number);
    return number;
}

class Writer {
public:
    Bytes WriteRoot(const ValuePlan& plan, const void* value) {
        WriteBody(plan, value);
        return _output.ToBytes();
    }

private:
    void WriteBody(const ValuePlan& plan, const void* value) {
        if (plan.Form == Shape::Struct) return WriteObject(*plan.Record, value);
        if (plan.Form != Shape::Record) return Write(RootField, plan, value, Place::Required);

        // A null root throws, since empty bytes already stand for a record whose members were all
        // left out. The plan comes from the object's actual class, not from the declared one.
        const auto object = plan.Type->As<SharedType>().Get(value);
        if (!object) ThrowMissing(object.Class->Name());
        WriteObject(PlanOf(*object.Class), object.Address);
    }

    void Write(int field, const ValuePlan& plan, const void* value, Place place) {
        // A zero member writes nothing, but a zero in a list must be written or the later elements
        // would move up.
        const bool keepsZero = place == Place::Optional || place == Place::Required;
        const auto varint = [&](std::int64_t number) {
            if (number != 0 || keepsZero) _output.Varint(field, number);
        };
        // Minus zero compares equal to zero and is left out with it, while NaN differs from zero
        // and is written.
        const auto fixed = [&](auto number) {
            if (number != 0 || keepsZero) _output.Fixed(field, number);
        };
        switch (plan.Form) {
            case Shape::Bool: return varint(ValueAt<bool>(value));
            case Shape::Int32: return varint(LoadInteger<std::int32_t>(value));
            case Shape::Int64: return varint(LoadInteger<std::int64_t>(value));
            case Shape::NarrowInt: return varint(plan.Type->As<IntegerType>().Get(value));
            case Shape::Float: return fixed(ValueAt<float>(value));
            case Shape::Double: return fixed(ValueAt<double>(value));
            case Shape::Text: return WriteText(field, ValueAt<std::string>(value), place);
            case Shape::String:
                if (ValueAt<String>(value).IsNull()) return LeaveOut(plan, place);
                return WriteText(field, ValueAt<String>(value), place);
            case Shape::Bytes:
                if (!ValueAt<Shared<Bytes>>(value)) return LeaveOut(plan, place);
                return WriteBytes(field, *ValueAt<Shared<Bytes>>(value));
            // Written in every place, even for a default date-time, unlike a zero span, which
            // members and map entries leave out.
            case Shape::DateTime: return WriteTime(_output, field, ValueAt<DateTime>(value));
            case Shape::TimeSpan:
                if (ValueAt<TimeSpan>(value) == TimeSpan() && !keepsZero) return;
                return WriteTime(_output, field, ValueAt<TimeSpan>(value));
            case Shape::Struct: return Nest(field, [&] { WriteObject(*plan.Record, value); });
            case Shape::Record: return WriteRecord(field, plan, value, place);
            case Shape::Any:
                if (!ValueAt<AnyRecord>(value)) return LeaveOut(plan, place);
                return Nest(field, [&] { WriteAny(ValueAt<AnyRecord>(value)); });
            // A null element throws here. Lists that may drop their nulls come through
            // WriteMembers instead, with an optional place.
            case Shape::List: return WriteList(field, plan, value, Place::Required);
            // The entry 0: 0 becomes an empty message in a map, but as a pair it writes both
            // numbers. A null value is left out of either, and a null key throws only in a pair.
            case Shape::Map: return WriteEntries(field, plan, value, Place::MapEntry);
            case Shape::Pairs: return WriteEntries(field, plan, value, Place::Optional);
            case Shape::Unsupported: ThrowUnsupported(*plan.Type);
        }
    }

    static void LeaveOut(const ValuePlan& plan, Place place) {
        if (place == Place::Required) ThrowMissing(plan.Record ? plan.Record->Class->Name() : plan.Type->Name);
    }

    // Depth counts the messages now open, and exactly MaxDepth of them are allowed. Without the
    // limit, a record that refers back to itself would recurse until the stack ran out. A throw
    // leaves the count raised and the message open, so the Writer cannot be used afterwards.
    template <class WriteFields>
    void Nest(int field, WriteFields writeFields) {
        if (++_depth > ProtobufSerializer::MaxDepth)
            throw InvalidOperationError("The record contains itself, or is nested too deeply");
        const auto start = _output.Open(field);
        writeFields();
        _output.Close(start);
        --_depth;
    }

    // Outside a map entry an empty text is still written, which keeps it apart from a null String.
    void WriteText(int field, std::string_view text, Place place) {
        if (!text.empty() || place != Place::MapEntry) _output.Block(field, text);
    }

    void WriteBytes(int field, const Bytes& bytes) {
        _output.Block(field, {reinterpret_cast<const char*>(bytes.data()), bytes.size()});
    }

    void WriteRecord(int field, const ValuePlan& plan, const void* shared, Place place) {
        const auto object = plan.Type->As<SharedType>().Get(shared);
        if (!object) return LeaveOut(plan, place);
        // A member may hold an object of a class derived from the declared one, so its own plan is
        // looked up when the classes differ.
        const auto& actual = object.Class == plan.Record->Class ? *plan.Record : PlanOf(*object.Class);
        Nest(field, [&] { WriteObject(actual, object.Address); });
    }

    void WriteObject(const RecordPlan& plan, const void* object) {
        // A plan that names itself as the subclass is split in two: its subclass members go first,
        // in a nested message, and the rest follow at the outer level. The extra message also uses
        // up one level of depth.
        if (plan.Subclass == &plan) Nest(SubclassField, [&] { WriteMembers(plan.SubclassMessage, object); });
        WriteMembers(plan.Message, object);
    }

    void WriteMembers(const MessagePlan& message, const void* object) {
        for (const auto& field : message.Fields()) {
            const auto* const value = static_cast<const std::byte*>(object) + field.Offset;
            // The flag is only valid on a list field, because WriteList treats the type as a list.
            // With it, a list of a, null, b writes two elements; without it, the null throws.
            if (field.SkipsNulls) {
                WriteList(field.Number, field.Value, value, Place::Optional);
            } else {
                Write(field.Number, field.Value, value, Place::Member);
            }
        }
    }

    void WriteList(int field, const ValuePlan& plan, const void* list, Place place) {
        const auto& type = plan.Type->As<ListType>();
        const int count = type.Count(list);
        // Elements repeat the same field number and no count is stored, so an empty list leaves no
        // bytes at all.
        for (int index = 0; index < count; ++index) Write(field, plan.Element(), type.At(list, index), place);
    }

    void WriteEntries(int field, const ValuePlan& plan, const void* dictionary, Place place) {
        const auto& type = plan.Type->As<DictionaryType>();
        const auto keyPlace =
            plan.Form == Shape::Map ? place : Place::Required;  // A pair cannot be read without its key.
        const int count = type.Count(dictionary);
        for (int index = 0; index < count; ++index) {
            Nest(field, [&] {
                Write(KeyField, plan.Key(), type.KeyAt(dictionary, index), keyPlace);
                Write(ValueField, plan.Value(), type.ValueAt(dictionary, index), place);
            });
        }
    }

    void WriteAny(const AnyRecord& record) {
        const auto known = std::ranges::find(_namedTypes, &record.Type());
        // Numbers start at 1 in order of first use. For a type not yet listed this is the number
        // it is about to get. It must be computed before push_back, which may invalidate the
        // iterator. Records of types A, B, A write new 1, new 2, known 1.
        const auto number = known - _namedTypes.begin() + 1;
        if (known == _namedTypes.end()) {
            // Listed before the payload is written, so types first met inside the payload get
            // higher numbers.
            _namedTypes.push_back(&record.Type());
            const bool isText = record.Type().Kind == TypeKind::String;
            _output.Varint(NewTypeField, number);
            _output.Block(TypeNameField, isText ? std::string(record.Name())
                                                : fmt::format("{}{}{}", TypeNamePrefix, record.Name(), TypeNameSuffix));
        } else {
            _output.Varint(KnownTypeField, number);
        }
        Write(PayloadField, PlanOfRoot(record.Type()), record.Value(), Place::Required);
    }

    Output _output;
    int _depth = 0;
    // Types are matched by address, so each type needs a single descriptor for its number to be
    // found again.
    std::vector<const ValueType*> _namedTypes;
};

}  // namespace
}  // namespace data::wire

namespace data {

// A new Writer for each call starts the type numbers at 1 again and leaves nothing behind from a
// call that threw.
Bytes ProtobufSerializer::Serialize(const ValueType& type, const void* value) {
    return wire::Writer().WriteRoot(wire::PlanOfRoot(type), value);
}

}  // namespace data
