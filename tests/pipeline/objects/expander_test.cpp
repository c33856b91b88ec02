#include <gmock/gmock.h>

#include "pipeline/core/build.h"
#include "pipeline/core/yaml.h"
#include "pipeline/objects/shorthand.h"

namespace pipeline {
namespace {

const ShorthandRegistration sampleShorthand({"sign", [](const Node& value, ObjectDraft& draft) {
                                                 Node& sign = draft.Component("Sign", value);
                                                 sign.Set("words", value);
                                                 if (!sign.Find("size")) sign.Set("size", Node::Scalar("1", {}));
                                             }});

const ObjectHookRegistration sampleHook([](Node& object, const Node* parent) {
    if (parent && parent->Find("Contagious")) object.Set("Contagious", Node());
});

/// Compiles the templates and gives T's expanded form; "none" when it is not emitted.
std::string Expanded(const std::string& templates) {
    Library library;
    const SourceTree sources(std::map<std::string, std::string>{
        {"a.templates.yaml", templates},
        {"a.theme.yaml",
         "$gap: 16\n$pair: [$gap, 0]\nbig: {C: {size: 9, tint: a}}\nloud: {style: big, C: {tint: b}}"}});
    for (const auto& entry : Compile(sources, library)) {
        if (entry.Key == "T") return FlowText(entry.Data);
    }
    return "none";
}

TEST(ExpanderTest, ExpandsTheSourceForm) {
    const std::pair<std::string, std::string> cases[] = {
        // Overrides merge maps in depth, replace lists, and know a field by either spelling.
        {"B: {C: {m: {a: 1, b: 2}, l: [1, 2], _f: 1}, D: }\nT: {use: B, C: {m: {b: 3}, l: [4], f: 2}, D: }",
         "{C: {m: {a: 1, b: 3}, l: [4], f: 2}, D: {}, name: T}"},
        // The template, then the styles, then the object's own keys.
        {"B: {C: {size: 1, x: 1}}\nT: {C: {size: $gap, at: $pair}, style: [loud], use: B}",
         "{C: {size: 16, x: 1, tint: b, at: [16, 0]}, name: T}"},
        // Parameters: defaults, one left empty, inside text, and through a derived template.
        {"B: {params: {a: 1, b: 2, c: , gap: 4}, C: {a: $a, b: 'x${b}$$', c: $c, gap: $gap}}\n"
         "D: {use: B, a: 5, b: 6}\nT: {use: D, b: 7}",
         "{C: {a: 5, b: x7$, gap: 4}, name: T}"},
        {"B: {params: {body: }, children: [{name: H}, $body]}\nT: {use: B, body: [{name: X}, {name: Y}]}",
         "{children: [{name: H}, {name: X}, {name: Y}], name: T}"},
        // Objects in an argument keep their own repeats and conditions.
        {"B: {params: {body: }, children: $body}\n"
         "T: {params: {no: }, use: B, body: [{repeat: [a, b], name: $item}, {if: $no}, {if: '${no}'}]}",
         "{children: [{name: a}, {name: b}], name: T}"},
        {"B: {params: {a: required}}\nT: {use: B}", "none"},
        {"B: {params: {a: required}, tag: $a}\nT: {use: B, a: 1}", "{tag: 1, name: T}"},
        {"T: {abstract: true}", "none"},
        // Inner objects.
        {"B: {C: , children: [{name: P, children: [{name: Q}, {name: R}]}]}\n"
         "T: {use: B, remove: [C, R], set: {Q: {tag: q}, P: {children: [{name: O, before: Q}]}}}",
         "{children: [{name: P, children: [{name: O}, {name: Q, tag: q}]}], name: T}"},
        {"T: {children: [{repeat: 2, name: 'N${number}', tag: $index}]}",
         "{children: [{name: N1, tag: 0}, {name: N2, tag: 1}], name: T}"},
        {"T: {children: [{repeat: [{id: a, on: false}, {id: b, on: true}], if: $on, name: $id}]}",
         "{children: [{name: b}], name: T}"},
        // A shorthand sees what the template gave, and a hook sees the finished parent.
        {"B: {sign: a, Sign: {size: 5}}\nT: {use: B, sign: b}", "{Sign: {words: b, size: 5}, name: T}"},
        {"Ui/B: {}\nT: {Contagious: , children: [{use: Ui/B}]}",
         "{Contagious: {}, children: [{name: B, Contagious: ~}], name: T}"},
    };
    for (const auto& [templates, expected] : cases) EXPECT_EQ(Expanded(templates), expected) << templates;
}

}  // namespace
}  // namespace pipeline
