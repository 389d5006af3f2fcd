/*
 * Builds the layout tool's menu: a column of small forms beside the container being edited. Each
 * form reads its text fields when its button is clicked, makes the display object, and hands it to
 * LocationHelper together with the source that would make it again. Item supplies the row layout
 * and the input controls, and the forms derived from it add the actions. The forms keep no record
 * of what they have added; LocationHelper does, and the copy buttons ask it for the code.
 */
#include "game/features/deploy/layout/layoutMenu.h"

#include "game/core/art/AssetUtil.h"
#include "game/core/common/notice.h"
#include "game/core/service/Words.h"
#include "game/features/deploy/layout/LocationHelper.h"
#include "game/features/deploy/layout/layoutCode.h"
#include "game/widgets/ui/label/MAssetLabel.h"
#include "runtime/base/Callback.h"
#include "runtime/display/Bitmap.h"
#include "runtime/display/Stage.h"
#include "runtime/package/Clip.h"
#include "runtime/package/Domain.h"

#include <cctype>

using layoutCode::literal;
using ui::MAssetLabel;

namespace {

constexpr uint32_t black = 0x000000;
constexpr uint32_t red = 0xFF0000;
constexpr uint32_t blue = 0x0000FF;
constexpr double gap = 5;
constexpr double rowHeight = 30;

LocationHelper& tool()
{
    return LocationHelper::getInstance();
}

constexpr Words word{"qorv.core.utils.LocationHelper."};

// Finds a style by what follows "LABELTYPE_" in its name.
const ui::LabelStyle* labelStyle(std::string_view suffix)
{
    // clang-format off
#define STYLE(name) {#name, &MAssetLabel::LABELTYPE_##name}
    // The macro makes the text and the constant from one word, so they can't differ. Leading zeros
    // count: "01" and "001" are two styles, and "1" finds none.
    constexpr std::pair<std::string_view, const ui::LabelStyle*> styles[]{
        STYLE(001), STYLE(0010), STYLE(0011), STYLE(0012), STYLE(0013), STYLE(0014), STYLE(002), STYLE(003),
        STYLE(004), STYLE(005), STYLE(006), STYLE(007), STYLE(008), STYLE(009), STYLE(01), STYLE(010), STYLE(011),
        STYLE(012), STYLE(013), STYLE(014), STYLE(015), STYLE(016), STYLE(017), STYLE(018), STYLE(02), STYLE(03),
        STYLE(04), STYLE(05), STYLE(06), STYLE(07), STYLE(08), STYLE(09), STYLE(10), STYLE(11), STYLE(12), STYLE(13),
        STYLE(14), STYLE(15), STYLE(16), STYLE(17), STYLE(18), STYLE(19), STYLE(20), STYLE(21), STYLE(22), STYLE(23),
        STYLE(24), STYLE(25), STYLE(26), STYLE(27), STYLE(28), STYLE(29), STYLE(30), STYLE(31), STYLE(32), STYLE(33),
        STYLE(34), STYLE(35), STYLE(36), STYLE(37), STYLE(38), STYLE(39), STYLE(40), STYLE(41), STYLE(42), STYLE(43),
        STYLE(44), STYLE(45), STYLE(Panel_Title)};
#undef STYLE
    // clang-format on
    for (const auto& [name, style] : styles)
        if (name == suffix) return style;
    return nullptr;
}

TextFormat previewFormat()
{
    return ui::formatWith(
        ui::textFormat(13, 0xFFFFFF),
        {.bold = false, .italic = false, .underline = false, .align = Align::left, .indent = 0, .leading = 0});
}

Texts commaList(const TextField& input)
{
    Texts parts = split(input.text(), ",");
    // Lets the user type a space after a comma: "click, over" gives "click" and "over".
    for (auto& part : parts) part = std::string(trimmed(part));
    return parts;
}

bool isDefined(std::string_view className)
{
    // An empty field is refused without a notice, an unknown name with one.
    if (className.empty()) return false;
    const bool defined = Domain::program()->has(className);
    if (!defined) noticeText("not exist");
    return defined;
}

// An item is filled row by row, each from the left.
class Item : public Container {
protected:
    Ref<TextField> label(std::string_view text)
    {
        auto field = ui::staticText(previewFormat());
        field->setText(text);
        // Must come before append, which moves on by the field's width.
        ui::fitToText(*field);
        append(*field);
        return field;
    }

