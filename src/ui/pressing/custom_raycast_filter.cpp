#include "ui/pressing/custom_raycast_filter.h"

#include <algorithm>

#include "engine/core/describe.h"
#include "engine/gui/rect_transform.h"

namespace ui {

DESCRIBE(CustomRaycastFilter, FIELD(_image), FIELD(_rectAllow).Optional(), FIELD(_rectAllows), FIELD(OnInteract));

void CustomRaycastFilter::AddRectAllow(Weak<RectTransform> rect) {
    if (std::ranges::find(_rectAllows, rect) == _rectAllows.end()) _rectAllows.push_back(rect);
}

bool CustomRaycastFilter::CatchesPoint(Vector2 screenPoint) {
    const auto holdsPoint = [&](Weak<RectTransform> rect) { return rect && rect->ContainsScreenPoint(screenPoint); };
    return OffRectAllow || !(holdsPoint(_rectAllow) || std::ranges::any_of(_rectAllows, holdsPoint));
}

}  // namespace ui
