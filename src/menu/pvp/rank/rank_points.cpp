#include "menu/pvp/rank/rank_points.h"

#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "services/cache/menu_entry.h"

namespace menu {

DESCRIBE(UpgradeRankPointAnimation, FIELD(rankPointText));

void UpgradeRankPointAnimation::Active(int from, int to, float duration) {
    if (from < 0 || from == to) return;
    rankTween.Kill();
    Show(from);
    rankTween = Tweens::Count(from, to, duration, Bind(this, &UpgradeRankPointAnimation::Show))
                    .With(Ease::OutQuad)
                    .OnComplete(Bind(this, [=, this] {
                        MenuEntry::Current().RankScoreBefore = to;
                        Show(to);
                    }));
}

void UpgradeRankPointAnimation::Show(int points) {
    rankPointText->SetText(ToText(points, "N0"));
}

}  // namespace menu
