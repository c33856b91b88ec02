/*
 * Fills values from Protocol Buffers bytes by following their plans. `Merge` starts a `Reader` at
 * the root; `Read` then picks the conversion by shape and recurses through records, elements and
 * entries, each nested message having its own `Input`. Values are written straight into their
 * final place, except for dictionary entries, which are complete before they are stored. The
 * `Reader` carries the type names met so far, so one must serve the entire input, in order.
 */
#include <limits>
#include <optional>

#include <fmt/core.h>
#include <protozero/exception.hpp>

#include "data/wire/any_record.h"
#include "data/wire/protobuf_serializer.h"
#include "data/wire/wire_input.h"
#include "data/wire/wire_plan.h"
#include "data/wire/wire_time.h"
#include "engine/core/copy.h"

namespace data::wire {
namespace {

using engine::detail::ValueAt;

/// Writes an integer or an enum of that width.
template <class Integer>
void StoreInteger(void* value, Integer number) {
    // The plan must match the width: as many bytes are written as `Integer` has, whatever the
    // value's real type is.
    std::memcpy(value, &number, sizeof number);
}

/// A negative number may come in 32 bits as well as in 64.
std::int32_t ReadInt32(Input& input) {
    const auto number = static_cast<std::int64_t>(input.Varint());
    // Both forms of -1 are accepted: sign-extended to 64 bits, and as 4294967295, which the cast
    // below turns into -1.
    if (number < INT32_MIN || number > UINT32_MAX) Input::Fail("A number does not fit into 32 bits");
    return static_cast<std::int32_t>(number);
}

/// A negative number keeps its low bits.
void ReadNarrowInt(Input& input, const IntegerType& type, void* value) {
    const auto number = ReadInt32(input);
    // Only the upper end is checked. For an unsigned 8-bit type 300 fails, while -1 passes.
    if (number > type.Max) throw FormatError(fmt::format("{} is too large for {}", number, type.Name));
    type.Set(value, number);
}

bool ReadBool(Input& input) {
    const auto number = input.Varint();
    if (number > 1) Input::Fail("A boolean is neither 0 nor 1");
    return number == 1;
}

void AppendBytes(std::string_view block, Shared<Bytes>& bytes) {
    // Even an empty block makes the bytes present. A field that occurs twice is joined: 1, 2 and
    // then 3 give 1, 2, 3.
    if (!bytes) bytes = New<Bytes>();
    if (bytes.Pointer().use_count() > 1) bytes = New<Bytes>(*bytes);  // Its other holders keep what they have.
    bytes->insert(bytes->end(), block.begin(), block.end());
}

/// The wire type of a number, which may come in a packed run; nothing for any other value.
std::optional<WireType> PackedType(Shape shape) {
    switch (shape) {
        case Shape::Bool:
        case Shape::Int32:
        case Shape::Int64:
        case Shape::NarrowInt: return WireType::varint;
        case Shape::Float: return WireType::fixed32;
        case Shape::Double: return WireType::fixed64;
        default: return std::nullopt;
    }
}

// Works on its own copy of the input, so the caller can still read the message from its start.
bool HasField(Input message, std::uint32_t field) {
    for (; message.Next(); message.Skip()) {
        if (message.Field() == field) return true;
    }
    return false;
}

std::string_view RecordNameIn(std::string_view qualified) {
    qualified = qualified.substr(0, qualified.find(','));
    // The prefix goes first, and otherwise everything up to the last dot.
    // "GameConfig.ApiData.Price, GameConfig" and "Other.Price" both give "Price". Without a dot,
    // `rfind` yields `npos`, and adding 1 wraps to 0, which keeps the whole name.
    return qualified.substr(qualified.starts_with(TypeNamePrefix) ? TypeNamePrefix.size() : qualified.rfind('.') + 1);
}

/// Holds the key or the value of an entry while it is read. A number needs no allocation.
class EntryPart {
public:
    EntryPart(const ValuePlan& plan, bool isMap) {
        if (PackedType(plan.Form)) return;
        _owned = plan.Type->Create();
        // Map form leaves out defaults, so a text that is absent from the entry must not come out
        // as null.
        if (isMap && plan.Form == Shape::String) ValueAt<String>(_owned.get()) = "";
    }

