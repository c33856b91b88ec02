// The loaders of what content describes field by field: data assets and templates.

#include <memory>

#include "engine/content/content_loader.h"
#include "engine/content/load_references.h"
#include "engine/content/object_builder.h"
#include "engine/content/object_paths.h"
#include "engine/core/asset.h"

namespace engine {
namespace {

LoadedContent LoadDataAsset(ContentEntry& entry, std::string_view /*part*/) {
    if (entry.Data.Members().size() != 1) entry.Data.Fail("an asset has exactly one class");

    // Finish keeps a reference into the entry's data, so the entry must live until it has run. The
    // single member's key names the class to create.
    const Node& fields = entry.Data.Members().front();
    const auto asset = Asset::Create(RequireClass(fields, fields.Key(), Asset::DescribedClass()));
    return {asset, [asset, &fields] {
                LoadFields(fields, InstanceOf(*asset), {.FillsCollections = true});
                asset->WhenLoaded();
            }};
}

LoadedContent LoadTemplate(ContentEntry& entry, std::string_view part) {
    // A part is an object within the loaded template, found by its path, so it needs no Finish of
    // its own.
    if (!part.empty()) return {FollowPath(Content::Load<SceneObject>(entry.Key), {}, part)};

    const auto builder = std::make_shared<ObjectBuilder>(std::span(&entry.Data, 1));
    // The objects exist before they are filled, so entries can refer to each other. The lambda
    // shares ownership of the builder, which keeps it alive until Fill.
    return {builder->Roots().front(), [builder] { builder->Fill(); }};
}

const LoaderRegistration dataAssetLoader({EntryKind::Asset, &Asset::DescribedClass, LoadDataAsset});
const LoaderRegistration templateLoader({EntryKind::Template, &SceneObject::DescribedClass, LoadTemplate, true});

}  // namespace
}  // namespace engine
