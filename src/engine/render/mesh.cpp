#include "engine/render/mesh.h"

#include <algorithm>
#include <limits>
#include <map>
#include <span>
#include <tuple>
#include <utility>

#include <glm/common.hpp>
#include <glm/ext/matrix_float3x3.hpp>
#include <glm/matrix.hpp>

#include "engine/core/describe.h"
#include "engine/core/frame_system.h"
#include "engine/core/global.h"
#include "engine/math/rotation.h"
#include "engine/render/gl/gl_device.h"
#include "engine/scene/scene.h"

namespace engine {

DESCRIBE(Mesh);

Matrix4 NormalMatrix(const Matrix4& matrix) {
    // The cofactors, unlike the inverse, exist for a scale of zero too.
    const Vector3 x(matrix[0]), y(matrix[1]), z(matrix[2]);
    const glm::mat3 cofactors(Cross(y, z), Cross(z, x), Cross(x, y));
    const float size = std::max({Length(cofactors[0]), Length(cofactors[1]), Length(cofactors[2])});
    return size > 0 ? Matrix4(cofactors / (Mirrors(matrix) ? -size : size)) : Matrix4();
}

bool Mirrors(const Matrix4& matrix) {
    return Dot(Cross(matrix[0], matrix[1]), Vector3(matrix[2])) < 0;
}

void MeshData::Append(const MeshData& source, int sourceSubMesh, const Matrix4& matrix, int subMesh) {
    constexpr auto unused = std::numeric_limits<std::uint32_t>::max();
    const Matrix4 normalMatrix = NormalMatrix(matrix);
    std::vector<std::uint32_t> moved(source.Vertices.size(), unused);

    auto& indices = IndicesOf(subMesh);
    const auto first = indices.size();
    for (const auto index : source.SubMeshes.at(sourceSubMesh)) {
        if (moved.at(index) == unused) {
            moved[index] = static_cast<std::uint32_t>(Vertices.size());
            Vertex& vertex = Vertices.emplace_back(source.Vertices[index]);
            vertex.Position = MultiplyPoint(matrix, vertex.Position);
            vertex.Normal = Normalized(MultiplyVector(normalMatrix, vertex.Normal));
        }
        indices.push_back(moved[index]);
    }
    if (!Mirrors(matrix)) return;
    for (auto corner = first; corner + 2 < indices.size(); corner += 3) {
        std::swap(indices[corner + 1], indices[corner + 2]);
    }
}

namespace {

/// In metres. Combined pieces follow each other in strips that go there and back.
constexpr float StripWidth = 40;

/// `Normalized` would give up on the normal of a triangle that is a few millimetres across.
Vector3 UnitNormal(Vector3 area) {
    const float length = Length(area);
    return length > 0 ? area / length : Vectors::Up;
}

}  // namespace

void MeshData::AddFace(std::span<const Vertex> corners, int subMesh) {
    auto& indices = IndicesOf(subMesh);
    const auto first = static_cast<std::uint32_t>(Vertices.size());
    Vector3 area;
    for (std::uint32_t corner = 1; corner + 1 < corners.size(); ++corner) {
        const Vector3 origin = corners[0].Position;
        area += Cross(corners[corner].Position - origin, corners[corner + 1].Position - origin);
        indices.insert(indices.end(), {first, first + corner, first + corner + 1});
    }
    for (const Vertex& corner : corners) Vertices.emplace_back(corner).Normal = UnitNormal(area);
}

void MeshData::RecalculateNormals() {
    for (Vertex& vertex : Vertices) vertex.Normal = Vectors::Zero;
    for (const auto& indices : SubMeshes) {
        for (std::size_t corner = 0; corner + 2 < indices.size(); corner += 3) {
            Vertex& a = Vertices.at(indices[corner]);
            Vertex& b = Vertices.at(indices[corner + 1]);
            Vertex& c = Vertices.at(indices[corner + 2]);
            const Vector3 area = Cross(b.Position - a.Position, c.Position - a.Position);
            for (Vertex* vertex : {&a, &b, &c}) vertex->Normal += area;
        }
    }
    for (Vertex& vertex : Vertices) vertex.Normal = UnitNormal(vertex.Normal);
}

MeshData MeshData::Coarsened(float cubeSize) const {
    struct Cube {
        Vector3 Sum;
        float Corners = 0;
    };
    std::map<std::tuple<int, int, int>, Cube> cubes;
    std::vector<const Cube*> cubeOf;
    for (const Vertex& vertex : Vertices) {
        const Vector3 place = glm::floor(vertex.Position / cubeSize);
        Cube& cube = cubes[{static_cast<int>(place.x), static_cast<int>(place.y), static_cast<int>(place.z)}];
        cube.Sum += vertex.Position;
        ++cube.Corners;
        cubeOf.push_back(&cube);
    }

    constexpr auto unused = std::numeric_limits<std::uint32_t>::max();
    std::vector<std::uint32_t> places(Vertices.size(), unused);
    MeshData coarse;
    coarse.SubMeshes.resize(SubMeshes.size());
    for (std::size_t subMesh = 0; subMesh < SubMeshes.size(); ++subMesh) {
        const auto& indices = SubMeshes[subMesh];
        for (std::size_t first = 0; first + 2 < indices.size(); first += 3) {
            const auto corners = std::span(indices).subspan(first, 3);
            const auto cubeAt = [&](int corner) { return cubeOf.at(corners[corner]); };
            if (cubeAt(0) == cubeAt(1) || cubeAt(1) == cubeAt(2) || cubeAt(2) == cubeAt(0)) continue;

            for (const std::uint32_t corner : corners) {
                if (places[corner] == unused) {
                    places[corner] = static_cast<std::uint32_t>(coarse.Vertices.size());
                    coarse.Vertices.push_back(Vertices[corner]);
                    coarse.Vertices.back().Position = cubeOf[corner]->Sum / cubeOf[corner]->Corners;
                }
                coarse.SubMeshes[subMesh].push_back(places[corner]);
            }
        }
    }
    return coarse;
}

std::vector<std::uint32_t>& MeshData::IndicesOf(int subMesh) {
    if (subMesh >= std::ssize(SubMeshes)) SubMeshes.resize(subMesh + 1);
    return SubMeshes.at(subMesh);
}

Bounds MeshData::CalculateBounds() const {
    if (Vertices.empty()) return {};

    Vector3 min = Vertices.front().Position;
    Vector3 max = min;
    for (const Vertex& vertex : Vertices) {
        min = glm::min(min, vertex.Position);
        max = glm::max(max, vertex.Position);
    }
    return Bounds::FromMinMax(min, max);
}

/// Has the meshes give up the data that can be read again.
struct MeshesWithSource : Tracked, FrameSystem {
    MeshesWithSource() : FrameSystem({FramePhase::Drawing}) {
        Scenes::OnLoaded() += Bind(this, [this](Weak<engine::Scene>, LoadMode mode) {
            if (mode == LoadMode::Single) BeginScene();
        });
    }

