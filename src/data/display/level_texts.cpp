/*
 * Puts a level into one of two translated patterns, so that each language can place the number
 * where it likes.
 */
#include "data/display/level_texts.h"

#include "common/text/ui_text_content.h"

namespace data::QuorUtils {

std::string GetLevelTxt(int level) {
    return UITextContent::StringFormat(UITextContent::GetI2("ui_level_badge"), level);
}

std::string GetCarLevelLockTxt(int level) {
    return UITextContent::StringFormat(UITextContent::GetI2("ui_level_badge_car"), level);
}

}  // namespace data::QuorUtils
