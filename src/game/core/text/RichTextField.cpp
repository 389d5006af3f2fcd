/*
 * Shows a message in a text field, with links and small pictures laid over it. appendMessage()
 * sets the text, breaks lines in front of links and pictures that wouldn't fit, moves the
 * positions accordingly, applies the formats, and then places the marks by the measured character
 * boxes. A click on a link passes its record to DeployEventManager. clear() drops the marks and
 * makes a new field; init() calls it, and has to run before a text is set or read.
 */
#include "game/core/text/RichTextField.h"

#include "game/core/app/GlobalData.h"
#include "game/core/common/display.h"
#include "game/core/common/notice.h"
#include "game/core/common/types/CategoryType.h"
#include "game/core/module/ModuleType.h"
#include "game/core/service/FaceManager.h"
#include "game/core/service/FontType.h"
#include "game/core/text/markupText.h"
#include "game/features/deploy/DeployEventManager.h"
#include "game/features/item/ItemTemplateInfo.h"
#include "game/features/mount/MountBeadTables.h"
#include "game/features/soul/SoulTables.h"
#include "game/features/tips/NewTipsUtil.h"
#include "game/features/tips/menus/BaseMenuTip.h"
#include "game/features/weapon/StweaponTables.h"
#include "game/widgets/ui/label/staticText.h"
#include "game/widgets/view/AssetSource.h"
#include "game/world/effect/BaseEffect.h"
#include "game/world/scene/MapTemplateList.h"
#include "runtime/base/lists.h"
#include "runtime/base/numbers.h"
#include "runtime/input/events.h"
#include "runtime/text/TextField.h"

