// Includes are put in when a shader is loaded, so that one from a bundle or a gallery can use the game's.

#include <set>
#include <sstream>

#include <fmt/core.h>

#include "engine/content/content.h"
#include "engine/content/content_loader.h"
#include "engine/render/shader.h"

namespace engine {
namespace {

// Counts distinct names for one shader, at any depth: the 64th include still goes in, and the 65th
// throws.
constexpr std::size_t MostShaderIncludes = 64;

/// Each file goes in once, where it is first named.
std::string WithIncludes(const Bytes& file, std::set<std::string>& included) {
    constexpr std::string_view directive = "#include \"";
    std::istringstream lines(std::string(file.begin(), file.end()));
    std::string text;
    int number = 1;
    for (std::string line; std::getline(lines, line); ++number) {
        if (!line.starts_with(directive)) {
            text += line + '\n';
            continue;
        }
        // The name runs up to the last quote on the line. In `#include "lib"` the directive takes
        // 10 characters and the last quote is at 13, so 3 characters are taken.
        const std::string name = line.substr(directive.size(), line.rfind('"') - directive.size());
        // The name goes into the set before its file is read, so files that include each other
        // come to an end instead of recursing for ever.
        if (included.insert(name).second) {
            const auto entries = Content::ReadEntries(name, EntryKind::ShaderInclude);
            if (entries.empty()) throw FormatError(fmt::format("there is no include '{}'", name));
            if (included.size() > MostShaderIncludes) throw FormatError("there are too many includes");
            text += "#line 1\n" + WithIncludes(entries.back().Payload, included);
        }
        text += fmt::format("#line {}\n", number + 1);
    }
    return text;
}

LoadedContent LoadShader(ContentEntry& entry, std::string_view /*part*/) {
    const auto shader = Asset::Create<Shader>();
    // The shader exists at once, but its text is only set when the returned function runs. That
    // function holds `entry` by reference, so the entry must outlive it.
    return {shader, [shader, &entry] {
                try {
                    std::set<std::string> included;
                    shader->SetSource(WithIncludes(entry.Payload, included));
                } catch (const FormatError& error) {
                    throw ContentError(fmt::format("{}.shader: {}", entry.Key, error.what()));
                }
            }};
}

const LoaderRegistration shaderLoader({EntryKind::Shader, &Shader::DescribedClass, LoadShader});

}  // namespace
}  // namespace engine
