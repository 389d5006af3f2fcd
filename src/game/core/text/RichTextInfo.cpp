/*
 * Turns the markup of a message into plain text, links and colour spans. parse() walks through the
 * tokens of a cleaned copy and gives each to read(), which splits the parameters and asks the
 * readers by letter. A reader's positions count from the beginning of its own piece, and parse()
 * adds the UTF-16 length of the text so far. A token that no reader takes goes into the text
 * unchanged. Tokens must be read in order, because what one shows can change how later ones are
 * split.
 */
#include "game/core/text/RichTextInfo.h"

#include "game/core/common/characters.h"
#include "game/core/common/texts.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/openData.h"
#include "game/core/service/FontType.h"
#include "game/core/service/LanguageManager.h"
#include "game/core/text/markupText.h"
#include "game/features/activity/ActivityIconType.h"
#include "game/features/chat/ChatItemInfo.h"
#include "game/features/deploy/DeployEventType.h"
#include "game/features/deploy/DeployItemInfo.h"
#include "game/features/item/ItemTemplateInfo.h"
#include "game/features/loot/BoxType.h"
#include "game/features/mount/MountBeadTables.h"
#include "game/features/partner/PartnerTables.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/soul/SoulTables.h"
#include "game/features/weapon/StweaponTables.h"
#include "runtime/base/numbers.h"

RichTextBuildInfo::RichTextBuildInfo() = default;
RichTextBuildInfo::RichTextBuildInfo(const RichTextBuildInfo&) = default;
RichTextBuildInfo& RichTextBuildInfo::operator=(const RichTextBuildInfo&) = default;
RichTextBuildInfo::~RichTextBuildInfo() = default;

namespace {

using LanguageManager::getWord;
namespace Deploy = DeployEventType;

// `body` is a view into the text that is being parsed, so a token must not outlive that text.
// "{S4-Shop}" has the letter 'S', the body "4-Shop" and the parameters "4" and "Shop".
struct Token {
    char letter;
    std::string_view body; // between the letter and the closing brace
    Texts parameters;

