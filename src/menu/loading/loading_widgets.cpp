#include "menu/loading/loading_widgets.h"

#include "common/text/ui_text_content.h"
#include "data/device/config.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/scene/transform.h"
#include "services/user/user_data.h"

namespace menu {

DESCRIBE(LoadingLayer, FIELD(versionText));
DESCRIBE(LoadingImage_Extend, FIELD(_rotateSpeed));

std::string VersionLine(const std::string& label) {
    return Format("{0} {1} ({2})", label, Config::GameVersion, Config::VCode);
}

std::string StartupText(std::string_view term) {
    return UserData::IsLanguageLoadInBundle() ? UITextContent::GetI2InEnglish(term) : UITextContent::GetI2(term);
}

void LoadingLayer::WhenCreated() {
    versionText->SetText(VersionLine(UITextContent::Version()));
}

void LoadingImage_Extend::EachFrame() {
    GetTransform()->Rotate({0, 0, _rotateSpeed * 60 * Time::Delta()});
}

}  // namespace menu
