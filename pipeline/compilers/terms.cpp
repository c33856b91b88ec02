/*
 * Merges the term files into one entry for each language. Together brings them all into a single
 * job, where CompileTerms first groups the texts by language and then emits each group sorted by
 * term. The groups hold views and pointers into the job's documents, which must stay in place
 * until the lists are built.
 */
#include "engine/content/terms.h"

#include <map>

#include <fmt/core.h>

#include "pipeline/core/compiler.h"
#include "pipeline/objects/node_edits.h"

namespace pipeline {
namespace {

using TermTexts = std::map<std::string_view, const Node*>;

void CompileTerms(Job& job) {
    std::map<std::string, TermTexts> languages;
    for (const auto& file : job.Files()) {
        const Node* const language = file.Document.Find("language");
        TermTexts& texts = languages[language ? language->Text() : std::string(Terms::English)];
        for (const Node& text : file.Document.Members()) {
            // Skips the member that named the language, by address.
            if (&text == language) continue;

            // Two screens may both bring a term that they share, as long as they agree on it.
            const Node& first = *texts.try_emplace(text.Key(), &text).first->second;
            if (text.Text() != first.Text()) text.Fail(fmt::format("has another text at {}", PlaceText(first)));
        }
    }

    // Each list is flat and alternates term and text, so two terms give four items.
    for (const auto& [language, texts] : languages) {
        Node list;
        for (const auto& [term, text] : texts) {
            list.Append(Node::Scalar(std::string(term), {}));
            list.Append(Node::Scalar(text->Text(), text->Where()));
        }
        job.Emit({.Key = language, .Kind = EntryKind::Terms, .Data = std::move(list)});
    }
}

const CompilerRegistration termCompiler(
    {.Suffix = ".terms.yaml", .Compile = CompileTerms, .Together = true, .KeepsDollars = true});

}  // namespace
}  // namespace pipeline
