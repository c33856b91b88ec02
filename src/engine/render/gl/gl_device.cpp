#include "engine/render/gl/gl_device.h"

#include <algorithm>
#include <array>
#include <string_view>
#include <utility>

#include <glm/common.hpp>
#include <glm/matrix.hpp>

#include "engine/core/global.h"
#include "engine/core/log.h"
#include "engine/core/scratch.h"
#include "engine/math/rotation.h"
#include "engine/platform/window/window.h"

namespace engine {

namespace {

/// Up to a thousand triangles a shape counts as small.
constexpr std::size_t MostSmallIndices = 3000;
constexpr int TrianglesInBatch = 10'000;

struct DeviceHolder {
    std::unique_ptr<GlDevice> Device;
    bool HasTried = false;
};

void SetCapability(GLenum capability, bool on) {
    on ? glEnable(capability) : glDisable(capability);
}

void SetBlending(BlendMode mode, float opacity) {
    const bool isFaded = mode == BlendMode::Opaque && opacity < 1;
    SetCapability(GL_BLEND, mode != BlendMode::Opaque || isFaded);
    if (isFaded) {
        glBlendColor(0, 0, 0, opacity);
        return glBlendFunc(GL_CONSTANT_ALPHA, GL_ONE_MINUS_CONSTANT_ALPHA);
    }
    // Alpha ends up as coverage, so that a render texture can be laid over something else.
    switch (mode) {
        case BlendMode::Opaque: return;
        case BlendMode::Alpha:
            return glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA, GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
        case BlendMode::Premultiplied: return glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
        case BlendMode::Additive: return glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE, GL_ZERO, GL_ONE);
        case BlendMode::Multiply: return glBlendFuncSeparate(GL_DST_COLOR, GL_ZERO, GL_ZERO, GL_ONE);
    }
}

void SetDepth(DepthMode mode) {
    SetCapability(GL_DEPTH_TEST, mode != DepthMode::Off);
    SetCapability(GL_POLYGON_OFFSET_FILL, mode == DepthMode::Decal);
    glDepthMask(mode == DepthMode::Write);
}

void SetCulling(CullMode mode, bool mirrored) {
    SetCapability(GL_CULL_FACE, mode != CullMode::None);
    glCullFace(mode == CullMode::Front ? GL_FRONT : GL_BACK);
    glFrontFace(mirrored ? GL_CCW : GL_CW);
}

/// Where the copies of a rehearsal are.
std::span<const Matrix4> PlacesFor(ShaderUse use) {
    static const std::array<Matrix4, 2> places;
    return std::span(places).first(use == ShaderUse::Copies ? 2 : 1);
}

/// A graphics chip takes a few triangles too many sooner than another call.
void JoinRuns(std::vector<IndexRange>& runs) {
    if (runs.size() < 2) return;

    const std::size_t indexSize = runs[0].Type == GL_UNSIGNED_SHORT ? sizeof(std::uint16_t) : sizeof(std::uint32_t);
    const auto before = static_cast<std::uint32_t>((runs.back().FirstByte - runs[0].FirstByte) / indexSize);
    runs[0].Count = before + runs.back().Count;
    runs.resize(1);
}

CullMode CullingOf(const Shader& shader, const PropertySources& sources) {
    const auto* const value = std::get_if<Vector4>(sources.Find(Properties::Cull));
    return value ? static_cast<CullMode>(Math::Clamp(Math::TruncateToInt(value->x), 0, 2)) : shader.Cull();
}

}  // namespace

GlResource::GlResource() : _pictureBytes(GlDevice::Running()->_pictureBytes) {}

GlDevice* GlDevice::Running() {
    return Global<DeviceHolder>().Device.get();
}

GlDevice* GlDevice::Start() {
    auto& [device, hasTried] = Global<DeviceHolder>();
    if (std::exchange(hasTried, true)) return device.get();

    try {
        device = std::make_unique<GlDevice>(Window::IsOpen() ? Window::Context() : MakeOffscreenContext());
        device->Initialize();
    } catch (const GraphicsUnavailableError& error) {
        Log::Warning("Nothing is drawn: {}", error.what());
    }
    return device.get();
}

