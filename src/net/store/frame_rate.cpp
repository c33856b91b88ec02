/*
 * Hands the wanted frame rate to the engine and logs who asked for it, with a second line only
 * when a note was given.
 */
#include "net/store/frame_rate.h"

#include "data/records/quest/collection.h"
#include "engine/core/frame_time.h"
#include "engine/core/log.h"

namespace net {

void DataManagerStatic::SetApplicationFps(int fps, std::string_view setterSource,
                                          std::optional<std::string_view> note) {
    Time::SetTargetFrameRate(fps);
    Log::Info("GAME'S FPS SET TO: {} BY SCRIPT: {}", fps, setterSource);
    if (note) Log::Info("FPS SETTER NOTE: {}", *note);
}

}  // namespace net
