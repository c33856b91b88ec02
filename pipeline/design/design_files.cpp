/*
 * Joins all design files into four sections, each with its content key and the type of its record.
 * It works in two passes: the first collects the definitions of every file, the second expands
 * each file's part of a section and merges it into what earlier files gave.
 */
#include "pipeline/design/design_files.h"

#include "data/records/account/meta_file.h"
#include "data/records/race/battle_config.h"
#include "data/records/roots/car_config.h"
#include "data/records/roots/scheduler_config.h"
#include "engine/core/type_of.h"
#include "pipeline/core/table_expander.h"
#include "pipeline/objects/node_edits.h"

namespace pipeline {
namespace {

/// Files add to one another's maps, but only one of them may give a value.
void AddSection(Node& whole, const Node& section) {
    // {a: {x: 1}} and {a: {y: 2}} become {a: {x: 1, y: 2}}. If both give `x`, or `a` is a list in
    // either, the later file fails and names the earlier place.
    for (const Node& member : section.Members()) {
        Node* const earlier = whole.Find(member.Key());
        if (!earlier) {
            whole.Set(member.Key(), member);
        } else if (earlier->IsMap() && member.IsMap()) {
            AddSection(*earlier, member);
        } else {
            member.Fail("is already given at " + PlaceText(*earlier));
        }
    }
}

}  // namespace

std::vector<DesignSection> WriteOutDesign(const std::vector<SourceFile>& files, const std::string& version) {
    // Declared before the expander, which keeps using the definition inside it and so must be
    // destroyed first.
    Node given(Node::Kind::Map, files.front().Document.Where());
    given.Set("version", Node::Scalar(version, given.Where()));
    TableExpander expander;
    expander.Define(given.Members().front());
    for (const auto& file : files) {
        ExpectKeys(file.Document, {"let", "shared", "battle", "meta", "scheduler"});
        if (const Node* const definitions = file.Document.Find("let")) {
            // Done for all files before anything is expanded, so a section may use a definition
            // from a later file.
            for (const Node& definition : definitions->Members()) expander.Define(definition);
        }
    }

    // A section that no file gives stays this empty map and is still returned.
    const Node empty(Node::Kind::Map, files.front().Document.Where());
    std::vector<DesignSection> sections{
        {"shared", "shared_data.bytes", TypeOf<Shared<data::CarConfig>>(), empty},
        {"battle", "battle_data.bytes", TypeOf<Shared<data::BattleConfig>>(), empty},
        {"meta", "meta_collection.bytes", TypeOf<Shared<data::MetaFileCollection>>(), empty},
        {"scheduler", "scheduler_data.bytes", TypeOf<Shared<data::SchedulerConfig>>(), empty}};
    for (auto& section : sections) {
        for (const auto& file : files) {
            if (const Node* const part = file.Document.Find(section.Name))
                AddSection(section.Written, expander.Expand(*part));
        }
    }
    return sections;
}

}  // namespace pipeline
