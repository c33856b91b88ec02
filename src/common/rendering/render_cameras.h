#pragma once

#include <map>

#include "common/components/singleton.h"
#include "engine/gui/graphics/image.h"
#include "engine/render/camera.h"

namespace common {

enum class RenderCameraName { RawCamera, Camera, UICamera, LoadingCamera, SubCamera3D };
DESCRIBED_ENUM(RenderCameraName);

/// The measures of a render texture, and the one that was last made from them.
struct CustomRenderTexture {
    DESCRIBED(CustomRenderTexture);

    Weak<RenderTexture> CreateCustom();
    /// Takes the screen's size first.
    Weak<RenderTexture> CreateAuto();
    /// Destroys the texture.
    void Dispose();

    int TextureWidth = 1024;
    int TextureHeight = 1024;
    int AntiAliasing = 2;
    Weak<RenderTexture> customRenderTexture{};
};

/// Makes a camera draw into a texture, which others find by a tag. The texture goes with this component.
class RenderTextureCamera : public Component {
public:
    DESCRIBED(RenderTextureCamera);

    RenderCameraName Tag = RenderCameraName::RawCamera;
    Weak<Camera> TargetCamera;

private:
    void WhenCreated() override;
    void WhenDestroyed() override;

    bool _isAutoSizeTexure = false;  ///< The screen's size, in place of a square.
    CustomRenderTexture _customRenderTexture;
};

/// The render textures by tag. It must be created before their cameras.
class RenderCameraManager : public MonoSingleton<RenderCameraManager> {
public:
    DESCRIBED(RenderCameraManager);

    /// A tag that is taken stays as it is.
    void AddRenderCamera(RenderCameraName cameraTag, Weak<RenderTextureCamera> renderCamera,
                         Weak<RenderTexture> renderTexture);
    void RemoveRenderCamera(RenderCameraName cameraTag) { _entries.erase(cameraTag); }

    bool IsRegistered(const RenderTextureCamera& renderCamera) const;

    // An unknown tag is logged, and gives nothing.
    Weak<RenderTexture> GetRenderTexture(RenderCameraName cameraTag) const;
    Weak<RenderTextureCamera> GetRenderCamera(RenderCameraName cameraTag) const;

private:
    struct Entry {
        Weak<RenderTextureCamera> Source;
        Weak<RenderTexture> Target;
    };

    Entry EntryOf(RenderCameraName cameraTag) const;

    std::map<RenderCameraName, Entry> _entries;
};

namespace CameraExtensions {

/// Fills an absent handle with the main camera, and logs when there is none.
void GetMainCamera(Weak<Camera>& camera);

}  // namespace CameraExtensions

}  // namespace common
