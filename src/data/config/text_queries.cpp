/*
 * Builds localised captions by composing the name of a text term, mostly a fixed stem plus a
 * number, and looking it up in UITextContent. The numbers come from the car configuration, so the
 * terms and the configuration must keep the same numbering.
 */
#include "data/config/text_queries.h"

#include "common/text/ui_text_content.h"
#include "data/config/car_queries.h"
#include "data/config/query_tools.h"
#include "data/records/race/race_level.h"

namespace data::ConfigData {

namespace {

std::string TextOfNumberedTerm(std::string_view stem, int number) {
    return UITextContent::GetI2(fmt::format("{}{}", stem, number));
}

std::string ColouredTier(int tier) {
    const List<std::string_view> colours = {"#6EC500", "#00A1FC", "#7F00E3"};
    // Tiers count from 1 and colours from 0: tier 2 takes index 1, "#00A1FC". Tier 0 or 4 has no
    // colour and gives an empty text.
    if (!colours.HasIndex(tier - 1)) return "";

    return fmt::format("<color={}>{}</color>", colours[tier - 1], TextOfNumberedTerm("ui_garage_info_tier_id_", tier));
}

}  // namespace

std::string GetI2CarTypeByID(int id) {
    // The enum's numeric value is part of the term name, so renumbering the car types would select
    // other texts.
    return TextOfNumberedTerm("ui_garage_cargenre_", static_cast<int>(GetCarTypeById(id)));
}
std::string GetI2ShopCarTypeByID(int id) {
    return TextOfNumberedTerm("ui_main_linfo_type_", static_cast<int>(GetCarTypeById(id)));
}
std::string GetCombatSkillEnglishName(const String& skillKey) {
    return UITextContent::GetI2InEnglish(skillKey, false);
}

std::string GetCarTierRequireOnMap(int chapterID, int mapIndex) {
    const auto carIds = MemberOf(RacesOf(mapIndex).RaceRequirement, &RaceRequirement::CarIDRequires);
    if (carIds.IsEmpty()) return "";

    const std::string chapter = UITextContent::GetI2("ui_chapter_select");
    // Just the first required car decides the tier shown. The chapter number is printed as passed
    // in and is not compared with mapIndex.
    return fmt::format("{} {} - {}", chapter, chapterID, ColouredTier(GetCarById(carIds.First())->TierId));
}

}  // namespace data::ConfigData
