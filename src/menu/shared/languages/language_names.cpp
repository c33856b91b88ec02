#include "menu/shared/languages/language_names.h"

#include <array>

#include "engine/core/describe.h"

namespace menu {
namespace {

constexpr std::array AnalyticsNames{"english",   "portugal", "turkey", "malay",    "italy",   "nauy",      "vietnamese",
                                    "schweiz",   "france",   "indo",   "spain",    "uzbek",   "nederland", "deutsch",
                                    "hollannin", "russia",   "korean", "japanese", "chinese", "thailand",  "hindi"};

}  // namespace

DESCRIBE(LanguageDataSO, FIELD(LanguageDatas));

const std::string& LanguageDataSO::GetLanguageDataByIndex(int index) const {
    return LanguageDatas.at(index < std::ssize(LanguageDatas) ? index : 0);
}

String LanguageNameInLatina(int languageID) {
    return languageID >= 0 && languageID < std::ssize(AnalyticsNames) ? String(AnalyticsNames[languageID]) : String();
}

}  // namespace menu
