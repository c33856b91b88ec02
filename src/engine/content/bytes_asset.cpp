/*
 * Loads a raw entry as an asset by moving the entry's payload into it unchanged; a static
 * registration makes the loader available for raw entries.
 */
#include "engine/content/bytes_asset.h"

#include "engine/content/content_loader.h"
#include "engine/core/describe.h"

namespace engine {
namespace {

LoadedContent LoadBytesAsset(ContentEntry& entry, std::string_view /*part*/) {
    const auto asset = Asset::Create<BytesAsset>();
    asset->Data = std::move(entry.Payload);
    return {asset};
}

const LoaderRegistration bytesLoader({EntryKind::Raw, &BytesAsset::DescribedClass, LoadBytesAsset});

}  // namespace

DESCRIBE(BytesAsset);

}  // namespace engine
