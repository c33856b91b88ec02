/*
 * Turns meshes and draw lists into vertex arrays with a vertex and an index buffer, and picks the
 * index ranges worth drawing. A mesh goes through Ready at each bind, which uploads it when it is
 * new or stale and leaves its vertex array bound. A mesh drawn in parts is first sorted into
 * stretches of nearby triangles that look the same way, so that BindVisible can skip whole
 * stretches and join the rest into runs. A stream instead sends its draw list anew at each bind.
 */
#include "engine/render/gl/gl_geometry.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstddef>
#include <numbers>
#include <type_traits>
#include <utility>

#include <glm/common.hpp>

#include "engine/core/global.h"
#include "engine/render/gl/gl_device.h"

namespace engine {

namespace {

// Counted in indices, so a hundred triangles. Counts grow by three, so the limit is met exactly
// and not passed.
constexpr std::uint32_t MostInStretch = 3 * 100;
/// In metres. What is so near to each other is sorted by the way it looks.
constexpr float BlockSize = 40;

struct FacingTriangle {
    static FacingTriangle Read(const MeshData& data, std::span<const std::uint32_t, 3> corners) {
        const Vector3 a = data.Vertices[corners[0]].Position;
        const Vector3 area = Cross(data.Vertices[corners[1]].Position - a, data.Vertices[corners[2]].Position - a);
        const float size = Length(area);
        // The length of the cross product is twice the area, which does well enough as a weight. A
        // triangle without area would divide by zero, so it gets an upward normal and no weight.
        return {{corners[0], corners[1], corners[2]}, size > 0 ? area / size : Vectors::Up, size};
    }

    std::array<std::uint32_t, 3> Corners;
    Vector3 Normal;
    float Size = 0;
    int Side = 0;  ///< Up, down, or one of the four ways in which the walls of the block look.
};

/// How many of them, from the first on, share a block.
std::size_t CountNearEachOther(const MeshData& data, std::span<const FacingTriangle> triangles) {
    // The first hundred triangles are taken however far apart they lie, so the 101st is the first
    // that can end a block. Height does not count towards the size. For a span that is not empty
    // the result is at least 1, without which the loop in Arrange would not move on.
    constexpr std::size_t fewest = 100;
    Bounds bounds{data.Vertices[triangles[0].Corners[0]].Position, {}};
    std::size_t count = 0;
    while (count < triangles.size()) {
        for (const std::uint32_t corner : triangles[count].Corners) bounds.Encapsulate(data.Vertices[corner].Position);
        if (count >= fewest && std::max(bounds.Size.x, bounds.Size.z) > BlockSize) break;
        ++count;
    }
    return count;
}

void SortBySide(std::span<FacingTriangle> block) {
    // Walls mostly stand at right angles, so that their angles times four agree.
    float sine = 0, cosine = 0;
    // Walls at 10, 100, 190 and 280 degrees all give 40 when multiplied by four, less whole turns,
    // and a quarter of that is the grid's 10. Sines and cosines are summed because angles
    // themselves jump at a full turn. Large triangles weigh more.
    for (const FacingTriangle& triangle : block) {
        const float angle = 4 * std::atan2(triangle.Normal.z, triangle.Normal.x);
        sine += triangle.Size * std::sin(angle);
        cosine += triangle.Size * std::cos(angle);
    }
    const float grid = std::atan2(sine, cosine) / 4;
    for (FacingTriangle& triangle : block) {
        constexpr float steep = 0.7f, quarter = std::numbers::pi_v<float> / 2;
        // With the grid at 10 degrees, a wall at -80 gives -1 quarter and so side 3. The quotient
        // stays within 2.5 either way, so adding 4 keeps the remainder from being negative.
        const float quarters = (std::atan2(triangle.Normal.z, triangle.Normal.x) - grid) / quarter;
        triangle.Side = triangle.Normal.y > steep    ? 4
                        : triangle.Normal.y < -steep ? 5
                                                     : (Math::RoundToInt(quarters) + 4) % 4;
    }
    // Stable, so that triangles of one side keep the order of the index list and stay close to
    // their neighbours.
    std::ranges::stable_sort(block, {}, &FacingTriangle::Side);
}

/// As the shaders' preamble places them.
enum Attribute : GLuint { PositionAttribute, NormalAttribute, UvAttribute, ColorAttribute, ExtraAttribute };

template <class VertexType>
void SetAttribute(Attribute attribute, int size, std::size_t offset) {
    const bool packed = attribute == ColorAttribute;
    glEnableVertexAttribArray(attribute);
    // GL notes the buffer bound to GL_ARRAY_BUFFER at this call, so the geometry's own buffers
    // must be bound by now. Colours are bytes scaled to the range 0 to 1, which is why one flag
    // gives both the type and the scaling.
    glVertexAttribPointer(attribute, size, packed ? GL_UNSIGNED_BYTE : GL_FLOAT, packed, sizeof(VertexType),
                          reinterpret_cast<const void*>(offset));
}

template <class VertexType>
void SetCommonAttributes() {
    SetAttribute<VertexType>(PositionAttribute, 3, offsetof(VertexType, Position));
    SetAttribute<VertexType>(UvAttribute, 2, offsetof(VertexType, Uv));
    SetAttribute<VertexType>(ColorAttribute, 4, offsetof(VertexType, Tint));
}

template <class T>
void FillBuffer(GLenum buffer, std::span<const T> items, GLenum usage) {
    glBufferData(buffer, static_cast<GLsizeiptr>(items.size_bytes()), items.data(), usage);
}

}  // namespace

GlGeometry::GlGeometry() {
    glGenVertexArrays(1, &_array);
    glGenBuffers(1, &_vertices);
    glGenBuffers(1, &_indices);
    // The constructors of derived classes describe their attributes next and rely on this binding.
    BindBuffers();
}

GlGeometry::~GlGeometry() {
    // Names die with their context, and a later context may have given the same numbers to other
    // objects.
    if (!HasContext()) return;

    glDeleteVertexArrays(1, &_array);
    glDeleteBuffers(1, &_vertices);
    glDeleteBuffers(1, &_indices);
}

void GlGeometry::BindBuffers() const {
    // The vertex array comes first because it stores the index buffer's binding. In the other
    // order, that binding would go to whichever array was bound before.
    glBindVertexArray(_array);
    glBindBuffer(GL_ARRAY_BUFFER, _vertices);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, _indices);
}

