#pragma once

#include <cstddef>
#include <cstdint>
#include <string_view>
#include <vector>

#include "data/layer.h"
#include "engine/core/class_info.h"

// What the reader and the writer need to know of a type, worked out once from its description.

namespace data::wire {

/// In an entry of a dictionary. A root that is no record is field 1 too.
inline constexpr int KeyField = 1;
inline constexpr int ValueField = 2;
inline constexpr int RootField = 1;
/// Holds the members that a derived record adds to its base.
inline constexpr int SubclassField = 100;

/// The fields that wrap an `AnyRecord`. A type is named where it first occurs, and known by its number after that.
enum AnyField { KnownTypeField = 3, NewTypeField = 4, TypeNameField = 8, PayloadField = 10 };
inline constexpr std::string_view TypeNamePrefix = "GameConfig.ApiData.";
inline constexpr std::string_view TypeNameSuffix = ", GameConfig";

enum class Shape : std::uint8_t {
    Bool,
    Int32,
    Int64,
    NarrowInt,  ///< An integer or enum of 8 or 16 bits.
    Float,
    Double,
    Text,
    String,
    Bytes,
    DateTime,
    TimeSpan,
    Struct,
    Record,
    Any,
    List,
    Map,    ///< A dictionary whose entries leave out defaults, and replace an earlier one with their key.
    Pairs,  ///< A dictionary whose entries are complete, and may not repeat a key.
    Unsupported,
};

struct RecordPlan;

struct ValuePlan {
    const ValuePlan& Element() const { return Parts[0]; }
    const ValuePlan& Key() const { return Parts[0]; }
    const ValuePlan& Value() const { return Parts[1]; }

    Shape Form = Shape::Unsupported;
    const ValueType* Type = nullptr;
    const RecordPlan* Record = nullptr;  ///< Of a struct or a record.
    std::vector<ValuePlan> Parts;        ///< Of a collection.
};

struct FieldPlan {
    int Number = 0;
    std::size_t Offset = 0;
    ValuePlan Value;
    bool SkipsNulls = false;  ///< Of a list.
};

/// The fields of one message.
class MessagePlan {
public:
    /// Throws `InvalidOperationError` when the number is taken.
    void Add(FieldPlan field);

    /// In ascending order.
    const std::vector<FieldPlan>& Fields() const { return _fields; }
    const FieldPlan* Find(std::uint32_t number) const {
        return number < _indexByNumber.size() && _indexByNumber[number] >= 0 ? &_fields[_indexByNumber[number]]
                                                                             : nullptr;
    }

private:
    std::vector<FieldPlan> _fields;
    std::vector<int> _indexByNumber;
};

struct RecordPlan {
    const ClassInfo* Class = nullptr;
    MessagePlan Message;                   ///< For a derived record, the members of its base.
    MessagePlan SubclassMessage;           ///< A derived record's own members.
    const RecordPlan* Subclass = nullptr;  ///< The class that `SubclassField` stands for; a derived record's is itself.
};

const RecordPlan& PlanOf(const ClassInfo& info);
ValuePlan PlanOfRoot(const ValueType& type);

[[noreturn]] void ThrowUnsupported(const ValueType& type);

}  // namespace data::wire
