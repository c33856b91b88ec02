#include "services/root/content_packs.h"

namespace services {

std::vector<std::string>& ContentPacks() {
    static std::vector<std::string> packs;  // It is filled before the program begins, and outlasts every engine.
    return packs;
}

}  // namespace services
