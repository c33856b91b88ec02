#include "engine/content/content_loader.h"

#include <vector>

namespace engine {
namespace {

std::vector<ContentLoader>& RegisteredLoaders() {
    static std::vector<ContentLoader> loaders;
    return loaders;
}

}  // namespace

LoaderRegistration::LoaderRegistration(const ContentLoader& loader) {
    RegisteredLoaders().push_back(loader);
}

std::span<const ContentLoader> LoaderRegistration::All() {
    return RegisteredLoaders();
}

}  // namespace engine
