/*
 * Builds a sheet's address from its parts and checks that the space in the name is not escaped.
 */
#include <gtest/gtest.h>

#include "tools/sheets/gg_sheet_config.h"

namespace tools {
namespace {

TEST(SheetInfo, PutsItsPartsIntoTheAddressAsTheyAre) {
    const SheetInfo sheet{.Name = "Car prices", .ID = "abc", .Key = ""};
    EXPECT_EQ(sheet.URL("https://sheets.example.com/"),
              "https://sheets.example.com/v4/spreadsheets/abc/values/Car prices?key=");
}

}  // namespace
}  // namespace tools