GlMesh::GlMesh() {
    SetCommonAttributes<Vertex>();
    SetAttribute<Vertex>(NormalAttribute, 3, offsetof(Vertex, Normal));
}

IndexRange GlMesh::Bind(Mesh& mesh, int subMesh) {
    return Ready(mesh)._subMeshes.at(subMesh);
}

void GlMesh::BindVisible(Mesh& mesh, int subMesh, const View& localView, bool showsBacks,
                         std::vector<IndexRange>& runs) {
    const GlMesh& self = Ready(mesh);
    const IndexRange whole = self._subMeshes.at(subMesh);
    // Without stretches there is nothing to choose from, so the whole sub-mesh becomes one run.
    // Runs are added to what the vector already holds.
    if (self._stretches.empty()) return runs.push_back(whole);

    const std::size_t indexSize = whole.Type == GL_UNSIGNED_SHORT ? sizeof(std::uint16_t) : sizeof(std::uint32_t);
    bool isInRun = false;
    for (const Stretch& stretch : self._stretches.at(subMesh)) {
        const bool isSeen =
            (showsBacks || !stretch.IsTurnedAwayFrom(localView.Position)) && localView.Sees(stretch.Place, 0);
        // Stretches follow each other without gaps, so neighbours that are seen can share a run.
        // If four stretches of 300 indices have the third hidden, the runs are 600 indices from 0
        // and 300 from 900, the latter 1800 bytes in with short indices.
        if (isSeen && !isInRun) runs.push_back({whole.FirstByte + stretch.FirstIndex * indexSize, 0, whole.Type});
        if (isSeen) runs.back().Count += stretch.Count;
        isInRun = isSeen;
    }
}

GlMesh& GlMesh::Ready(Mesh& mesh) {
    auto& self = In<GlMesh>(mesh._gpu);
    self.LastFrame = GlDevice::Running()->Frame;
    if (self._subMeshes.empty()) Global<DeviceCopies<Mesh>>().Holders.emplace_back(&mesh);
    // The exchange stands first so that the flag is cleared on a first upload too. Otherwise the
    // next bind would send the same data again and turn the mesh dynamic.
    if (std::exchange(mesh._isStale, false) || self._subMeshes.empty()) {
        // Data that the mesh does not hold is read for the device alone, and not kept.
        if (mesh._isDrawnInParts) {
            self.UploadInParts(mesh._isHeld ? mesh._data : mesh._read());
        } else {
            self._stretches.clear();
            mesh._isHeld ? self.Upload(mesh._data) : self.Upload(mesh._read());
        }
    }
    glBindVertexArray(self._array);
    return self;
}

void GlMesh::UploadInParts(MeshData data) {
    _stretches.clear();
    for (int subMesh = 0; subMesh < std::ssize(data.SubMeshes); ++subMesh) {
        // Arranging rewrites the indices in this function's own copy of the data, so it has to
        // come before the upload, and the mesh's own data keeps its order.
        _stretches.push_back(Arrange(data, subMesh));
    }
    Upload(data);
}

