#pragma once

#include <vector>

#include "engine/gui/canvas.h"
#include "menu/layer.h"
#include "ui/basics/singleton.h"

namespace menu {

/// One of the showroom's screens. It enters the stack when it shows, and leaves it when it hides.
class IShowRoomLayer {
public:
    virtual void Show() = 0;
    virtual void Hide() = 0;

protected:
    ~IShowRoomLayer() = default;
};

/// What is open over the hall, so that the back button closes that first; and the canvases that it lies on.
class ShowRoomLayerManager : public Singleton<ShowRoomLayerManager> {
public:
    DESCRIBED(ShowRoomLayerManager);

    void Add(Weak<IShowRoomLayer> layer) { _stack.push_back(layer); }
    /// Wherever it lies. Nothing for one that is not open.
    void RemoveLastLayer(Weak<IShowRoomLayer> layer);
    void HideCurrentLayer();
    /// The top one; absent when nothing is open.
    Weak<IShowRoomLayer> GetCurrentLayer() const { return _stack.empty() ? nullptr : _stack.back(); }
    bool IsAnyLayerActive() const { return !_stack.empty(); }

    /// Absent for a canvas that there is not.
    Weak<Transform> GetLayerParent(int layerIndex) const;
    /// Draws the canvases one above the other, in their order.
    void ReorderLayers();

private:
    std::vector<Weak<Canvas>> _canvasLayers;
    std::vector<Weak<IShowRoomLayer>> _stack;
};

}  // namespace menu
