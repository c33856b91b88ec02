#include "tests/support/game/sample_design.h"

#include <map>

#include "pipeline/core/build.h"

namespace test {
namespace {

std::map<std::string, engine::Bytes> CompileSampleDesign() {
    pipeline::Library library;
    std::map<std::string, engine::Bytes> files;
    for (auto& entry : pipeline::Compile(pipeline::SourceTree("content/design"), library)) {
        if (entry.Kind == engine::EntryKind::Raw) files[entry.Key] = std::move(entry.Payload);
    }
    return files;
}

}  // namespace

const engine::Bytes& SampleDesignFile(const std::string& name) {
    static const auto files = CompileSampleDesign();
    return files.at(name);
}

}  // namespace test