    void* Address() { return _owned ? _owned.get() : _number; }

private:
    // All zero bits are the default of each number shape, so a number missing from an entry reads
    // as 0 or false. The size and alignment suit the widest one.
    alignas(std::int64_t) std::byte _number[sizeof(std::int64_t)]{};
    std::shared_ptr<void> _owned;
};

class Reader {
public:
    void ReadRoot(Input message, const ValuePlan& plan, void* value) {
        // The members of a root object are the fields of the outermost message; any other root is
        // wrapped in field 1.
        if (plan.Form == Shape::Struct) return ReadObject(message, *plan.Record, value);
        if (plan.Form == Shape::Record) return ReadRecord(message, plan, value);

        // An empty collection has no fields at all, so it has to be made here or a root read from
        // no bytes would stay null.
        if (!plan.Parts.empty()) MakeReal(plan, value);
        while (message.Next()) {
            if (message.Field() == RootField) {
                // Field 1 comes once per element or entry of a collection. For a plain value that
                // is repeated, the last one stays.
                Read(message, plan, value);
            } else {
                message.Skip();
            }
        }
    }

private:
    void Read(Input& input, const ValuePlan& plan, void* value) {
        switch (plan.Form) {
            case Shape::Bool: ValueAt<bool>(value) = ReadBool(input); break;
            case Shape::Int32: StoreInteger(value, ReadInt32(input)); break;
            // The unsigned varint has the same 64 bits as the signed number, so copying them
            // restores negative values.
            case Shape::Int64: StoreInteger(value, input.Varint()); break;
            case Shape::NarrowInt: ReadNarrowInt(input, plan.Type->As<IntegerType>(), value); break;
            case Shape::Float: ValueAt<float>(value) = input.Fixed<float>(); break;
            case Shape::Double: ValueAt<double>(value) = input.Fixed<double>(); break;
            case Shape::Text: ValueAt<std::string>(value) = input.Block(); break;
            case Shape::String: ValueAt<String>(value) = input.Block(); break;
            case Shape::Bytes: AppendBytes(input.Block(), ValueAt<Shared<Bytes>>(value)); break;
            case Shape::DateTime: ValueAt<DateTime>(value) = ReadDateTime(input); break;
            case Shape::TimeSpan: ValueAt<TimeSpan>(value) = ReadTimeSpan(input); break;
            case Shape::Struct: ReadObject(input.Message(), *plan.Record, value); break;
            case Shape::Record: ReadRecord(input.Message(), plan, value); break;
            case Shape::Any: ReadAny(input.Message(), ValueAt<AnyRecord>(value)); break;
            // Takes the field itself and not a nested message, because the elements may be single
            // values or a packed run.
            case Shape::List: ReadElements(input, plan, value); break;
            case Shape::Map:
            case Shape::Pairs: ReadEntry(input.Message(), plan, value); break;
            case Shape::Unsupported: ThrowUnsupported(*plan.Type);
        }
    }

    static void MakeReal(const ValuePlan& plan, void* collection) {
        const auto& type = plan.Type->As<CollectionType>();
        // A collection that exists is kept, since merging adds to it.
        if (type.IsNull(collection)) type.Renew(collection);
    }

    void ReadRecord(Input message, const ValuePlan& plan, void* shared) {
        const auto& type = plan.Type->As<SharedType>();
        const auto& declared = *plan.Record;
        auto object = type.Get(shared);
        // The class must be known before the object is made, but field 100 may come after the
        // base's members. Hence the message is searched first and read afterwards.
        if (declared.Subclass && HasField(message, SubclassField)) {
            object = BecomeSubclass(type, shared, *declared.Subclass->Class);
        } else if (!object) {
            // A record declared as the derived type cannot be made from a message without field
            // 100. One that already exists can still take base members from it.
            if (declared.Subclass == &declared)
                throw FormatError(fmt::format("The message is not a {}", declared.Class->Name()));
            object = type.Emplace(shared, *declared.Class);
        }
        // The object may be of the derived class though the declared type is its base, and then
        // needs the plan that knows field 100.
        ReadObject(message, object.Class == declared.Class ? declared : PlanOf(*object.Class), object.Address);
    }

    /// Replaces a base record by a derived one with the same members.
    static Instance BecomeSubclass(const SharedType& type, void* shared, const ClassInfo& subclass) {
        const auto old = type.Get(shared);
        // Nothing is replaced when the class is right already, so a merge keeps the object and its
        // members.
        if (old && old.Class == &subclass) return old;

        // `Emplace` puts a new object into `shared`. Without this second holder the old one could
        // be destroyed before its fields are copied.
        const auto keepsOldAlive = type.Create();
        type.Assign(keepsOldAlive.get(), shared);
        const auto derived = type.Emplace(shared, subclass);
        // `AddressAs` finds the base part inside the derived object, which the offsets of the
        // base's fields apply to.
        if (old) CopyFields(*old.Class, subclass.AddressAs(*old.Class, derived.Address), old.Address);
        return derived;
    }

    void ReadObject(Input message, const RecordPlan& plan, void* object) {
        while (message.Next()) {
            if (message.Field() == SubclassField && plan.Subclass == &plan) {
                // The added members go into the same object: the offsets in both plans count from
                // its start.
                for (auto own = message.Message(); own.Next();) ReadMember(own, plan.SubclassMessage, object);
            } else {
                ReadMember(message, plan.Message, object);
            }
        }
    }

    void ReadMember(Input& input, const MessagePlan& message, void* object) {
        const auto* const field = message.Find(input.Field());
        // Numbers that the plan does not have are passed over, so a message with additional
        // members can still be read.
        if (!field) return input.Skip();
        Read(input, field->Value, static_cast<std::byte*>(object) + field->Offset);
    }

