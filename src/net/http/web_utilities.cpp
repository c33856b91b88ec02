/*
 * Small helpers around the web calls: splitting a query, choosing the check address and learning
 * the player's country. The country code links the last two, since GetRegionFromWebAsync puts it
 * into UserData and GetUrlCheck reads it there until it has one to keep.
 */
#include "net/http/web_utilities.h"

#include <algorithm>
#include <array>

#include "data/config/config_store.h"
#include "engine/core/global.h"
#include "engine/core/log.h"
#include "engine/net/http.h"
#include "engine/platform/preferences.h"
#include "engine/text/strings.h"
#include "services/settings/deployment.h"
#include "services/user/user_data.h"

namespace net::UniTaskWebRequest {
namespace {

constexpr int MaxCountryCodeLength = 3;

/// Each has a setting of its own, such as "CheckUrlCN".
constexpr std::array<std::string_view, 7> CountriesWithOwnCheckUrl{"CN", "KP", "CU", "IR", "SY", "RU", "VE"};

struct CheckArea {
    std::string Code;
};

}  // namespace

// "a?x=1&x=2&y" gives x the values "1" and "2", and y one empty text. A text without "?" gives an
// empty dictionary. A value ends at a second "=".
Dictionary<std::string, List<std::string>> ParseQueryString(std::string_view query) {
    if (query.empty()) return {};

    auto values = Dictionary<std::string, List<std::string>>::New();
    const auto pieces = Strings::Split(query, "?");
    if (pieces.size() < 2) return values;

    for (const auto& pair : Strings::Split(pieces[1], "&", Strings::EmptyPieces::Drop)) {
        const auto parts = Strings::Split(pair, "=");
        auto list = values.GetOrDefault(parts[0], List<std::string>::New());
        list.Add(parts.size() > 1 ? parts[1] : "");
        values.Set(parts[0], list);
    }
    return values;
}

std::string GetUrlCheck() {
    auto& code = Global<CheckArea>().Code;
    // An empty code is not kept, so a call made before the country is known leaves later calls
    // free to look again.
    if (code.empty()) code = UserData::Current().CountryCode.Str();
    return Deployment::Get(std::ranges::count(CountriesWithOwnCheckUrl, code) ? "CheckUrl" + code : "CheckUrl");
}

bool IsConnectToServer() {
    return !ConfigData::NoInternet();
}

Task<> GetRegionFromWebAsync(std::string url) {
    if (const auto stored = Preferences::GetString(UserData::CountryPlayerPrefs); !Strings::IsBlank(stored)) {
        UserData::Current().CountryCode = stored;
        co_return;
    }
    if (url.empty()) co_return;

    const auto response = co_await Http::Send({.Url = url});
    if (!response.IsSuccess()) {
        Log::Error("Error retrieving country code: {}",
                   response.Status ? fmt::format("HTTP {}", response.Status) : response.Error);
        // Nothing is stored on a failure, so a later call asks the service again.
        UserData::Current().CountryCode = "";
        co_return;
    }

    // " de\n" becomes "DE". An empty or longer answer, such as an error page, leaves the present
    // code as it is.
    const auto code = Strings::ToUpper(Strings::Trim(response.Body));
    if (!code.empty() && Strings::Length(code) <= MaxCountryCodeLength) {
        UserData::Current().CountryCode = code;
        Preferences::SetString(UserData::CountryPlayerPrefs, code);
        Preferences::Save();
    }
    Log::Info("Country code retrieved: {}", UserData::Current().CountryCode.Str());
}

}  // namespace net::UniTaskWebRequest
