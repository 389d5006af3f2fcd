/*
 * Turns chat lines into rich text fields. playerLine() lays out a line with a sender and
 * systemLine() one of the server; both fill a Line with text, colour spans and links. readMarkup()
 * then resolves the tokens in the finished text, and view() builds the field. Spans and links
 * refer to positions in UTF-16 units, so they must be recorded before the text they belong to is
 * appended. As later spans win, the colour for the rest of a line goes in before the details.
 */
#include "game/features/chat/RichTextUtil.h"

#include "game/core/common/characters.h"
#include "game/core/common/texts.h"
#include "game/core/service/FontType.h"
#include "game/core/service/LanguageManager.h"
#include "game/core/service/Words.h"
#include "game/core/text/WordFilterUtils.h"
#include "game/features/chat/ChatItemInfo.h"
#include "game/features/deploy/DeployEventType.h"
#include "game/features/deploy/DeployItemInfo.h"
#include "game/features/guild/ClubConst.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/world/scene/MapTemplateList.h"

namespace {

constexpr uint32_t white = 0xFFFFFF;
constexpr uint32_t paleYellow = 0xFFFF99;
constexpr uint32_t yellow = 0xFEFE00;
constexpr uint32_t red = 0xFF5B5B;

constexpr Words word{"qorv.core.utils.RichTextUtil."};

// Tells whether `text` is a certain word of the language file. A word that the file lacks matches nothing.
bool isWord(std::string_view text, std::string_view name)
{
    return !text.empty() && text == word(name);
}

TextFormat plain(uint32_t colour)
{
    return {.font = split(LanguageManager::getWord("qorv.common.wordType"), ","),
            .size = 12,
            .color = colour,
            .bold = false};
}

TextFormat title(std::string_view fonts, double size)
{
    return {.font = split(fonts, ","), .size = size, .color = 0xFFFC00, .bold = true};
}

// A line while it is put together. Later spans lie over earlier ones.
struct Line : RichTextBuildInfo {
    // The text is held as UTF-8, but positions count UTF-16 units: a common Chinese character
    // takes three bytes and counts as 1.
    int end() const { return static_cast<int>(utf16Length(message)); }

    void add(std::string_view text, const TextFormat& format)
    {
        // The span comes first, as end() is still the start of the new text. Adding "GM " to a
        // message of 5 units records position 5 and length 3, and end() becomes 8.
        formatList.push_back({end(), static_cast<int>(utf16Length(text)), format});
        message += text;
    }

    // Covers what is appended after the call, so it must come before that text and before spans
    // that should lie over it.
    void colourRest(uint32_t colour) { formatList.push_back({end(), RichTextFormatInfo::toTheEnd, plain(colour)}); }

    // Replaces the tokens of the message by text and links. What was added before keeps its position, as it stands
    // before every token.
    void readMarkup(int kind)
    {
        RichTextInfo parsed;
        parsed.parse(message, kind);
        message = parsed.message;
        // The links and spans found by the parser go behind the existing ones, so colours from the
        // markup lie over the line's own.
        deployList.insert(deployList.end(), parsed.deployList.begin(), parsed.deployList.end());
        formatList.insert(formatList.end(), parsed.formatList.begin(), parsed.formatList.end());
    }

