#include "ui/effects/ui_mesh.h"

#include "engine/core/describe.h"
#include "engine/render/mesh.h"

namespace ui {

DESCRIBE(UIMesh, FIELD(updateUIMesh), METHOD(UpdateRoadMapProgress));

void UIMesh::UpdateRoadMapProgress(float value) {
    static const PropertyId progressValue("_Progress");
    if (_runtimeMaterial && _runtimeMaterial->HasProperty(progressValue))
        _runtimeMaterial->SetFloat(progressValue, value);
}

void UIMesh::UpdateRenderer() {
    MarkMeshDirty();
    if (GetMesh()) GetRectTransform()->SetSize(Vector2(GetMesh()->GetBounds().Size));
}

void UIMesh::CreateRuntimeMaterial() {
    if (_runtimeMaterial || !GetMaterial()) return;
    _runtimeMaterial = Instantiate(GetMaterial());
    SetMaterial(_runtimeMaterial);
}

void UIMesh::WhenEnabled() {
    MeshGraphic::WhenEnabled();
    UpdateRenderer();
}

void UIMesh::EachFrame() {
    if (updateUIMesh) UpdateRenderer();
}

}  // namespace ui
