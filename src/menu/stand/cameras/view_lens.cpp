#include "menu/stand/cameras/view_lens.h"

#include "engine/core/describe.h"
#include "engine/gui/graphics/image.h"
#include "engine/render/camera.h"

namespace menu {

DESCRIBE(StandViewLens, FIELD(leastAspect));

void StandViewLens::LateInFrame() {
    const auto picture = Find<Image>()->GetTexture();
    for (const auto& camera : Camera::All()) {
        if (camera->Target && camera->Target == picture) camera->LeastAspect = leastAspect;
    }
}

}  // namespace menu
