#pragma once

#include "data/display/time_texts.h"
#include "engine/gui/text/text.h"
#include "engine/tasks/cancellation.h"
#include "engine/tasks/routine.h"
#include "engine/tasks/task.h"

// Countdowns to a moment on the server's clock.
namespace data::TUtilitis {

/// Reports the time left once a frame, and at the end "00:00". `action` runs a frame after that, and so never in this
/// call; a cancelled one just stops.
Task<> CountDownTask(DateTime nextTime, Action<std::string> countDown, Action<> action, CancellationToken token,
                     TimeDisplayFormat displayFormat = TimeDisplayFormat::Standard);

// These start from at most `totalTime` seconds, and end two seconds after zero.
Routine CountDownTimeRoutine(DateTime nextTime, Weak<Text> label, Action<> actionDone, float totalTime,
                             Handler<std::string(TimeSpan)> timeFormat);
/// `isDayType` is for a wait of less than a day, and leaves the days out.
Routine CountDownTimeRoutine(DateTime nextTime, Weak<Text> label, Action<> actionDone, float totalTime, bool isDayType,
                             std::string textFront = {});

/// Counts the span between the two down, in the form of `ConvertDoubleToTime`.
Routine CountDownPackIE(DateTime startTime, DateTime endTime, Action<std::string> action, Action<> actionOnDone);

/// `lifeTime` is in hours. With 0 it has always expired.
bool IsExpired(DateTime startTime, float lifeTime);

}  // namespace data::TUtilitis
