#pragma once

#include <span>
#include <vector>

#include "engine/render/draw_list.h"
#include "engine/render/mesh.h"
#include "engine/render/view.h"

namespace engine {

/// What one camera is about to draw. Whatever is added must stay as it is until the camera has finished.
class RenderQueue {
public:
    /// What the things that are added together share.
    struct Placement {
        Matrix4 LocalToWorld;
        Bounds WorldBounds;  ///< Without a size, it may reach anywhere.
        int SortingOrder = 0;
        const PropertyBlock* Overrides = nullptr;
        float CullDistance = 0;  ///< Nothing beyond it shows; 0 is no limit.
        float Opacity = 1;       ///< At 0 it still hides what is drawn behind it later.
    };

    /// A sub-mesh, or a whole draw list.
    struct Item {
        Placement Place;
        Mesh* Shape = nullptr;
        int SubMesh = 0;
        const Material* Look = nullptr;
        const DrawList* List = nullptr;
        int Queue = 0;
        float Distance = 0;
        int Sequence = 0;
        /// The part of the screen that a blended item can touch, from -1 to 1 each way.
        Rect Footprint;
    };

    /// Empties it, keeping its memory.
    void Begin(const View& view);
    /// For geometry that faces the camera.
    const View& CurrentView() const { return *_view; }

    /// Adds nothing when the mesh has no such sub-mesh.
    void Add(Mesh& mesh, int subMesh, const Material& material, const Placement& place);
    /// The whole list is drawn in that queue, whatever its materials say.
    void Add(const DrawList& list, const Placement& place, int queue = Queues::Transparent);

    /// Puts the items in drawing order.
    std::span<const Item* const> Sort();

private:
    void Add(Item item);

    const View* _view = nullptr;
    std::vector<Item> _items;
    std::vector<const Item*> _sorted;
};

}  // namespace engine
