#include <gmock/gmock.h>

#include "data/records/account/version.h"
#include "data/records/roots/car_config.h"
#include "data/wire/protobuf_serializer.h"
#include "pipeline/core/build.h"
#include "pipeline/core/table_expander.h"
#include "pipeline/core/yaml.h"

namespace pipeline {
namespace {

constexpr const char* Definitions = R"(
cars: [{id: 101, tier: 1}, {id: 102, tier: 2, own: {Gold: 9}}]
cash(n): {Kind: Cash, Amount: {Min: $n, Max: $n}}
endless: [$endless]
peeks: $level
)";

std::string Expanded(const std::string& source) {
    const Node definitions = ParseYaml(Definitions, "let.yaml");
    TableExpander expander;
    for (const Node& definition : definitions.Members()) expander.Define(definition);
    return FlowText(expander.Expand(ParseYaml(source, "table.yaml")));
}

auto FailsWith(const std::string& text) {
    return testing::ThrowsMessage<ContentError>(testing::HasSubstr(text));
}

TEST(DesignNotation, WritesOutFormulasLoopsAndDefaults) {
    const std::pair<const char*, const char*> cases[] = {
        {"[$(2 + 3 * 2 ^ 3), $(10 - 2 - 3), $(-(1 + 2) / 2), $(0.1 + 0.2), $(5 * (1 <= 2))]", "[26, 5, -1.5, 0.3, 5]"},
        {"[01.02, Part_$(1 + 1)_$('a')]", "[01.02, Part_2_a]"},
        {"[{for: {a: 1..2, b: 1..$(a)}, item: $(a)$(b)}, last]", "[11, 21, 22, last]"},
        {"{for: {car: $cars}, if: $(car.tier == 2), $car.id: $car.tier}", "{102: 2}"},
        {"{like: $cash(2 * 5), Amount: {Max: 20}}", "{Kind: Cash, Amount: {Min: 10, Max: 20}}"},
        {"[{for: {car: $cars}, like: '$car.own?', Id: $car.id}]", "[{Id: 101}, {Gold: 9, Id: 102}]"},
    };
    for (const auto& [source, plain] : cases) EXPECT_EQ(Expanded(source), FlowText(ParseYaml(plain, ""))) << source;
}

TEST(DesignNotation, NamesEachFault) {
    const std::pair<const char*, const char*> cases[] = {
        {"\n\n[$carz]", "table.yaml:3"},
        {"[{for: {car: $cars}, Id: $car.speed}]", "no member 'speed'"},
        {"[$cash]", "takes an argument"},
        {"[$endless]", "defined by itself"},
        {"[{for: {level: 1..2}, item: $peeks}]", "unknown name 'level'"},
        {"[$(1 / 0)]", "no number"},
        {"[$(1 2)]", "unexpected '2'"},
        {"[$(1 + (2)]", "not closed"},
        {"{for: {n: 1..2}, Same: $n}", "'Same' twice"},
    };
    for (const auto& [source, message] : cases) EXPECT_THAT([&] { Expanded(source); }, FailsWith(message)) << source;
}

TEST(DesignCompiler, RefusesWhatWouldSilentlyChangeTheDesign) {
    const std::pair<const char*, const char*> cases[] = {
        {"shared: {Others: {MaxEnergy: 20}}", "already given at a.design.yaml:1"},
        {"shared: {Others: {MaxEnergi: 20}}", "no such field"},
        {"shared: {Others: {EnergyRecoverTime: $(7 / 2)}}", "b.design.yaml:1"},
        {"sharde: {}", "sharde"},
    };
    for (const auto& [second, message] : cases) {
        const SourceTree sources({{"a.design.yaml", "shared: {Others: {MaxEnergy: 30}}"}, {"b.design.yaml", second}});
        Library library;
        EXPECT_THAT([&] { Compile(sources, library); }, FailsWith(message)) << second;
    }
}

TEST(DesignCompiler, GivesEachDesignAVersionOfItsOwn) {
    const auto versionOf = [](std::string_view energy) {
        const SourceTree sources(
            {{"a.design.yaml",
              fmt::format("shared:\n  VersionConfig: {{dataVersion: $version}}\n  Others:\n    MaxEnergy: {}",
                          energy)}});
        Library library;
        for (const auto& file : Compile(sources, library)) {
            if (file.Key == "shared_data.bytes")
                return data::ProtobufSerializer::Deserialize<Shared<data::CarConfig>>(file.Payload)
                    ->VersionConfig->dataVersion.Str();
        }
        return std::string();
    };
    const auto version = versionOf("30");
    EXPECT_NE(version, "");
    EXPECT_EQ(versionOf("$(15 * 2)  # In other words."), version);
    EXPECT_NE(versionOf("31"), version);
}

}  // namespace
}  // namespace pipeline
