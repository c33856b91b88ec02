#include "spare/race/hud/notices/notice_board_blink.h"

#include <cmath>
#include <numbers>

#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/math/random.h"

namespace race {

DESCRIBE(NoticeBoardBlink, FIELD(_renderer), FIELD(_blinkSpeed), FIELD(_useTime));

void NoticeBoardBlink::EachFrame() {
    const float phase = 2 * std::numbers::pi_v<float> * _blinkSpeed * Time::Now();
    _renderer->Tint = Colors::White.WithAlpha(0.5f + 0.5f * std::sin(phase));
    if (!_useTime) return;

    _timeBlink -= Time::Delta();
    if (_timeBlink <= 0) GetObject()->SetActive(false);
}

}  // namespace race
