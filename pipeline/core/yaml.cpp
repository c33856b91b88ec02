/*
 * Turns the events of the YAML parser into a tree of nodes that know their file and line, and
 * writes such trees back as text. Containers that are still open wait on a stack. Each finished
 * node, be it a scalar, an alias or a closed container, goes through `Add`, which puts it into the
 * innermost open container or makes it the root. Errors of the YAML library are turned into
 * failures of a node, so they carry a place too.
 */
#include "pipeline/core/yaml.h"

#include <map>
#include <optional>
#include <sstream>
#include <vector>

#include <fmt/format.h>
#include <yaml-cpp/eventhandler.h>
#include <yaml-cpp/exceptions.h>
#include <yaml-cpp/parser.h>

namespace pipeline {
namespace {

class YamlTreeBuilder : public YAML::EventHandler {
public:
    explicit YamlTreeBuilder(std::string file) : _file(std::make_shared<std::string>(std::move(file))) {}

    Node::Place PlaceOf(const YAML::Mark& mark) const { return {_file, mark.line + 1}; }

    Node Root;

private:
    struct OpenNode {
        Node Value;
        YAML::anchor_t Anchor;
        // A key that was read and still waits for its value. It is empty between two pairs, and in
        // lists.
        std::optional<Node> Key;
    };

    /// A value is placed on its key's line, which is where a reader looks for it.
    Node::Place ValuePlace(const YAML::Mark& mark) const {
        return !_open.empty() && _open.back().Key ? _open.back().Key->Where() : PlaceOf(mark);
    }

    void OnDocumentStart(const YAML::Mark&) override {}
    void OnDocumentEnd() override {}
    void OnNull(const YAML::Mark& mark, YAML::anchor_t anchor) override {
        Add(Node(Node::Kind::Null, ValuePlace(mark)), anchor);
    }
    void OnAlias(const YAML::Mark& mark, YAML::anchor_t anchor) override {
        // An anchor is recorded when its node is complete, so an alias inside that very node finds
        // nothing here.
        if (!_anchors.contains(anchor)) throw YAML::ParserException(mark, "an anchor cannot hold itself");
        Add(_anchors.at(anchor), YAML::NullAnchor);
    }
    void OnScalar(const YAML::Mark& mark, const std::string&, YAML::anchor_t anchor, const std::string& text) override {
        Add(Node::Scalar(text, ValuePlace(mark)), anchor);
    }
    void OnSequenceStart(const YAML::Mark& mark, const std::string&, YAML::anchor_t anchor,
                         YAML::EmitterStyle::value) override {
        _open.push_back({Node(Node::Kind::List, ValuePlace(mark)), anchor});
    }
    void OnMapStart(const YAML::Mark& mark, const std::string&, YAML::anchor_t anchor,
                    YAML::EmitterStyle::value) override {
        _open.push_back({Node(Node::Kind::Map, ValuePlace(mark)), anchor});
    }
    void OnSequenceEnd() override { Close(); }
    void OnMapEnd() override { Close(); }

    void Close() {
        // Taken off the stack before `Add`, which would otherwise take the container for its own
        // parent.
        OpenNode closed = std::move(_open.back());
        _open.pop_back();
        Add(std::move(closed.Value), closed.Anchor);
    }

    void Add(Node node, YAML::anchor_t anchor) {
        // Has to come before the moves below, which empty the node.
        if (anchor != YAML::NullAnchor) _anchors[anchor] = node;
        if (_open.empty()) {
            Root = std::move(node);
            return;
        }

        OpenNode& parent = _open.back();
        if (parent.Value.IsList()) {
            parent.Value.Append(std::move(node));
        } else if (parent.Key) {
            parent.Value.Set(parent.Key->Text(), std::move(node));
            parent.Key.reset();
        } else {
            // In a map, nodes come by turns as key and value. No key is waiting here, so this node
            // is one, and it must be new to the map.
            if (parent.Value.Find(node.Text())) node.Fail(fmt::format("'{}' is written twice", node.Text()));
            parent.Key = std::move(node);
        }
    }

    std::shared_ptr<const std::string> _file;
    std::vector<OpenNode> _open;
    std::map<YAML::anchor_t, Node> _anchors;
};

std::string NodeText(const Node& node, const std::string& lineBreak) {
    if (node.IsNull()) return "~";
    if (node.IsScalar()) return node.Text();

    std::vector<std::string> parts;
    if (node.IsMap()) {
        for (const Node& member : node.Members()) parts.push_back(member.Key() + ": " + NodeText(member, lineBreak));
        return fmt::format("{{{}}}", fmt::join(parts, ", "));
    }
    for (const Node& item : node.Items()) {
        // With the break "\n  " each map in a list starts a new line, and lists further in indent
        // by two more spaces. An empty break stays empty at every depth, which keeps the whole
        // text on one line.
        parts.push_back((item.IsMap() ? lineBreak : "") + NodeText(item, lineBreak.empty() ? "" : lineBreak + "  "));
    }
    return fmt::format("[{}]", fmt::join(parts, ", "));
}

}  // namespace

Node ParseYaml(std::string_view text, std::string file) {
    YamlTreeBuilder builder(std::move(file));
    std::istringstream stream{std::string(text)};
    try {
        YAML::Parser parser(stream);
        parser.HandleNextDocument(builder);
        // True if another document follows. Its nodes have replaced `Root` by then, so the fault
        // points into the second document.
        if (parser.HandleNextDocument(builder)) builder.Root.Fail("a file holds only one document");
    } catch (const YAML::Exception& error) {
        Node(Node::Kind::Null, builder.PlaceOf(error.mark)).Fail(error.msg);
    }
    return std::move(builder.Root);
}

std::string FlowText(const Node& node) {
    return NodeText(node, "");
}

std::string OutlineText(const Node& node) {
    return NodeText(node, "\n  ");
}

}  // namespace pipeline
