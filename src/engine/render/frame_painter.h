#pragma once

#include <optional>
#include <vector>

#include "engine/render/camera.h"
#include "engine/render/gl/gl_device.h"
#include "engine/render/graphics.h"
#include "engine/scene/scene.h"

namespace engine {

/// Turns the cameras, the renderers and the GUI's lists into a picture. For the engine only.
class FramePainter {
public:
    /// Starts the graphics device. Null where nothing can draw.
    static FramePainter* Start();
    FramePainter();

    /// Draws every enabled camera and then the overlays. `canSmooth` allows for smooth edges; see `GlDevice` for
    /// `isLive`.
    DrawStatistics PaintScreen(const GlTarget& screen, bool canSmooth, bool isLive);
    /// A target of the screen's size that is not the window.
    const GlTarget& OffscreenTarget();
    /// Frees the pictures that the screen is not drawn into directly. They come back when they are needed.
    void DropTargets();

    /// Draws one camera into its texture.
    void PaintNow(Camera& camera);
    void PaintMesh(RenderTexture& target, Mesh& mesh, const Material& material);

private:
    void Prepare();
    void PaintIntoTexture(Camera& camera);
    int SamplesOnScreen() const;
    /// Returns how many of `_screenCameras` it has drawn.
    std::size_t PaintScaledCameras(const GlTarget& screen, int samples);
    void PaintCamera(Camera& camera, const GlTarget& target, bool isFirst);
    void PaintFlat(const GlTarget& target, Mesh& mesh, const Material& material);
    void PaintOverlays(const GlTarget& screen, bool isFirst);
    void Rehearse(const GlTarget& screen, bool smooth);
    void DropIdleCopies();
    void QueueRenderers();
    void QueueDrawLists(Camera& camera);
    void QueueSky();
    void DrawQueue();

    GlDevice& _device = *GlDevice::Running();
    RenderQueue _queue;
    std::vector<PlacedDrawList> _lists;
    std::vector<Weak<Camera>> _screenCameras;
    std::vector<Weak<Camera>> _textureCameras;
    std::optional<GlSurface> _scaled;
    std::optional<GlSurface> _offscreen;
    std::optional<GlSurface> _roughPixel;
    std::optional<GlSurface> _smoothPixel;  ///< Like what cameras draw into when edges are smooth.
    Weak<Material> _defaultSky;
    Weak<Scene> _scene;
    int _firstFrameOfScene = 0;
    bool _isSwept = false;
    int _lastIdleSweep = 0;
};

}  // namespace engine
