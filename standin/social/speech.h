#pragma once

#include "data/records/social/chat.h"
#include "data/rules/social/banned_words.h"
#include "data/rules/social/speech_pace.h"
#include "standin/account.h"

namespace standin {

/// Without the line feeds and other control characters that no input field takes, and without piles of accents, which
/// would cover what others write.
String OnOneLine(const String& text);

/// What players may write in any chat.
class SpeechRules {
public:
    explicit SpeechRules(std::string_view bannedWords) : _bannedWords(bannedWords) {}

    /// What the others get to read; empty when it is to reach nobody.
    String Clean(const Account& sender, const ChatItemData& message) const;
    /// A name that others see, such as a room's.
    String CleanName(const String& name) const { return _bannedWords.Censor(OnOneLine(name)); }

private:
    const BannedWords _bannedWords;
};

}  // namespace standin
