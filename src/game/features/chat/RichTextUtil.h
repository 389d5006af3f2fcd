#pragma once

#include "game/core/text/RichTextField.h"

class ChatItemInfo;

// Lines of the chat as finished views.
namespace RichTextUtil {

// With channel, sender and tags in front. The words of the message are filtered, in the record too. The view's width
// follows from the line: `width` isn't read.
Ref<RichTextField> getChatRichText(ChatItemInfo& info, int width = 255);
// The message alone, in white and unfiltered.
Ref<RichTextField> getTeamChatRichText(const ChatItemInfo& info, int width = 120);

} // namespace RichTextUtil
