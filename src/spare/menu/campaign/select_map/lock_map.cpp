#include "spare/menu/campaign/select_map/lock_map.h"

#include "common/text/ui_text_content.h"
#include "data/display/names.h"
#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"
#include "ui/layers/open_layer.h"

namespace menu {

DESCRIBE(LockMapUIControll, FIELD(myRect), FIELD(Contenttxt), FIELD(LockContentColor), FIELD(StartHeight),
         FIELD(Duration), METHOD(SetAnim), METHOD(OnBack));
DESCRIBE(LockMapAnim, FIELD(LockMapPanel), FIELD(LockMapCVG), FIELD(Duration), METHOD(OnShowAnim), METHOD(OnHideAnim));

void LockMapUIControll::WhenEnabled() {
    EventManager::OnCheckMapLock += Bind(this, &LockMapUIControll::OnCheckMapLock);
    SetAnim();
}

void LockMapUIControll::WhenDisabled() {
    EventManager::OnCheckMapLock -= Bind(this, &LockMapUIControll::OnCheckMapLock);
}

void LockMapUIControll::SetAnim() {
    const float width = myRect->Width();
    const float endHeight = Canvas::RootOf(this)->GetRectTransform()->Height();
    Tweens::Kill(myRect);
    myRect->SetSize({0, StartHeight});
    Tweens::Resize(myRect, {width, endHeight}, Duration).With(Ease::Linear);
}

void LockMapUIControll::OnCheckMapLock(int mapIndex) {
    const std::string chapter = UITextContent::GetI2("ui_lockmap_chapter");
    Contenttxt->SetText(UITextContent::StringFormat(
        UITextContent::GetI2("ui_lockmap_layer"), TUtilitis::StringColor(chapter, LockContentColor),
        TUtilitis::StringColor(fmt::format("{} {}", chapter, mapIndex), LockContentColor)));
}

void LockMapUIControll::OnBack() {
    CloseTopLayer();
}

void LockMapAnim::OnShowAnim() {
    LockMapPanel->SetActive(true);
    Tweens::Kill(LockMapCVG);
    Tweens::Fade(LockMapCVG, 1, Duration).From(0).With(Ease::Linear);
}

void LockMapAnim::OnHideAnim() {
    if (!LockMapPanel->IsActiveSelf()) return;

    Tweens::Kill(LockMapCVG);
    Tweens::Fade(LockMapCVG, 0, Duration).With(Ease::Linear).OnComplete(Bind(LockMapPanel, [panel = LockMapPanel] {
        panel->SetActive(false);
    }));
}

}  // namespace menu
