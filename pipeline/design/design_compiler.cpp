// Compiles the design files, all together, into the three configuration files that the game starts from,
// and the one that only the server has.

#include "data/records/account/meta_file.h"
#include "data/records/race/battle_config.h"
#include "data/records/roots/car_config.h"
#include "data/records/roots/scheduler_config.h"
#include "data/wire/protobuf_serializer.h"
#include "engine/content/load_value.h"
#include "pipeline/core/compiler.h"
#include "pipeline/core/table_expander.h"
#include "pipeline/objects/node_edits.h"

namespace pipeline {
namespace {

/// Files add to one another's maps, but only one of them may give a value.
void AddSection(Node& whole, const Node& section) {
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

template <class Root>
void EmitFile(Job& job, TableExpander& expander, std::string_view sectionName, std::string fileName) {
    Node whole(Node::Kind::Map, job.Files().front().Document.Where());
    for (const auto& file : job.Files()) {
        if (const Node* const section = file.Document.Find(sectionName)) AddSection(whole, expander.Expand(*section));
    }

    Shared<Root> root;
    LoadValue(whole, TypeOf<Shared<Root>>(), &root);
    job.Emit(
        {.Key = std::move(fileName), .Kind = EntryKind::Raw, .Payload = data::ProtobufSerializer::Serialize(root)});
}

void CompileDesign(Job& job) {
    TableExpander expander;
    for (const auto& file : job.Files()) {
        ExpectKeys(file.Document, {"let", "shared", "battle", "meta", "scheduler"});
        if (const Node* const definitions = file.Document.Find("let")) {
            for (const Node& definition : definitions->Members()) expander.Define(definition);
        }
    }

    EmitFile<data::CarConfig>(job, expander, "shared", "shared_data.bytes");
    EmitFile<data::BattleConfig>(job, expander, "battle", "battle_data.bytes");
    EmitFile<data::MetaFileCollection>(job, expander, "meta", "meta_collection.bytes");
    EmitFile<data::SchedulerConfig>(job, expander, "scheduler", "scheduler_data.bytes");
}

const CompilerRegistration designCompiler(
    {.Suffix = ".design.yaml", .Compile = CompileDesign, .Together = true, .KeepsDollars = true});

}  // namespace
}  // namespace pipeline
