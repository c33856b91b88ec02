#include "engine/render/frame_painter.h"

#include <algorithm>
#include <cmath>
#include <iterator>

#include <glm/ext/matrix_clip_space.hpp>

#include "engine/core/frame_time.h"
#include "engine/core/global.h"
#include "engine/math/rotation.h"
#include "engine/platform/memory.h"
#include "engine/platform/screen.h"
#include "engine/render/draw_groups.h"
#include "engine/render/gl/gl_texture.h"
#include "engine/render/lighting.h"
#include "engine/render/picture_scale.h"
#include "engine/render/post_processing.h"
#include "engine/render/primitives.h"
#include "engine/render/renderer.h"
#include "engine/scene/hidden.h"
#include "engine/scene/scene.h"
#include "engine/scene/transform.h"

namespace engine {

namespace {

constexpr int SmoothingSamples = 4;
/// So many frames after a change of scene, what has not been drawn since was only for the earlier scene.
constexpr int SweepDelay = 120;
/// A menu gives up the pictures of the screens before this one sooner, since they can be the larger part of all.
constexpr int IdlePictureDelay = 30;
/// A phone's graphics chip shares its memory with everything else. Only large screens come near to this.
constexpr std::size_t MostPictureBytes = 145'000'000;
/// Shader time starts again after this many seconds, before a float would lose its hundredths.
constexpr double ShaderTimePeriod = 3600;
/// How far flat drawing may stray in z, as a rectangle that turns about y does.
constexpr float FlatDepth = 1e5f;

void DropBefore(int frame) {
    GlTexture::DropBefore(frame);
    GlMesh::DropBefore(frame);
}

PassUniforms UniformsFor(const View& view, const Matrix4& projection) {
    const auto lighting = Lighting::Current();
    const Atmosphere air = lighting ? *lighting : Atmosphere();
    const Vector3 sunlight = lighting ? lighting->GetTransform()->Forward() : Euler(50, -30, 0) * Vectors::Forward;

    // Fog grows along the view's axis, and so is exact between the corners of even the largest triangle.
    const Vector4 depthPlane(view.Forward, -Dot(view.Forward, view.Position) - air.FogStart);
    return {
        .WorldToClip = view.WorldToClip,
        .WorldToCamera = view.WorldToCamera,
        .Projection = projection,
        .CameraPosition = {view.Position, 1},
        .ToSun = {-sunlight, air.Halo},
        .SunColor = air.Sun.ToVector(),
        .AmbientAbove = air.AmbientAbove.ToVector(),
        .AmbientBelow = air.AmbientBelow.ToVector(),
        .Zenith = air.Zenith.ToVector(),
        .Horizon = air.Horizon.ToVector(),
        .FogPlane = air.FogEnd > air.FogStart ? depthPlane / (air.FogEnd - air.FogStart) : Vector4(),
        .Time = {std::fmod(Time::PreciseNow(), ShaderTimePeriod),
                 std::fmod(Time::PreciseUnscaledNow(), ShaderTimePeriod), 0, 0},
    };
}

Matrix4 FlatProjection(Vector2 size) {
    return glm::orthoLH_NO(0.0f, size.x, 0.0f, size.y, -FlatDepth, FlatDepth);
}

PassUniforms FlatUniforms(const View& view) {
    PassUniforms uniforms = UniformsFor(view, view.WorldToClip);
    uniforms.FogPlane = {};
    return uniforms;
}

const GlSurface& SurfaceIn(std::optional<GlSurface>& surface, int width, int height, int samples) {
    if (!surface || !surface->Is(width, height, samples)) surface.emplace(width, height, samples);
    return *surface;
}

bool IsOverlay(const PlacedDrawList& placed) {
    return placed.Space == DrawSpace::Overlay || (placed.Space == DrawSpace::Camera && !placed.Viewer);
}

Bounds BoundsOf(const DrawList& list) {
    Bounds bounds{list.Vertices().front().Position, {}};
    for (const DrawVertex& vertex : list.Vertices()) bounds.Encapsulate(vertex.Position);
    return bounds;
}

}  // namespace

FramePainter* FramePainter::Start() {
    return GlDevice::Start() ? &Global<FramePainter>() : nullptr;
}

FramePainter::FramePainter() {
    Platform::OnRoomNeeded() += [this] {
        glFinish();
        DropBefore(_device.Frame);
    };
}

DrawStatistics FramePainter::PaintScreen(const GlTarget& screen, bool canSmooth, bool isLive) {
    Prepare();
    _device.IsLive = isLive;
    _device.Statistics = {};
    for (const auto& camera : _textureCameras) PaintIntoTexture(*camera);
    const int samples = canSmooth ? SamplesOnScreen() : 1;
    const auto scaledCount = PaintScaledCameras(screen, samples);
    if (scaledCount == 0) _scaled.reset();  // An earlier scene may have left a large one.
    for (auto index = scaledCount; index < _screenCameras.size(); ++index) {
        PaintCamera(*_screenCameras[index], screen, index == 0);
    }
    PaintOverlays(screen, _screenCameras.empty());
    if (isLive) Rehearse(screen, samples > 1);
    DropIdleCopies();
    return _device.Statistics;
}

const GlTarget& FramePainter::OffscreenTarget() {
    const int width = Screen::Width(), height = Screen::Height();
    if (!_offscreen || !_offscreen->Is(width, height, 1)) _offscreen.emplace(width, height, 1, true);
    return _offscreen->Canvas();
}

void FramePainter::DropTargets() {
    _offscreen.reset();
    _scaled.reset();
}

void FramePainter::PaintNow(Camera& camera) {
    Prepare();
    _device.IsLive = false;
    PaintIntoTexture(camera);
}

void FramePainter::PaintMesh(RenderTexture& target, Mesh& mesh, const Material& material) {
    _device.IsLive = false;
    const GlSurface& surface = GlTexture::SurfaceOf(target);
    PaintFlat(surface.Canvas(), mesh, material);
    surface.Resolve();
}

void FramePainter::PaintFlat(const GlTarget& target, Mesh& mesh, const Material& material) {
    const View view(Matrix4(), FlatProjection({1, 1}));
    _queue.Begin(view);
    for (int subMesh = 0; subMesh < mesh.SubMeshCount(); ++subMesh) _queue.Add(mesh, subMesh, material, {});
    _device.BeginPass(target, FlatUniforms(view), std::nullopt);
    DrawQueue();
}

void FramePainter::Rehearse(const GlTarget& screen, bool smooth) {
    const GlTarget& roughPixel = SurfaceIn(_roughPixel, 1, 1, 1).Canvas();
    const GlTarget& smoothPixel = SurfaceIn(_smoothPixel, 1, 1, SmoothingSamples).Canvas();
    _device.Rehearse({smooth ? smoothPixel : screen, screen}, {roughPixel, smoothPixel});
}

void FramePainter::DropIdleCopies() {
    const int now = _device.Frame;
    if (const auto scene = Scenes::Active(); scene != _scene) {
        _scene = scene;
        GlTexture::DropMostBefore(_firstFrameOfScene);  // A menu's pictures would outlast the scene that loads a race.
        _firstFrameOfScene = now;
        _isSwept = false;
        DropBefore(now - SweepDelay);
    } else if (!_isSwept && now >= _firstFrameOfScene + SweepDelay) {
        _isSwept = true;
        DropBefore(_firstFrameOfScene);
        glReleaseShaderCompiler();  // A scene compiles nearly all that it needs at once.
        Platform::ReturnFreeMemory();
    }
    if (now >= _lastIdleSweep + IdlePictureDelay) {
        _lastIdleSweep = now;
        GlTexture::DropMostBefore(now - IdlePictureDelay);
    }
    GlTexture::KeepWithin(MostPictureBytes);
}

void FramePainter::Prepare() {
    _device.Frame = Time::FrameCount();
    _lists.clear();
    Graphics::OnCollectDrawLists().Raise(_lists);
    std::erase_if(_lists, [](const PlacedDrawList& placed) { return !placed.List || placed.List->IsEmpty(); });

    _screenCameras.clear();
    _textureCameras.clear();
    for (const auto& camera : Camera::All()) {
        if (IsHidden(*camera)) continue;

        auto& cameras = camera->Target ? _textureCameras : _screenCameras;
        cameras.insert(std::ranges::upper_bound(cameras, camera->Order, {}, [](auto other) { return other->Order; }),
                       camera);
    }
}

void FramePainter::PaintIntoTexture(Camera& camera) {
    const GlSurface& surface = GlTexture::SurfaceOf(*camera.Target, camera.Behind != Backdrop::Earlier);
    PaintCamera(camera, surface.Canvas(), false);
    surface.Resolve();
}

int FramePainter::SamplesOnScreen() const {
    const int asked = _screenCameras.empty() ? 0 : _screenCameras.front()->Samples;
    return asked > 0 ? asked : Graphics::QualityLevel() == Graphics::BestQuality ? SmoothingSamples : 1;
}

std::size_t FramePainter::PaintScaledCameras(const GlTarget& screen, int samples) {
    const float scale = SharpPictureScale({screen.Width, screen.Height}) * Graphics::RenderScale();
    if (_screenCameras.empty() || !_screenCameras.front()->Scaled) return 0;
    auto* const effects = PostProcessing::Of(*_screenCameras.front());
    if (scale == 1 && samples == 1 && !effects) return 0;

    const auto scaled = [scale](int side) { return std::max(1, Math::RoundToInt(static_cast<float>(side) * scale)); };
    const int width = scaled(screen.Width);
    const int height = scaled(screen.Height);
    const GlSurface& surface = effects ? GlTexture::SurfaceOf(effects->Picture(width, height, samples))
                                       : SurfaceIn(_scaled, width, height, samples);
    std::size_t count = 0;
    for (; count < _screenCameras.size() && _screenCameras[count]->Scaled; ++count) {
        PaintCamera(*_screenCameras[count], surface.Canvas(), count == 0);
    }
    const GlTarget& picture = surface.Resolve();
    if (effects) {
        PaintFlat(screen, *PrimitiveMesh(Primitive::Quad), effects->Prepare());
    } else {
        picture.CopyTo(screen);
    }
    return count;
}

void FramePainter::PaintCamera(Camera& camera, const GlTarget& target, bool isFirst) {
    const View view = camera.CurrentView();
    _queue.Begin(view);
    QueueRenderers();
    QueueDrawLists(camera);
    if (camera.Behind == Backdrop::Sky) QueueSky();

    const bool clears = isFirst || camera.Behind != Backdrop::Earlier;
    _device.BeginPass(target, UniformsFor(view, camera.Projection()),
                      clears ? std::optional(camera.Background) : std::nullopt);
    DrawQueue();
}

void FramePainter::PaintOverlays(const GlTarget& screen, bool isFirst) {
    if (!isFirst && std::ranges::none_of(_lists, IsOverlay)) return;

    const View view(Matrix4(), FlatProjection(Screen::Size()));
    _queue.Begin(view);
    for (const PlacedDrawList& placed : _lists) {
        if (IsOverlay(placed)) _queue.Add(*placed.List, {placed.Transform, {}, placed.SortingOrder});
    }
    _device.BeginPass(screen, FlatUniforms(view), isFirst ? std::optional(Colors::Black) : std::nullopt);
    DrawQueue();
}

void FramePainter::QueueRenderers() {
    const View& view = _queue.CurrentView();
    for (const auto& renderer : Renderer::All()) {
        const int layer = renderer->GetObject()->Layer();
        if (!view.Layers.Contains(layer) || IsHidden(*renderer)) continue;

        const Bounds bounds = renderer->WorldBounds();
        if (!view.Sees(bounds, layer)) continue;

        const RenderQueue::Placement place{renderer->GetTransform()->LocalToWorld(),
                                           bounds,
                                           renderer->SortingOrder,
                                           &renderer->Overrides(),
                                           view.CullDistance(layer),
                                           renderer->Opacity};
        Guarded("Drawing", [&] { renderer->Submit(_queue, place); });
    }
}

void FramePainter::QueueDrawLists(Camera& camera) {
    const View& view = _queue.CurrentView();
    for (const PlacedDrawList& placed : _lists) {
        if (placed.Space == DrawSpace::Camera && placed.Viewer == &camera) {
            const Bounds middle{view.Position + view.Forward * placed.PlaneDistance, {}};
            const Matrix4 matrix = camera.PixelsToWorld(placed.PlaneDistance) * placed.Transform;
            _queue.Add(*placed.List, {matrix, middle, placed.SortingOrder});
        } else if (placed.Space == DrawSpace::World) {
            const Bounds bounds = BoundsOf(*placed.List).Transformed(placed.Transform);
            if (!view.Sees(bounds, placed.Layer)) continue;

            // Sorting by the origin keeps the lists of one canvas in their order.
            const Vector3 origin(placed.Transform[3]);
            const Vector3 reach = glm::max(bounds.Max() - origin, origin - bounds.Min());
            _queue.Add(*placed.List, {placed.Transform, {origin, reach * 2.0f}, placed.SortingOrder});
        }
    }
}

void FramePainter::QueueSky() {
    if (!_defaultSky) _defaultSky = Material::Create(Shader::Find("sky"));

    const auto lighting = Lighting::Current();
    _queue.Add(*PrimitiveMesh(Primitive::Quad), 0, lighting && lighting->Sky ? *lighting->Sky : *_defaultSky, {});
}

void FramePainter::DrawQueue() {
    const auto sorted = _queue.Sort();
    Scratch<const RenderQueue::Item*> waiting;
    std::ranges::copy(sorted, std::back_inserter(waiting));
    for (std::size_t index = 0; index < waiting.size(); ++index) {
        if (waiting[index]) _device.Draw(TakeDrawGroup(std::span(waiting).subspan(index)));
    }
    _device.EndPass();
}

}  // namespace engine
