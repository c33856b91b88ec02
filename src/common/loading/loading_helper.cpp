/*
 * Builds content addresses and loads or instantiates what they name. Sprites, clips and byte data
 * go through `AssetBundleLoadDataByKeyAsync` and arrive as a handle that may be empty, while the
 * two instantiating functions catch what is thrown and return null. Images and video players are
 * held weakly and tested again after the wait, because they can be destroyed while a load runs.
 * Callbacks run last, inside `GuardLoadOf`, so an exception from the caller's code ends in the
 * log.
 */
#include "common/loading/loading_helper.h"

#include "common/loading/shown_sprite.h"
#include "engine/content/bytes_asset.h"
#include "engine/content/scene_loading.h"
#include "engine/effects/video_player.h"
#include "engine/gui/graphics/image.h"
#include "engine/scene/transform.h"
#include "engine/text/regex.h"
#include "engine/text/strings.h"

namespace common::LoadingHelper {
namespace {

// The name in brackets picks the sprite within the file. `IsShown` cuts out this part, here
// "UI_Maincenter_38", to compare it with a sprite's name.
constexpr auto PlaceholderSprite = "Assets/_Game/Sprites/UI_Maincenter.png[UI_Maincenter_38]";

std::string GarageAddress(std::string_view model) {
    return fmt::format("G_{}", model);
}

std::string RaceAddress(std::string_view model) {
    return fmt::format("R_{}", model);
}

// `kind` only words the message. Anything thrown that is not a `std::exception` passes through.
template <class Work>
void GuardLoadOf(std::string_view kind, Work work) {
    try {
        work();
    } catch (const std::exception& error) {
        Log::Error("[Loading Helper] Error loading {}: {}", kind, error.what());
    }
}

}  // namespace

std::string GetGCarBasePath(std::string_view baseModel, std::string_view) {
    return GarageAddress(baseModel);
}

// The address depends on the part alone, so cars that use the same part model share one address.
std::string GetGCarComponentPath(std::string_view, std::string_view partModel) {
    return GarageAddress(partModel);
}

std::string GetGCarWheelPath(std::string_view wheelModel) {
    return GarageAddress(wheelModel);
}

std::string GetRCarBasePath(std::string_view baseModel, std::string_view) {
    return RaceAddress(baseModel);
}

std::string GetRCarComponentPath(std::string_view, std::string_view partModel) {
    return RaceAddress(partModel);
}

std::string GetRCarWheelPath(std::string_view wheelModel) {
    return RaceAddress(wheelModel);
}

std::string RemoveHashFromPrimaryKey(std::string_view primaryKey, std::string_view hash) {
    return Strings::Replace(primaryKey, hash, "");
}

std::string RemoveHashFromPrimaryKey(std::string_view primaryKey) {
    // Compiled once, at the first call. The pattern is tied to the end and wants exactly 32 digits
    // after the underscore; a key that doesn't fit comes back unchanged.
    static const Regex hashedEnding(R"(_[0-9a-fA-F]{32}\.bundle$)");
    return hashedEnding.Replace(primaryKey, ".bundle");
}

Task<Weak<SceneObject>> InstantiateAsync(std::string path, Weak<SceneMember> parent, bool deactivateOnInstantiate) {
    if (!IsPathValid(path)) {
        Log::Error("[Loading Helper] Can't instantiate asset with empty path");
        co_return nullptr;
    }
    // Noted before the wait, because afterwards a parent that was destroyed looks the same as one
    // that was never given. Without it, failures of calls with no parent would go unlogged.
    const bool hasParent = static_cast<bool>(parent);
    try {
        const auto instance = co_await Content::InstantiateAsync(path, parent);
        // Sets the state either way: without the flag, the instance is switched on explicitly.
        instance->SetActive(!deactivateOnInstantiate);
        co_return instance;
    } catch (const std::exception& error) {
        if (hasParent && !parent) co_return nullptr;  // The screen has gone meanwhile, and nobody misses it.
        Log::Error("[Loading Helper] Cant instantiate from path :{}, ex: {}", path, error.what());
    }
    co_return nullptr;
}

Task<Weak<SceneObject>> InitAssetReferenceAsync(AssetReference reference, Weak<SceneMember> parent,
                                                Vector3 localPosition, Quaternion localRotation) {
    if (!reference) {
        Log::Error("Asset reference is null!");
        co_return nullptr;
    }
    try {
        const auto instance = co_await Content::InstantiateAsync(reference.Key);
        Log::Info("Asset loaded and instantiated successfully!");
        instance->SetParent(parent, Keep::LocalPose);
        instance->GetTransform()->SetLocalPosition(localPosition);
        instance->GetTransform()->SetLocalRotation(localRotation);
        co_return instance;
    } catch (const KeyError&) {
        // Handlers are tried in order, so this narrower one has to stand before `std::exception`.
        Log::Error("Failed to load and instantiate asset!");
    } catch (const std::exception& error) {
        Log::Error("Exception occurred while loading and instantiating asset: {}", error.what());
    }
    co_return nullptr;
}

// `path` is taken by value, so it lives in the coroutine and stays valid across the wait.
Task<> LoadSpriteAsync(std::string path, Action<Weak<Sprite>> callback) {
    const auto sprite = co_await AssetBundleLoadDataByKeyAsync<Sprite>(path);
    GuardLoadOf("sprite", [&] { callback(sprite); });
}

Task<> LoadSpriteAsync(Weak<Image> image, std::string path, Action<> callback, CancellationToken token) {
    // Leaves before the image is touched, and without a callback.
    if (!image || !IsPathValid(path)) co_return;

    if (!IsShown(*image, path)) image->SetEnabled(false);
    const auto sprite = co_await AssetBundleLoadDataByKeyAsync<Sprite>(path);
    if (!image) co_return;  // Its screen has closed meanwhile.

    // Comes before the test for cancellation, so that a cancelled load doesn't leave the image
    // switched off.
    image->SetEnabled(true);
    // The token is looked at only here: cancelling doesn't stop the load, it drops the result.
    if (token.IsCancelled()) co_return;

    if (sprite) {
        image->SetSprite(sprite);
    } else {
        Log::Error("[Loading Helper] Failed to load sprite from path: {}", path);
    }
    // Also reached after a failed load, when the image shows its former sprite again.
    GuardLoadOf("sprite", callback);
}

Task<> LoadSpriteAsync(Weak<Image> image, std::string, std::string path, List<String> bundleNames, Action<> callback) {
    // An empty list means that nothing is left to download, so the real sprite can be loaded.
    if (bundleNames.IsEmpty()) co_return co_await LoadSpriteAsync(image, path, callback);

    const auto placeholder = co_await AssetBundleLoadDataByKeyAsync<Sprite>(PlaceholderSprite);
    if (image) image->SetSprite(placeholder);
}

Task<> LoadVideoClipAsync(Weak<VideoPlayer> videoPlayer, std::string path, Action<> callback) {
    if (!videoPlayer) co_return;

    const auto clip = co_await AssetBundleLoadDataByKeyAsync<VideoClip>(path);
    if (!videoPlayer) co_return;

    // Without a clip the player keeps the one it had.
    if (clip) {
        videoPlayer->SetClip(clip);
    } else {
        Log::Error("[Loading Helper] Failed to load video from path: {}", path);
    }
    GuardLoadOf("video", callback);
}

Task<Shared<Bytes>> LoadConfigAsync(std::string path) {
    const auto asset = co_await AssetBundleLoadDataByKeyAsync<BytesAsset>(path);
    // The bytes go into a shared object of their own, so the caller can hold them without holding
    // the asset. An empty or unknown address gives null.
    co_return asset ? New<Bytes>(asset->Data) : nullptr;
}

Task<> LoadSceneAsync(std::string scene, LoadMode sceneMode) {
    // Passes on the engine's task itself, with no handler in between.
    return Scenes::LoadAsync(std::move(scene), sceneMode);
}

}  // namespace common::LoadingHelper
