#pragma once

#include "game/core/text/RichTextField.h"

class ChatItemInfo;

// Lines of the chat as finished views.
namespace RichTextUtil {

// Makes a view of a line with channel, sender and tags in front. Filters bad words out of the message, in `info` too,
// except in private lines and in those of game masters. The width follows from the text; `width` isn't read.
Ref<RichTextField> getChatRichText(ChatItemInfo& info, int width = 255);
// Makes a view of the message alone, in white and unfiltered.
Ref<RichTextField> getTeamChatRichText(const ChatItemInfo& info, int width = 120);

} // namespace RichTextUtil
