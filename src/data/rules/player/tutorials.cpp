/*
 * Marks tutorial sections as done by storing the whole run from 1 up to the one reached. This lets
 * the last entry stand for the progress of a menu tutorial, so an earlier section that is
 * completed again takes nothing away.
 */
#include "data/rules/player/tutorials.h"

#include "data/config/tutorial_queries.h"

namespace data::Rules {
namespace {

constexpr int SectionsOfAWholeTutorial = 15;

List<int> SectionsUpTo(int last) {
    auto sections = List<int>::New();
    for (int section = 1; section <= last; ++section) sections.Add(section);
    return sections;
}

}  // namespace

void CompleteMenuTutorialSection(PlayerData& player, MenuTutorialType type, int section) {
    auto& done = player.MenuTutorialCompleted.GetOrAdd(static_cast<int>(type));
    // With 1 to 4 held, section 2 changes nothing, and section 6 makes it 1 to 6.
    if (done.IsEmpty() || done.Last() < section) done = SectionsUpTo(section);
}

void CompleteMenuTutorialsUpTo(PlayerData& player, MenuTutorialType last) {
    auto& completed = player.MenuTutorialCompleted;
    // Has to come before the dictionary is replaced, which would drop the progress in later
    // tutorials.
    if (completed.Keys().Any([&](int type) { return type > static_cast<int>(last); })) return;

    completed = Dictionary<int, List<int>>::New();
    for (const auto type : EnumValues<MenuTutorialType>()) {
        if (type <= last) completed.Add(static_cast<int>(type), SectionsUpTo(SectionsOfAWholeTutorial));
    }
}

void SkipGarageTutorial(PlayerData& player) {
    const int last = ConfigData::GetGarageTutorialSectionAmount();
    if (!player.TutorialGarageCompletes.Contains(last)) player.TutorialGarageCompletes.AddRange(SectionsUpTo(last));
}

}  // namespace data::Rules
