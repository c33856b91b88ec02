// A picture in content is both a texture and a sprite of the whole of it.

#include <fmt/core.h>

#include "engine/content/content.h"
#include "engine/content/content_loader.h"
#include "engine/content/load_value.h"
#include "engine/core/type_of.h"
#include "engine/render/encoded_texture.h"
#include "engine/render/sprite.h"

namespace engine {
namespace {

template <class T>
void ReadPictureSetting(const ContentEntry& entry, std::string_view name, T& value) {
    if (const Node* const setting = entry.Data.Find(name)) LoadValue(*setting, TypeOf<T>(), &value);
}

Weak<EncodedTexture> CreateEncodedTexture(const ContentEntry& entry) {
    const auto read = [key = entry.Key] { return Content::ReadEntries(key, EntryKind::Texture).back().Payload; };
    try {
        return EncodedTexture::Create(MeasurePictureFile(entry.Payload), read);
    } catch (const FormatError& error) {
        throw ContentError(fmt::format("{}: {}", entry.Key, error.what()));
    }
}

LoadedContent LoadTexture(ContentEntry& entry, std::string_view /*part*/) {
    const auto texture = CreateEncodedTexture(entry);
    return {texture, [texture, &entry] {
                ReadPictureSetting(entry, "Filter", texture->Filter);
                ReadPictureSetting(entry, "Wrap", texture->Wrap);
                ReadPictureSetting(entry, "ScreenHeight", texture->ScreenHeight);
            }};
}

LoadedContent LoadWholeSprite(ContentEntry& entry, std::string_view /*part*/) {
    const auto sprite = Sprite::Create(Content::Load<Texture>(entry.Key));
    return {sprite, [sprite, &entry] {
                ReadPictureSetting(entry, "Border", sprite->Border);
                ReadPictureSetting(entry, "Pivot", sprite->Pivot);
                ReadPictureSetting(entry, "PixelsPerUnit", sprite->PixelsPerUnit);
            }};
}

const LoaderRegistration textureLoader({EntryKind::Texture, &Texture::DescribedClass, LoadTexture});
const LoaderRegistration wholeSpriteLoader({EntryKind::Texture, &Sprite::DescribedClass, LoadWholeSprite});

}  // namespace
}  // namespace engine
