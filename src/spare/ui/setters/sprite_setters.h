#pragma once

#include "common/events/delegates.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "ui/layer.h"

namespace ui {

class QuorUpdateSprite : public Component {
public:
    DESCRIBED(QuorUpdateSprite);

    void SetSprite(Weak<Sprite> sprite) { img->SetSprite(sprite); }

protected:
    Weak<Image> img;
};

/// Shows the frame that the player has chosen.
class QuorUpdateFrame : public QuorUpdateSprite {
public:
    DESCRIBED(QuorUpdateFrame);

    void OnChange(int frameId);

private:
    void WhenEnabled() override;
    void WhenDisabled() override;
};

/// An image that writes how full it is into a text.
class ImageFill_Extendtion : public Image {
public:
    DESCRIBED(ImageFill_Extendtion);

private:
    void EachFrame() override;

    Weak<Text> _percentValueText;
};

}  // namespace ui
