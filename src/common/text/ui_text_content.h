#pragma once

#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "common/layer.h"
#include "engine/text/format.h"

/// The texts that a player reads. Nothing here throws, and a missing term is empty text.
namespace common::UITextContent {

/// In the current language.
std::string GetI2(std::string_view term);
std::string GetI2InEnglish(std::string_view term, bool returnOriginalIfNull = false);

/// Grouped, and but for "0" at least two digits: "05", "1,234".
std::string GetCurrencyFormat(int amount);
/// Groups a number that is given as text; "Invalid Input" when it is none.
std::string GetCurrencyFormatString(std::string_view amountString);

/// `FormatList`, with "Format text error!" for a bad pattern.
std::string FormatSafely(std::string_view content, std::span<const FormatArgument> arguments);

template <class... Args>
std::string StringFormat(std::string_view content, const Args&... arguments) {
    return FormatSafely(content, std::array<FormatArgument, sizeof...(Args)>{FormatArgument(arguments)...});
}

/// Fills in one to three items; with any other number the pattern comes back as it is.
template <class Items>
std::string StringFormatList(std::string_view content, const Items& items) {
    const std::vector<FormatArgument> arguments(items.begin(), items.end());
    return arguments.empty() || arguments.size() > 3 ? std::string(content) : FormatSafely(content, arguments);
}

/// What a race's star is given for; "Null" below 1.
std::string GetStarContent(int id);
std::string GetMissionContent(int keyId);

std::string Version();
std::string VersionEnglish();

// In upper case.
std::string ui_download_resource_downloaded();
std::string ui_main_linfo_star_();

// With a capital to each word.
std::string ui_lockmap();
std::string ui_lockmap_layer();
std::string ui_lockmap_chapter();
std::string ui_lockmap_listmap();
std::string ui_popup_fb_maplist_select();

}  // namespace common::UITextContent
