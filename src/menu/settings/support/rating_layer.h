#pragma once

#include <vector>

#include "menu/settings/open.h"
#include "ui/layers/layer_base.h"

namespace menu {

/// Asks the player to rate the game in the store. Five stars light up one after another.
class RatingLayer : public LayerBase {
public:
    DESCRIBED(RatingLayer);

    void SetUpData(RatingUsLayerData data) { onClose = std::move(data.OnClose); }

private:
    void WhenCreated() override;
    void InitLayer();

    void Rate();
    void Later();
    Routine LightStars();
    void Track(std::string_view eventName) const;

    std::vector<Weak<SceneObject>> _stars;
    float timedelay = 0.2f;
    std::string url;  ///< The store's page.
    std::string ratePopupID;
    Action<> onClose;
};

}  // namespace menu