    /// Now and then gives up the data that nobody has read in this scene, once the graphics device has its copy.
    void Run(FramePhase) override {
        if (++_framesSinceSweep < SweepInterval) return;
        _framesSinceSweep = 0;

        const bool draws = GlDevice::Running();
        for (const auto& mesh : All) {
            if (mesh && mesh->_read && mesh->_lastUse < Scene && (mesh->_gpu || !draws)) GiveUpDataOf(*mesh);
        }
    }

    /// What a scene needs is often loaded during the one before it, so that one's uses count too.
    void BeginScene() {
        Scene += ScenePeriod;
        _framesSinceSweep = 0;
        std::erase_if(All, [this](Weak<Mesh> mesh) {
            if (!mesh || !mesh->_read) return true;
            if (mesh->_lastUse < Scene - ScenePeriod - 1) GiveUpDataOf(*mesh);
            return false;
        });
    }

    static void GiveUpDataOf(const Mesh& mesh) {
        mesh._data = {};
        mesh._isHeld = false;
    }

    /// The `_lastUse` of a mesh whose data has come but has not been read. It is earlier than that of any mesh that has
    /// been read in this scene.
    int UseOfUnread() const { return Scene - 1; }

    int Scene = 0;  ///< Rises by the period with each scene.
    std::vector<Weak<Mesh>> All;

private:
    static constexpr int ScenePeriod = 2;
    static constexpr int SweepInterval = 120;

