#pragma once

#include "common/text/ui_text_content.h"

namespace common {

/// The text of a notification. The members are their terms: `NtfMessage::push_noti1.Text()`.
namespace NtfMessage {

struct Message {
    std::string Text() const { return UITextContent::GetI2(Term); }

    std::string_view Term;
};

constexpr Message ntf_mes_1{"ntf_mes_1"};
constexpr Message ntf_mes_2{"ntf_mes_2"};
constexpr Message ntf_mes_3{"ntf_mes_3"};
constexpr Message ntf_mes_4{"ntf_mes_4"};
constexpr Message ntf_mes_5{"ntf_mes_5"};
constexpr Message StarterPack_3hourstart{"code_PopupContent_StarterPack_firstday"};
constexpr Message StarterPack_day{"code_PopupContent_StarterPack_day"};
constexpr Message StarterPack_3hourend{"code_PopupContent_StarterPack_hour"};
constexpr Message noti_sale_30{"noti_sale_30"};
constexpr Message noti_sale_50{"noti_sale_50"};
constexpr Message push_noti1{"push_noti1"};
constexpr Message push_noti2{"push_noti2"};

/// One of the first four messages by its term; the first for any other.
inline std::string GetNtfMess(std::string_view id) {
    for (const auto& message : {ntf_mes_2, ntf_mes_3, ntf_mes_4}) {
        if (message.Term == id) return message.Text();
    }
    return ntf_mes_1.Text();
}

}  // namespace NtfMessage
}  // namespace common
