/*
 * Looks up texts by term and language in tables that are built from the mounted content on first
 * use and kept in one global state. A lookup tries the wanted language and then English. Changing
 * the language also sets the global number marks, and only then tells the listeners. The check of
 * term fields goes by the English table alone.
 */
#include "engine/content/terms.h"

#include <map>
#include <unordered_map>

#include <fmt/core.h>

#include "engine/content/content.h"
#include "engine/content/pack.h"
#include "engine/content/spelling.h"
#include "engine/core/global.h"
#include "engine/text/number_format.h"

namespace engine {
namespace {

using TermTable = std::unordered_map<std::string, std::string>;

struct TermsState {
    TermsState() = default;
    TermsState(const TermsState&) = delete;
    // The number marks live outside this state, so they are put back to their defaults when it
    // goes.
    ~TermsState() { numberMarks = {}; }

    std::string Language{Terms::English};
    Event<> OnLanguageChanged;
    std::map<std::string, TermTable, std::less<>> Tables;
    int MountCount = 0;
};

TermTable ReadTermTable(std::string_view language) {
    TermTable table;
    for (const auto& entry : Content::ReadEntries(language, EntryKind::Terms)) {
        const auto& texts = entry.Data.Items();
        // A last term without a text is skipped. A term that appears again replaces the earlier
        // text, so later entries win.
        for (std::size_t index = 1; index < texts.size(); index += 2) {
            table[texts[index - 1].Text()] = texts[index].Text();
        }
    }
    return table;
}

const TermTable& TermTableOf(std::string_view language) {
    auto& state = Global<TermsState>();
    // A changed mount count empties the tables, so a returned reference must not be kept across a
    // mount. Adding another language leaves it valid, as a map does not move its elements.
    if (std::exchange(state.MountCount, Content::MountCount()) != Content::MountCount()) state.Tables.clear();

    const auto found = state.Tables.find(language);
    if (found != state.Tables.end()) return found->second;
    return state.Tables.emplace(language, ReadTermTable(language)).first->second;
}

}  // namespace

const std::string& Terms::Language() {
    return Global<TermsState>().Language;
}

void Terms::SetLanguage(std::string language) {
    if (language == Language()) return;

    Global<TermsState>().Language = std::move(language);
    // Needs the new language in place, since `Get` reads it. A text that is not exactly two bytes
    // long, or is missing, gives the default marks.
    const auto marks = Get("number_marks");
    numberMarks = marks.size() == 2 ? NumberMarks{marks[0], marks[1]} : NumberMarks{};
    OnLanguageChanged().Raise();
}

Event<>& Terms::OnLanguageChanged() {
    return Global<TermsState>().OnLanguageChanged;
}

std::string Terms::Get(std::string_view term) {
    return Get(term, Language());
}

std::string Terms::Get(std::string_view term, std::string_view language) {
    for (const auto candidate : {language, English}) {
        const auto& table = TermTableOf(candidate);
        // A term whose text is empty still counts as found and does not fall back to English.
        if (const auto found = table.find(std::string(term)); found != table.end()) return found->second;
    }
    return {};
}

bool Terms::Has(std::string_view term) {
    return TermTableOf(English).contains(std::string(term));
}

void ReadContent(const Node& node, TermKey& term) {
    term.Key = node.IsNull() ? "" : node.Text();
    if (!Content::AreChecksOn() || !term || Terms::Has(term.Key)) return;

    std::vector<std::string_view> known;
    for (const auto& entry : TermTableOf(Terms::English)) known.push_back(entry.first);
    node.Fail(fmt::format("unknown term '{}'{}", term.Key, SpellingHint(term.Key, known)));
}

}  // namespace engine