    int _framesSinceSweep = 0;
};

Weak<Mesh> Mesh::Create(const MeshData& data) {
    const auto mesh = Asset::Create<Mesh>();
    mesh->SetData(data);
    return mesh;
}

Weak<Mesh> Mesh::Combine(std::vector<Piece> pieces) {
    const auto mesh = Asset::Create<Mesh>();
    const auto boundsOf = [](const Piece& piece) { return piece.Source->GetBounds().Transformed(piece.Matrix); };
    for (const Piece& piece : pieces) {
        const Bounds bounds = boundsOf(piece);
        if (mesh->_subMeshCount == 0) mesh->_bounds = bounds;
        mesh->_bounds.Encapsulate(bounds);
        mesh->_subMeshCount = std::max(mesh->_subMeshCount, piece.Slot + 1);
    }
    const bool isWide = mesh->_bounds.Size.x > mesh->_bounds.Size.z;
    std::ranges::stable_sort(pieces, {}, [&](const Piece& piece) {
        const Vector3 center = boundsOf(piece).Center;
        const int strip = Math::FloorToInt((isWide ? center.x : center.z) / StripWidth);
        const float across = isWide ? center.z : center.x;
        return std::pair(strip, strip % 2 == 0 ? across : -across);
    });
    mesh->_isDrawnInParts = true;
    mesh->_isHeld = false;
    mesh->SetSource([pieces = std::move(pieces)] {
        std::size_t mostVertices = 0;
        for (const Piece& piece : pieces) mostVertices += piece.Source ? piece.Source->Data().Vertices.size() : 0;

        MeshData data;
        data.Vertices.reserve(mostVertices);  // To grow into new memory would take longer than all the rest.
        for (const Piece& piece : pieces) {
            if (piece.Source) data.Append(piece.Source->Data(), piece.SubMesh, piece.Matrix, piece.Slot);
        }
        return data;
    });
    return mesh;
}

Weak<Mesh> Mesh::Coarsen(Weak<Mesh> source, float cubeSize) {
    const auto mesh = Create();
    mesh->_subMeshCount = source->SubMeshCount();
    mesh->_bounds = source->GetBounds();
    mesh->_isDrawnInParts = source->_isDrawnInParts;
    mesh->_isHeld = false;
    mesh->SetSource([=] { return source ? source->Data().Coarsened(cubeSize) : MeshData(); });
    return mesh;
}

const MeshData& Mesh::Data() const {
    if (_read) {
        if (!_isHeld) Restore(_read());
        _lastUse = Global<MeshesWithSource>().Scene;
    }
    return _data;
}

void Mesh::SetData(const MeshData& data) {
    for (const auto& indices : data.SubMeshes) {
        if (indices.size() % 3 != 0) throw ArgumentError("A sub-mesh ends in an incomplete triangle");
        if (!indices.empty() && std::ranges::max(indices) >= data.Vertices.size()) {
            throw ArgumentError("A triangle names a vertex that the mesh lacks");
        }
    }
    _data = data;
    _isHeld = true;
    _isDrawnInParts = false;
    _read = {};
    _subMeshCount = static_cast<int>(_data.SubMeshes.size());
    _bounds = _data.CalculateBounds();
    _isStale = true;
}

void Mesh::SetSource(std::function<MeshData()> read) {
    _read = std::move(read);
    _lastUse = Global<MeshesWithSource>().UseOfUnread();
    Global<MeshesWithSource>().All.emplace_back(this);
}

void Mesh::Restore(const MeshData& data) const {
    if (std::exchange(_isHeld, true)) return;

    _data = data;
    _data.SubMeshes.resize(_subMeshCount);  // A later mount may have brought another file.
    _lastUse = Global<MeshesWithSource>().UseOfUnread();
}

}  // namespace engine
