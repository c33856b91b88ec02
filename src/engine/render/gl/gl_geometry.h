#pragma once

#include <cstdint>
#include <vector>

#include "engine/render/draw_list.h"
#include "engine/render/gl/gl_resource.h"
#include "engine/render/mesh.h"
#include "engine/render/view.h"

namespace engine {

/// A run of triangles in the index buffer that is bound.
struct IndexRange {
    std::size_t FirstByte = 0;
    std::uint32_t Count = 0;
    GLenum Type = GL_UNSIGNED_INT;
};

/// A vertex array with its two buffers.
class GlGeometry : public GlResource {
public:
    ~GlGeometry() override;

protected:
    GlGeometry();
    void BindBuffers() const;

    GLuint _array = 0;

private:
    GLuint _vertices = 0;
    GLuint _indices = 0;
};

/// A mesh on the graphics device.
class GlMesh : public GlGeometry {
public:
    GlMesh();

    /// Binds it, sending it first if it has changed.
    static IndexRange Bind(Mesh& mesh, int subMesh);
    /// The same, without the parts that are out of view or, unless backs show, turned away. What
    /// remains is in runs, in their order.
    static void BindVisible(Mesh& mesh, int subMesh, const View& localView, bool showsBacks,
                            std::vector<IndexRange>& runs);
    /// Frees what the device keeps of meshes that it last drew before that frame.
    static void DropBefore(int frame);

private:
    /// A small part of a sub-mesh, whose triangles look much the same way.
    struct Stretch {
        bool IsTurnedAwayFrom(Vector3 eye) const;

        Bounds Place;
        Bounds Normals;
        std::uint32_t FirstIndex = 0;
        std::uint32_t Count = 0;
    };

    static GlMesh& Ready(Mesh& mesh);
    /// Puts triangles that look the same way next to each other, without taking them far from their neighbours.
    static std::vector<Stretch> Arrange(MeshData& data, int subMesh);
    void Upload(const MeshData& data);
    /// With its stretches.
    void UploadInParts(MeshData data);
    template <class Index>
    void UploadIndices(const MeshData& data, GLenum type);

    std::vector<IndexRange> _subMeshes;
    std::vector<std::vector<Stretch>> _stretches;  ///< Of each sub-mesh, or none at all.
    bool _isDynamic = false;
};

/// The buffers through which every draw list passes.
class GlStream : public GlGeometry {
public:
    GlStream();

    void Bind(const DrawList& list) const;
};

}  // namespace engine
