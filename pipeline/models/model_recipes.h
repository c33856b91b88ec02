#pragma once

#include <functional>
#include <map>
#include <string>

#include "engine/render/models/model_data.h"
#include "pipeline/objects/library.h"

namespace pipeline {

class Job;

/// By key.
using ReadyMadeModels = std::map<std::string, ModelData, std::less<>>;

/// Makes models from recipes, which may use each other; docs/models.md describes them. Any thread may use one.
///
///     const auto recipes = ModelRecipes::FromSources(job);
///     const ModelData palm = recipes.Build(ParseYaml("{use: palm, seed: 3}", file));
class ModelRecipes {
public:
    /// The recipes of every `.models.yaml` file, and the glTF files, which take the place of those with their key. The
    /// job runs again when one of them changes.
    static ModelRecipes FromSources(Job& job);

    /// Under its `Key()`.
    void Add(const Node& recipe) { _recipes.insert_or_assign(recipe.Key(), recipe); }

    /// Builds a recipe that is written in place, or the one that a scalar names. Throws `ContentError`.
    ModelData Build(const Node& recipe) const;

private:
    NamedNodes _recipes;
    ReadyMadeModels _readyMade;
};

}  // namespace pipeline
