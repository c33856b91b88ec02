/*
 * Makes a uniquely named folder under the system's temporary directory and removes it at the end.
 */
#include "tests/support/temporary_folder.h"

#include <cstdlib>
#include <stdexcept>

namespace test {

TemporaryFolder::TemporaryFolder() {
    auto pattern = (std::filesystem::temp_directory_path() / "tessaloon-XXXXXX").string();
    if (!mkdtemp(pattern.data())) throw std::runtime_error("Cannot make a temporary folder");
    _path = pattern;
}

TemporaryFolder::~TemporaryFolder() {
    // Keeps a failed removal from throwing.
    std::error_code ignored;
    std::filesystem::remove_all(_path, ignored);
}

}  // namespace test
