#include "spare/common/text/language_name.h"

#include <utility>

namespace common::LanguageName {

std::string_view GetLanguageName(std::string_view name) {
    static constexpr std::pair<std::string_view, std::string_view> codes[] = {
        {English, "english"},     {Vietnam, "vietnam"}, {Korean, "korean"},       {Portuguese, "portuguese"},
        {Thai, "thai"},           {Turkish, "turkish"}, {German, "german"},       {Russian, "russian"},
        {Spanish, "spanish"},     {French, "french"},   {India, "india"},         {Indonesian, "indonesian"},
        {Japan, "japan"},         {China, "china"},     {Arabic, "arabic"},       {Malaysia, "malaysia"},
        {Persia, "persia"},       {Uzbek, "uzbek"},     {Ukrainian, "ukrainian"}, {Kazakh, "kazakh"},
        {Italian, "italian"},     {Urdu, "urdu"},       {Bangla, "bangla"},       {Finnish, "finnish"},
        {Norwegian, "norwegian"}, {Swedish, "swedish"}, {Dutch, "dutch"},
    };
    for (const auto& [language, code] : codes) {
        if (language == name) return code;
    }
    return "notdefine";
}

}  // namespace common::LanguageName
