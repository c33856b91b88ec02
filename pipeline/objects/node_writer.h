#pragma once

#include <initializer_list>
#include <string>
#include <utility>

#include "engine/core/node.h"
#include "engine/math/vector.h"
#include "pipeline/layer.h"

namespace pipeline {

/// Makes nodes for a compiler that writes objects. Faults in them are reported at one place of its source.
class NodeWriter {
public:
    explicit NodeWriter(Node::Place place) : _place(std::move(place)) {}

    Node Text(std::string text) const { return Node::Scalar(std::move(text), _place); }
    /// With as many digits as it takes to read the same value back.
    Node Number(float number) const;
    Node Numbers(Vector2 vector) const { return List({Number(vector.x), Number(vector.y)}); }
    Node Numbers(Vector3 vector) const { return List({Number(vector.x), Number(vector.y), Number(vector.z)}); }
    Node List(std::initializer_list<Node> items = {}) const;
    Node Map(std::initializer_list<std::pair<const char*, Node>> members = {}) const;

private:
    Node::Place _place;
};

}  // namespace pipeline
