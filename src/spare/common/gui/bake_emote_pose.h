#pragma once

#include <vector>

#include "common/layer.h"
#include "engine/core/list.h"
#include "engine/gui/rect_transform.h"

namespace common {

struct EmotePartValues {
    DESCRIBED(EmotePartValues);

    Color imageColor = Colors::White;
    Vector2 anchoredPosition;
    Vector2 sizeDelta;
    Vector2 anchorMin;
    Vector2 anchorMax;
    Vector2 pivot;
    Quaternion rotation;  ///< In the world.
    Vector3 scale = Vectors::One;
};

/// Records the pose of an emote that is built from rectangles, and puts it back later. An authoring aid.
class BakeEmotePose : public Component {
public:
    DESCRIBED(BakeEmotePose);

    void GetSkeletonPartsBasedOnRoot();
    void GetSkeletonPoseValues();
    /// Does nothing without a recorded pose, and throws `RangeError` at the first part that the pose lacks.
    void SetSkeletonPose();

    Weak<Transform> root;
    std::vector<Weak<RectTransform>> skeletonParts;
    List<EmotePartValues> skeletonPartValues;
};

}  // namespace common
