/*
 * Registers the section's type with the engine, without fields or methods of its own.
 */
#include "menu/pvp/section_panel.h"

#include "engine/core/describe.h"

namespace menu {

DESCRIBE(PvpSectionPanel);

}  // namespace menu
