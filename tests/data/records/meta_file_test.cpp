#include "data/records/account/meta_file.h"

#include <gtest/gtest.h>

namespace data {
namespace {

TEST(MetaFile, ANameThatCouldLeaveItsFolderIsNotPlain) {
    EXPECT_TRUE(MetaFile{.name = "desert_assets.bundle"}.HasPlainName());
    for (const char* name : {"", ".", "..", "../prefs", "/etc/passwd", "a/b", "a\\b", "c:x"}) {
        EXPECT_FALSE(MetaFile{.name = name}.HasPlainName()) << name;
    }
    EXPECT_FALSE(MetaFile{.name = std::string("..\0x", 4)}.HasPlainName());
}

}  // namespace
}  // namespace data
