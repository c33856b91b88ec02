/*
 * Builds the two version labels, each a translated word followed by the configured version. Both
 * are put together anew at each call.
 */
#include "ui/settings/version_texts.h"

#include "common/text/ui_text_content.h"
#include "data/config/config_store.h"
#include "data/device/config.h"

namespace ui {

std::string DataVersionText() {
    return fmt::format("{} {}", UITextContent::GetI2("ui_data_version"), ConfigData::GetDataVersion().Str());
}

std::string GameVersionText() {
    return fmt::format("{} {}({})", UITextContent::GetI2("ui_version"), ConfigData::GetGameVersion().Str(),
                       Config::VCode);
}

}  // namespace ui
