/*
 * Chooses the direction and the two axes for laying outlines on a surface. Without `from` it is
 * the top, and an unknown side is an error.
 */
#include "pipeline/models/projection.h"

#include <algorithm>

namespace pipeline {

Projection Projection::Read(PartFields& part) {
    // Each entry gives Outward, First and Second. Front and back both write x along Right, so an
    // outline is not flipped between them.
    static constexpr std::pair<std::string_view, Projection> sides[] = {
        {"top", {Vectors::Up, Vectors::Right, Vectors::Forward}},
        {"front", {Vectors::Forward, Vectors::Right, Vectors::Up}},
        {"back", {Vectors::Back, Vectors::Right, Vectors::Up}},
        {"right", {Vectors::Right, Vectors::Forward, Vectors::Up}},
        {"below", {Vectors::Down, Vectors::Right, Vectors::Forward}}};
    const Node* const name = part.Find("from");
    if (!name) return sides[0].second;

    const auto side = std::ranges::find(sides, name->Text(), [](const auto& each) { return each.first; });
    if (side == std::end(sides)) name->Fail("expected top, front, back, right or below");
    return side->second;
}

}  // namespace pipeline
