/*
 * Looks up localised terms and formats numbers for display, with a fallback text where a lookup or
 * a pattern fails. Term lookups go through `TextOr`, except for `GetMissionContent`, which has its
 * own catch so that it can log the key. The `ui_` functions add nothing but a change of case to a
 * looked-up text.
 */
#include "common/text/ui_text_content.h"

#include "common/text/text_extensions.h"
#include "engine/content/terms.h"
#include "engine/text/parse.h"
#include "engine/text/strings.h"

namespace common::UITextContent {
namespace {

constexpr std::string_view VersionTerm = "ui_loading_version";

// The fallback is used only when the lookup throws; an empty text that was found comes back empty.
std::string TextOr(std::string_view term, std::string_view language, std::string_view onFailure) {
    try {
        return Terms::Get(term, language);
    } catch (const std::exception&) {
        return std::string(onFailure);
    }
}

std::string CapitalisedTerm(std::string_view term) {
    return TorvicExtensions::ToUpperAllFirst(GetI2(term));
}

}  // namespace

std::string GetI2(std::string_view term) {
    return TextOr(term, Terms::Language(), term);
}

std::string GetI2InEnglish(std::string_view term, bool returnOriginalIfNull) {
    // A lookup that throws already gives the term here, so the flag matters only for a text that
    // is found but empty.
    const auto text = TextOr(term, Terms::English, term);
    return text.empty() && returnOriginalIfNull ? std::string(term) : text;
}

std::string GetCurrencyFormat(int amount) {
    // The pattern has at least two digits, so zero would come out as "00" without a case of its
    // own.
    return amount == 0 ? "0" : ToText(amount, "0,0");
}

std::string GetCurrencyFormatString(std::string_view amountString) {
    // Commas go first so that text which is already grouped can be parsed: "1,234" becomes 1234
    // and is then grouped afresh.
    const auto amount = ParseNumber<int>(Strings::Replace(amountString, ",", ""));
    return amount ? ToText(*amount, "N0") : "Invalid Input";
}

std::string FormatSafely(std::string_view content, std::span<const FormatArgument> arguments) {
    try {
        return FormatList(content, arguments);
    } catch (const FormatError&) {
        return "Format text error!";
    }
}

std::string GetStarContent(int id) {
    return id < 1 ? "Null" : GetI2(fmt::format("ui_main_linfo_star_{}", id));
}

std::string GetMissionContent(int keyId) {
    try {
        // The key ends in a literal "s" after the number: 3 asks for
        // "ui_main_sidebar_mission_info_3s".
        return Terms::Get(fmt::format("ui_main_sidebar_mission_info_{}s", keyId));
    } catch (const std::exception&) {
        Log::Error("Chưa config KeyID: {}", keyId);
        return {};
    }
}

std::string Version() {
    return TextOr(VersionTerm, Terms::Language(), "Version");
}

std::string VersionEnglish() {
    return TextOr(VersionTerm, Terms::English, "Version");
}

std::string ui_download_resource_downloaded() {
    return Strings::ToUpper(GetI2("ui_download_resource_downloaded"));
}

std::string ui_main_linfo_star_() {
    return Strings::ToUpper(GetStarContent(1));
}

std::string ui_lockmap() {
    return CapitalisedTerm("ui_lockmap");
}

std::string ui_lockmap_layer() {
    return CapitalisedTerm("ui_lockmap_layer");
}

std::string ui_lockmap_chapter() {
    return CapitalisedTerm("ui_lockmap_chapter");
}

std::string ui_lockmap_listmap() {
    return CapitalisedTerm("ui_lockmap_listmap");
}

std::string ui_popup_fb_maplist_select() {
    return CapitalisedTerm("ui_popup_fb_maplist_select");
}

}  // namespace common::UITextContent
