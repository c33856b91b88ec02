#include "spare/data/records/telemetry/statistics.h"

#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(GetAccountLoadingStepRequest, WIRE(1, From), WIRE(2, To), WIRE(3, DataVersion), WIRE(4, PlatformType),
         WIRE(5, CheckNewUser));
DESCRIBE(GetAccountsLoadingStepResponse, WIRE(1, TotalNewUser), WIRE(2, Step1), WIRE(3, Step2), WIRE(4, Step3),
         WIRE(5, Step4), WIRE(6, Step5), WIRE(7, Step6), WIRE(8, Step7), WIRE(9, Step8), WIRE(10, Step9),
         WIRE(11, Step10), WIRE(12, Step11), WIRE(13, Step12));
DESCRIBE(GetAccountsLoadingStepResponseExtend, WIRE(1, TotalNewUser), WIRE(2, Progress));
DESCRIBE(GetAccountsMatchProgressRequest, WIRE(1, DataDate), WIRE(2, QueryDate), WIRE(3, DataVersion),
         WIRE(4, PlatformType));
DESCRIBE(GetAccountsMatchProgressResponse, WIRE(1, TotalNewUser), WIRE(2, Progress));
DESCRIBE(MapProgress, WIRE(1, Matches));
DESCRIBE(GetAccountsMatchProgressTimeSpansRequest, WIRE(1, Data));
DESCRIBE(GetAccountsMatchProgressTimeSpansResponse, WIRE(1, Data));
DESCRIBE(ScheduleUsersMatchProgressResponse, WIRE(1, DataDate), WIRE(2, QueryDate), WIRE(3, PlatformType),
         WIRE(4, RegionId), WIRE(5, Country), WIRE(6, DataVersion), WIRE(7, Progress));
DESCRIBE(GetAccountsMatchProgressTimeSpansScheduleResponse, WIRE(1, Data));
DESCRIBE(GetAccountsTutsStepResponse, WIRE(1, TotalNewUserGamePlayTut), WIRE(2, GamePlayTutSteps),
         WIRE(3, TotalNewUserGarageTut), WIRE(4, GarageTutSteps), WIRE(5, TotalNewUserWorkshopTut),
         WIRE(6, WorkShopTutSteps));

}  // namespace data
