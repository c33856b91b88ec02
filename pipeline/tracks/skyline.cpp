/*
 * Builds one mesh of flat shapes round the horizon from a list of layers. The painter works out
 * each shape in degrees, and `At` alone turns those into positions on the ring. Faces join the
 * mesh in the order of the layers, and all shapes draw from one random generator, so a change to
 * one layer can alter the shapes of those after it.
 */
#include "pipeline/tracks/skyline.h"

#include <array>
#include <cmath>

#include "engine/math/random.h"
#include "engine/math/rotation.h"
#include "pipeline/objects/node_edits.h"
#include "pipeline/tracks/recipe_values.h"
#include "pipeline/tracks/road.h"

namespace pipeline {
namespace {

/// What the `Cloud` component takes the ring's radius to be.
constexpr float SkylineRadius = 497;
// In degrees, just below the horizon. The haze has taken all colour by then, so the lower edge
// does not show.
constexpr float MountainFoot = -1;

/// Paints in degrees: x round the horizon, y above it.
class SkylinePainter {
public:
    explicit SkylinePainter(std::uint64_t seed) : _random(seed) {}

    void Paint(const Node& layer) {
        ExpectKeys(layer, {"shape", "count", "height", "width", "color", "shade", "altitude"});
        const Node& shape = layer.At("shape");
        const int count = layer.At("count").Int();
        const auto heights = ValueOf<Vector2>(layer.At("height"));
        const auto altitudes = ValueOr(layer, "altitude", Vector2());
        _color = ValueOf<Color>(layer.At("color"));
        // Falls back on the colour read just above, so the order of these two lines matters.
        _shade = ValueOr(layer, "shade", _color);
        for (int index = 0; index < count; ++index) {
            // Gives each shape its own sector: with 4 shapes, index 1 and a draw of 0.5, the
            // heading is 1.5 * 360 / 4 = 135 degrees.
            const float heading = (index + _random.Value()) * 360 / count;
            const float height = _random.Range(heights.x, heights.y);
            // The width is a multiple of the height, and x holds half of it: height 10 and width 3
            // give (15, 10), a shape 30 degrees wide.
            const Vector2 size(height * layer.At("width").Float() / 2, height);
            if (shape.Text() == "cloud") {
                PaintCloud({heading, _random.Range(altitudes.x, altitudes.y)}, size);
            } else if (shape.Text() == "star") {
                PaintStar({heading, _random.Range(altitudes.x, altitudes.y)}, size);
            } else if (shape.Text() == "peak") {
                PaintMountain(heading, size, 0);
            } else if (shape.Text() == "mesa") {
                PaintMountain(heading, size, 0.6f);
            } else if (shape.Text() == "tower") {
                PaintMountain(heading, size, 1);
            } else {
                shape.Fail("expected cloud, star, peak, mesa or tower");
            }
        }
    }

    MeshData Mesh;

private:
    // The ring is an upright cylinder, not a sphere: a point at 45 degrees lies as high as the
    // radius is long, and the height grows without limit towards 90.
    static Vertex At(Vector2 degrees, Color color) {
        const Vector3 onRing = Euler(0, degrees.x, 0) * Vector3(0, std::tan(degrees.y * Math::Deg2Rad), 1);
        return {.Position = onRing * SkylineRadius, .Tint = color};
    }

    /// A lit and a shaded face on either side of a crooked ridge. `flat` is the share of the width that the top has.
    void PaintMountain(float heading, Vector2 size, float flat) {
        // Knee and foot are drawn once, before the loop, so that both faces meet along the same
        // ridge without a gap.
        const Vector2 knee(heading + _random.Range(-0.25f, 0.25f) * size.x, size.y * 0.5f);
        const Vector2 foot(heading + _random.Range(-0.3f, 0.3f) * size.x, MountainFoot);
        for (const auto& [side, color] : {std::pair(-1.0f, _color), std::pair(1.0f, _shade)}) {
            // Alpha grows with height: 0 at the foot, 0.7 of the colour's own halfway up, and all
            // of it from about 71% of the height.
            const auto hazed = [&](Vector2 point) {
                return At(point, color.WithAlpha(color.a * Math::Clamp01(point.y / size.y * 1.4f)));
            };
            // How far the slope reaches out at half height. A peak gets 0.3 to 0.5 of the half
            // width, a mesa 0.72 to 0.8, and a tower 1, which keeps its sides upright.
            const float shoulder = Math::Lerp(flat, 1, _random.Range(0.3f, 0.5f));
            const std::array<Vector2, 5> rim{{{heading, size.y},
                                              {heading + side * size.x * flat, size.y},
                                              {heading + side * size.x * shoulder, size.y * 0.5f},
                                              {heading + side * size.x, MountainFoot},
                                              foot}};
            // A fan of four triangles round the knee. For a peak the first two rim points
            // coincide, so its first triangle has no area.
            for (std::size_t index = 1; index < rim.size(); ++index) {
                Mesh.AddFace(std::array{hazed(knee), hazed(rim[index - 1]), hazed(rim[index])});
            }
        }
    }

    /// Domes on one flat base, the largest in the middle.
    void PaintCloud(Vector2 base, Vector2 size) {
        constexpr int Steps = 7;
        // The outer domes come first and the middle one last, so that it is painted over its
        // neighbours.
        for (const float place : {-0.72f, 0.7f, -0.36f, 0.38f, 0.0f}) {
            const float height = size.y * (1 - std::abs(place)) * _random.Range(0.75f, 1.15f);
            std::array<Vertex, Steps + 1> dome;
            for (int step = 0; step <= Steps; ++step) {
                const float angle = Math::Pi * step / Steps;
                const Vector2 offset((place - 0.36f * std::cos(angle)) * size.x, std::sin(angle) * height);
                // The full colour is reached at 62.5% of the cloud's height. The outermost domes,
                // about 0.28 of that height, stay partly in shade.
                dome[step] = At(base + offset, Lerp(_shade, _color, offset.y / size.y * 1.6f));
            }
            Mesh.AddFace(dome);
        }
    }

    void PaintStar(Vector2 middle, Vector2 size) {
        Mesh.AddFace(std::array{At(middle - Vector2(size.x, 0), _shade), At(middle + Vector2(0, size.y / 2), _color),
                                At(middle + Vector2(size.x, 0), _shade), At(middle - Vector2(0, size.y / 2), _color)});
    }

    RandomGenerator _random;
    Color _color;
    Color _shade;
};

}  // namespace

ModelData BuildSkyline(const Node& layers) {
    // Seeded with the number of layers: the same recipe gives the same skyline, while one more
    // layer redraws all of them.
    SkylinePainter painter(layers.Items().size());
    for (const Node& layer : layers.Items()) painter.Paint(layer);

    ModelData model;
    AddTrackPiece(model, "Skyline", std::move(painter.Mesh), "skyline");
    return model;
}

}  // namespace pipeline
