#pragma once

#include <string_view>

/// The names under which the languages are known.
namespace common::LanguageName {

constexpr std::string_view English = "English {United States}";
constexpr std::string_view Vietnam = "Vietnamese";
constexpr std::string_view Korean = "Korean";
constexpr std::string_view Portuguese = "Portuguese {Brazil}";
constexpr std::string_view Thai = "Thai";
constexpr std::string_view Turkish = "Turkish";
constexpr std::string_view German = "German";
constexpr std::string_view Russian = "Russian";
constexpr std::string_view Spanish = "Spanish";
constexpr std::string_view French = "French/France";
constexpr std::string_view India = "India (Hindi)";
constexpr std::string_view Indonesian = "Indonesian";
constexpr std::string_view Japan = "Japanese";
constexpr std::string_view China = "Chinese";
constexpr std::string_view Arabic = "Ả Rập (Arabic)";
constexpr std::string_view Malaysia = "Malaysia";
constexpr std::string_view Persia = "Persian";
constexpr std::string_view Uzbek = "Uzbek";
constexpr std::string_view Ukrainian = "Ukrainian";
constexpr std::string_view Kazakh = "Kazakh";
constexpr std::string_view Italian = "Italian";
constexpr std::string_view Urdu = "Urdu (Pakistan)";
constexpr std::string_view Bangla = "Bangla (Bangladesh)";
constexpr std::string_view Finnish = "Finnish (Finland)";
constexpr std::string_view Norwegian = "Norwegian (Norway)";
constexpr std::string_view Swedish = "Swedish (Sweden)";
constexpr std::string_view Dutch = "Dutch {Netherlands}";

/// The short code of a language, such as "japan"; "notdefine" for any other name.
std::string_view GetLanguageName(std::string_view name);

}  // namespace common::LanguageName
