#pragma once

#include <deque>
#include <span>
#include <vector>

#include "engine/core/frame_system.h"
#include "engine/gui/graphics/visible_graphics.h"
#include "engine/render/graphics.h"

namespace engine {

/// The GUI's place in the frame: pointer events, then layout, then a draw list for each sorted canvas. The first canvas
/// makes the `Global` one.
class GuiSystem : public FrameSystem, public Tracked {
public:
    GuiSystem();

    void Add(Weak<Canvas> canvas) { _canvases.push_back(canvas); }
    /// In the order of their creation. Some may have been destroyed since.
    std::span<const Weak<Canvas>> Canvases() const { return _canvases; }

    /// Needs no graphics device. The lists hold until the next call.
    void CollectDrawLists(std::vector<PlacedDrawList>& lists);

private:
    void Run(FramePhase phase) override;
    void FitCanvases();
    void Fill(DrawList& list, const VisibleGraphics::Sheet& sheet);

    std::vector<Weak<Canvas>> _canvases;
    VisibleGraphics _visible;
    std::deque<DrawList> _lists;
};

}  // namespace engine
