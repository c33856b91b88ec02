/*
 * Gives the wire numbers of the configuration file transfers.
 */
#include "data/records/account/upload.h"

#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(UploadRequestData, WIRE(1, data), WIRE(2, fileType), WIRE(3, User), WIRE(4, Pass));
DESCRIBE(UploadResponseData, WIRE(1, isOK));
// Number 2 stays unused, so `User` and `Pass` match `UploadRequestData`.
DESCRIBE(GetFileRequestData, WIRE(1, fileType), WIRE(3, User), WIRE(4, Pass));

}  // namespace data
