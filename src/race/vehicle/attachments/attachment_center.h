#pragma once

#include <vector>

#include "common/components/singleton.h"
#include "common/variables/variable_object.h"
#include "race/vehicle/attachments/attachment.h"

namespace race {

class SlowAttachmentExtend;

/// The race scene's catalogue of shared attachment templates.
class AttachmentCenter : public MonoSingleton<AttachmentCenter> {
public:
    DESCRIBED(AttachmentCenter);

    /// The first whose name starts with `key`, or none.
    Weak<Attachment> GetAttachmentTemplate(std::string_view key) const;
    Weak<SlowAttachmentExtend> GetSlowAttachmentExtend() const { return _slowAttachmentExtend; }

private:
    std::vector<Weak<Attachment>> _attachments;
    Weak<SlowAttachmentExtend> _slowAttachmentExtend;
};

struct AttachmentData {
    DESCRIBED(AttachmentData);

    bool operator==(const AttachmentData& other) const { return Attachment == other.Attachment; }

    Weak<race::Attachment> Attachment;
    int PrespawnCount = 0;
};

/// Which attachments to make before a race starts, so that none is made during it.
struct AttackmentPrespawner {
    DESCRIBED(AttackmentPrespawner);

    /// Takes a frame for each template. It works on a copy, so this record need not outlive it.
    Task<> PrespawnAsync() const;

    std::vector<AttachmentData> Attachments;
    std::vector<AttachmentData> ExcluedAttachments;
};

class AttackmentPrespawnerObject : public VariableObject<AttackmentPrespawner> {
public:
    DESCRIBED(AttackmentPrespawnerObject);
};

}  // namespace race
