#pragma once

#include "engine/core/list.h"
#include "race/vehicle/attachments/attachment.h"

namespace race {

/// The attachments on one car, in the order in which they came.
class AttachmentController {
public:
    /// Announces it before it is switched on.
    void AddAttachment(Weak<Attachment> attachment);
    /// Announces it also when it was not there.
    void RemoveAttachment(Weak<Attachment> attachment);
    /// The last first.
    void DetachAllAttachment();

    /// The first that is a T, which may be a marker; absent when there is none.
    template <class T>
    Weak<T> FindAttachment() const {
        for (const auto& attachment : Attachments.Items()) {
            if (const auto found = attachment.As<T>()) return found;
        }
        return {};
    }

    List<Weak<Attachment>> Attachments = List<Weak<Attachment>>::New();
    Event<Weak<Attachment>> OnAddAttachment;
    Event<Weak<Attachment>> OnRemoveAttachment;
};

}  // namespace race
