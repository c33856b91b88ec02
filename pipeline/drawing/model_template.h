#pragma once

#include <string>
#include <vector>

#include "engine/content/pack.h"
#include "pipeline/layer.h"

namespace pipeline {

/// What goes with a model. The template "model/KEY" is an object with the model's parts as its children, which
/// `model: KEY` lays over an object; the asset "KEY[name]" is the animation clip of that name. `file` is the place that
/// faults in them are reported at. Throws when the model is damaged.
std::vector<ContentEntry> EntriesOfModel(const ContentEntry& model, const std::string& file);

}  // namespace pipeline