    Ref<RichTextField> view(int width)
    {
        auto field = create<RichTextField>(width);
        field->appendMessage(message, deployList, formatList);
        return field;
    }
};

// --- Lines of players ---

struct Channel {
    std::string name;
    uint32_t colour = white;
};

Channel channelOf(int kind)
{
    constexpr struct {
        int kind;
        std::string_view word;
        uint32_t colour;
    } channels[]{{MessageType::ALL, "lan10", 0x3CFFFF},     {MessageType::WORLD, "lan11", 0x3CFFFF},
                 {MessageType::CLUB, "lan12", 0x7BFF41},    {MessageType::GROUP, "lan13", 0xFF9A38},
                 {MessageType::CURRENT, "lan14", 0xFEFEFE}, {MessageType::SPEAKER, "lan16", 0xFFFD7D},
                 {MessageType::PRIVATE, "lan15", 0xFF6599}};
    for (const auto& channel : channels)
        if (channel.kind == kind) return {word(channel.word), channel.colour};
    // A kind outside the table, such as IM, gets an empty name and white.
    return {};
}

// Staff are known by the beginning of the name: "[GM]", or the title in the game's language.
enum class Staff { none, master, titled };

Staff staffOf(std::string_view nick)
{
    if (nick.starts_with("[GM]")) return Staff::master;
    // Compares the first five units, the same number that addSender() cuts off for this kind of
    // staff.
    return isWord(utf16Cut(nick, 0, 5), "lan1") ? Staff::titled : Staff::none;
}

Ref<DeployItemInfo> menuLink(const ChatItemInfo& info, const std::string& name, int position)
{
    auto link = create<DeployItemInfo>();
    link->type = DeployEventType::PLAYER_MENU;
    link->descript = name;
    // A double holds whole numbers exactly up to 2 to the power of 53; a larger id could change
    // here.
    link->param1 = static_cast<double>(info.fromId);
    link->param2 = info.serverId;
    link->param4 = position;
    link->fromLv = info.fromLv;
    link->fromSex = info.fromSex;
    link->fromCareer = info.fromCareer;
    // The platform goes along just for lines of the CURRENT channel while the player is on such a
    // map.
    if (info.type == MessageType::CURRENT && MapTemplateList::isInCSMap())
        link->param = record({{"platform", info.platform}});
    return link;
}

void addSender(Line& line, const ChatItemInfo& info, Staff staff)
{
    // The span is one unit long, so a longer word for the sign would be coloured at its beginning
    // only.
    line.formatList.push_back({line.end(), 1, plain(info.fromSex ? 0x02DEFF : 0xFE9CCB)});
    line.message += word(info.fromSex ? "lan7" : "lan8");

    std::string name = info.fromNick;
    if (staff == Staff::master) {
        line.add("GM ", title(FontType::FONT_SHUTI, 17));
        // Four units are the length of "[GM]": the name "[GM]Ann" is shown as "GM " and "Ann".
        name = utf16Cut(name, 4);
    } else if (staff == Staff::titled) {
        line.add(word("lan0") + " ", title(FontType::FONT_HEITI, 13));
        name = utf16Cut(name, 5);
    }
    // Must come before the name is added, as line.end() is the position where the name will begin.
    // The player's own name gets no link.
    if (info.fromId != selfPlayer().userId) line.deployList.push_back(menuLink(info, name, line.end()));
    // readMarkup() later goes over the whole message, so a token typed into a name must be escaped
    // here. The link above has the name unescaped.
    line.add(escapeTokens(name), plain(0x00A1FE));
}

Line playerLine(ChatItemInfo& info)
{
    const Staff staff = staffOf(info.fromNick);
    // Writes the filtered text back into the caller's line, so whoever uses that line later sees
    // it filtered too. Lines of a "[GM]" sender and private lines are left as they are.
    if (staff != Staff::master && info.type != MessageType::PRIVATE)
        info.message = WordFilterUtils::filterWords(info.message);

    Line line;
    const Channel channel = channelOf(info.type);
    // A sender id of 0 means there is no player, and a fixed word replaces the channel's name.
    if (info.fromId != 0)
        line.add(channel.name, plain(channel.colour));
    else if (info.type == MessageType::CURRENT)
        line.add(word("lan3"), plain(paleYellow));
    else
        line.add(word("lan4"), plain(red));

    // A private line skips this block and consists of the channel's name and the text.
    if (info.type != MessageType::PRIVATE) {
        // Goes in first, so that the spans of sender, VIP mark and guild post lie over it.
        line.colourRest(staff == Staff::none ? channel.colour : 0xEA900B);
        if (info.fromId != 0) addSender(line, info, staff);
        if (info.vipType != 0) line.add("[VIP]", plain(VipType::getColorByType(info.vipType)));
        if (info.clubType > ClubConst::POSITION_MEMBER)
            line.add("[" + ClubConst::getClubPostionName(info.clubType) + "]",
                     plain(ClubConst::getClubPostionTextColor(info.clubType)));
    }
    // Added without a span of its own, as colourRest() above covers it except in private lines.
    // The text isn't escaped, so its tokens are still resolved.
    line.message += ": " + info.message;
    return line;
}

// --- Lines of the server: their first four characters tell what they are ---

Line systemLine(const std::string& message)
{
    constexpr int tagLength = 4;
    const std::string tag = utf16Cut(message, 0, tagLength);
    Line line;
    const auto retag = [&](std::string_view shown, uint32_t tagColour, uint32_t textColour) {
        // The tag's span has a fixed length of four units, so the word shown in its place should
        // be that long too.
        line.formatList.push_back({0, tagLength, plain(tagColour)});
        line.message = word(shown);
        // Stands between tag and text: end() is now just behind the tag, where the text's colour
        // has to begin.
        line.colourRest(textColour);
        line.message += utf16Cut(message, tagLength);
    };
    // Two tags lead to the same display: a "lan5" tag is replaced by the word "lan4". The next
    // branch does the same for "lan18" and "lan17".
    if (isWord(tag, "lan5") || isWord(tag, "lan4")) {
        retag("lan4", red, yellow);
    } else if (isWord(tag, "lan18") || isWord(tag, "lan17")) {
        retag("lan17", yellow, white);
    } else {
        // The message is still empty here, so this colour starts at 0 and covers the tag as well.
        line.colourRest(isWord(tag, "lan9") ? yellow : paleYellow);
        line.message = message;
    }
    return line;
}

} // namespace

Ref<RichTextField> RichTextUtil::getChatRichText(ChatItemInfo& info, int /*width*/)
{
    constexpr int perCharacter = 12;
    constexpr int widest = 255;
    Line line = MessageType::getShowNick(info.type) ? playerLine(info) : systemLine(info.message);
    // Must come before the width is worked out, so that the visible text is measured and not the
    // tokens.
    line.readMarkup(info.type);
    // Allows 12 per unit and one unit to spare: 10 units give 132, 20 give 252, and from 21 on the
    // limit of 255 holds.
    return line.view(std::min(perCharacter * (line.end() + 1), widest));
}

// Shows the bare text in white, without sender, channel or word filter. Unlike getChatRichText(),
// it uses the caller's width and leaves the line unchanged.
Ref<RichTextField> RichTextUtil::getTeamChatRichText(const ChatItemInfo& info, int width)
{
    Line line;
    line.colourRest(white);
    line.message = info.message;
    line.readMarkup(info.type);
    return line.view(width);
}
