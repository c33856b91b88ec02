/*
 * Answers checks and censoring from one shared list of banned words, which is read from the
 * content.
 */
#include "social/chat_filter.h"

#include "data/rules/social/banned_words.h"
#include "engine/content/bytes_asset.h"
#include "engine/content/content.h"
#include "engine/core/global.h"
#include "engine/core/log.h"
#include "engine/text/encoding.h"

namespace social::ChatFilter {
namespace {

// A missing resource is logged and gives an empty list, so callers need no check of their own.
BannedWords ReadList(std::string_view resourceKey) {
    const auto list = Content::Find<BytesAsset>(resourceKey);
    if (!list) Log::Error("Resource not found: {}", resourceKey);
    return list ? BannedWords(TextOf(list->Data)) : BannedWords();
}

struct Filter {
    BannedWords _bannedWords = ReadList(BannedWords::ContentKey);
};

}  // namespace

void LoadBannedWords(std::string_view resourceKey) {
    // Replaces the whole list and merges nothing: a key that is not found also drops the words
    // held before.
    Global<Filter>()._bannedWords = ReadList(resourceKey);
}

bool ContainsBannedWord(std::string_view text) {
    return Global<Filter>()._bannedWords.IsIn(text);
}

std::string CensorBannedWords(std::string_view text) {
    return Global<Filter>()._bannedWords.Censor(text);
}

}  // namespace social::ChatFilter