namespace {

using namespace DeployEventType;

constexpr uint32_t linkColour = 0xFFCC00;
constexpr uint32_t moduleColour = 0x00FE00;
constexpr double roomBelow = 10;

// These stand in a gap of three blanks.
bool isPicture(const DeployItemInfo& record)
{
    return record.type == FACE || record.type == TASK_TRANSFER;
}

// These open where they were clicked.
bool isTip(int type)
{
    constexpr int tips[] = {
        ITEMTIP,        ITEM_TEMPLATE_TIP,   PLAYER_MENU, TASK_TIP, SOUL_TIP, ST_WEAPON_TIP, ST_WEAPON_TEMPLTATE_TIP,
        MOUNT_BEAD_TIP, PARTNER_TEMPLATE_TIP};
    return holds(tips, type);
}

bool moduleLinksAreShut()
{
    using namespace MapTemplateList;
    const int map = game().currentMapId();
    return isDupTypeMap(map) || isInWorldBossMap() || isInBattleFieldMap() || getIsInSpaMap(map) || isInFumozhenMap()
           || isInClubBattleMap();
}

int lengthOf(const DeployItemInfo& record)
{
    // Positions in the field count UTF-16 units, so the byte length of the string would not fit
    // them.
    return static_cast<int>(utf16Length(record.descript));
}

TextFormat inSize(double size)
{
    return {.font = split(FontType::DEFAULT_FONT, ","), .size = size};
}

template <class Row> uint32_t qualityColour(const Row* row)
{
    // An id without a row in its table keeps the usual colour of links.
    return row ? CategoryType::getQualityColor(row->quality) : linkColour;
}

// An empty format leaves the text as it is.
TextFormat linkFormat(const DeployItemInfo& record)
{
    TextFormat format = inSize(12);
    format.color = linkColour;
    format.underline = true;
    switch (record.type) {
    case ITEMTIP:
    case ITEM_TEMPLATE_TIP:
        // A param5 above 0 overrules the item's own quality.
        format.color = record.param5 > 0 ? CategoryType::getQualityColor(CategoryType::QUALITY_orange)
                                         : qualityColour(ItemTemplateList::getTemplate(toInt32(record.param3)));
        break;
    case ST_WEAPON_TIP:
    case ST_WEAPON_TEMPLTATE_TIP:
        format.color = qualityColour(StweaponTemplateList::getTemplate(toInt32(record.param3)));
        break;
    case SOUL_TIP:
        if (const auto* soul = SoulTemplateList::getSoulProp(toInt32(record.param1))) format.color = soul->color();
        break;
    case MOUNT_BEAD_TIP: {
        const auto* stage =
            RideBeadStageTemplateList::getStageTemplateInfo(toInt32(record.param1), toInt32(record.param2));
        // An unknown item still looks like a link, but an unknown bead stage gets no format at
        // all.
        if (!stage) return {};
        format.color = qualityColour(stage);
        break;
    }
    case CLUB_ALLPY_JOIN:
        format.color = moduleColour;
        break;
    case PLAYER_MENU:
        format.color = 0x00A1FE;
        break;
    case TASK_TIP:
        // Unset is not the same as false: the format then says nothing about underlining.
        format.underline.reset();
        break;
    case LINK:
        format.color = 0x00FF00;
        break;
    case SPIRITROOT_OPEN:
    case SOUL_OPEN:
    case EQUIP_MIX:
    case EQUIP_GOD_CAST:
    case MYSTIC_SHOP:
    case OPEN_MODULE:
    case MARRY_ASK_INVITATION:
    case SEASON_ACTIVITY:
    case GOTO_WEB:
        // A web link brings its own colour in param1; the mask keeps the 24 bits of red, green and
        // blue.
        format.color = record.type == GOTO_WEB ? toInt32(record.param1) & 0xFFFFFF : moduleColour;
        format.bold = false;
        break;
    default:
        break;
    }
    return format;
}

// A picture makes its line higher by the size of its middle blank.
RichTextFormatInfo spanOf(const DeployItemInfo& record, int position)
{
    if (isPicture(record)) return {position + 1, 1, inSize(record.type == FACE ? 16 : 18)};
    return {position, lengthOf(record), linkFormat(record)};
}

// The text begins a new line with what wouldn't fit. The rest of a picture may hang over the edge.
TextField::Stretch stretchOf(const DeployItemInfo& record, int position)
{
    if (isPicture(record)) return {position, position + 1, record.type == FACE ? 18.0 : 13.0};
    return {position, position + lengthOf(record)};
}

// Puts a line break in front of each of these positions.
std::string broken(std::string_view text, const std::vector<int>& breaks)
{
    const std::u16string units = utf16(text);
    std::u16string result;
    size_t from = 0;
    // The breaks must be in ascending order, since `to - from` is unsigned. "abcdef" with breaks
    // at 2 and 4 becomes three lines of two letters.
    for (const int at : breaks) {
        const auto to = static_cast<size_t>(at);
        result.append(units, from, to - from) += u'\n';
        from = to;
    }
    return utf8(result.append(units, from));
}

// Where a position is then.
int64_t moved(int64_t position, const std::vector<int>& breaks)
{
    // Each break at or before the position pushes it on by one. With breaks at 5 and 9, position 4
    // stays, 5 becomes 6, and 9 becomes 11.
    return position + (std::ranges::upper_bound(breaks, position) - breaks.begin());
}

void shift(RichTextFormatInfo& span, const std::vector<int>& breaks)
{
    const int64_t from = moved(span.index, breaks);
    // The last character is moved, not the end behind it, so a break right after the span doesn't
    // lengthen it. A span at 3 of length 4 covers 3 to 6: a break at 5 moves the 6 to 7 and makes
    // the length 5, while a break at 7 changes nothing.
    const int64_t last = moved(int64_t{span.index} + span.length - 1, breaks);
    span.index = static_cast<int>(from);
    if (span.length > 0) span.length = static_cast<int>(last - from + 1);
}

} // namespace

// --- A link's area ---

LinkTextField::LinkTextField(int width)
{
    hitArea(graphics(), {0, 0, static_cast<double>(width), 18});
    setHandCursor(true);
}

LinkTextField::~LinkTextField() = default;

