#pragma once

#include <map>
#include <span>
#include <string>
#include <vector>

#include "pipeline/design/design_files.h"

namespace pipeline {

/// The values of the design under "Record.Member". A dictionary's keys are under "Record.Member/key" and its values
/// under "Record.Member/value", a reward's item is under "Reward.Type", and whole records are under their name.
class DesignValues {
public:
    explicit DesignValues(const std::vector<DesignSection>& sections);

    const std::vector<Node>& operator[](const std::string& member) { return _values[member]; }

private:
    void Collect(const std::string& member, const ValueType& type, const Node& value);
    void CollectRecord(const ClassInfo& record, const Node& value);

    std::map<std::string, std::vector<Node>> _values;
};

/// Of a list that may be missing.
std::span<const Node> ItemsOf(const Node& record, std::string_view list);

}  // namespace pipeline
