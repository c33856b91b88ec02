/*
 * Gives the wire numbers of the version and configuration queries.
 */
#include "data/records/account/version.h"

#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(VersionData, WIRE(1, androidVersion), WIRE(2, iOSVersion), WIRE(3, metaVersion), WIRE(4, dataVersion),
         WIRE(5, battleVersion));
DESCRIBE(FeatureApiConfig, WIRE(1, StartAdInterLevel));
DESCRIBE(GetVersionRequestData, WIRE(1, DeviceId), WIRE(2, User), WIRE(3, Pass));
// Both fields are nested records, described above with their own numbers.
DESCRIBE(GetVersionResponseData, WIRE(1, versionData), WIRE(2, featureApiConfig));
DESCRIBE(DesignConfigInfo, WIRE(1, Id));
// `User` and `Pass` have the same numbers as in `GetVersionRequestData`.
DESCRIBE(GetConfigInfoRequestData, WIRE(1, serverVersion), WIRE(2, User), WIRE(3, Pass));
DESCRIBE(GetConfigInfoResponseData, WIRE(1, Id));

}  // namespace data
