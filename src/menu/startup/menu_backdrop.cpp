#include "engine/core/describe.h"
#include "engine/scene/component.h"
#include "menu/layer.h"
#include "services/events/screen_events.h"
#include "ui/layers/show_layer_data.h"

namespace menu {

/// On the picture behind the start-up's popups. It goes with the first main screen: those fill the view, and a picture
/// that nobody sees costs as much to draw as one that is seen.
class MenuBackdrop : public Component {
public:
    DESCRIBED(MenuBackdrop);

private:
    void WhenCreated() override {
        EventManager::OnShowLayerComplete += Bind(this, [this](const Shared<ShowLayerData>& shown) {
            if (shown->ShowType == ShowLayerType::Root) GetObject()->SetActive(false);
        });
    }
};

DESCRIBE(MenuBackdrop);

}  // namespace menu
