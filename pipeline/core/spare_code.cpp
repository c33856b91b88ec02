/*
 * Finds the types that the files under "spare" describe and reports those that the content uses.
 * It searches the text of the code, so it needs no compiled types. `check` must have gone through
 * the content before, since it is only asked here.
 */
#include "pipeline/core/spare_code.h"

#include <regex>

#include <fmt/core.h>

namespace pipeline {

std::set<std::string, std::less<>> CheckSpareCode(const SourceTree& code, const ContentCheck& check, Faults& faults) {
    // "DESCRIBE(Crane" gives "Crane"; the word boundary keeps out longer names such as
    // "MY_DESCRIBE".
    static const std::regex description(R"(\bDESCRIBE\((\w+))");

    std::set<std::string, std::less<>> types;
    for (const auto& name : code.Under("spare")) {
        const auto bytes = code.Read(name);
        // The matches point into this text, so it must outlive the loop.
        const std::string text(bytes.begin(), bytes.end());
        for (std::sregex_iterator found(text.begin(), text.end(), description), none; found != none; ++found) {
            const auto type = (*found)[1].str();
            types.insert(type);
            // `Catch` turns the throw into a noted fault, so the search goes on and the type is
            // returned all the same.
            faults.Catch(name, [&] {
                if (check.HasUsed(type))
                    throw ContentError(
                        fmt::format("{}: the game uses {}, so it belongs in the same folder outside spare/",
                                    code.Shown(name), type));
            });
        }
    }
    return types;
}

}  // namespace pipeline