void LinkTextField::init()
{
    on(ev::click, this, &LinkTextField::clicked);
}

// Draws the area of a link that runs over the end of a line: from its first character to the right
// edge of the field, and from the left edge to its last character. The rectangles are in the
// coordinates of the field, so place() doesn't move the link in this case.
void LinkTextField::genClickArea(const Rect& rectStart, const Rect& rectEnd, const TextField& textField)
{
    if (rectStart.y == rectEnd.y) return;
    auto& area = graphics();
    area.clear();
    // The fill has an alpha of 0: it isn't seen, but gives the link an area to click.
    area.fill(0, 0);
    area.rect(rectStart.x, rectStart.y, textField.width() - rectStart.x, rectStart.height);
    area.rect(textField.x(), rectEnd.y, rectEnd.right(), rectEnd.height);
    area.endFill();
}

void LinkTextField::clicked(PointerEvent& click)
{
    // This reference keeps the record alive if the link is disposed of while the click is handled.
    const auto record = deployInfo;
    if (!record) return;
    // A link that opens a module lets the click go on to the stage. On maps where such links are
    // shut it ends with a notice, except for the store.
    if (record->type != OPEN_MODULE) {
        click.stop();
        // It doesn't reach the stage, where a click closes what is open.
        NewTipsUtil::getInstance().hide();
        BaseMenuTip::closeAll();
    } else if (record->param1 != double{ModuleType::STORE} && moduleLinksAreShut()) {
        return notice("qorv.core.view.richTextField.LinkTextField.lan0");
    }
    // param4 is the position in the text while the record is being placed. From here on it carries
    // the clicked point for the handler.
    if (isTip(record->type)) record->param4 = ClickPoint::encode(click.stagePoint);
    DeployEventManager::handle(record);
}

void LinkTextField::dispose()
{
    off(ev::click, this, &LinkTextField::clicked);
    deployInfo = nullptr;
}

// --- The view ---

RichTextField::RichTextField(double width, bool canSelect, int indent)
    : width_(width), canSelect_(canSelect), indent_(indent)
{
    setTakesPointer(false);
}

RichTextField::~RichTextField() = default;

void RichTextField::init()
{
    clear();
}

const std::string& RichTextField::text() const
{
    return field_->text();
}

// Replaces the text of the field, while links and pictures of earlier calls stay until clear() or
// dispose(). The spans in the caller's `formatList` are shifted in place.
void RichTextField::appendMessage(std::string_view text, const DeployList& deployList,
                                  std::vector<RichTextFormatInfo>& formatList)
{
    field_->setText(text);

    std::vector<std::pair<Ref<DeployItemInfo>, int>> placed;
    std::vector<TextField::Stretch> stretches;
    for (const auto& record : deployList) {
        // Later steps ask for the box and the line of the character at this position, so one
        // outside the text is dropped here.
        if (!record || record->param4 < 0 || record->param4 >= field_->length()) continue;
        const int position = toInt32(record->param4);
        placed.emplace_back(record, position);
        stretches.push_back(stretchOf(*record, position));
    }
    // The breaks are positions in the unbroken text, and all are found before the first is
    // inserted. Everything that was measured in the old text has to go through moved() afterwards.
    const auto breaks = field_->breaksFor(std::move(stretches));
    field_->setText(broken(field_->text(), breaks));

    std::vector<TextField::Span> spans;
    // One that doesn't lie inside the text is left out.
    const auto format = [&](const RichTextFormatInfo& span) {
        // The end marker is no count of characters, so it is handled first. The test for the
        // others subtracts, because index + length could overflow for a huge length.
        if (span.length == RichTextFormatInfo::toTheEnd)
            spans.push_back({span.textFormat, span.index});
        else if (span.index >= 0 && span.length > 0 && span.length <= field_->length() - span.index)
            spans.push_back({span.textFormat, span.index, span.index + span.length});
    };
    for (auto& span : formatList) {
        shift(span, breaks);
        format(span);
    }
    for (auto& [record, position] : placed) {
        // The new position is stored in `placed`, because the loop that places the marks works on
        // the broken text.
        position = static_cast<int>(moved(position, breaks));
        format(spanOf(*record, position));
    }
    // The formats change the size of characters and so the layout. The height and the character
    // boxes can be measured only after this.
    field_->applyFormats(spans);
    field_->setHeight(field_->textHeight() + roomBelow);

    // Links of an earlier call have had their shift already, so just the new ones are considered
    // below.
    const size_t earlierLinks = links_.size();
    // A picture makes its whole line higher, so links on that line have to move down. This waits
    // until all records are placed, since a picture may come after a link of the same line.
    std::set<int> highLines;
    for (const auto& [record, position] : placed) {
        place(record, position);
        if (isPicture(*record)) highLines.insert(field_->lineOf(position));
    }
    for (const auto& link : std::span(links_).subspan(earlierLinks))
        if (highLines.contains(link->line)) link->setY(link->y() + 10);
}

