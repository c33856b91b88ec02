/*
 * Keeps a car's attachments in a list and tells listeners of each change after the list has been
 * updated.
 */
#include "race/vehicle/attachments/attachment_controller.h"

namespace race {

void AttachmentController::AddAttachment(Weak<Attachment> attachment) {
    Attachments.Add(attachment);
    OnAddAttachment.Raise(attachment);
}

void AttachmentController::RemoveAttachment(Weak<Attachment> attachment) {
    Attachments.Remove(attachment);
    OnRemoveAttachment.Raise(attachment);
}

void AttachmentController::DetachAllAttachment() {
    auto leaving = Attachments.Copy();  // One may take others with it.
    leaving.Reverse();
    for (const auto& attachment : leaving) {
        // `Detach` comes back through `RemoveAttachment` and shortens the live list, so that list
        // decides who still needs detaching.
        if (attachment && Attachments.Contains(attachment)) attachment->Detach();
    }
}

}  // namespace race
