/*
 * Lays scene objects out in pixels on a plane just before the camera and keeps them there. Each
 * element waits for the canvas and the update manager, places itself once, then joins one of two
 * buckets that take turns by frame. The canvas turns pixels into world units from the distance of
 * the plane and the camera's field of view.
 */
#include "spare/race/effects/gui/object_ui.h"

#include <algorithm>
#include <utility>

#include "common/components/singleton.h"
#include "engine/core/describe.h"
#include "engine/scene/transform.h"
#include "engine/tasks/wait.h"

namespace race {

DESCRIBE(UpdateManager);
DESCRIBE(ObjectUICanvas, FIELD(MainCamera), FIELD(nearClipPlaneOffset), FIELD(screenHeight), FIELD(isCameraMovable),
         FIELD(canFovChange));
DESCRIBE_ENUM(AnchorPosition::Horizontal, Left, Center, Right);
DESCRIBE_ENUM(AnchorPosition::Vertical, Top, Center, Bottom);
DESCRIBE(AnchorPosition, FIELD(Position), FIELD(HorizontalAnchor), FIELD(VerticalAnchor));
DESCRIBE(ObjectUI, FIELD(AnchorPosition), FIELD(_width), FIELD(_height), FIELD(_parent).Optional());
DESCRIBE(SpriteUI);

void UpdateManager::Append(Weak<IUpdateBatch> updateBehavior, UpdateMode updateMode) {
    using enum UpdateMode;
    // The flag starts false, so the first member goes to B, the second to A, the third to B. This
    // spreads the work evenly over the frames.
    if (updateMode == None) updateMode = std::exchange(_nextMemberIsBucketA, !_nextMemberIsBucketA) ? BucketA : BucketB;
    const auto addTo = [&](auto& bucket) {
        // Appending a member twice to one bucket has no effect.
        if (std::ranges::count(bucket, updateBehavior) == 0) bucket.push_back(updateBehavior);
    };
    // Always passes both tests, so such a member is in both buckets and runs every frame.
    if (updateMode != BucketB) addTo(_bucketA);
    if (updateMode != BucketA) addTo(_bucketB);
}

void UpdateManager::Expel(Weak<IUpdateBatch> updateBehavior) {
    std::erase(_bucketA, updateBehavior);
    std::erase(_bucketB, updateBehavior);
}

void UpdateManager::LateInFrame() {
    const auto& bucket = std::exchange(_isCurrentBucketA, !_isCurrentBucketA) ? _bucketA : _bucketB;
    // By index, because a member may add or expel others.
    for (std::size_t index = 0; index < bucket.size(); ++index) {
        // A member that was destroyed without being expelled is skipped.
        if (const auto member = bucket[index]) member->UpdateBatch();
    }
}

void ObjectUICanvas::WhenCreated() {
    GameSingleton::WhenCreated();
    nearClipPlane = MainCamera->Near + nearClipPlaneOffset;
    // Must come before screenHeight is overwritten below, because sizes refer to the height set in
    // content. That many pixels span 2 * nearClipPlane * tan(fov / 2) in world units.
    fixedFovParam = nearClipPlane / screenHeight * 2;
    MeasureLens();
    screenWidth = MainCamera->PixelSize().x;
    screenHeight = MainCamera->PixelSize().y;
}

void ObjectUICanvas::EachFrame() {
    if (canFovChange) MeasureLens();
}

void ObjectUICanvas::MeasureLens() {
    fovScalar = std::tan(MainCamera->FieldOfView / 2 * Math::Deg2Rad);
}

Vector2 ObjectUI::GetRelativePositionWithScreen() const {
    // `side` is -1, 0 or 1.
    const auto place = [](float inwards, int side, float screen, int size) {
        const int halfSize = size / 2;
        // On a screen 1000 wide, an element 100 wide that is 20 inwards from the left gets its
        // middle at -(500 - 20 - 50) = -430. With a side of 0 the offset is used as it is.
        return side == 0 ? inwards : static_cast<float>(side) * (screen / 2 - inwards - static_cast<float>(halfSize));
    };
    const auto& [position, horizontal, vertical] = AnchorPosition;
    // Left, Center, Right become -1, 0, 1, but Top, Center, Bottom become 1, 0, -1, because y
    // grows upwards.
    return _canvas->PixelToScale({place(position.x, static_cast<int>(horizontal) - 1, _canvas->screenWidth, _width),
                                  place(position.y, 1 - static_cast<int>(vertical), _canvas->screenHeight, _height)});
}

void ObjectUI::UpdateBatch() {
    if (_canvas->isCameraMovable) UpdatePositionAndRotation();
    if (_canvas->canFovChange) UpdateScale();
}

void ObjectUI::WhenDisabled() {
    // Init may still be waiting, and would append the element after it was disabled.
    StopRoutines();
    if (const auto manager = UpdateManager::Instance()) manager->Expel(this);
}

Routine ObjectUI::Init() {
    while (!ObjectUICanvas::Instance() || !UpdateManager::Instance()) co_await NextFrame();
    _canvas = ObjectUICanvas::Instance();
    // Done once whatever the canvas's flags say, since UpdateBatch leaves out what they rule out.
    UpdatePositionAndRotation();
    UpdateScale();
    UpdateManager::Instance()->Append(this, UpdateManager::UpdateMode::None);
}

void SpriteUI::UpdatePositionAndRotation() {
    const Vector2 place = _parent ? GetRelativePositionWithParent() : GetRelativePositionWithScreen();
    const auto& eye = *_canvas->MainCamera->GetTransform();
    // The place is an offset in the camera's own space. Taking over its rotation keeps the picture
    // parallel to the screen.
    GetTransform()->SetPositionAndRotation(eye.TransformPoint({place, _canvas->nearClipPlane}), eye.Rotation());
}

}  // namespace race
