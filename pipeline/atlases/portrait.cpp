/*
 * Paints a 3D model into a small picture without a graphics card, and lays one picture over
 * another. PaintPortrait lets Posed join the model's parts into one tinted mesh in the viewer's
 * space, scales that to the picture and gives each triangle to Canvas. Canvas keeps the nearest
 * colour for each sample, and in the end averages the samples of a pixel into a colour and an
 * alpha. Surfaces left out by `Only` travel along with an alpha of 0: they still hide what lies
 * behind them but stay transparent in the picture.
 */
#include "pipeline/atlases/portrait.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/math/bounds.h"
#include "engine/math/rotation.h"

namespace pipeline {
namespace {

constexpr int SamplesPerSide = 3;  ///< Of each pixel.

/// The light on a glossy surface that faces `normal`. The viewer looks along z.
Vector3 Lit(Vector3 color, Vector3 normal) {
    // The light comes from the upper left on the viewer's side, as a negative z points to the
    // viewer.
    const Vector3 toLight = Normalized(Vector3(-0.5f, 0.8f, -0.6f)), toViewer = Vectors::Back;
    const float sun = std::max(Dot(normal, toLight), 0.0f), facing = Math::Clamp01(Dot(normal, toViewer));
    // The direction to the viewer, mirrored at the normal: what the surface reflects.
    const Vector3 mirrored = normal * (2 * facing) - toViewer;
    // The sky fades in around the horizon, from 0 at a mirrored y of -1/12 to 1 at 1/12. `edge`
    // strengthens it towards the rim: it is 0 for a surface seen face on, 0.125 at a `facing` of
    // 0.5 and 1 at the rim.
    const float sky = Math::Clamp01(mirrored.y * 6 + 0.5f), edge = std::pow(1 - facing, 3.0f);
    const float highlight = std::pow(std::max(Dot(mirrored, toLight), 0.0f), 40.0f);
    // The sum can exceed 1; PixelAt clamps it.
    return color * (0.62f + 0.16f * normal.y + 0.5f * sun) + Vector3(0.75f, 0.85f, 1) * sky * (0.06f + 0.4f * edge) +
           Vector3(0.5f * highlight);
}

/// Colours with depth, several to a pixel.
class Canvas {
public:
    Canvas(int width, int height) : _width(width), _height(height), _samples(std::size_t(width) * height) {}

    /// The corners are in samples, and nearer with a smaller z.
    void Fill(const std::array<Vector3, 3>& corners, const std::array<Vector3, 3>& normals,
              const std::array<Vector3, 3>& colors, bool isClear) {
        const auto spread = [&](int axis) {
            return std::minmax({corners[0][axis], corners[1][axis], corners[2][axis]});
        };
        const Vector3 across = corners[1] - corners[0], along = corners[2] - corners[0];
        // Twice the signed area. Front faces have their corners clockwise with y up, which makes
        // it negative.
        const float area = across.x * along.y - across.y * along.x;
        if (area >= 0) return;  // Seen from behind, or edge on.

        const auto [left, right] = spread(0);
        const auto [bottom, top] = spread(1);
        // The triangle's surrounding box, cut to the canvas, so parts outside it are skipped.
        for (int y = std::max(0, int(bottom)); y <= std::min(_height - 1, int(top)); ++y) {
            for (int x = std::max(0, int(left)); x <= std::min(_width - 1, int(right)); ++x) {
                const Vector2 place = Vector2(x + 0.5f, y + 0.5f) - Vector2(corners[0]);
                // The weights of the corners, taken at the sample's middle. Dividing by the
                // negative area makes them positive inside. Corners (0, 0), (0, 4) and (4, 0) have
                // the area -16, and a place of (1, 1) gets second = -4 / -16 = 0.25, third = 0.25
                // and first = 0.5.
                const float second = (place.x * along.y - place.y * along.x) / area;
                const float third = (across.x * place.y - across.y * place.x) / area;
                const float first = 1 - second - third;
                // A weight of 0 still counts as inside, so neighbours leave no gap along a shared
                // edge.
                if (std::min({first, second, third}) < 0) continue;

                const auto mixed = [&](const std::array<Vector3, 3>& values) {
                    return values[0] * first + values[1] * second + values[2] * third;
                };
                Sample& sample = _samples[std::size_t(y) * _width + x];
                const float depth = mixed(corners).z;
                // At equal depth the earlier triangle stays. Clear ones are stored as well, which
                // is how they cover what is behind them.
                if (depth < sample.Depth) sample = {Lit(mixed(colors), Normalized(mixed(normals))), depth, isClear};
            }
        }
    }

    Picture ToPicture() const {
        Picture picture(_width / SamplesPerSide, _height / SamplesPerSide);
        for (int y = 0; y < picture.Height(); ++y) {
            for (int x = 0; x < picture.Width(); ++x) picture.Set(x, y, PixelAt(x, y));
        }
        return picture;
    }

private:
    struct Sample {
        Vector3 Color;
        // Infinity marks a sample that no triangle has reached.
        float Depth = Math::Infinity;
        bool IsClear = false;
    };

