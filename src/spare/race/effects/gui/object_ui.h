#pragma once

#include <vector>

#include "common/components/singleton.h"
#include "engine/render/camera.h"
#include "engine/scene/component.h"
#include "engine/tasks/routine.h"
#include "race/layer.h"

namespace race {

/// Work that can do with every second frame.
class IUpdateBatch {
public:
    virtual void UpdateBatch() = 0;

protected:
    ~IUpdateBatch() = default;
};

/// Runs two buckets of members in alternate frames, B first.
class UpdateManager : public GameSingleton<UpdateManager> {
public:
    DESCRIBED(UpdateManager);

    enum class UpdateMode {
        BucketA,
        BucketB,
        Always,
        None,  ///< Each bucket in turn, B first.
    };

    void Append(Weak<IUpdateBatch> updateBehavior, UpdateMode updateMode);
    void Expel(Weak<IUpdateBatch> updateBehavior);

private:
    void LateInFrame() override;

    std::vector<Weak<IUpdateBatch>> _bucketA, _bucketB;
    bool _isCurrentBucketA = false;
    bool _nextMemberIsBucketA = false;
};

/// The plane just before a camera on which `ObjectUI`s lie. A scene has one.
class ObjectUICanvas : public GameSingleton<ObjectUICanvas> {
public:
    DESCRIBED(ObjectUICanvas);

    Vector2 PixelToScale(Vector2 pixel) const { return pixel * fixedFovParam * fovScalar; }

    Weak<Camera> MainCamera;
    float nearClipPlane = 0;  ///< Its distance from the camera.
    float screenWidth = 886;
    float screenHeight = 1920;  ///< In content, the height that sizes refer to; from its creation on, the camera's.
    bool isCameraMovable = true;
    bool canFovChange = true;

private:
    void WhenCreated() override;
    void EachFrame() override;
    void MeasureLens();

    float nearClipPlaneOffset = 0.0001f;
    float fixedFovParam = 0;
    float fovScalar = 0;
};

/// Pixels inwards from an edge of the screen to the same edge of an element, or from middle to middle.
struct AnchorPosition {
    DESCRIBED(AnchorPosition);

    enum class Horizontal { Left, Center, Right };
    enum class Vertical { Top, Center, Bottom };

    Vector2 Position;
    Horizontal HorizontalAnchor{};
    Vertical VerticalAnchor{};
};
DESCRIBED_ENUM(AnchorPosition::Horizontal);
DESCRIBED_ENUM(AnchorPosition::Vertical);

/// An object of the scene that is laid out in pixels, and stays before the camera.
class ObjectUI : public Component, public IUpdateBatch {
public:
    DESCRIBED(ObjectUI);

    void SetAnchorPosition(Vector2 position) { AnchorPosition.Position = position; }
    /// In world units from the middle of the view.
    Vector2 GetRelativePositionWithScreen() const;
    /// The parent's position and its own, unscaled.
    Vector2 GetRelativePositionWithParent() const { return _parent->AnchorPosition.Position + AnchorPosition.Position; }
    void UpdateBatch() override;

    race::AnchorPosition AnchorPosition;

protected:
    virtual void UpdatePositionAndRotation() = 0;
    virtual void UpdateScale() = 0;

    int _width = 100;
    int _height = 100;
    Weak<ObjectUI> _parent;
    Weak<ObjectUICanvas> _canvas;

private:
    void WhenEnabled() override { StartRoutine(Init()); }
    void WhenDisabled() override;
    Routine Init();
};

/// For a picture of one unit square.
class SpriteUI : public ObjectUI {
public:
    DESCRIBED(SpriteUI);

private:
    void UpdatePositionAndRotation() override;
    void UpdateScale() override { GetTransform()->SetLocalScale({_canvas->PixelToScale({_width, _height}), 1}); }
};

}  // namespace race
