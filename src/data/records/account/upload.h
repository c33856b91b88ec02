#pragma once

#include "data/records/enums/app_enums.h"
#include "data/records/record.h"

namespace data {

/// A developer's upload of a configuration file.
struct UploadRequestData {
    DESCRIBED(UploadRequestData);

    Shared<Bytes> data{};
    UploadFileType fileType{};
    String User{};
    String Pass{};  ///< Never to be logged or shown.
};

/// Whether an upload was stored.
struct UploadResponseData {
    DESCRIBED(UploadResponseData);

    bool isOK{};
};

/// A developer's request for a configuration file or a balancing log.
struct GetFileRequestData {
    DESCRIBED(GetFileRequestData);

    UploadFileType fileType{};
    String User{};
    String Pass{};  ///< Never to be logged or shown.
};

}  // namespace data
