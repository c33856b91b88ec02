#include "data/records/telemetry/reports.h"

#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(LogLoadingStepRequestData, WIRE(1, AccountId), WIRE(2, DeviceId), WIRE(3, Step), WIRE(4, PlatformType),
         WIRE(5, IsNewAcc), WIRE(6, RegionId), WIRE(7, Country), WIRE(8, DataVersion));
DESCRIBE(LogMatchProgressRequestData, WIRE(1, AccountId), WIRE(2, Map), WIRE(3, Match), WIRE(4, PlatformType),
         WIRE(5, IsNewAcc), WIRE(6, DeviceId), WIRE(7, Region), WIRE(8, Country), WIRE(9, DataVersion));
DESCRIBE(LogTutStepRequestData, WIRE(1, AccountId), WIRE(2, Tut), WIRE(3, TutStep), WIRE(4, PlatformType),
         WIRE(5, IsNewAcc), WIRE(6, DeviceId), WIRE(7, RegionId), WIRE(8, Country), WIRE(9, DataVersion));
DESCRIBE(LogAdRequestData, WIRE(1, isClick), WIRE(2, data), WIRE(3, dayPlay), WIRE(4, dataVersion), WIRE(5, country),
         WIRE(6, regionId), WIRE(7, accountId), WIRE(8, adType));

}  // namespace data
