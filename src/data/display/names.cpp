/*
 * Turns enum values, ids and the English names in designs into text for the screen, mostly by
 * building a term and asking `UITextContent` for its translation. Accessory names are plain
 * English, so they go through a table of part words: the word is found in the name and translated,
 * and the owner's name around it is kept. The functions in `QuorUtils` add a fallback to the key
 * and the lookup of chest names.
 */
#include "data/display/names.h"

#include <algorithm>

#include <fmt/core.h>

#include "common/text/ui_text_content.h"
#include "data/config/chest_queries.h"
#include "engine/core/log.h"
#include "engine/text/strings.h"

namespace data {
namespace {

// Ties a kind of accessory to the English word that names it in designs and to the term of its
// translation. A kind may have several rows, and searches take the first that fits, so the order
// of the table matters.
struct PartWord {
    AccessoryType Type;
    std::string_view English;
    std::string_view Term;
};

// "Hoods" comes before "Hood", so that no "s" is left behind.
constexpr PartWord PartWords[] = {
    {AccessoryType::FrontBumper, "Front Bumper", "ui_garage_tunning_subtab_4"},
    {AccessoryType::RearBumper, "Rear Bumper", "ui_garage_tunning_subtab_5"},
    {AccessoryType::Hood, "Hoods", "ui_garage_tunning_subtab_6"},
    {AccessoryType::Hood, "Hood", "ui_garage_tunning_subtab_6"},
    {AccessoryType::Rim, "Rim", "ui_garage_tunning_subtab_2"},
    {AccessoryType::Skirt, "Skirt", "ui_garage_tunning_subtab_7"},
    {AccessoryType::Spoiler, "Spoiler", "ui_garage_tunning_subtab_8"},
    {AccessoryType::Engine, "Engine", "ui_garage_upgrade_subtab_1"},
    {AccessoryType::Fender, "Fenders", "ui_garage_tunning_subtab_3"},
};

// Swaps the word where it stands, so a number or other text around it stays.
std::string TranslatePartWord(std::string_view name, const PartWord& word) {
    return Strings::Replace(name, word.English, UITextContent::GetI2(word.Term));
}

/// "Vesper Skirt" becomes "Saia Vesper" in a language that names the thing first.
std::string TranslatePartName(const std::string& name, const PartWord& word) {
    // The word must occur in `name`, which every caller has checked. Otherwise the whole name
    // would count as the owner.
    const auto end = name.find(word.English);
    const auto owner = Strings::Trim(name.substr(0, end));
    const bool endsWithWord = Strings::Trim(name).ends_with(word.English);
    // Only an owner followed by the word fits the pattern. "Skirt 3" has no owner and "Vesper
    // Skirt 3" does not end with the word, so both keep their order and have just the word
    // translated.
    if (owner.empty() || !endsWithWord) return Strings::Trim(TranslatePartWord(name, word));
    return UITextContent::StringFormat(UITextContent::GetI2("ui_accessory_name"), owner,
                                       UITextContent::GetI2(word.Term));
}

std::string_view ColorOfCategory(CarCategory category) {
    switch (category) {
        case CarCategory::ClassC: return "6EC500";
        case CarCategory::ClassB: return "00A1FC";
        case CarCategory::Special: return "FAF069";
        default: return "7F00E3";
    }
}

String ChestNameTerm(const String& chestId) {
    auto term = ConfigData::GetChestNameByChestID(chestId);
    // The missing term is only logged, and the caller goes on with it.
    if (term.IsNullOrEmpty()) Log::Error("Cant find chest name with id {}", chestId.Str());
    return term;
}

}  // namespace

namespace TUtilitis {

std::string GetQualityTxt(Quality quality) {
    switch (quality) {
        case Quality::None: return UITextContent::GetI2("ui_garage_upgrade_sell_sort_1");
        case Quality::Rare: return UITextContent::GetI2("ui_utility_rare");
        case Quality::Epic: return UITextContent::GetI2("ui_utility_epic");
        case Quality::Legendary: return UITextContent::GetI2("ui_utility_legendary");
        default: return UITextContent::GetI2("ui_utility_common");
    }
}

std::string GetCategoryTxt(CarCategory category, bool useColor) {
    // The term holds the enum's number, so renumbering `CarCategory` would pick other texts. The
    // same goes for `CarType` below.
    const auto text = UITextContent::GetI2(fmt::format("ui_garage_info_tier_id_{}", static_cast<int>(category)));
    return useColor ? StringColor(text, ColorOfCategory(category)) : text;
}

std::string GetCarTypeTxt(CarType type) {
    return UITextContent::GetI2(fmt::format("ui_garage_cargenre_{}", static_cast<int>(type)));
}

std::string GetTypeCarId(int id) {
    return UITextContent::GetI2(fmt::format("ui_main_linfo_type_{}", id));
}

// These names are fixed English text and not terms, so they do not change with the language.
std::string GetCarSkillName(CarType type) {
    switch (type) {
        case CarType::Sport: return "Thunder Bolt";
        case CarType::Pickup: return "Meteor";
        case CarType::HyperCar: return "Invulnerable";
        case CarType::Special: return "Fiction";
        default: return EnumName(type);
    }
}

std::string GetRankName(const Shared<RankTypeConverter>& rank) {
    auto name = UITextContent::GetI2(rank->RankName);
    // The translated rank name serves as a pattern here, with the sub-rank as its argument. A rank
    // without sub-ranks uses the text as it is.
    if (rank->SubRankId > 0) name = UITextContent::StringFormat(name, rank->SubRankId);
    return name.empty() ? rank->RankName.Str() : name;
}

std::string GetPlaceSuffix(int place) {
    constexpr int LastWithItsOwn = 3;
    // Places 1 to 3 each have their own term, such as "Place/Suffix3"; place 4 and later share
    // "Place/Suffix".
    return UITextContent::GetI2(place <= LastWithItsOwn ? fmt::format("Place/Suffix{}", place) : "Place/Suffix");
}

std::string GetAccessoryCategoryTxt(AccessoryType type) {
    // Hood has two rows with the same term, so it does not matter which is found.
    const auto word = std::ranges::find(PartWords, type, &PartWord::Type);
    return word == std::end(PartWords) ? "" : UITextContent::GetI2(word->Term);
}

std::string GetAccessoryNameByType(AccessoryType type) {
    const bool isSlot = std::ranges::count(PartWords, type, &PartWord::Type) > 0;
    // A type without a row in the table is shown with the text of the front bumper.
    return GetAccessoryCategoryTxt(isSlot ? type : AccessoryType::FrontBumper);
}

std::string FormatAccessoryName(const Shared<Accessory>& accessory) {
    for (const auto& word : PartWords) {
        // The word must belong to the accessory's own type, so another part's word inside the name
        // is left alone. A name without a fitting word comes back unchanged.
        if (word.Type == accessory->Type && Strings::Contains(accessory->Name, word.English))
            return TranslatePartName(accessory->Name, word);
    }
    return accessory->Name;
}

std::string FormatAccessoryName(const std::string& name) {
    // No type is known here, so the first row whose word occurs in the name decides.
    const auto word =
        std::ranges::find_if(PartWords, [&](const auto& each) { return Strings::Contains(name, each.English); });
    return word == std::end(PartWords) ? name : TranslatePartName(name, *word);
}

std::string FormatNumberedAccessoryName(const std::string& name) {
    std::string letters = name;
    std::erase_if(letters, [](char character) { return character >= '0' && character <= '9'; });
    // A name that is nothing but a part word and digits matches here: "Rim 12" becomes "Rim" for
    // the search, and the number is kept in the result.
    const auto word = std::ranges::find(PartWords, Strings::Trim(letters), &PartWord::English);
    if (word != std::end(PartWords)) return TranslatePartWord(name, *word);

    // Other names must end with the word. "Vesper Skirt" is translated, but "Vesper Skirt 3"
    // matches neither search and comes back as it is.
    const auto ofCar = std::ranges::find_if(PartWords, [&](const auto& each) { return name.ends_with(each.English); });
    return ofCar == std::end(PartWords) ? name : TranslatePartName(name, *ofCar);
}

std::string StringColor(std::string_view text, Color color) {
    return StringColor(text, color.ToHexRgb());
}

std::string StringColor(std::string_view text, std::string_view hexCode) {
    // The "#" is added here, so `hexCode` must come without it.
    return fmt::format("<color=#{}>{}</color>", hexCode, text);
}

}  // namespace TUtilitis

std::string QuorUtils::GetI2(std::string_view key) {
    const auto text = UITextContent::GetI2(key);
    // Showing the key instead of nothing makes a missing translation visible on the screen.
    return text.empty() ? std::string(key) : text;
}

std::string QuorUtils::GetChestName(const String& chestId) {
    return GetI2(ChestNameTerm(chestId));
}

std::string QuorUtils::GetChestNameInEnglish(const String& chestId) {
    // This goes straight to `UITextContent`, so the fallback to the key in `GetI2` does not apply.
    return UITextContent::GetI2InEnglish(ChestNameTerm(chestId));
}

}  // namespace data
