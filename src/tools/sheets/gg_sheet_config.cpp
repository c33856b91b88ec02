#include "tools/sheets/gg_sheet_config.h"

#include "engine/core/describe.h"

namespace tools {

DESCRIBE(SheetInfo, FIELD(Name), FIELD(ID), FIELD(Key));
DESCRIBE(SheetCollection, FIELD(Service), FIELD(DefaultID), FIELD(Key), FIELD(Collection));

std::string SheetInfo::URL(const std::string& service) const {
    return service + "v4/spreadsheets/" + ID + "/values/" + Name + "?key=" + Key;
}

}  // namespace tools
