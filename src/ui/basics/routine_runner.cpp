#include "ui/basics/routine_runner.h"

#include "engine/core/describe.h"

namespace ui {

DESCRIBE(RoutineRunner);

}  // namespace ui
