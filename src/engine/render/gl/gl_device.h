#pragma once

#include <initializer_list>
#include <memory>
#include <optional>
#include <vector>

#include "engine/platform/window/gl_context.h"
#include "engine/render/gl/gl_geometry.h"
#include "engine/render/gl/gl_shader.h"
#include "engine/render/gl/gl_surface.h"
#include "engine/render/graphics.h"
#include "engine/render/render_queue.h"

namespace engine {

/// The OpenGL ES context, and the drawing of queued items with it.
class GlDevice {
public:
    /// Null until `Start` has succeeded.
    static GlDevice* Running();
    /// Uses the window's context, or makes one that needs no display. Null when there is none to be had; that is
    /// logged, and not tried again.
    static GlDevice* Start();

    explicit GlDevice(std::shared_ptr<GlContext> context);

    /// Whether the processor does the drawing.
    bool IsSoftware() const { return _isSoftware; }
    std::size_t PictureBytes() const { return *_pictureBytes; }
    /// What a shader reads where no texture is set.
    Texture& White() { return _white; }
    /// What is drawn with where no material is given.
    Shader& GuiShader();

    /// Clears the depth, and the colour if one is given.
    void BeginPass(const GlTarget& target, const PassUniforms& uniforms, std::optional<Color> background);
    /// Drops the depth, which a graphics chip then never writes to its memory.
    void EndPass() const;
    /// Compiles a shader's program for that use, and has `Rehearse` draw with it.
    void WarmUp(Shader& shader, ShaderUse use, bool forTextures);
    /// The same for what is drawn on the screen with that material, as it is now.
    void WarmUp(Material& look);
    /// Once a frame, draws with the next program that waits for it: a triangle without area, which shows nowhere and is
    /// not counted. A driver only then makes the program's machine code, for this kind of geometry, picture and target,
    /// and takes as long as several frames for it. `textures` are for those that draw into render textures.
    void Rehearse(std::initializer_list<GlTarget> screens, std::initializer_list<GlTarget> textures);
    /// One group of `TakeDrawGroup`.
    void Draw(std::span<const RenderQueue::Item* const> group);

    DrawStatistics Statistics;
    int Frame = 0;  ///< The one that is being drawn, by `Time::FrameCount`.
    bool IsDryRun = false;
    bool IsLive = false;      ///< A live picture does not wait for large textures, which come some frames later.
    Vector2 DecalBias{2, 4};  ///< See `Graphics`.

private:
    friend class GlResource;

    struct Rehearsal {
        Weak<Shader> Performer;
        ShaderUse Use = ShaderUse::Plain;
        bool ForTextures = false;
        Weak<Material> Look;  ///< Its textures count in place of those for the use.

        bool operator==(const Rehearsal&) const = default;
    };

    void Initialize();
    void DrawBatches(const DrawList& list, const RenderQueue::Placement& place);
    /// Whether the camera may see a triangle that is turned away from where it stands.
    bool ShowsBacks(const Shader& shader, const PropertySources& sources) const;
    /// What the camera sees of something there, in the thing's own space.
    View ViewFrom(const RenderQueue::Placement& place) const;
    void DrawLists(std::span<const RenderQueue::Item* const> group);
    /// Draws the triangles once in each place. False when the shader cannot do that.
    bool DrawTriangles(Shader& shader, const PropertySources& sources, std::span<const Matrix4> places,
                       std::span<const IndexRange> runs, float opacity = 1);
    /// Sets what the shader asks of the device, and draws.
    static void Submit(const Shader& shader, const PropertySources& sources, std::span<const Matrix4> places,
                       std::span<const IndexRange> runs, float opacity = 1);
    /// Makes its program the current one, as `GlShader::Use` does.
    bool Prepare(const Rehearsal& rehearsal);
    void Enqueue(const Rehearsal& rehearsal);
    void BeginBatch();
    void SetClip(const std::optional<Rect>& clip, const Matrix4& localToWorld) const;

    std::shared_ptr<GlContext> _context;
    /// Of all resources, which also watch it: it ends before the context.
    std::shared_ptr<std::size_t> _pictureBytes = std::make_shared<std::size_t>();
    bool _isSoftware = false;
    int _trianglesInBatch = 0;
    GLsync _batch = nullptr;  ///< Passed once the pixels of the triangles before it are filled.
    std::optional<GlStream> _stream;
    Texture _white;
    std::vector<Rehearsal> _rehearsals;
    Texture _rehearsedPicture;
    Texture _rehearsedGlyphs;
    Mesh _rehearsedMesh;
    DrawList _rehearsedList;
    Weak<Shader> _guiShader;
    PropertyBlock _batchTextures;
    DrawList _joinedLists;
    GlTarget _target;
    Matrix4 _worldToClip;
    Vector3 _cameraPosition;
};

}  // namespace engine
