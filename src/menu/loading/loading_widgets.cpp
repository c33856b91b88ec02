#include "menu/loading/loading_widgets.h"

#include "common/text/ui_text_content.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/scene/transform.h"
#include "menu/shared/texts/startup_texts.h"

namespace menu {

DESCRIBE(LoadingLayer, FIELD(versionText));
DESCRIBE(LoadingImage_Extend, FIELD(_rotateSpeed));

void LoadingLayer::WhenCreated() {
    versionText->SetText(VersionLine(UITextContent::Version()));
}

void LoadingImage_Extend::EachFrame() {
    GetTransform()->Rotate({0, 0, _rotateSpeed * 60 * Time::Delta()});
}

}  // namespace menu
