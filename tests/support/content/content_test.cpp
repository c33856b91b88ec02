/*
 * Mounts the built content and compiles a test's YAML within the test process. AddContent and
 * LoadObjects share one library, read from the built folder that was mounted last.
 * MountBuiltContent therefore has to come before either of them.
 */
#include "tests/support/content/content_test.h"

#include <optional>

#include "engine/core/global.h"
#include "engine/platform/platform.h"
#include "pipeline/core/build.h"
#include "pipeline/core/yaml.h"
#include "pipeline/objects/expander.h"
#include "tests/support/built_bundles.h"

namespace test {
namespace {

struct TestSources {
    std::filesystem::path LastBuilt;
    std::optional<pipeline::Library> Library;  ///< Read on first use.
    int SceneCount = 0;
};

pipeline::Library& TestLibrary() {
    auto& sources = engine::Global<TestSources>();
    if (!sources.Library) {
        // With nothing built, tests start from an empty library.
        sources.Library = sources.LastBuilt.empty() ? pipeline::Library() : pipeline::LibraryOf(sources.LastBuilt);
    }
    return *sources.Library;
}

void MountEntries(const std::vector<engine::ContentEntry>& entries) {
    engine::Content::Mount(engine::Pack(engine::Pack::Encode(entries)));
}

}  // namespace

void ContentTest::MountBuiltContent() {
    // The order counts: when both folders exist, "test_content" is the one left in LastBuilt, and
    // the library is read from it alone.
    for (const char* const name : {"content", "test_content"}) {
        const auto folder = engine::Platform::ReadOnlyFolder() / name;
        if (!std::filesystem::exists(folder / engine::Pack::ListFileName)) continue;

        engine::Content::Mount(folder);
        engine::Global<TestSources>().LastBuilt = folder;
    }
    MountBuiltBundles();
    engine::Content::SetChecksOn(true);
}

void ContentTest::AddContent(std::map<std::string, std::string> files) {
    MountEntries(pipeline::Compile(pipeline::SourceTree(std::move(files)), TestLibrary()));
}

engine::Weak<engine::SceneObject> ContentTest::LoadObjects(const std::string& yaml) {
    // The running number gives each call its own key, "Test1" and then "Test2", so several scenes
    // can be loaded side by side.
    const std::string key = "Test" + std::to_string(++engine::Global<TestSources>().SceneCount);
    const auto roots = pipeline::Expander(TestLibrary()).ExpandScene(pipeline::ParseYaml(yaml, "test.yaml"));
    // Once mounted as an entry, the expanded YAML is built by its key, as ShowScene does with
    // built scenes.
    MountEntries({{.Key = key, .Kind = engine::EntryKind::Scene, .Data = roots}});

    const auto objects = engine::Scenes::Build(key);
    engine::Scenes::Activate(key, engine::LoadMode::Additive, objects);
    return objects.at(0);
}

}  // namespace test
