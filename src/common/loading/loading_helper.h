#pragma once

#include <string>
#include <string_view>

#include "common/layer.h"
#include "engine/content/asset_reference.h"
#include "engine/core/string.h"
#include "engine/math/vector.h"
#include "engine/scene/scene.h"
#include "engine/tasks/cancellation.h"

namespace engine {
class Image;
class Sprite;
class VideoPlayer;
}  // namespace engine

/// Loads content by address. All but `LoadSceneAsync` turn a failure into an absent result. The engine loads an entry
/// once and keeps it, so nothing here is cached or released.
namespace common::LoadingHelper {

// The addresses of car models: "G" for the garage and the menus, "R" for the race.
std::string GetGCarBasePath(std::string_view baseModel, std::string_view partModel = {});
std::string GetGCarComponentPath(std::string_view baseModel, std::string_view partModel);
std::string GetGCarWheelPath(std::string_view wheelModel);
std::string GetRCarBasePath(std::string_view baseModel, std::string_view partModel = {});
std::string GetRCarComponentPath(std::string_view baseModel, std::string_view partModel);
std::string GetRCarWheelPath(std::string_view wheelModel);

inline bool IsPathValid(std::string_view path) {
    return !path.empty();
}
std::string RemoveHashFromPrimaryKey(std::string_view primaryKey, std::string_view hash);
/// "cars_<32 hexadecimal digits>.bundle" becomes "cars.bundle".
std::string RemoveHashFromPrimaryKey(std::string_view primaryKey);

/// Silent when the key gives no T. Content that is there but faulty is logged.
template <class T>
Task<Weak<T>> AssetBundleLoadDataByKeyAsync(std::string path) {
    Weak<T> asset;
    if (!IsPathValid(path)) co_return asset;

    co_await Content::ReadAhead({path});
    Guarded(path, [&] { asset = Content::Find<T>(path); });
    co_await Content::Settle();
    co_return asset;
}

template <class T>
Task<Weak<T>> AssetReferenceLoadAsync(const AssetReference& reference) {
    return AssetBundleLoadDataByKeyAsync<T>(reference.Key);
}

/// The same, but it logs the outcome.
template <class T>
Task<Weak<T>> LoadAssetReferenceAsync(AssetReference reference) {
    Weak<T> asset;
    if (!reference) {
        Log::Error("Asset reference is null!");
        co_return asset;
    }
    co_await Content::ReadAhead({reference.Key});
    try {
        asset = Content::Find<T>(reference.Key);
        Log::Write(asset ? LogLevel::Info : LogLevel::Error,
                   asset ? "Asset loaded successfully!" : "Failed to load asset!");
    } catch (const std::exception& error) {
        Log::Error("Exception occurred while loading asset: {}", error.what());
    }
    co_await Content::Settle();
    co_return asset;
}

/// A null list for an empty label; after a failure, what had been loaded by then.
template <class T>
Task<List<Weak<T>>> AssetBundleLoadDataByLableAsync(std::string label) {
    if (!IsPathValid(label)) {
        Log::Warning("[Loading Helper] Invalid label: {}", label);
        co_return nullptr;
    }
    co_await Content::ReadAhead(Content::KeysWithLabel(label));
    auto assets = List<Weak<T>>::New();
    Guarded(label, [&] {
        for (const auto& key : Content::KeysWithLabel(label)) {
            const auto asset = Content::Find<T>(key);
            if (!asset) continue;
            Log::Info("Loaded asset: {}", key);
            assets.Add(asset);
        }
        Log::Info("Successfully loaded {} assets under label: {}", assets.Count(), label);
    });
    co_await Content::Settle();
    co_return assets;
}

/// Loads inside the call.
template <class T>
Weak<T> ResourceLoadData(std::string_view path) {
    return IsPathValid(path) ? Content::Find<T>(path) : nullptr;
}
template <class T>
Weak<T> LoadResourceDataCache(std::string_view path) {
    return ResourceLoadData<T>(path);
}

Task<Weak<SceneObject>> InstantiateAsync(std::string path, Weak<SceneMember> parent = {},
                                         bool deactivateOnInstantiate = false);
/// The instance is created without a parent, and keeps its local scale under the new one.
Task<Weak<SceneObject>> InitAssetReferenceAsync(AssetReference reference, Weak<SceneMember> parent,
                                                Vector3 localPosition, Quaternion localRotation);

/// The callback also hears of a failure, as an absent sprite.
Task<> LoadSpriteAsync(std::string path, Action<Weak<Sprite>> callback);
/// The image is switched off while it waits. A cancelled load leaves its sprite alone and makes no callback.
Task<> LoadSpriteAsync(Weak<Image> image, std::string path, Action<> callback = {}, CancellationToken token = {});
/// While any of `bundleNames` remain to be downloaded, shows a placeholder and makes no callback.
Task<> LoadSpriteAsync(Weak<Image> image, std::string checkPath, std::string path, List<String> bundleNames,
                       Action<> callback = {});

/// The callback also comes after a failure, which is logged.
Task<> LoadVideoClipAsync(Weak<VideoPlayer> videoPlayer, std::string path, Action<> callback = {});

Task<Shared<Bytes>> LoadConfigAsync(std::string path);

/// A failure reaches whoever awaits it.
Task<> LoadSceneAsync(std::string scene, LoadMode sceneMode = LoadMode::Single);

}  // namespace common::LoadingHelper
