#include "menu/shared/texts/startup_texts.h"

#include "common/text/ui_text_content.h"
#include "data/device/config.h"
#include "services/user/user_data.h"

namespace menu {

std::string VersionLine(const std::string& label) {
    return Format("{0} {1} ({2})", label, Config::GameVersion, Config::VCode);
}

std::string StartupText(std::string_view term) {
    return UserData::IsLanguageLoadInBundle() ? UITextContent::GetI2InEnglish(term) : UITextContent::GetI2(term);
}

}  // namespace menu
