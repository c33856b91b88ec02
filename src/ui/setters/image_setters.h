#pragma once

#include "common/events/delegates.h"
#include "engine/gui/graphics/image.h"
#include "ui/layer.h"

namespace ui {

/// The base of images that follow an id, such as the player's avatar. A subclass subscribes while it is enabled.
class UpdateImage : public Component {
public:
    DESCRIBED(UpdateImage);

    virtual void OnChange(int id) = 0;
    virtual void SetSprite(Weak<Sprite> sprite);

    DelegateObject<void(Weak<Sprite>)> OnImageChange;

protected:
    /// Loads the picture, and then tells `OnImageChange`.
    void Load(std::string path);

    Weak<Image> imageObj;
};

}  // namespace ui
