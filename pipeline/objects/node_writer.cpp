/*
 * Builds number, list and map nodes that carry the writer's one place; a number is stored as text,
 * and a list or map made from nothing is empty.
 */
#include "pipeline/objects/node_writer.h"

#include <fmt/core.h>

namespace pipeline {

Node NodeWriter::Number(float number) const {
    return Text(fmt::format("{}", number));
}

Node NodeWriter::List(std::initializer_list<Node> items) const {
    Node list(Node::Kind::List, _place);
    for (const Node& item : items) list.Append(item);
    return list;
}

Node NodeWriter::Map(std::initializer_list<std::pair<const char*, Node>> members) const {
    Node map(Node::Kind::Map, _place);
    for (const auto& [key, value] : members) map.Set(key, value);
    return map;
}

}  // namespace pipeline
