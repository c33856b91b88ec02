/*
 * Collects loaders and settling steps as static objects register them, and hands them out in order
 * of registration.
 */
#include "engine/content/content_loader.h"

#include <vector>

namespace engine {
namespace {

// A static inside a function is built at first use, so registrations in other source files may run
// in any order.
std::vector<ContentLoader>& RegisteredLoaders() {
    static std::vector<ContentLoader> loaders;
    return loaders;
}

std::vector<Task<> (*)()>& SettlingSteps() {
    static std::vector<Task<> (*)()> steps;
    return steps;
}

}  // namespace

LoaderRegistration::LoaderRegistration(const ContentLoader& loader) {
    RegisteredLoaders().push_back(loader);
}

std::span<const ContentLoader> LoaderRegistration::All() {
    return RegisteredLoaders();
}

SettlingRegistration::SettlingRegistration(Task<> (*step)()) {
    SettlingSteps().push_back(step);
}

std::span<Task<> (*const)()> SettlingRegistration::All() {
    return SettlingSteps();
}

}  // namespace engine