    std::string text(size_t i) const { return textAt(parameters, i); }
    int whole(size_t i) const { return intAt(parameters, i); }
    double id(size_t i) const { return numberAt(parameters, i); }
    // Splits the parameters at hyphens. Some letters always do so, even in a text with a web address, where the others
    // have another separator.
    Token byHyphens() const { return {letter, body, split(body, "-")}; }
};

// The blanks around a link's text: on both sides, behind it, or none.
enum class Frame { framed, trailing, bare };

// What takes the place of a token: a text, with a link or a colour whose positions count from the text's beginning.
struct Shown {
    std::string text;
    Ref<DeployItemInfo> link;
    std::optional<RichTextFormatInfo> span;
};

// Many callers give the values by position, so the order of the members matters. There is no
// param4, because link() fills that in itself, and a fifth value in the braces therefore goes to
// param5.
struct Action {
    int type;
    std::optional<double> param1;
    std::optional<double> param2;
    std::optional<double> param3;
    std::optional<double> param5;
    Value param;
};

Shown link(Frame frame, const std::string& text, const Action& action)
{
    const auto record = create<DeployItemInfo>();
    record->type = action.type;
    record->descript = text;
    record->param1 = action.param1.value_or(DeployItemInfo::notGiven);
    record->param2 = action.param2.value_or(DeployItemInfo::notGiven);
    record->param3 = action.param3.value_or(DeployItemInfo::notGiven);
    // A framed text stands behind one blank, so it begins at 1. After ten units of message,
    // parse() makes that 11.
    record->param4 = frame == Frame::framed ? 1 : 0;
    record->param5 = action.param5.value_or(DeployItemInfo::notGiven);
    record->param = action.param;
    return {(frame == Frame::framed ? " " : "") + text + (frame == Frame::bare ? "" : " "), record};
}

// `data` reaches the record as its param. Where a reader gives a bare number, as for 'S' or 's',
// that number lands there and not in param2.
Shown moduleLink(const std::string& text, int moduleId, const Value& data = {})
{
    return link(Frame::trailing, text, {.type = Deploy::OPEN_MODULE, .param1 = moduleId, .param = data});
}

Shown coloured(std::string_view text, uint32_t colour)
{
    const TextFormat format{
        .font = split(FontType::DEFAULT_FONT, ","), .size = 12, .color = colour & 0xFFFFFF, .bold = false};
    // The index stays 0 here and the length counts UTF-16 units, not bytes, because parse() counts
    // the message in the same unit.
    return {std::string(text), nullptr, RichTextFormatInfo{0, static_cast<int>(utf16Length(text)), format}};
}

template <class... Args> std::string word(const std::string& name, const Args&... arguments)
{
    return getWord("qorv.core.utils.RichTextInfo." + name, arguments...);
}

template <class Row> std::string nameOf(const Row* row)
{
    return row ? row->name : std::string();
}

// The whole number that a text begins with, decimal or 0x; not-a-number without digits.
double leadingDigits(std::string_view text)
{
    const bool negative = text.starts_with('-');
    if (negative || text.starts_with('+')) text.remove_prefix(1);
    const bool hex = text.starts_with("0x") || text.starts_with("0X");
    // The search for the end of a hexadecimal number begins behind the prefix, because the x would
    // otherwise end it after the 0. "0x1Fz" gives "0x1F".
    const std::string_view digits = text.substr(0, hex ? text.find_first_not_of("0123456789abcdefABCDEF", 2)
                                                       : text.find_first_not_of("0123456789"));
    if (digits.empty()) return DeployItemInfo::notGiven;
    return negative ? -toNumber(digits) : toNumber(digits);
}

// --- The letters ---

std::optional<Shown> readColour(const Token& token)
{
    switch (token.letter) {
    case 'C':
    case 'L': {
        const Token parted = token.byHyphens();
        Shown shown = coloured(parted.text(1), parted.whole(0));
        // 'L' is for fields that read HTML. They have no use for the span.
        if (token.letter == 'L') shown.text = fontRun(shown.text, parted.whole(0) & 0xFFFFFF);
        return shown;
    }
    case 'D': {
        Shown shown = coloured("", toInt32(leadingDigits(token.body)));
        // parse() leaves the index of such a span at 0, so the colour covers the message from its
        // first character, wherever the token stands.
        shown.span->length = RichTextFormatInfo::toTheEnd;
        return shown;
    }
    case 'T': {
        const int tier = toInt32(leadingDigits(token.text(0)));
        return coloured(BoxType::getBoxNameByType(tier), BoxType::getColorByType(tier));
    }
    case 'V':
        return coloured(VipType::getNameByType(token.whole(0)), VipType::getColorByType(token.whole(0)));
    default:
        return std::nullopt;
    }
}

Shown itemLink(const Token& token)
{
    const int templateId = token.whole(2);
    const int mark = token.whole(4);
    std::string text;
    // Without a template the text stays empty and the link is two blanks wide. With the name
    // "Sword" and a fourth parameter of 7 it is "Sword +7", and a mark above 0 puts a word in
    // front.
    if (const auto* item = ItemTemplateList::getTemplate(templateId))
        text = (mark > 0 ? word("lan3") : "") + item->name() + (token.whole(3) > 0 ? " +" + token.text(3) : "");
    return link(Frame::framed, text, {Deploy::ITEMTIP, token.id(0), token.id(1), templateId, mark});
}

Shown playerLink(const Token& token)
{
    const std::string nick = token.text(0);
    // The player's own name is only coloured. It has no record, and so no menu opens from it.
    if (nick == selfPlayer().nick) return coloured(nick, 0x00A1FE);
    Shown shown = link(Frame::bare, nick, {Deploy::PLAYER_MENU, token.id(1), 0});
    shown.link->fromLv = token.whole(2);
    shown.link->fromSex = token.whole(3) == 1;
    shown.link->fromCareer = token.whole(4);
    return shown;
}

// Reads names that open a tip or a menu. A name that the tables don't know has no text, and so nothing to click on.
std::optional<Shown> readName(const Token& token)
{
    const int first = token.whole(0);
    switch (token.letter) {
    case 'B':
        return link(Frame::framed, nameOf(StweaponTemplateList::getTemplate(token.whole(2))),
                    {Deploy::ST_WEAPON_TIP, token.id(0), token.id(1), token.whole(2)});
    // 'B' gives two ids besides the template. 'b' knows only the template, so param1 and param2
    // stay not given.
    case 'b':
        return link(Frame::framed, nameOf(StweaponTemplateList::getTemplate(first)),
                    {.type = Deploy::ST_WEAPON_TEMPLTATE_TIP, .param3 = first});
    case 'h':
        return link(Frame::bare, nameOf(SoulTemplateList::getSoulProp(first)),
                    {Deploy::SOUL_TIP, token.id(0), token.whole(1)});
    case 'I':
        return itemLink(token);
    case 'i': {
        const auto* item = ItemTemplateList::getTemplate(first);
        return link(Frame::framed, item ? item->name() : "", {.type = Deploy::ITEM_TEMPLATE_TIP, .param3 = first});
    }
    case 'N':
        return playerLink(token);
    case 'p': {
        const auto* partner = PartnerTemplateList::getTemplate(first);
        return link(Frame::framed, partner ? partner->partnerName : "", {Deploy::PARTNER_TEMPLATE_TIP, first});
    }
    case 'u':
        return link(Frame::framed, nameOf(RideBeadTemplateList::getItem(first)),
                    {Deploy::MOUNT_BEAD_TIP, first, token.whole(1), token.whole(2)});
    default:
        return std::nullopt;
    }
}

std::optional<Shown> readModule(const Token& token)
{
    const int first = token.whole(0);
    switch (token.letter) {
    case 'c':
        return moduleLink(token.byHyphens().text(0), ActivityIconType::BRIDGE_DEFENSE);
    case 'd':
        return moduleLink(word("lan13"), ModuleType::RANDOM_ATT);
    case 'E':
        return moduleLink(word("gemMix"), ModuleType::FURNACE,
                          record({{"index", 3}, {"script", std::to_string(token.byHyphens().whole(0))}}));
    case 'e':
        return moduleLink(token.text(1), ModuleType::GOD);
    case 'f':
        return moduleLink(getWord("qorv.core.utils.RichTextInfo.saintBeast" + std::to_string(first)),
                          ModuleType::SAINT_BEAST, openData(ToSaintBeastData{first}));
    case 'G':
        return moduleLink(token.text(1), ModuleType::GODS_BATTLE_FIELD, first);
    case 'H':
        return moduleLink(word("lan2"), ModuleType::SOUL, openData(ToSoulData{.panelType = 1}));
    case 'K':
        return moduleLink(getWord("tarne.equip.iWannaForge"), ModuleType::GEM_FORGE);
    case 'k':
        return moduleLink(word("lan11"), ModuleType::EQUIP_SOUL);
    case 'n':
        return moduleLink(word("lan14"), ModuleType::SINGLE_ADVENTURE);
    case 'S':
        return moduleLink(token.text(1), ModuleType::STORE, first);
    case 's':
        return moduleLink(word("lan9"), ModuleType::FURNACE, 0);
    case 'U':
        // The parameter is compared as text, so only "1" counts. Neither "{U2}" nor "{U01}" finds
        // a reader, and both stay in the message as they are.
        if (token.text(0) != "1") return std::nullopt;
        return moduleLink(word("u1"), ModuleType::UP, 4);
    case 'v':
        return moduleLink(word("lan10"), ModuleType::VIP, 3);
    case 'X':
        return moduleLink(word("lan11"), ModuleType::CULTIVATION, record({{"index", first}}));
    case 'Z':
        return moduleLink(word("lan10"), ModuleType::MYSTIC_SHOP);
    default:
        return std::nullopt;
    }
}

std::optional<Shown> readAction(const Token& token, int channel)
{
    const int first = token.whole(0);
    switch (token.letter) {
    case 'A':
        return link(Frame::framed, word("lan0", token.text(0)), {Deploy::MULTI_ATH_INVITE, first, token.whole(1)});
    case 'a':
        return link(Frame::framed, token.text(2).empty() ? getWord("tarne.catCome.LinkText") : token.text(2),
                    {Deploy::SEASON_ACTIVITY, token.whole(1)});
    case 'F': {
        // The record is made with an empty text, and only the shown piece gets the three blanks.
        // Its position is that of the first blank, and the message grows by three units.
        Shown shown = link(Frame::bare, "", {Deploy::FACE, first});
        shown.text = "   "; // the view lays the face over these blanks
        return shown;
    }
    case 'g':
        return link(Frame::trailing, word("lan1"), {Deploy::EQUIP_GOD_CAST});
    case 'J':
        return link(Frame::bare, token.text(2), {.type = Deploy::GOTO_WEB, .param1 = first, .param = token.text(1)});
    case 'j':
        return link(Frame::bare, word("lan4"), {.type = Deploy::GOTO_WEB, .param1 = 0x00FE00, .param = "charge"});
    case 'l': {
        if (channel != MessageType::NOTICE && channel != MessageType::NOTICE2) return std::nullopt;
        // The whole body is split anew, because these tokens have a separator of their own:
        // "Shop$$page" shows "Shop" and keeps "page" for the click.
        const Texts pieces = split(token.body, "$$");
        return link(Frame::bare, pieces[0], {.type = Deploy::LINK, .param = textAt(pieces, 1)});
    }
    case 'M':
        return link(Frame::framed, word("lan0", token.text(0)),
                    {Deploy::MULTI_DUP_INVITE, first, token.whole(1), token.whole(2)});
    case 'm':
        return link(Frame::trailing, word("lan5"), {Deploy::EQUIP_MIX});
    case 'R':
        return link(Frame::trailing, word("lan6") + token.text(0) + word("lan7"),
                    {Deploy::CLUB_ALLPY_JOIN, token.id(1)});
    case 't': {
        const auto walk = record({{"sceneId", token.text(0)},
                                  {"target", Point{leadingDigits(token.text(1)), leadingDigits(token.text(2))}},
                                  {"walkComplete", nullptr},
                                  {"stopAtDistance", 150}});
        return link(Frame::trailing, token.text(3), {.type = Deploy::WALK, .param = walk});
    }
    case 'x':
        return link(Frame::trailing, word("lan12"), {Deploy::MARRY_ASK_INVITATION, token.whole(1), token.whole(2)});
    default:
        return std::nullopt;
    }
}

// Joins the first piece, a name, with all pieces that belong to it.
void joinName(Texts& pieces)
{
    // The list must hold at least one piece. If endsName() first accepts the third of "A", "B" and
    // "7", the list becomes "A-B" and "7", and the readers find the later parameters at their
    // usual places. If it accepts none, all pieces become one name.
    const auto second = pieces.begin() + 1;
    const auto number = std::find_if(second, pieces.end(), endsName);
    for (auto piece = second; piece != number; ++piece) pieces[0] += '-' + *piece;
    pieces.erase(second, number);
}

// Returns none for a token that stays as it is. Web addresses hold hyphens: in a text with an address, parameters are
// therefore separated by "#@#", and only tokens with three parameters count.
std::optional<Shown> read(std::string_view text, bool besideAddress, int channel)
{
    // tokensOf() only returns texts of at least three characters, brace, letter and brace, so the
    // length can't fall below 0. The body may be empty.
    const std::string_view body = text.substr(2, text.size() - 3);
    Token token{text[1], body, split(body, besideAddress ? "#@#" : "-")};
    if (besideAddress && token.parameters.size() != 3) return std::nullopt;
    // These two letters put a name first, and a hyphen within it must not count as a separator.
    // Beside an address the hyphen separates nothing, so the name is whole already.
    if (!besideAddress && (token.letter == 'N' || token.letter == 'R')) joinName(token.parameters);
    // No letter has a case in two readers, so their order is free. readAction() stands apart
    // because it alone needs the channel.
    for (const auto reader : {readColour, readName, readModule})
        if (auto shown = reader(token)) return shown;
    return readAction(token, channel);
}

// Returns all tokens with their braces. The first "}" closes a token: there is no nesting, and no escape.
std::vector<std::string_view> tokensOf(std::string_view text)
{
    std::vector<std::string_view> tokens;
    for (size_t open = text.find('{'); open < text.size(); open = text.find('{', open + 1)) {
        const char letter = open + 1 < text.size() ? text[open + 1] : '\0';
        if ((letter < 'A' || letter > 'Z') && (letter < 'a' || letter > 'z')) continue;
        const size_t close = text.find('}', open);
        if (close == std::string_view::npos) break;
        tokens.push_back(text.substr(open, close + 1 - open));
        // The search goes on behind the closing brace, so a "{" within a token never begins
        // another one: "{Sa{Nb}" is one token.
        open = close;
    }
    return tokens;
}

} // namespace

