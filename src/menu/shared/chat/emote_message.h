#pragma once

#include "engine/math/vector.h"
#include "menu/layer.h"
#include "ui/emotes/emote_prefab_handler.h"

namespace menu {

/// The emote of a chat message, alive. A tap can play it again.
class EmoteMessage : public Component {
public:
    DESCRIBED(EmoteMessage);

    /// Plays it once. That of an older message stands still.
    Task<> SetUpEmoteMessage(int emoteId, bool isOld);
    void OnEmoteClick() { SetEmoteEffect(true); }

private:
    /// With its sound while a chat is on top.
    void SetEmoteEffect(bool play);
    void ReturnEmote();

    Weak<SceneObject> emoteContainer;
    Vector3 emoteScale{0.5f, 0.5f, 0.5f};

    Weak<EmotePrefabHandler> _emote;
    int _wantedId = 0;
};

}  // namespace menu