GlDevice::GlDevice(std::shared_ptr<GlContext> context) : _context(std::move(context)) {}

void GlDevice::Initialize() {
    const std::string_view name = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    _isSoftware = name.starts_with("llvmpipe") || name.starts_with("softpipe");

    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glDisable(GL_DITHER);
    glDepthFunc(GL_LEQUAL);

    // The one uniform buffer stays bound for good, and goes with the context.
    GLuint passUniforms = 0;
    glGenBuffers(1, &passUniforms);
    glBindBufferBase(GL_UNIFORM_BUFFER, 0, passUniforms);

    _stream.emplace();
    Picture white(1, 1);
    white.Set(0, 0, PackedColor());
    _white.SetPixels(std::move(white));

    // Like most pictures, it has smaller levels, and sides that are no powers of two. Drivers tell these apart.
    _rehearsedPicture.SetPixels(Picture(3, 3));
    _rehearsedPicture.Filter = TextureFilter::Mipmapped;
    _rehearsedGlyphs.SetPixels(Picture(4, 4, PixelFormat::Alpha));
    _rehearsedMesh.SetData({.Vertices = std::vector<Vertex>(3), .SubMeshes = {{0, 1, 2}}});
    _rehearsedList.Add({}, std::array<DrawVertex, 3>(), std::array{0U, 1U, 2U});
}

Shader& GlDevice::GuiShader() {
    if (!_guiShader) _guiShader = Shader::Find("gui");
    return *_guiShader;
}

void GlDevice::BeginPass(const GlTarget& target, const PassUniforms& uniforms, std::optional<Color> background) {
    _target = target;
    _worldToClip = uniforms.WorldToClip;
    _cameraPosition = Vector3(uniforms.CameraPosition);
    glBindFramebuffer(GL_FRAMEBUFFER, target.Framebuffer);
    glViewport(0, 0, target.Width, target.Height);
    glBufferData(GL_UNIFORM_BUFFER, sizeof(uniforms), &uniforms, GL_STREAM_DRAW);

    glDisable(GL_SCISSOR_TEST);
    glDepthMask(GL_TRUE);
    glPolygonOffset(-DecalBias.x, -DecalBias.y);
    // A software rasteriser would otherwise take new memory for this picture while it fills the one before.
    if (_isSoftware && background) {
        glFinish();
        _trianglesInBatch = 0;
    }
    if (IsDryRun) return;
    if (background) glClearColor(background->r, background->g, background->b, background->a);
    glClear(GL_DEPTH_BUFFER_BIT | (background ? GL_COLOR_BUFFER_BIT : 0));
}

void GlDevice::EndPass() const {
    const GLenum depth = _target.Framebuffer == 0 ? GL_DEPTH : GL_DEPTH_ATTACHMENT;
    glBindFramebuffer(GL_FRAMEBUFFER, _target.Framebuffer);
    glInvalidateFramebuffer(GL_FRAMEBUFFER, 1, &depth);
}

void GlDevice::WarmUp(Shader& shader, ShaderUse use, bool forTextures) {
    Enqueue({&shader, use, forTextures});
}

void GlDevice::WarmUp(Material& look) {
    if (const auto shader = look.GetShader()) Enqueue({.Performer = shader, .Look = &look});
}

void GlDevice::Enqueue(const Rehearsal& rehearsal) {
    if (std::ranges::find(_rehearsals, rehearsal) == _rehearsals.end() && Prepare(rehearsal)) {
        _rehearsals.push_back(rehearsal);
    }
}

bool GlDevice::Prepare(const Rehearsal& rehearsal) {
    const auto places = PlacesFor(rehearsal.Use);
    if (const Material* const look = rehearsal.Look.Get())
        return GlShader::Use(*rehearsal.Performer, {{look}}, places, Graphics::QualityLevel(), false);

    PropertyBlock textures;
    for (const auto& property : rehearsal.Performer->DeclaredProperties()) {
        if (property.Kind != PropertyKind::Texture) continue;
        const bool isGlyphs = property.Id == Properties::GlyphTexture;
        if (rehearsal.Use != (isGlyphs ? ShaderUse::Plain : ShaderUse::Pictures)) continue;
        textures.SetTexture(property.Id, isGlyphs ? &_rehearsedGlyphs : &_rehearsedPicture);
    }
    return GlShader::Use(*rehearsal.Performer, {{&textures}}, places, Graphics::QualityLevel(), false);
}

