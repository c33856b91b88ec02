#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/core/node.h"
#include "engine/render/models/model_data.h"
#include "pipeline/layer.h"

namespace pipeline {

/// Ties the vertices of a recipe's shapes to the bones that its `bones` name.
class Rigging {
public:
    static constexpr int Rigid = -1;

    /// `names` go along a limb, each bone beginning where the one before it ends. Round such a joint, within `bend`
    /// metres, a vertex follows both. Returns a number for `Follow`.
    int AddChain(const Node& names, float bend);

    /// Whatever vertices the shape has got since the last call follow that chain.
    void Follow(int shape, std::size_t vertexCount, int chain) { _chains[shape].resize(vertexCount, chain); }

    /// Once the model is complete. All its skinned shapes share one set of bones.
    void Finish(ModelData& model) const;

private:
    struct Chain {
        Node Names;
        float Bend = 0;
    };

    std::vector<Chain> _all;
    std::map<int, std::vector<int>> _chains;  ///< Of each vertex, by shape.
};

}  // namespace pipeline
