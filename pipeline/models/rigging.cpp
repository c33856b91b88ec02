/*
 * Binds shapes to chains of bones. AddChain collects chains while the model is being built, and
 * Finish then makes one rig out of them and gives each vertex of a shape that follows a chain its
 * bones and weights. It needs all parts and vertices in place, since bones are found by part name
 * and chains by vertex number.
 */
#include "pipeline/models/rigging.h"

#include <algorithm>
#include <functional>

#include "engine/math/rotation.h"

namespace pipeline {
namespace {

struct Joint {
    std::uint16_t Bone = 0;  ///< Its place in the rig.
    Vector3 Origin;
};

/// From 0 to 1 on the way past the place where the bone at `index` begins.
float ShareOf(const std::vector<Joint>& joints, std::size_t index, Vector3 point, float bend) {
    const Vector3 start = joints[index].Origin;
    const bool isLast = index + 1 == joints.size();
    // The last bone has no successor to point to, so it continues in the direction from the one
    // before. BonesAt starts at index 1, so there is one.
    const Vector3 way = isLast ? start - joints[index - 1].Origin : joints[index + 1].Origin - start;
    const float past = Dot(point - start, Normalized(way));
    // With a bend of 0.05 the share is 0 at 0.05 before the joint, 0.5 at the joint and 1 at 0.05
    // past it. The next line eases both ends.
    const float share = Math::Clamp01((past + bend) / (2 * bend));
    return share * share * (3 - 2 * share);
}

VertexBones BonesAt(Vector3 point, const std::vector<Joint>& joints, float bend) {
    std::vector<std::pair<float, std::uint16_t>> shares;
    float reached = 1;
    for (std::size_t index = 0; index < joints.size(); ++index) {
        const bool isLast = index + 1 == joints.size();
        // A bone keeps what does not pass on to the next. Shares of 0.8 and 0.3 at the second and
        // third joint give weights of 0.2, 0.5 and 0.3. The minimum keeps weights from going
        // negative.
        const float next = isLast ? 0 : std::min(reached, ShareOf(joints, index + 1, point, bend));
        shares.emplace_back(reached - next, joints[index].Bone);
        reached = next;
    }
    std::ranges::stable_sort(shares, std::greater(), [](const auto& share) { return share.first; });

    VertexBones bones{.Weights = {}};
    // A vertex has room for a fixed number of bones. The largest weights stay and are scaled to
    // add up to 1 again.
    shares.resize(std::min(shares.size(), bones.Bones.size()));
    float sum = 0;
    for (const auto& share : shares) sum += share.first;
    for (std::size_t place = 0; place < shares.size(); ++place) {
        bones.Weights[place] = shares[place].first / sum;
        bones.Bones[place] = shares[place].second;
    }
    return bones;
}

std::vector<Matrix4> RestMatrices(const ModelData& model) {
    std::vector<Matrix4> matrices;
    for (const auto& part : model.Parts) {
        const Matrix4 local = Trs(part.Position, part.Rotation, part.Scale);
        // Works in one pass, as parents come before their children.
        matrices.push_back(part.Parent == ModelData::None ? local : matrices.at(part.Parent) * local);
    }
    return matrices;
}

int BoneNamed(const Node& name, const ModelData& model) {
    // If several parts have the name, the first one is the bone.
    const auto part = std::ranges::find(model.Parts, name.Text(), &ModelData::Part::Name);
    if (part == model.Parts.end()) name.Fail("no part has the name of this bone");
    return static_cast<int>(part - model.Parts.begin());
}

}  // namespace

int Rigging::AddChain(const Node& names, float bend) {
    if (names.Items().empty()) names.Fail("'bones' is a list of the names of parts");
    // ShareOf divides by it.
    if (bend <= 0) names.Fail("'bend' must be above 0");
    _all.push_back({names, bend});
    return static_cast<int>(_all.size()) - 1;
}

void Rigging::Finish(ModelData& model) const {
    if (_all.empty()) return;

    auto& rig = model.Rigs.emplace_back();
    for (const Chain& chain : _all) {
        for (const Node& name : chain.Names.Items()) rig.Bones.push_back(BoneNamed(name, model));
    }
    // Chains may share bones, so duplicates go. The order is also what `lower_bound` needs below.
    std::ranges::sort(rig.Bones);
    rig.Bones.erase(std::ranges::unique(rig.Bones).begin(), rig.Bones.end());

    const auto matrices = RestMatrices(model);
    for (const int bone : rig.Bones) rig.BindPoses.push_back(Inverse(matrices[bone]));
    std::vector<std::vector<Joint>> joints;
    for (const Chain& chain : _all) {
        auto& all = joints.emplace_back();
        for (const Node& name : chain.Names.Items()) {
            const int bone = BoneNamed(name, model);
            const auto place = std::ranges::lower_bound(rig.Bones, bone) - rig.Bones.begin();
            // The fourth column of a rest matrix is the place of the bone in the model.
            all.push_back({static_cast<std::uint16_t>(place), Vector3(matrices[bone][3])});
        }
    }

    for (std::size_t index = 0; index < model.Parts.size(); ++index) {
        auto& part = model.Parts[index];
        const auto chains = _chains.find(part.Shape);
        // Shapes whose vertices all lack a chain stay unrigged.
        if (chains == _chains.end() || std::ranges::max(chains->second) == Rigid) continue;

        // Vertices are in the space of their node and joints in that of the model. They can be
        // compared only if the node rests at identity.
        if (matrices[index] != Matrix4(1)) _all[0].Names.Fail(part.Name + " has 'bones' and so cannot be moved itself");

        part.Rig = 0;
        auto& shape = model.Shapes[part.Shape];
        for (std::size_t vertex = 0; vertex < chains->second.size(); ++vertex) {
            const int chain = chains->second[vertex];
            // A rigged shape needs bones for all its vertices, so it cannot be rigid in places.
            if (chain == Rigid) _all[0].Names.Fail(part.Name + " mixes shapes with and without 'bones'");
            shape.Bones.push_back(BonesAt(shape.Geometry.Vertices[vertex].Position, joints[chain], _all[chain].Bend));
        }
    }
}

}  // namespace pipeline
