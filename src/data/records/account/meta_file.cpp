/*
 * Describes the table of downloadable bundles and checks their names.
 */
#include "data/records/account/meta_file.h"

#include "data/wire/describe_record.h"
#include "engine/platform/files.h"

namespace data {

DESCRIBE(MetaFile, WIRE(1, name), WIRE(2, version), WIRE(3, unlockDownload), WIRE(4, urls), WIRE(5, size),
         WIRE(6, checksum));
// `SkipsNulls` is set for `urls` alone; `metaFiles` keeps the default treatment.
DESCRIBE(MetaFileCollection, WIRE(1, version), WIRE(2, metaFiles), WIRE(3, urls).With(SkipsNulls));

bool MetaFile::HasPlainName() const {
    return Files::IsPlainFileName(name);
}

}  // namespace data
