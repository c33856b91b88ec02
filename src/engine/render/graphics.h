#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/event.h"
#include "engine/render/draw_list.h"
#include "engine/render/picture.h"

namespace engine {

class Camera;

enum class DrawSpace : std::uint8_t {
    Overlay,  ///< Over every camera, at full resolution. `Transform` gives screen pixels.
    Camera,   ///< On a plane before one camera, among its transparent things. `Transform` gives the camera's pixels.
    World,    ///< Among the transparent things of each camera that sees its layer. `Transform` gives the world.
};

/// A draw list and where it goes. Lists of one sorting order and distance are drawn as they were added.
struct PlacedDrawList {
    const DrawList* List = nullptr;  ///< Must stay as it is until the picture has been drawn.
    DrawSpace Space = DrawSpace::Overlay;
    Matrix4 Transform;
    int SortingOrder = 0;
    int Layer = 0;              ///< `World` only.
    Weak<Camera> Viewer;        ///< `Camera` only. Without one the list is an overlay.
    float PlaneDistance = 100;  ///< `Camera` only.
};

struct DrawStatistics {
    int DrawCalls = 0;
    int Triangles = 0;
    int CompiledPrograms = 0;  ///< Each holds up the frame.
    int MissingTextures = 0;   ///< Large ones that are still on their way, and leave holes in the picture.
};

/// Drawing as a whole. The graphics device starts with the window, or when a picture is first asked for; until then a
/// frame spends nothing on drawing.
namespace Graphics {

/// Opens the window at the size of `Screen`; every frame is then drawn into it. Call it before anything has been drawn.
/// Without a display or OpenGL ES 3.0 it throws an `Error` whose one line points the player to `--headless`.
void OpenWindow(const std::string& title);

/// Raised just before anything is drawn, which may be never or several times in a frame. The GUI adds its lists.
Event<std::vector<PlacedDrawList>&>& OnCollectDrawLists();

/// Starts the device if need be. False, after one line in the log, where there is no OpenGL ES 3.0.
bool CanDraw();
/// Whether a software rasteriser draws, for which several samples a pixel are too much in a live frame. False until the
/// device has started.
bool IsSoftware();
/// Has a software rasteriser draw all that a graphics chip would, however slowly, to look at that and to measure it.
void SetPassesForHardware(bool passes);
/// Draws the screen as things stand now. Throws `InvalidOperationError` where nothing can draw.
Picture Screenshot();
/// Makes frames draw although there is no window, to measure them.
void SetDrawsWithoutWindow(bool draws);
/// In a dry run everything is prepared and counted, but no triangle is drawn, which is many times quicker.
void SetDryRun(bool isDry);

/// Of the last frame that was drawn, or the last screenshot.
const DrawStatistics& Statistics();
/// What the device's textures and targets take at present, without the window's own.
std::size_t PictureBytes();
/// The window keeps its picture for this frame, because the next one lacks something large. It shows that nevertheless
/// after some frames.
void HoldPicture();
/// Frames that were drawn and shown, without screenshots.
int DrawnFrameCount();

constexpr int BestQuality = 2;
/// 0 to 2. Level 0 leaves out the finer shading, and level 2 smooths edges, except in the frames that a software
/// rasteriser draws.
int QualityLevel();
void SetQualityLevel(int level);

/// The share of the screen's width and height at which cameras draw: 0.1 to 1.
float RenderScale();
void SetRenderScale(float scale);

/// One frame in this many is drawn.
int DrawInterval();
void SetDrawInterval(int frames);

/// How much nearer to the camera things count that lie on a surface, such as shadows: x times the slope of the surface,
/// and y of the smallest steps of depth. With too little they flicker, with too much they show through other things.
Vector2 DecalBias();
void SetDecalBias(Vector2 bias);

}  // namespace Graphics

}  // namespace engine