    /// One element, or a packed run of them.
    void ReadElements(Input& input, const ValuePlan& plan, void* list) {
        const auto append = [&](Input& from) {
            plan.Type->As<ListType>().Append(list, [&](void* element) { Read(from, plan.Element(), element); });
        };
        const auto packedType = PackedType(plan.Element().Form);
        // A text element is length-delimited too, so the wire type alone does not reveal a run.
        // Numbers are accepted in either form, whatever the writer chose.
        if (!packedType || input.Type() != WireType::length_delimited) return append(input);

        // An empty run appends nothing, and the list would otherwise remain null.
        MakeReal(plan, list);
        // Values follow each other without headers: the bytes 03 8E 02 append 3 and then 270,
        // which is 14 + 2 * 128.
        for (auto run = input.Packed(*packedType); !run.AtEnd();) append(run);
    }

    void ReadEntry(Input entry, const ValuePlan& plan, void* dictionary) {
        const bool isMap = plan.Form == Shape::Map;
        EntryPart key(plan.Key(), isMap);
        EntryPart value(plan.Value(), isMap);
        // In pair form, a text or record key that never arrives would be null, which is a fault. A
        // missing number simply counts as 0, and map form has a default for its keys.
        bool isKeyNull = !isMap && (plan.Key().Form == Shape::String || plan.Key().Form == Shape::Record);
        while (entry.Next()) {
            switch (entry.Field()) {
                case KeyField:
                    Read(entry, plan.Key(), key.Address());
                    isKeyNull = false;
                    break;
                case ValueField: Read(entry, plan.Value(), value.Address()); break;
                default: entry.Skip();
            }
        }
        // Checked only after the loop, as the key and the value may come in either order.
        if (isKeyNull) Input::Fail("An entry of a dictionary has no key");
        const auto& type = plan.Type->As<DictionaryType>();
        // In map form a later entry with the same key replaces the earlier one instead.
        if (!isMap && type.Contains(dictionary, key.Address())) Input::Fail("A dictionary repeats a key");
        type.Set(dictionary, key.Address(), value.Address());
    }

    // The first value of a type gives a new number and a name, such as 1 and "Price", and later
    // ones give just the known number 1. Either must come before the payload, which cannot be read
    // without its type.
    void ReadAny(Input message, AnyRecord& held) {
        std::optional<std::uint64_t> newNumber;
        std::optional<std::string_view> name;
        while (message.Next()) {
            switch (message.Field()) {
                case NewTypeField: newNumber = message.Varint(); break;
                case TypeNameField: name = RecordNameIn(message.Block()); break;
                case KnownTypeField: name = KnownType(message.Varint()); break;
                case PayloadField:
                    if (!name) Input::Fail("A value of any type does not name its type");
                    if (!AnyRecord::HasType(*name)) {
                        // A type that this program lacks still takes its number, so that a later
                        // value naming it by number can be resolved.
                        if (newNumber) NumberType(*newNumber, *name);
                        message.Skip();
                        break;
                    }
                    // A record of the same type is merged into. A text gets a fresh place, because
                    // copies of an `AnyRecord` share their value and would change along with it.
                    if (!held || held.Name() != *name || held.Type().Kind == TypeKind::String)
                        held = AnyRecord::OfType(*name);
                    if (newNumber) NumberType(*newNumber, *name);  // Before the value, which may use the number.
                    // The payload is a nested field, so this goes through `Read` and not
                    // `ReadRoot`, which expects an outermost message.
                    Read(message, PlanOfRoot(held.Type()), held.Value());
                    break;
                default: message.Skip();
            }
        }
        // Only the name of such a type survives, as its payload was skipped. A known type without
        // a payload leaves `held` as it was.
        if (name && !AnyRecord::HasType(*name)) held = New<UnknownRecord>({String(*name)});
    }

    std::string_view KnownType(std::uint64_t number) const {
        // Numbers start at 1, so with two names known, 1 and 2 are valid, and 0 and 3 are not.
        if (number == 0 || number > _typeNames.size()) Input::Fail("A type number stands for no type");
        return _typeNames[number - 1];
    }

    void NumberType(std::uint64_t number, std::string_view name) {
        // A new number must be the next one. With two names known, 3 is added, 4 fails in
        // `KnownType`, and 2 passes only if it repeats the name it already has.
        if (number == _typeNames.size() + 1) _typeNames.push_back(name);
        if (KnownType(number) != name) Input::Fail("A type number is given twice");
    }

    // These point into the bytes given to `Merge`, so they are valid only as long as those are.
    std::vector<std::string_view> _typeNames;
};

}  // namespace
}  // namespace data::wire

namespace data {

void ProtobufSerializer::Merge(std::span<const std::uint8_t> bytes, const ValueType& type, void* value) {
    try {
        const wire::Input message({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
        // Each call has its own `Reader`, so type numbers begin again at 1 and threads share
        // nothing but the finished plans.
        wire::Reader().ReadRoot(message, wire::PlanOfRoot(type), value);
    } catch (const protozero::exception&) {
        // Broken varints raise the library's own exception. It is translated so that callers need
        // to handle only one kind of error for malformed bytes.
        throw FormatError("A number is cut off or too long");
    }
}

}  // namespace data
