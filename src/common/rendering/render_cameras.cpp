/*
 * Lets a camera draw into a texture that others look up by tag. At creation RenderTextureCamera
 * makes the texture, points its camera at it and registers both with RenderCameraManager; at
 * destruction it takes back its entry and destroys the texture. Both getters of the manager go
 * through EntryOf, which logs an unknown tag. A camera that is created while there is no manager
 * still draws into its texture, but cannot be found by tag.
 */
#include "common/rendering/render_cameras.h"

#include "engine/core/describe.h"
#include "engine/platform/screen.h"

namespace common {

DESCRIBE_ENUM(RenderCameraName, RawCamera, Camera, UICamera, LoadingCamera, SubCamera3D);
DESCRIBE(CustomRenderTexture, FIELD(TextureWidth), FIELD(TextureHeight), FIELD(AntiAliasing));

Weak<RenderTexture> CustomRenderTexture::CreateCustom() {
    return customRenderTexture = RenderTexture::Create(TextureWidth, TextureHeight, AntiAliasing);
}

Weak<RenderTexture> CustomRenderTexture::CreateAuto() {
    // Overwrites the configured measures with the screen's size at this moment; a later change of
    // the screen is not followed.
    TextureWidth = Screen::Width();
    TextureHeight = Screen::Height();
    return CreateCustom();
}

void CustomRenderTexture::Dispose() {
    // The handle is emptied as it is read, so a second call does not get the same texture again.
    Destroy(std::exchange(customRenderTexture, nullptr));
}

DESCRIBE(RenderTextureCamera, FIELD(Tag), FIELD(TargetCamera), FIELD(_isAutoSizeTexure));

void RenderTextureCamera::WhenCreated() {
    // Without a camera there is neither a texture nor an entry under the tag.
    if (!TargetCamera) return;

    TargetCamera->Target = _isAutoSizeTexure ? _customRenderTexture.CreateAuto() : _customRenderTexture.CreateCustom();
    if (const auto manager = RenderCameraManager::Instance()) manager->AddRenderCamera(Tag, this, TargetCamera->Target);
}

void RenderTextureCamera::WhenDestroyed() {
    const auto manager = RenderCameraManager::Instance();
    // Removing by tag alone could drop another camera's entry. If two cameras share UICamera, only
    // the first is registered, and destroying the second must leave that entry in place.
    if (manager && manager->IsRegistered(*this)) manager->RemoveRenderCamera(Tag);
    _customRenderTexture.Dispose();
}

DESCRIBE(RenderCameraManager);

void RenderCameraManager::AddRenderCamera(RenderCameraName cameraTag, Weak<RenderTextureCamera> renderCamera,
                                          Weak<RenderTexture> renderTexture) {
    _entries.emplace(cameraTag, Entry{renderCamera, renderTexture});
}

bool RenderCameraManager::IsRegistered(const RenderTextureCamera& renderCamera) const {
    const auto found = _entries.find(renderCamera.Tag);
    return found != _entries.end() && found->second.Source == &renderCamera;
}

Weak<RenderTexture> RenderCameraManager::GetRenderTexture(RenderCameraName cameraTag) const {
    return EntryOf(cameraTag).Target;
}

Weak<RenderTextureCamera> RenderCameraManager::GetRenderCamera(RenderCameraName cameraTag) const {
    return EntryOf(cameraTag).Source;
}

RenderCameraManager::Entry RenderCameraManager::EntryOf(RenderCameraName cameraTag) const {
    if (const auto found = _entries.find(cameraTag); found != _entries.end()) return found->second;
    Log::Error("No camera with tag {} found in the RenderCameraManager", EnumName(cameraTag));
    return {};
}

void CameraExtensions::GetMainCamera(Weak<Camera>& camera) {
    // The caller's handle serves as a cache: the main camera is looked up only while the handle is
    // absent.
    if (!camera) camera = Camera::Main();
    if (!camera) Log::Error("There no main camera but you still try access it");
}

}  // namespace common