    Ref<TextField> input(double width, double height = rowHeight, std::string_view text = {})
    {
        auto field = create<TextField>();
        field->setInput(true);
        field->setBorder(true);
        field->setBackground(true);
        field->setBackgroundColor(0x404040);
        field->setDefaultFormat(previewFormat());
        field->setText(text);
        // The size is set before append for the same reason as in label().
        field->setWidth(width);
        field->setHeight(height);
        append(*field);
        return field;
    }

    void button(uint32_t colour, Fn act)
    {
        const auto face = create<Container>();
        face->graphics().fill(colour);
        face->graphics().rect(0, 0, 25, 20);
        face->setHandCursor(true);
        face->on(ev::click, std::move(act));
        append(*face);
    }

    // Starts below everything the item holds so far: after a first row 30 high the next one begins
    // at 35.
    void nextRow() { next_ = {0, height() + gap}; }

private:
    void append(DisplayObject& part)
    {
        part.move(next_);
        add(&part);
        // Parts follow each other without a gap: after a label 80 wide, an input of 25 sits at 80
        // and the next part at 105.
        next_.x += part.width();
    }

    Point next_;
};

struct GenerateItem : Item {
    void init() override
    {
        const auto caption = label(word("lan0"));
        // Drawn on the item itself, so it lies behind the caption, and a click anywhere on the
        // blue counts.
        graphics().fill(blue);
        graphics().rect(0, 0, caption->width(), rowHeight);
        setHandCursor(true);
        on(ev::click, [] { tool().copyElements(); });
    }
};

class LabelItem : public Item {
public:
    void init() override
    {
        label("LABELTYPE_");
        style_ = input(25, rowHeight, "01");
        button(black, Callback<>(this, &LabelItem::addLabel));
        nextRow();
        text_ = input(150);
        style_->on(ev::change, this, &LabelItem::preview);
        // Shows the preset style at once, as no change event has come yet.
        preview();
    }

private:
    void preview()
    {
        const auto* style = labelStyle(style_->text());
        // A half-typed style is normal here, as this runs on each change. Until the name is known,
        // the plain format without filters is used.
        ui::setWholeFormat(*text_, style ? ui::formatWith(previewFormat(), style->format()) : previewFormat());
        text_->setFilters(style ? style->filters() : Filters());
    }

    void addLabel()
    {
        std::string text = text_->text();
        // Removes white space inside the text too: "Buy now" becomes "Buynow". The test for c <
        // 128 keeps isspace away from the bytes of multi-byte characters, which some locales would
        // take for spaces.
        std::erase_if(text, [](unsigned char c) { return c < 128 && std::isspace(c); });
        const auto* style = labelStyle(style_->text());
        if (text.empty() || !style) return;
        // The label and its source are made from the same text and style, so the copied code gives
        // what is on the screen.
        tool().addElement(*create<MAssetLabel>(text, *style),
                          "create<MAssetLabel>(" + literal(text) + ", MAssetLabel::LABELTYPE_" + style_->text() + ")");
    }

    Ref<TextField> style_;
    Ref<TextField> text_;
};

class ClassItem : public Item {
public:
    void init() override
    {
        // A start for the path, to be completed by the user.
        path_ = input(150, rowHeight, "qorv.ui.");
        button(red, Callback<>(this, &ClassItem::addInstance));
    }

private:
    void addInstance()
    {
        const std::string& path = path_->text();
        if (!isDefined(path)) return;
        // Keeps what follows the last dot: "qorv.ui.Foo" gives "create<Foo>()". Without a dot,
        // rfind gives npos and adding 1 wraps to 0, so the whole name is used.
        const std::string construction = "create<" + path.substr(path.rfind('.') + 1) + ">()";
        const auto instance = Domain::program()->make(path);
        // A clip can be shown as it is, while a bitmap needs a view around it, and its source gets
        // the same view. An instance of another kind is dropped without a notice.
        if (auto* clip = cast<Clip>(instance))
            tool().addElement(*clip, construction);
        else if (auto* picture = cast<Bitmap>(instance))
            tool().addElement(*create<BitmapView>(picture), "create<BitmapView>(" + construction + ")");
    }

