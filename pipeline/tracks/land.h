#pragma once

#include <array>
#include <optional>
#include <vector>

#include "engine/math/gradient.h"
#include "engine/render/models/model_data.h"
#include "pipeline/tracks/centre_line.h"

namespace pipeline {

/// The faceted ground and the water around a track. It meets the road's edge, and rises or falls away from there.
class Land {
public:
    Land(const Node& recipe, const CentreLine& line);

    /// On the very triangle that is drawn there.
    float HeightAt(Vector3 position) const;
    /// Absent for a track without water.
    std::optional<float> WaterLevel() const { return _waterLevel; }

    ModelData Build() const;

private:
    /// The shape of the ground on one side of the road.
    struct Relief {
        explicit Relief(const Node& recipe);
        float HeightAt(Vector3 position, CentreLine::Nearest road) const;

        float Height;     ///< On average.
        float Roughness;  ///< Metres by which it strays from that.
        float Size;       ///< Of one hill.
        float Reach;      ///< How far from the centre line it has its full height.
        float Terrace;    ///< The height of a step; 0 for none.
    };
    using Triangle = std::array<Vector3, 3>;

    Vector3 Corner(int column, int row) const;
    std::array<Triangle, 2> TrianglesOf(int column, int row) const;
    void AddGround(MeshData& mesh, const Triangle& triangle) const;
    void AddWater(MeshData& mesh, const Triangle& triangle) const;

    Gradient _colors;  ///< By height.
    Color _steepColor;
    std::optional<float> _waterLevel;
    Gradient _waterColors;  ///< By depth.

    Vector3 _origin;
    int _columns = 0;
    int _rows = 0;
    std::vector<float> _heights;  ///< Of the cells' corners, row by row.
};

}  // namespace pipeline
