#pragma once

#include "data/records/record.h"

namespace data {

/// One downloadable content bundle.
struct MetaFile {
    DESCRIBED(MetaFile);

    /// Whether `name` names a file directly inside a folder, and nothing else.
    bool HasPlainName() const;

    String name{};  ///< Comes from the server: check `HasPlainName` before it becomes part of a path.
    int version{};  ///< A stored bundle of another version is downloaded again.
    bool unlockDownload{};
    List<int> urls{};  ///< By region, an index into the collection's `urls`.
    int size{};        ///< Bytes.
    int checksum{};    ///< Of the bytes, as `Checksum` has it; 0 when nobody has worked it out.
};

/// The root of "meta_collection.bytes": the table of downloadable content.
struct MetaFileCollection {
    DESCRIBED(MetaFileCollection);

    String version{};
    List<Shared<MetaFile>> metaFiles{};
    List<String> urls{};  ///< Base addresses of the content servers.
};

}  // namespace data
