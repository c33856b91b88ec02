#include "engine/render/gl/gl_geometry.h"

#include <algorithm>
#include <cstddef>
#include <type_traits>
#include <utility>

#include "engine/core/global.h"
#include "engine/render/gl/gl_device.h"

namespace engine {

namespace {

constexpr std::uint32_t IndicesInStretch = 3 * 100;

/// As the shaders' preamble places them.
enum Attribute : GLuint { PositionAttribute, NormalAttribute, UvAttribute, ColorAttribute, ExtraAttribute };

template <class VertexType>
void SetAttribute(Attribute attribute, int size, std::size_t offset) {
    const bool packed = attribute == ColorAttribute;
    glEnableVertexAttribArray(attribute);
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
    BindBuffers();
}

GlGeometry::~GlGeometry() {
    if (!HasContext()) return;

    glDeleteVertexArrays(1, &_array);
    glDeleteBuffers(1, &_vertices);
    glDeleteBuffers(1, &_indices);
}

void GlGeometry::BindBuffers() const {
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

void GlMesh::BindVisible(Mesh& mesh, int subMesh, const View& localView, std::vector<IndexRange>& runs) {
    const GlMesh& self = Ready(mesh);
    const IndexRange whole = self._subMeshes.at(subMesh);
    if (self._stretches.empty()) return runs.push_back(whole);

    const std::size_t indexSize = whole.Type == GL_UNSIGNED_SHORT ? sizeof(std::uint16_t) : sizeof(std::uint32_t);
    bool isInRun = false;
    for (const Stretch& stretch : self._stretches.at(subMesh)) {
        const bool isSeen = localView.Sees(stretch.Place, 0);
        if (isSeen && !isInRun) runs.push_back({whole.FirstByte + stretch.FirstIndex * indexSize, 0, whole.Type});
        if (isSeen) runs.back().Count += stretch.Count;
        isInRun = isSeen;
    }
}

GlMesh& GlMesh::Ready(Mesh& mesh) {
    auto& self = In<GlMesh>(mesh._gpu);
    self.LastFrame = GlDevice::Running()->Frame;
    if (self._subMeshes.empty()) Global<DeviceCopies<Mesh>>().Holders.emplace_back(&mesh);
    if (std::exchange(mesh._isStale, false) || self._subMeshes.empty()) {
        // Data that the mesh does not hold is read for the device alone, and not kept.
        const auto send = [&](const MeshData& data) {
            self.Upload(data);
            self._stretches.clear();
            for (int subMesh = 0; mesh._isInRow && subMesh < std::ssize(data.SubMeshes); ++subMesh) {
                self._stretches.push_back(StretchesOf(data, subMesh));
            }
        };
        mesh._isHeld ? send(mesh._data) : send(mesh._read());
    }
    glBindVertexArray(self._array);
    return self;
}

std::vector<GlMesh::Stretch> GlMesh::StretchesOf(const MeshData& data, int subMesh) {
    const auto& indices = data.SubMeshes[subMesh];
    const auto end = static_cast<std::uint32_t>(indices.size());
    std::vector<Stretch> stretches;
    for (std::uint32_t first = 0; first < end; first += IndicesInStretch) {
        const auto corners = std::span(indices).subspan(first, std::min(IndicesInStretch, end - first));
        Bounds bounds{data.Vertices[corners[0]].Position, {}};
        for (const std::uint32_t corner : corners) bounds.Encapsulate(data.Vertices[corner].Position);
        stretches.push_back({bounds, first, static_cast<std::uint32_t>(corners.size())});
    }
    return stretches;
}

void GlMesh::DropBefore(int frame) {
    Global<DeviceCopies<Mesh>>().DropBefore(frame, &Mesh::_gpu);
}

void GlMesh::Upload(const MeshData& data) {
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
    glVertexAttrib4f(ExtraAttribute, 0, 0, 0, 0);
}

void GlStream::Bind(const DrawList& list) const {
    BindBuffers();
    FillBuffer(GL_ARRAY_BUFFER, list.Vertices(), GL_STREAM_DRAW);
    FillBuffer(GL_ELEMENT_ARRAY_BUFFER, list.Indices(), GL_STREAM_DRAW);
}

}  // namespace engine