    Color PixelAt(int x, int y) const {
        Vector3 sum = Vectors::Zero;
        int covered = 0;
        for (int part = 0; part < SamplesPerSide * SamplesPerSide; ++part) {
            // Goes through the pixel's samples row by row: part 5 is column 2 of row 1.
            const int column = x * SamplesPerSide + part % SamplesPerSide;
            const int row = y * SamplesPerSide + part / SamplesPerSide;
            const Sample& sample = _samples[std::size_t(row) * _width + column];
            if (sample.Depth == Math::Infinity || sample.IsClear) continue;
            // Clamped before adding, so that one very bright sample cannot outweigh the rest.
            sum += glm::clamp(sample.Color, 0.0f, 1.0f);
            ++covered;
        }
        if (covered == 0) return Colors::Clear;
        // Only covered samples enter the mean, so an edge keeps its colour and just its alpha
        // falls: 4 of 9 samples give 0.44.
        const Vector3 color = sum / float(covered);
        return {color.x, color.y, color.z, float(covered) / (SamplesPerSide * SamplesPerSide)};
    }

    int _width, _height;
    std::vector<Sample> _samples;
};

/// The whole model in the viewer's space, in its tints.
MeshData Posed(const ModelData& model, const Portrait& portrait) {
    // The viewer looks along z, so the model's front is turned towards it.
    const Quaternion turn = Euler(-portrait.From.y, 0, 0) * Euler(0, 180 - portrait.From.x, 0);
    const Matrix4 pose = Trs(Vectors::Zero, turn, Vectors::One);
    MeshData mesh;
    std::vector<Matrix4> matrices;
    for (const ModelData::Part& part : model.Parts) {
        const Matrix4 local = Trs(part.Position, part.Rotation, part.Scale);
        // A parent must come before its children. Parts without a shape add a matrix too, so that
        // the indices match those of the parts.
        matrices.push_back((part.Parent == ModelData::None ? pose : matrices.at(part.Parent)) * local);
        if (part.Shape == ModelData::None) continue;

        const ModelData::Shape& shape = model.Shapes.at(part.Shape);
        for (int subMesh = 0; const int surface : shape.Surfaces) {
            // The vertices from here on belong to this surface, and only they are tinted below.
            const std::size_t first = mesh.Vertices.size();
            mesh.Append(shape.Geometry, subMesh++, matrices.back());
            const auto& material = model.Surfaces.at(surface);
            if (!portrait.Only.empty() && material.Name != portrait.Only) {
                // The alpha of 0 also keeps the tint off below, and tells PaintPortrait that the
                // surface is to be clear.
                for (std::size_t at = first; at < mesh.Vertices.size(); ++at) mesh.Vertices[at].Tint = Colors::Clear;
            }
            const auto given = portrait.Tints.find(material.Name);
            const Color tint = given == portrait.Tints.end() ? material.Tint : given->second;
            for (std::size_t at = first; at < mesh.Vertices.size(); ++at) {
                // An alpha of 0 keeps the paint off.
                const Color own = mesh.Vertices[at].Tint.ToColor();
                if (own.a > 0) mesh.Vertices[at].Tint = own * tint;
            }
        }
    }
    return mesh;
}

}  // namespace

Picture PaintPortrait(const ModelData& model, const Portrait& portrait, int width, int height) {
    Canvas canvas(width * SamplesPerSide, height * SamplesPerSide);
    MeshData mesh = Posed(model, portrait);
    // Measured over the whole model, left-out surfaces included, so portraits with a different
    // `Only` line up with each other.
    const Bounds bounds = mesh.CalculateBounds();
    const Vector2 room = Vector2(width, height) * float(SamplesPerSide);
    constexpr float filled = 0.96f;
    // One scale for both directions keeps the proportions, and the lower limit avoids a division
    // by zero for a flat model. A model of 2 by 1 in 128 by 128 pixels has 384 samples a side:
    // 0.96 * min(192, 384) = 184.32, so it is about 369 samples wide.
    const float scale =
        filled * std::min(room.x / std::max(bounds.Size.x, 0.01f), room.y / std::max(bounds.Size.y, 0.01f));

    const auto& indices = mesh.IndicesOf(0);
    for (std::size_t first = 0; first < indices.size(); first += 3) {
        std::array<Vector3, 3> corners, normals, colors;
        // Without `Only` no triangle is clear, and an alpha of 0 merely means untinted. With it,
        // one corner that has some alpha is enough to show the triangle.
        bool isClear = !portrait.Only.empty();
        for (std::size_t corner = 0; corner < 3; ++corner) {
            const Vertex& vertex = mesh.Vertices[indices[first + corner]];
            const Color color = vertex.Tint.ToColor();
            // Puts the model's middle in the middle of the canvas. The depth is not shifted, as
            // only its order matters.
            corners[corner] = (vertex.Position - bounds.Center) * scale + Vector3(room / 2.0f, 0);
            normals[corner] = vertex.Normal;
            colors[corner] = {color.r, color.g, color.b};
            if (color.a > 0) isClear = false;
        }
        canvas.Fill(corners, normals, colors, isClear);
    }
    return canvas.ToPicture();
}

void LayOver(Picture& below, const Picture& above) {
    for (int y = 0; y < below.Height(); ++y) {
        for (int x = 0; x < below.Width(); ++x) {
            const Color top = above.At(x, y).ToColor(), bottom = below.At(x, y).ToColor();
            const float alpha = top.a + bottom.a * (1 - top.a);
            // Both are clear here, and the division below would be by zero.
            if (alpha == 0) continue;
            const Color mixed = Lerp(bottom, top, top.a / alpha);
            below.Set(x, y, mixed.WithAlpha(alpha));
        }
    }
}

}  // namespace pipeline