void RichTextInfo::parse(std::string_view markup, int chatItemType)
{
    constexpr std::string_view addressBegin = "http://";
    // The tokens and `rest` are views into this copy, so it must live unchanged to the end. It is
    // made before the results are cleared, and so `markup` may point into the old message.
    const std::string source = cleanUtf8(markup);
    message.clear();
    deployList.clear();
    formatList.clear();

    // Counts the message in UTF-16 units, in step with append(). The size of `message` is in bytes
    // and would give wrong positions behind a character outside ASCII.
    int length = 0;
    bool holdsAddress = false;
    const auto append = [&](std::string_view text) {
        const size_t before = message.size();
        message += text;
        length += static_cast<int>(utf16Length(text));
        // The search reaches back by the length of the address beginning, so it also finds one
        // that comes together where two pieces meet. Once found, the answer stays true.
        holdsAddress =
            holdsAddress
            || message.find(addressBegin, before - std::min(before, addressBegin.size())) != std::string::npos;
    };

    // Each token is read in the text as it is by then. If the last web address was part of a token that has been
    // replaced, the tokens behind it have the usual separator.
    std::string_view rest = source;
    // The last address is enough: if it begins behind a token's brace, an address follows, and if
    // not, none does.
    const size_t lastAddress = source.rfind(addressBegin);
    for (const std::string_view token : tokensOf(source)) {
        const auto before = static_cast<size_t>(token.data() - rest.data());
        // The text before the token must be in the message first, because its length gives the
        // token's position and an address in it changes the separator.
        append(rest.substr(0, before));
        // An address inside the token itself counts as well, since it begins behind the opening
        // brace.
        const bool addressFollows = lastAddress != std::string::npos && source.data() + lastAddress > token.data();
        rest.remove_prefix(before + token.size());
        auto shown = read(token, holdsAddress || addressFollows, chatItemType);
        if (!shown) {
            append(token);
            continue;
        }

        // This must come before the shown text is appended, while `length` is still the place
        // where the piece begins.
        if (shown->link) {
            shown->link->param4 += length;
            deployList.push_back(shown->link);
        }
        if (auto& span = shown->span) {
            if (span->length != RichTextFormatInfo::toTheEnd) span->index = length;
            formatList.push_back(std::move(*span));
        }
        append(shown->text);
    }
    append(rest);
}

std::string RichTextInfo::displayText(std::string_view markup)
{
    // The blanks around links and those for faces are part of the result.
    RichTextInfo info;
    info.parse(markup);
    return std::move(info.message);
}