void RichTextField::place(const Ref<DeployItemInfo>& record, int position)
{
    const Rect first = field_->charBox(position);
    if (record->type == FACE) {
        const auto face = FaceManager::getFace(toInt32(record->param1));
        if (!face) return;
        face->move(first.x - 2, first.y - 3);
        add(pictures_.emplace_back(face));
    } else if (record->type == TASK_TRANSFER) {
        const auto icon = create<BitmapView>(AssetSource::TaskTransfer());
        icon->move(first.x, first.y);
        add(pictures_.emplace_back(icon));
        // The link covers the icon and is added after it, so that it lies on top and gets the
        // click.
        addLink(record, position, icon->width()).move(first.x, first.y);
    } else if (const int end = position + lengthOf(*record); end > position && end <= field_->length()) {
        // `end` may equal the length of the text, where no character stands, so the box of the one
        // before it is taken.
        const Rect last = field_->charBox(end - 1);
        // For a link over two lines this width means nothing and can be negative: from x 200 to a
        // right edge of 40 it is -160. genClickArea() then draws the area anew.
        auto& link = addLink(record, position, last.right() - first.x);
        if (first.y == last.y)
            link.move(first.x, first.y);
        else
            link.genClickArea(first, last, *field_);
    }
}

LinkTextField& RichTextField::addLink(const Ref<DeployItemInfo>& record, int position, double width)
{
    const auto link = links_.emplace_back(create<LinkTextField>(toInt32(width)));
    // appendMessage() compares this with the lines that hold pictures.
    link->line = field_->lineOf(position);
    link->deployInfo = record;
    add(link);
    return *link;
}

void RichTextField::dropMarks()
{
    // The member is emptied before the loop, so nothing called from it meets a link that is half
    // removed.
    for (const auto& link : std::exchange(links_, {})) {
        link->dispose();
        remove(link);
    }
    for (const auto& picture : std::exchange(pictures_, {})) {
        // A picture that has nothing to dispose of is just taken out of the view.
        if (auto* face = cast<IDispose>(picture)) face->dispose();
        remove(picture);
    }
}

void RichTextField::clear()
{
    dropMarks();
    // There is no field yet when init() calls this.
    if (field_) remove(field_);

    TextFormat format = inSize(12);
    format.take({.color = 0xFFFFFF, .indent = indent_, .leading = 6});
    // A new field carries no formats over from the last message.
    field_ = create<TextField>();
    field_->setDefaultFormat(format);
    field_->setFilters({ui::outline()});
    field_->setWordWrap(true);
    field_->setWheelEnabled(false);
    field_->setTakesPointer(canSelect_);
    field_->setSelectable(canSelect_);
    field_->setWidth(width_);
    field_->setHeight(25);
    // Index 0 keeps the text below the links and pictures.
    addAt(field_, 0);
}

// Drops the links and pictures but keeps the field, so text() can still be read.
void RichTextField::dispose()
{
    dropMarks();
    removeFromParent();
}
