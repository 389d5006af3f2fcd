/*
 * Shows a text from the server in the place that its type selects: the scene's event list, a
 * floating notice, a message box or a kind of chat line. The handler unpacks the packet and puts
 * the game's name into the text, and show() then picks the place.
 */
#include "game/core/net/messages/SystemMessages.h"

#include "game/core/app/GlobalData.h"
#include "game/core/common/notice.h"
#include "game/core/service/settings.h"
#include "game/core/text/GameNameUtil.h"
#include "game/core/text/RichTextInfo.h"
#include "game/features/chat/ChatItemInfo.h"

namespace {

std::string prefixed(std::string_view key, const std::string& text)
{
    return LanguageManager::getWord("qorv.core.socketHandlers.common.SysMessSocketHandler." + std::string(key)) + text;
}

// `seconds` matters only for an ALERT. A type that has no case here shows nothing.
void show(int type, const std::string& text, int seconds)
{
    const auto chat = [](int kind, const std::string& line) { chatModuleLine(kind, line, true); };
    switch (type) {
    case SystemMessageType::EVENT:
        return sceneLine(text);
    case SystemMessageType::FLOAT:
        return noticeText(RichTextInfo::displayText(text));
    case SystemMessageType::ALERT:
        alert({.text = text, .title = LanguageManager::getAlertTitle(), .seconds = seconds});
        return;
    case SystemMessageType::FLOAT_CHAT:
        noticeText(text);
        // The text has been shown as a notice and now also goes to the chat, with the same prefix
        // as a CHAT text.
        [[fallthrough]];
    case SystemMessageType::CHAT:
        return chat(MessageType::CHAT, prefixed("lan0", text));
    case SystemMessageType::NOTICE:
        return chat(MessageType::NOTICE, text);
    case SystemMessageType::ROLL:
        // These lines reach the chat only while the player's setting is 0.
        if (game().setting->getById(SettingType::CHUANWEN)->param() == 0) chat(MessageType::SYSTEM, text);
        return;
    case SystemMessageType::NOTICE2:
        return chat(MessageType::NOTICE2, text);
    case SystemMessageType::CHUANWEN2:
        return chat(MessageType::CHUNWEN2, prefixed("lan1", text));
    case SystemMessageType::NOTICE3:
        return chat(MessageType::NOTICE3, text);
    case SystemMessageType::NOTICE4:
        return chat(MessageType::NOTICE4, text);
    default:
        return;
    }
}

} // namespace

void SysMessSocketHandler::handlePackage(PackageIn& in)
{
    // The unused fields must be read too, since each read moves on to the next field: 1 + 4 + 1 +
    // 4 bytes stand before the text.
    const int type = in.readByte();
    in.readInt();  // a code, not used here
    in.readByte(); // a colour, not used here
    const int seconds = in.readInt();
    show(type, GameNameUtil::replaceGameName(in.readString()), seconds);
}
