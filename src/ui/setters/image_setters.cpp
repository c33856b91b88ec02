#include "ui/setters/image_setters.h"

#include "common/loading/loading_helper.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "net/store/player.h"
#include "services/events/player_events.h"
#include "ui/icons/assets_manager.h"

namespace ui {

DESCRIBE(UpdateImage, FIELD(imageObj), METHOD(SetSprite));
DESCRIBE(QuorUpdateSprite, FIELD(img), METHOD(SetSprite));
DESCRIBE(QuorUpdateFrame);
DESCRIBE(ImageFill_Extendtion, FIELD(_percentValueText).Optional());

void UpdateImage::SetSprite(Weak<Sprite> sprite) {
    if (!imageObj) return;
    imageObj->SetSprite(sprite);
    OnImageChange(sprite);
}

void UpdateImage::Load(std::string path) {
    LoadingHelper::LoadSpriteAsync(imageObj, std::move(path),
                                   Bind(this, [this] { OnImageChange(imageObj->GetSprite()); }));
}

void QuorUpdateFrame::OnChange(int frameId) {
    if (const auto key = AssetsManager::GetSpriteFramePathById(frameId); !key.empty())
        LoadingHelper::LoadSpriteAsync(img, key);
}

void QuorUpdateFrame::WhenEnabled() {
    EventManager::OnBorderChange += Bind(this, &QuorUpdateFrame::OnChange);
    OnChange(DataManagerStatic::FrameBorderID());
}

void QuorUpdateFrame::WhenDisabled() {
    EventManager::OnBorderChange -= Bind(this, &QuorUpdateFrame::OnChange);
}

void ImageFill_Extendtion::EachFrame() {
    if (_percentValueText) _percentValueText->SetText(ToText(FillAmount() * 100, "0") + "%");
}

}  // namespace ui
