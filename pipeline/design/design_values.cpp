/*
 * Walks the sections of the design along their described types and files each value it meets in
 * one map, so that a check can ask for every value of a member without knowing where it is nested.
 * Collect chooses by the kind of type and hands records to CollectRecord, which calls Collect
 * again for each known member.
 */
#include "pipeline/design/design_values.h"

#include <fmt/core.h>

#include "data/records/values/reward_item.h"
#include "engine/content/load_value.h"
#include "engine/core/type_of.h"

namespace pipeline {

DesignValues::DesignValues(const std::vector<DesignSection>& sections) {
    // The empty name goes unused for a section that is a record, because CollectRecord builds
    // names of its own.
    for (const auto& section : sections) Collect("", section.Record, section.Written);
}

void DesignValues::Collect(const std::string& member, const ValueType& type, const Node& value) {
    if (value.IsNull()) return;
    switch (type.Kind) {
        case TypeKind::Shared: return CollectRecord(type.As<SharedType>().Class(), value);
        case TypeKind::Struct: return CollectRecord(type.As<StructType>().Class(), value);
        case TypeKind::List:
            for (const Node& item : OneOrMany(value)) Collect(member, type.As<ListType>().Element(), item);
            return;
        case TypeKind::Dictionary:
            for (const Node& entry : value.Members()) {
                // Dictionaries nest: for one inside another, the inner keys end up under
                // "Record.Member/value/key".
                _values[member + "/key"].push_back(Node::Scalar(entry.Key(), entry.Where()));
                Collect(member + "/value", type.As<DictionaryType>().Value(), entry);
            }
            return;
        default:
            if (value.IsScalar()) _values[member].push_back(value);
    }
}

void DesignValues::CollectRecord(const ClassInfo& record, const Node& value) {
    if (!value.IsMap()) return;  // A short record, such as a vector.
    _values[std::string(record.Name())].push_back(value);
    for (const Node& member : value.Members()) {
        // Members that the class doesn't have are passed over without a fault.
        if (const FieldInfo* const field = record.FindField(member.Key()))
            Collect(fmt::format("{}.{}", record.Name(), field->Name), *field->Type, member);
    }
    // Compares addresses, so only RewardItem itself counts. A RewardType of Car with ItemId 7
    // files 7 under "Reward.Car".
    if (&record != &data::RewardItem::DescribedClass()) return;
    const Node* const type = value.Find("RewardType");
    const Node* const item = value.Find("ItemId");
    if (type && item) _values["Reward." + type->Text()].push_back(*item);
}

std::span<const Node> ItemsOf(const Node& record, std::string_view list) {
    // The span doesn't own its nodes, so the record must outlive it.
    const Node* const items = record.Find(list);
    return items ? OneOrMany(*items) : std::span<const Node>();
}

}  // namespace pipeline
