/*
 * Copies the current pose of a skinned mesh into a plain mesh and then hides the skinned one.
 */
#include "spare/race/effects/scenery/skinned_mesh_baker.h"

#include "engine/core/describe.h"

namespace race {

DESCRIBE(SkinnedMeshBaker, FIELD(_skinnedMeshRenderer), METHOD(BakeMesh));

void SkinnedMeshBaker::BakeMesh() {
    MeshData posed;
    _skinnedMeshRenderer->Bake(posed);
    // Baking again refills the same mesh, so handles already given out show the new pose.
    if (!_bakedMesh) _bakedMesh = Mesh::Create();
    _bakedMesh->SetData(posed);
    _skinnedMeshRenderer->SetEnabled(false);
}

Weak<Mesh> SkinnedMeshBaker::GetBakedMesh() {
    if (!_bakedMesh) BakeMesh();
    return _bakedMesh;
}

}  // namespace race