    Ref<TextField> path_;
};

class AssetItem : public Item {
public:
    void init() override
    {
        label(word("lan4"));
        asset_ = input(100);
        button(red, Callback<>(this, &AssetItem::addPicture));
    }

private:
    void addPicture()
    {
        const std::string& name = asset_->text();
        // Art of another kind would leave an empty element that can't be selected, and so not deleted.
        const auto picture = isDefined(name) ? AssetUtil::getAsset<Bitmap>(name) : nullptr;
        if (!picture) return;
        auto& wrapper = tool().addElement(*create<BitmapView>(picture),
                                          "create<BitmapView>(AssetUtil::getAsset<Bitmap>(" + literal(name) + "))");
        const auto stored = AssetUtil::getAssetPos({}, name);
        // Without a stored position the picture stays where addElement has put it.
        if (!stored) return;

        // Keeps the picture where it can still be reached.
        constexpr double inset = 100;
        // Compared in stage coordinates, as the container may lie anywhere. On a stage 1000 wide,
        // an x of 1300 becomes 900, while 1000 stays.
        Point at = wrapper.parent()->toStage({stored->x, stored->y});
        if (at.x > stage()->stageWidth()) at.x = stage()->stageWidth() - inset;
        if (at.y > stage()->stageHeight()) at.y = stage()->stageHeight() - inset;
        // Moves the wrapper and not the picture, because the wrapper carries the position. The
        // point goes back to the parent's coordinates first.
        wrapper.move(wrapper.parent()->fromStage(at));
    }

    Ref<TextField> asset_;
};

class ButtonItem : public Item {
public:
    void init() override
    {
        label("MCacheAssetXBtn");
        type_ = input(30, 20);
        button(red, Callback<>(this, &ButtonItem::addButton));
        // Copies the code of the buttons added so far, while the red button before it adds one.
        button(blue, [] { tool().copyButtons(); });
        member_ = row("lan1");
        parameters_ = row("lan2");
        events_ = row("lan3");
    }

private:
    Ref<TextField> row(const char* caption)
    {
        nextRow();
        label(word(caption));
        return input(100);
    }

    void addButton()
    {
        // Both are needed for the code: the type completes the class name, and the member names
        // the variable and its handlers.
        if (type_->text().empty() || member_->text().empty()) return;
        const Texts parameters = commaList(*parameters_);
        // The type "Foo" gives "MCacheAssetFooBtn". From the parameters "1, OK" come the type "1"
        // and the caption "OK"; further parts are ignored.
        CachedButtonSource source{.className = "MCacheAsset" + type_->text() + "Btn",
                                  .name = member_->text(),
                                  .type = textAt(parameters, 0),
                                  .caption = textAt(parameters, 1),
                                  .events = commaList(*events_)};
        // Here the type is passed as plain text, while the copied code contains it as an
        // expression.
        const auto made = Domain::program()->make<DisplayObject>("vosk.ui.mcache.btns." + source.className,
                                                                 {source.type, source.caption});
        // The source is moved only now, as making the button still needed its fields. If no button
        // could be made, nothing is added.
        if (made) tool().addButton(*made, std::move(source));
    }

    Ref<TextField> type_;
    Ref<TextField> member_;
    Ref<TextField> parameters_;
    Ref<TextField> events_;
};

} // namespace

// Stacks the items from the container's top. They become its children, so set() must have listed
// the elements before this call.
void addLayoutMenu(Container& container)
{
    // The distance from top to top, whatever an item's height. The button item has four rows and
    // needs more than this, so it stands last.
    constexpr double pitch = 60;
    const Ref<Container> items[]{create<GenerateItem>(), create<LabelItem>(), create<ClassItem>(), create<AssetItem>(),
                                 create<ButtonItem>()};
    double y = 0;
    for (const auto& item : items) {
        // Puts the item's right edge 10 to the left of the container's origin, clear of elements
        // that start at 0: an item 150 wide goes to -160.
        item->move(-item->width() - 10, y);
        container.add(item);
        y += pitch;
    }
}