void GlDevice::Rehearse(std::initializer_list<GlTarget> screens, std::initializer_list<GlTarget> textures) {
    if (IsDryRun) _rehearsals.clear();
    if (_rehearsals.empty()) return;

    const Rehearsal next = _rehearsals.front();
    _rehearsals.erase(_rehearsals.begin());
    if (!next.Performer || !Prepare(next)) return;

    // What shows both its sides is flat, and mostly comes in draw lists.
    IndexRange range{.Count = 3};
    if (next.Use == ShaderUse::Copies || next.Performer->Cull() != CullMode::None) {
        range = GlMesh::Bind(_rehearsedMesh, 0);
    } else {
        _stream->Bind(_rehearsedList);
    }
    for (const GlTarget& target : next.ForTextures ? textures : screens) {
        glBindFramebuffer(GL_FRAMEBUFFER, target.Framebuffer);
        Submit(*next.Performer, {}, PlacesFor(next.Use), {&range, 1});
    }
}

void GlDevice::Draw(std::span<const RenderQueue::Item* const> group) {
    const RenderQueue::Item& first = *group.front();
    if (first.List) return DrawLists(group);

    const auto shader = first.Look->GetShader();
    if (!shader) return;

    const PropertySources sources{{first.Place.Overrides, first.Look}};
    Scratch<IndexRange> runs;
    if (group.size() > 1) {
        runs.push_back(GlMesh::Bind(*first.Shape, first.SubMesh));
    } else {
        GlMesh::BindVisible(*first.Shape, first.SubMesh, ViewFrom(first.Place), ShowsBacks(*shader, sources), runs);
        if (!_isSoftware) JoinRuns(runs);
    }

    Scratch<Matrix4> places;
    for (const auto* const item : group) places.push_back(item->Place.LocalToWorld);
    for (std::span<const Matrix4> rest = places; !rest.empty();) {
        auto some = rest.first(std::min(rest.size(), GlShader::MostCopies));
        if (!DrawTriangles(*shader, sources, some, runs, first.Place.Opacity)) {
            some = some.first(1);
            DrawTriangles(*shader, sources, some, runs, first.Place.Opacity);
        }
        rest = rest.subspan(some.size());
    }
}

bool GlDevice::ShowsBacks(const Shader& shader, const PropertySources& sources) const {
    const bool isPerspective = _worldToClip[0].w != 0 || _worldToClip[1].w != 0 || _worldToClip[2].w != 0;
    return !isPerspective || CullingOf(shader, sources) != CullMode::Back;
}

View GlDevice::ViewFrom(const RenderQueue::Placement& place) const {
    View view(Matrix4(), _worldToClip * place.LocalToWorld);
    view.Position = MultiplyPoint(glm::inverse(place.LocalToWorld), _cameraPosition);
    view.CullDistances = {&place.CullDistance, 1};
    return view;
}

void GlDevice::DrawLists(std::span<const RenderQueue::Item* const> group) {
    const RenderQueue::Item& first = *group.front();
    if (group.size() == 1) return DrawBatches(*first.List, first.Place);

    _joinedLists.Clear();
    for (const auto* const item : group) {
        _joinedLists.Add(first.List->Batches()[0].State, item->List->Vertices(), item->List->Indices());
    }
    DrawBatches(_joinedLists, first.Place);
}

