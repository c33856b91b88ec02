#include "standin/social/speech.h"

#include "engine/text/parse.h"
#include "engine/text/regex.h"
#include "engine/text/strings.h"

namespace standin {

String OnOneLine(const String& text) {
    static const Regex breaks("[\\p{Cc}\\p{Zl}\\p{Zp}]+");
    static const Regex piledMarks("(\\p{M}{4})\\p{M}+");
    return piledMarks.Replace(breaks.Replace(text, " "), "$1");
}

String SpeechRules::Clean(const Account& sender, const ChatItemData& message) const {
    constexpr int MostLetters = 200;  // As the game's input field has it.
    if (message.messageType == MessageType::Emote) {
        const auto emoteId = ParseNumber<int>(message.Message);
        const bool isOwned = emoteId && sender.Player->OwnedEmoteIDs.Contains(*emoteId);
        return isOwned ? std::to_string(*emoteId) : "";
    }
    const bool isText = message.messageType == MessageType::Text && !Strings::IsBlank(message.Message) &&
                        Strings::Length(message.Message) <= MostLetters;
    return isText ? _bannedWords.Censor(OnOneLine(message.Message)) : "";
}

}  // namespace standin
