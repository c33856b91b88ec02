/*
 * Keeps a pose as two parallel lists, the parts and their values, matched by index alone. Collect
 * the parts first, then read their values, and only then write them back. Collecting again may
 * change the order or number of parts, so read the values anew after it.
 */
#include "spare/common/gui/bake_emote_pose.h"

#include "engine/core/describe.h"
#include "engine/gui/graphics/image.h"

namespace common {

DESCRIBE(EmotePartValues, FIELD(imageColor), FIELD(anchoredPosition), FIELD(sizeDelta), FIELD(anchorMin),
         FIELD(anchorMax), FIELD(pivot), FIELD(rotation), FIELD(scale));
DESCRIBE(BakeEmotePose, FIELD(root), FIELD(skeletonParts), FIELD(skeletonPartValues),
         METHOD(GetSkeletonPartsBasedOnRoot), METHOD(GetSkeletonPoseValues), METHOD(SetSkeletonPose));

void BakeEmotePose::GetSkeletonPartsBasedOnRoot() {
    skeletonParts = root->FindAllInChildren<RectTransform>(Inactive::Include);
}

void BakeEmotePose::GetSkeletonPoseValues() {
    skeletonPartValues.Clear();
    for (const auto& part : skeletonParts) {
        const auto image = part->Find<Image>();
        // A part without an image still gets an entry, with white as its colour, so that the
        // indices stay in step.
        skeletonPartValues.Add({image ? image->GetColor() : Colors::White, part->AnchoredPosition(), part->SizeDelta(),
                                part->AnchorMin(), part->AnchorMax(), part->Pivot(), part->Rotation(),
                                part->LocalScale()});
    }
}

void BakeEmotePose::SetSkeletonPose() {
    if (skeletonPartValues.IsEmpty()) return;

    int index = 0;
    for (const auto& part : skeletonParts) {
        const auto& values = skeletonPartValues[index++];
        if (const auto image = part->Find<Image>()) image->SetColor(values.imageColor);
        part->SetAnchoredPosition(values.anchoredPosition);
        part->SetSizeDelta(values.sizeDelta);
        part->SetAnchors(values.anchorMin, values.anchorMax);
        part->SetPivot(values.pivot);
        // A world rotation lasts only if no ancestor is turned afterwards, so a parent has to come
        // before its children in the list.
        part->SetRotation(values.rotation);
        part->SetLocalScale(values.scale);
    }
}

}  // namespace common
