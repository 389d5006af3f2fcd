/*
 * Builds buttons and tabs from named clips and picks the clip's frame for each pointer state. The
 * constructors choose the art and turn unknown types into valid ones; init() then lets the base
 * class set up before it styles the label. Plain buttons count their frames from a rest frame, so
 * one clip can hold several sets of three. The scaled tabs instead take their art from a table of
 * sheets, which createAsset() fills on first use.
 */
#include "game/widgets/ui/button/buttons.h"

#include "game/core/art/IMovieManager.h"
#include "game/widgets/ui/UIManager.h"
#include "game/widgets/ui/art.h"
#include "game/widgets/ui/label/staticText.h"
#include "runtime/base/numbers.h"
#include "runtime/package/Clip.h"

namespace ui {

namespace {

constexpr uint32_t white = 0xFFFFFF;
constexpr uint32_t yellow = 0xFFFC00;
constexpr Point textButtonSize{94, 27};

Filter brownRim()
{
    return glow(0x280000, 1, 2, 2, 4);
}

TextFormat centred(double size, uint32_t color)
{
    return formatWith(textFormat(size, color), {.align = Align::centre});
}

Ref<Clip> pageArrow(int type)
{
    constexpr std::string_view art[]{"PageBtnFirstAsset1", "PageBtnPreAsset1", "PageBtnNextAsset1",
                                     "PageBtnLastAsset1"};
    // The names stand in the order of the enum, which serves as the index. The check keeps other
    // values out of the array: type 4 gives entry 1, the `previous` arrow.
    const bool known = type >= MCachePage1Btn::first && type <= MCachePage1Btn::last;
    return makeClip(art[known ? type : MCachePage1Btn::previous], {21, 22});
}

} // namespace

// --- Texts and arrows ---

FrameButton::FrameButton(Ref<Object> source, Label label, int restFrame)
    : MAssetButton(std::move(source), label), rest_(restFrame)
{
}

void FrameButton::init()
{
    MAssetButton::init();
    updateStyle();
}

MCacheAsset1Btn::MCacheAsset1Btn(int, std::string_view label, int labelType)
    : FrameButton(makeClip("BtnAsset1", textButtonSize), label), labelType_(labelType)
{
    setLabelXYoffset(0, -1);
}

void MCacheAsset1Btn::init()
{
    FrameButton::init();
    styleLabel(textFormat(12, labelType_ == 1 ? yellow : white), {brownRim()});
}

MCacheAsset4Btn::MCacheAsset4Btn(int, std::string_view label, int labelType)
    : FrameButton(makeClip("BtnAsset4", textButtonSize), label), labelType_(labelType)
{
}

void MCacheAsset4Btn::init()
{
    FrameButton::init();
    styleLabel(textFormat(13, labelType_ == 1 ? yellow : white), {brownRim()});
}

// A type outside 0 to 7 is stored as 0, so its label is yellow and bold.
MCacheAsset13Btn::MCacheAsset13Btn(int type, std::string_view label)
    : FrameButton(makeClip("BtnAsset13", textButtonSize), label), type_(type >= 0 && type <= 7 ? type : 0)
{
}

void MCacheAsset13Btn::init()
{
    FrameButton::init();
    const uint32_t color = type_ == 1 || type_ == 5 || type_ == 7 ? white : yellow;
    styleLabel(formatWith(textFormat(12, color), {.bold = type_ == 0 || type_ == 4}), {outline()});
}

MCachePage1Btn::MCachePage1Btn(int type) : FrameButton(pageArrow(type), "") {}

// The clip holds two sets of frames. Type 0 rests on 1 and uses 2 and 3 for over and pressed; any
// other type rests on 4 and uses 5 and 6.
MCacheStep1Btn::MCacheStep1Btn(int type, std::string_view label, int)
    : FrameButton(makeClip("StepBtnAsset1", {19, 19}, type == 0 ? plain::downArrow : plain::upArrow), label,
                  type == 0 ? 1 : 4)
{
}

MCacheSelect1Btn::MCacheSelect1Btn() : MSelectButton(makeClip("SelectBtnAsset1", {20, 20})) {}

// The frame depends on selected(): 1 to 3 while selected, 4 to 6 while not. It is set after the
// base class's update, so that this choice is the one that stays.
void MCacheSelect1Btn::updateStyle()
{
    MSelectButton::updateStyle();
    showFrame(rest());
}

// --- Tabs ---

MBaseTabBtn::MBaseTabBtn(int scaleType, std::string_view label, int style)
    : MTabButton(nullptr, label), scaleType_(scaleType), style_(style)
{
}

void MBaseTabBtn::init()
{
    // Must come first: createAsset() reads the fields that a subclass sets here.
    preConfigUI();
    // The style is added to the letter size, so style 0 gives 12 and style 1 gives 13. Any other
    // style leaves the formats as they are.
    if (style_ == 0 || style_ == 1) {
        selectedTextformat = centred(12 + style_, white);
        unselectedTextformat = centred(12 + style_, 0x72CFD6);
    }
    if (style_ == 0) selectedFilter = unselectedFilter = {glow(0, 1, 3, 3, 4.5)};
    MTabButton::init();
}

Ref<DisplayObject> MBaseTabBtn::createAsset()
{
    if (xscales_.empty()) xscales_ = {1};
    if (!movies_) movies_ = std::make_shared<Movies>();
    // The table only grows, so sheets that other tabs have put into it stay.
    if (movies_->size() < xscales_.size()) movies_->resize(xscales_.size());
    // Keeps the index in range. With two scales, type -3 becomes 0 and type 5 becomes 1.
    const size_t type = std::min(static_cast<size_t>(std::max(scaleType_, 0)), xscales_.size() - 1);

    auto& sheet = (*movies_)[type];
    // A sheet is found by its scale type alone. Tabs that share a table therefore need the same
    // art, size and scales, or the later ones get the sheet of whichever came first.
    if (!sheet) {
        auto& movies = UIManager::movieWrapperApi();
        const auto param = movies.getRemanceParam(makeClip(assetCls_, {assetWidth_, assetHeight_}), 2, assetWidth_,
                                                  assetHeight_, 1, xscales_[type], 1);
        if (xscales_[type] != 0) param->scale9Grid = assetScale9Grid_;
        sheet = movies.getBDMovieWrapperFactory(param);
    }
    return sheet->getMovie();
}

void MTab6Button::preConfigUI()
{
    assetScale9Grid_ = {8, 6, 37, 18};
    // Both types have the same scale, but each gets a sheet of its own.
    xscales_ = {1, 1};
    assetCls_ = "TabBtnAsset6";
    assetWidth_ = 100;
    assetHeight_ = 33;
}

MCacheTab1Btn::MCacheTab1Btn(int type, double, std::string_view label, int style)
    : MTabButton(nullptr, label), type_(type == 1 ? 1 : 0)
{
    setLabelXYoffset(0, type_ == 0 ? 2 : 0);
    if (style != 0) return;
    selectedTextformat = centred(12, yellow);
    unselectedTextformat = centred(12, white);
    selectedFilter = unselectedFilter = {outline()};
}

Ref<DisplayObject> MCacheTab1Btn::createAsset()
{
    return makeClip(type_ == 0 ? "TabBtnAsset1" : "TabBtnAsset2", {69, 25});
}

void MCacheTab1Btn::updateStyle()
{
    MTabButton::updateStyle();
    // Centres the label on the art's height and then adds the offset. With art from y 0 that is 25
    // high, a label of 17 and an offset of 2, y is 4 + 2 = 6.
    if (label_) label_->setY(asset_->bounds().y + halfDown(asset_->height() - label_->height()) + labelYOffset_);
}

void MCacheTab1Btn::follow(int frame)
{
    // A selected tab keeps its frame whatever the pointer does.
    if (!selected()) showFrame(frame);
}

void MCacheTab1Btn::downHandler()
{
    if (type_ == 0) follow(4);
}

void MCacheTab1Btn::upHandler()
{
    // A release goes back to frame 1, not to the over frame 3, which returns when the pointer next
    // enters.
    if (type_ == 0) follow(1);
}

} // namespace ui
