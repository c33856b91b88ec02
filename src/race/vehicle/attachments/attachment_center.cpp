/*
 * Looks up shared attachment templates by the start of their names, and fills the pool with
 * instances ahead of time, one template per frame.
 */
#include "race/vehicle/attachments/attachment_center.h"

#include "common/pools/pool.h"
#include "engine/core/describe.h"
#include "race/vehicle/attachments/slow_attachment_extend.h"

namespace race {

DESCRIBE(AttachmentCenter, FIELD(_attachments), FIELD(_slowAttachmentExtend).Optional());
DESCRIBE(AttachmentData, FIELD(Attachment), FIELD(PrespawnCount));
DESCRIBE(AttackmentPrespawner, FIELD(Attachments), FIELD(ExcluedAttachments));
DESCRIBE(AttackmentPrespawnerObject, FIELD(DeveloperDescription), FIELD(_value));

namespace {

Task<> PrespawnInTurn(std::vector<AttachmentData> attachments) {
    for (const auto& data : attachments) {
        // Skipped entries cost no frame. For the others the full count is requested at once, so a
        // large count still falls within a single frame.
        if (data.PrespawnCount <= 0 || !data.Attachment) continue;

        Pool::PrespawnObjectToPool(data.Attachment, data.PrespawnCount);
        co_await NextFrame();
    }
}

}  // namespace

Weak<Attachment> AttachmentCenter::GetAttachmentTemplate(std::string_view key) const {
    for (const auto& attachment : _attachments) {
        // List order decides between names with the same beginning, and an empty key matches the
        // first template present.
        if (attachment && attachment->Name().starts_with(key)) return attachment;
    }
    return {};
}

Task<> AttackmentPrespawner::PrespawnAsync() const {
    return PrespawnInTurn(Attachments);
}

}  // namespace race
