#pragma once

#include <optional>

#include "engine/scene/component.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"
#include "ui/layers/layer_type.h"

namespace menu {

/// One of the things that the menu may have for the player when it has loaded: a daily gift, a tutorial, a new feature.
/// The queue asks each whether it applies, and runs those that do one after another. A check calls `End` when its flow
/// is over, or names in `LayerHide` the layer whose closing ends it, however that comes about.
class UIMainMenuEvent : public Component {
public:
    DESCRIBED(UIMainMenuEvent);

    virtual Task<bool> CheckRequire() = 0;
    /// Starts the flow, now or as soon as a main screen is on top, and finishes with it.
    Task<> Run();

    LayerType LayerHide = LayerType::None;
    int Priority = 0;  ///< Higher runs earlier.
    bool InvokeWhenInMainMenu = true;

protected:
    virtual void Invoke() = 0;
    /// Does nothing while it is not the check's turn.
    void End();

    void WhenCreated() override;
    void WhenDestroyed() override;

private:
    bool IsLayerOpen() const;
    Task<> WhenPlaceChanges();

    std::optional<TaskCompletion<>> _turn;  ///< While its flow runs.
    bool _isLayerOpen = false;              ///< The one of `LayerHide`, in this turn.
};

}  // namespace menu
