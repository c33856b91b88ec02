#include "data/records/account/meta_file.h"

#include <algorithm>

#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(MetaFile, WIRE(1, name), WIRE(2, version), WIRE(3, unlockDownload), WIRE(4, urls), WIRE(5, size));
DESCRIBE(MetaFileCollection, WIRE(1, version), WIRE(2, metaFiles), WIRE(3, urls));

bool MetaFile::HasPlainName() const {
    const std::string& text = name.Str();
    const auto isForbidden = [](unsigned char c) { return c < ' ' || c == '/' || c == '\\' || c == ':'; };
    return !text.empty() && text != "." && text != ".." && std::ranges::none_of(text, isForbidden);
}

}  // namespace data