std::vector<GlMesh::Stretch> GlMesh::Arrange(MeshData& data, int subMesh) {
    auto& indices = data.SubMeshes[subMesh];
    std::vector<FacingTriangle> triangles;
    // The number of indices must be a multiple of three, as each step takes three of them.
    for (std::size_t first = 0; first < indices.size(); first += 3) {
        triangles.push_back(FacingTriangle::Read(data, std::span(indices).subspan(first).first<3>()));
    }

    std::vector<Stretch> stretches;
    std::uint32_t next = 0;
    for (std::span<FacingTriangle> rest = triangles; !rest.empty();) {
        const auto block = rest.first(CountNearEachOther(data, rest));
        rest = rest.subspan(block.size());
        SortBySide(block);
        int side = -1;
        for (const FacingTriangle& triangle : block) {
            const auto corner = [&](int index) { return data.Vertices[triangle.Corners[index]].Position; };
            // No side is -1, so the first triangle of a block opens a stretch, and back() is not
            // reached while the list is empty.
            if (triangle.Side != side || stretches.back().Count >= MostInStretch) {
                stretches.push_back({{corner(0), {}}, {triangle.Normal, {}}, next, 0});
                side = triangle.Side;
            }
            Stretch& stretch = stretches.back();
            for (int index = 0; index < 3; ++index) stretch.Place.Encapsulate(corner(index));
            stretch.Normals.Encapsulate(triangle.Normal);
            stretch.Count += 3;
            // The triangles hold copies of their corners, so the list can be overwritten while it
            // is being rebuilt.
            std::ranges::copy(triangle.Corners, indices.begin() + next);
            next += 3;
        }
    }
    return stretches;
}

bool GlMesh::Stretch::IsTurnedAwayFrom(Vector3 eye) const {
    // The most that any of the normals can point from any of the places towards the eye.
    const Vector3 nearest = eye - Place.Max(), furthest = eye - Place.Min();
    const Vector3 least = Normals.Min(), most = Normals.Max();
    // On one axis, if the eye is 6 to 8 from the places and the normals run from -1 to -0.5, the
    // products are -6, -3, -8 and -4, and -3 is the most. Adding the three axes can overstate the
    // result, so a stretch that is turned away may be kept, but one that faces the eye is not
    // dropped.
    const Vector3 towards =
        glm::max(glm::max(nearest * least, nearest * most), glm::max(furthest * least, furthest * most));
    return towards.x + towards.y + towards.z < 0;
}

void GlMesh::DropBefore(int frame) {
    Global<DeviceCopies<Mesh>>().DropBefore(frame, &Mesh::_gpu);
}

void GlMesh::Upload(const MeshData& data) {
    // A second upload to the same copy marks the mesh as changing. This must be read before
    // UploadIndices clears the list.
    _isDynamic = !_subMeshes.empty();
    BindBuffers();
    FillBuffer<Vertex>(GL_ARRAY_BUFFER, data.Vertices, _isDynamic ? GL_DYNAMIC_DRAW : GL_STATIC_DRAW);
    // Shorter indices save memory. They are a copy, which is not worth making for a mesh that changes every frame.
    if (!_isDynamic && data.Vertices.size() <= std::size_t{1} << 16) {
        UploadIndices<std::uint16_t>(data, GL_UNSIGNED_SHORT);
    } else {
        UploadIndices<std::uint32_t>(data, GL_UNSIGNED_INT);
    }
}

template <class Index>
void GlMesh::UploadIndices(const MeshData& data, GLenum type) {
    _subMeshes.clear();
    std::size_t total = 0;
    for (const auto& indices : data.SubMeshes) {
        // Two sub-meshes of 300 and 600 short indices start at bytes 0 and 600 of a buffer of
        // 1800.
        _subMeshes.push_back({total * sizeof(Index), static_cast<std::uint32_t>(indices.size()), type});
        total += indices.size();
    }
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(total * sizeof(Index)), nullptr,
                 _isDynamic ? GL_DYNAMIC_DRAW : GL_STATIC_DRAW);
    for (std::size_t subMesh = 0; subMesh < _subMeshes.size(); ++subMesh) {
        const auto send = [&](const std::vector<Index>& indices) {
            glBufferSubData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLintptr>(_subMeshes[subMesh].FirstByte),
                            static_cast<GLsizeiptr>(indices.size() * sizeof(Index)), indices.data());
        };
        if constexpr (std::is_same_v<Index, std::uint32_t>) {
            send(data.SubMeshes[subMesh]);
        } else {
            send({data.SubMeshes[subMesh].begin(), data.SubMeshes[subMesh].end()});
        }
    }
}

GlStream::GlStream() {
    SetCommonAttributes<DrawVertex>();
    SetAttribute<DrawVertex>(ExtraAttribute, 4, offsetof(DrawVertex, Extra));

    // What a shader reads where the geometry has no such attribute.
    glVertexAttrib3f(NormalAttribute, 0, 1, 0);
    // These values belong to the context and not to the vertex array, so they also serve meshes,
    // which have no extra attribute.
    glVertexAttrib4f(ExtraAttribute, 0, 0, 0, 0);
}

void GlStream::Bind(const DrawList& list) const {
    BindBuffers();
    // The buffers must be bound before this. Each call replaces the whole storage, so the length
    // of the last list does not matter.
    FillBuffer(GL_ARRAY_BUFFER, list.Vertices(), GL_STREAM_DRAW);
    FillBuffer(GL_ELEMENT_ARRAY_BUFFER, list.Indices(), GL_STREAM_DRAW);
}

}  // namespace engine