void GlDevice::DrawBatches(const DrawList& list, const RenderQueue::Placement& place) {
    _stream->Bind(list);
    for (const auto& [state, firstIndex, indexCount] : list.Batches()) {
        Shader* const shader = state.Look ? state.Look->GetShader().Get() : &GuiShader();
        if (!shader) continue;

        _batchTextures.Clear();
        if (state.Main) _batchTextures.SetTexture(Properties::MainTexture, state.Main);
        if (state.Glyphs) _batchTextures.SetTexture(Properties::GlyphTexture, state.Glyphs);
        SetClip(state.Clip, place.LocalToWorld);
        const IndexRange run{firstIndex * sizeof(std::uint32_t), indexCount};
        DrawTriangles(*shader, {{place.Overrides, &_batchTextures, state.Look.Get()}}, {&place.LocalToWorld, 1},
                      {&run, 1});
    }
    glDisable(GL_SCISSOR_TEST);
}

bool GlDevice::DrawTriangles(Shader& shader, const PropertySources& sources, std::span<const Matrix4> places,
                             std::span<const IndexRange> runs, float opacity) {
    std::size_t indices = 0;
    for (const IndexRange& run : runs) indices += run.Count;
    if (indices == 0) return true;

    const bool isSmall = indices <= MostSmallIndices;
    if (!GlShader::Use(shader, sources, places, Graphics::QualityLevel(), isSmall)) return false;

    ++Statistics.DrawCalls;
    const int triangles = static_cast<int>(indices / 3 * places.size());
    Statistics.Triangles += triangles;
    if (IsDryRun) return true;

    Submit(shader, sources, places, runs, opacity);
    _trianglesInBatch += triangles;
    if (_isSoftware && _trianglesInBatch > TrianglesInBatch) BeginBatch();
    return true;
}

void GlDevice::Submit(const Shader& shader, const PropertySources& sources, std::span<const Matrix4> places,
                      std::span<const IndexRange> runs, float opacity) {
    const bool showsNothing = opacity == 0;  // It only fills the depth.
    if (showsNothing) glColorMask(GL_FALSE, GL_FALSE, GL_FALSE, GL_FALSE);
    SetBlending(shader.Blend(), opacity);
    SetDepth(shader.Depth());
    SetCulling(CullingOf(shader, sources), Mirrors(places.front()));
    for (const IndexRange& run : runs) {
        glDrawElementsInstanced(GL_TRIANGLES, static_cast<GLsizei>(run.Count), run.Type,
                                reinterpret_cast<const void*>(run.FirstByte), static_cast<GLsizei>(places.size()));
    }
    if (showsNothing) glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
}

/// A software rasteriser keeps all triangles of a picture, which take tens of megabytes, and only then fills their
/// pixels on other threads. This lets them begin, and waits until they are done with the batch before.
void GlDevice::BeginBatch() {
    const GLsync earlier = std::exchange(_batch, glFenceSync(GL_SYNC_GPU_COMMANDS_COMPLETE, 0));
    glFlush();
    if (earlier) glClientWaitSync(earlier, 0, GL_TIMEOUT_IGNORED);
    glDeleteSync(earlier);
    _trianglesInBatch = 0;
}

void GlDevice::SetClip(const std::optional<Rect>& clip, const Matrix4& localToWorld) const {
    SetCapability(GL_SCISSOR_TEST, clip.has_value());
    if (!clip) return;
    if (clip->IsEmpty()) return glScissor(0, 0, 0, 0);

    const Matrix4 localToClip = _worldToClip * localToWorld;
    const Vector2 size(_target.Width, _target.Height);
    Vector2 min = size;
    Vector2 max;
    for (const Vector2& corner : {Vector2(0, 0), Vector2(0, 1), Vector2(1, 1), Vector2(1, 0)}) {
        const Vector4 point = localToClip * Vector4(clip->PointAt(corner), 0, 1);
        if (point.w <= 0) return glDisable(GL_SCISSOR_TEST);  // Behind the camera, where it has no place on screen.

        const Vector2 pixel = glm::clamp((Vector2(point) / point.w + 1.0f) * 0.5f * size, Vector2(), size);
        min = glm::min(min, pixel);
        max = glm::max(max, pixel);
    }
    const int left = Math::RoundToInt(min.x);
    const int bottom = Math::RoundToInt(min.y);
    glScissor(left, bottom, Math::RoundToInt(max.x) - left, Math::RoundToInt(max.y) - bottom);
}

}  // namespace engine
