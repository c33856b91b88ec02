/*
 * Keeps what is shown in step with a value: the frame sprite follows an event while its component
 * is enabled, and the percentage text is rewritten every frame.
 */
#include "spare/ui/setters/sprite_setters.h"

#include "common/loading/loading_helper.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "net/store/player.h"
#include "services/events/player_events.h"
#include "ui/icons/assets_manager.h"

namespace ui {

DESCRIBE(QuorUpdateSprite, FIELD(img), METHOD(SetSprite));
DESCRIBE(QuorUpdateFrame);
DESCRIBE(ImageFill_Extendtion, FIELD(_percentValueText).Optional());

void QuorUpdateFrame::OnChange(int frameId) {
    // An id without a path leaves the present sprite in place.
    if (const auto key = AssetsManager::GetSpriteFramePathById(frameId); !key.empty())
        LoadingHelper::LoadSpriteAsync(img, key);
}

void QuorUpdateFrame::WhenEnabled() {
    EventManager::OnBorderChange += Bind(this, &QuorUpdateFrame::OnChange);
    // The event tells only of later changes, so the current frame is fetched here.
    OnChange(DataManagerStatic::FrameBorderID());
}

void QuorUpdateFrame::WhenDisabled() {
    EventManager::OnBorderChange -= Bind(this, &QuorUpdateFrame::OnChange);
}

void ImageFill_Extendtion::EachFrame() {
    if (_percentValueText) _percentValueText->SetText(ToText(FillAmount() * 100, "0") + "%");
}

}  // namespace ui
