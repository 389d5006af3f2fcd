#include "game/widgets/ui/bar/ProgressBar.h"

#include "game/core/common/characters.h"
#include "game/core/common/display.h"
#include "runtime/base/numbers.h"

namespace ui {

namespace {

double share(int value, int total)
{
    return total > 0 ? std::max(1.0 * value / total, 0.0) : 0;
}

int within(int value, int total)
{
    return std::max(std::min(value, total), 0);
}

// Gives the layer a mask of its own size and place.
Ref<Shape> addMask(Container& bar, DisplayObject& layer)
{
    auto mask = create<Shape>();
    hitArea(mask->graphics(), {0, 0, layer.width(), layer.height()});
    mask->move(layer.position());
    bar.add(mask);
    layer.setMask(mask.get());
    return mask;
}

void cut(Shape& mask, const DisplayObject& layer, double share, int direction)
{
    mask.setX(layer.x() + (1 - share) * layer.width() * direction);
}

// A bar without its art shows only its text.
Ref<DisplayObject> orEmpty(Ref<DisplayObject> fill)
{
    return fill ? std::move(fill) : create<BitmapView>();
}

} // namespace

// --- ProgressBar ---

ProgressBar::ProgressBar(Ref<DisplayObject> asset, int currentValue, int totalValue, int width, int height,
                         bool isShowTxt, bool isShowPercent, Ref<DisplayObject> background, Ref<Bitmap> percentBD,
                         int pieceNum, int type, std::string_view preStr)
    : asset_(orEmpty(std::move(asset))), background_(std::move(background)),
      numTextField_(create<MAssetLabel>("", MAssetLabel::LABELTYPE_11)), currentValue_(currentValue),
      totalValue_(totalValue), isShowTxt_(isShowTxt), width_(width), height_(height), isShowPercent_(isShowPercent),
      percentBD_(std::move(percentBD)), pieceNum_(pieceNum), type_(type), preStr_(preStr)
{
}

double ProgressBar::ratio() const
{
    return share(currentValue_, totalValue_);
}

void ProgressBar::setValue(int totalValue, int currentValue, bool isShowToOthers)
{
    totalValue_ = totalValue;
    currentValue_ = within(currentValue, totalValue);
    draw(isShowToOthers);
}

void ProgressBar::setCurrentValue(int value)
{
    currentValue_ = std::min(value, totalValue_);
    draw();
}

void ProgressBar::setTotalValue(int value)
{
    totalValue_ = value;
    draw();
}

void ProgressBar::draw(bool isShowToOthers)
{
    if (!asset_) return;
    drawFill();
    drawMarks();
    if (!isShowTxt_) return;
    if (isShowPercent_)
        showText(preStr_ + numberText(std::floor(ratio() * 100 + 0.5)) + "%");
    else if (isShowToOthers)
        showText(std::to_string(currentValue_) + "/" + std::to_string(totalValue_));
    else
        showText(R"(??????/??????)");
    numTextField_->move(Point{width_ - numTextField_->width(), height_ - numTextField_->height()} * 0.5 + labelOffset_);
}

void ProgressBar::drawFill()
{
    const bool narrower = type_ == framed || type_ == inset;
    asset_->setVisible(ratio() > 0);
    if (ratio() > 0) asset_->setWidth(ratio() * (width_ - (narrower ? 4 : 0)));
    asset_->setHeight(height_ - (narrower && background_ ? 4 : 0));
    if (!asset_->parent()) add(asset_);
    if (!background_) return;
    if (narrower) asset_->move(type_ == framed ? Point{2, 2} : Point{10, 19});
    if (type_ != framed) return addAt(background_, 0);
    background_->setWidth(width_);
    addAt(background_, indexOf(asset_.get()) + 1);
}

// A mark shows once the fill has passed it by a fiftieth of the bar.
void ProgressBar::drawMarks()
{
    if (!percentBD_) return;
    for (int i = 1; i < pieceNum_; ++i) {
        if (percentBitmaps_.size() < static_cast<size_t>(i)) {
            const auto& made = percentBitmaps_.emplace_back(create<BitmapView>(percentBD_));
            made->move(1.0 * width_ / pieceNum_ * i, asset_->y() + (asset_->height() - made->height()) / 2);
            add(made);
        }
        percentBitmaps_[static_cast<size_t>(i) - 1]->setVisible(i < (ratio() - 0.02) * pieceNum_);
    }
}

void ProgressBar::showText(const std::string& text)
{
    numTextField_->setText(text);
    add(numTextField_);
}

void ProgressBar::setTextFormat(const TextFormat& format)
{
    setWholeFormat(*numTextField_, format);
}

void ProgressBar::setLabelOffset(Point offset)
{
    numTextField_->move(numTextField_->position() + offset - std::exchange(labelOffset_, offset));
}

void ProgressBar::dispose()
{
    if (asset_) asset_->setMask(nullptr);
    asset_ = background_ = nullptr;
    percentBitmaps_.clear();
    removeAll();
    removeFromParent();
}

// --- ProgressBarII ---

ProgressBarII::ProgressBarII(Ref<DisplayObject> asset, int currentValue, int totalValue, bool isShowTxt,
                             bool isShowPercent, Ref<DisplayObject> background, Ref<Bitmap> percentBD, int pieceNum,
                             int type, std::string_view preStr, int dir, bool isFade, bool overflow)
    : ProgressBar(std::move(asset), currentValue, totalValue, 0, 0, isShowTxt, isShowPercent, std::move(background),
                  std::move(percentBD), pieceNum, type, preStr),
      dir_(dir == DirectType::LEFT    ? 1
           : dir == DirectType::RIGHT ? -1
                                      : 0),
      isFade_(isFade), overFlow_(overflow), overFlowNum_(currentValue)
{
}

void ProgressBarII::init()
{
    ProgressBar::init();
    if (background_) addAt(background_, 0);
    const auto* fill = cast<BitmapView>(asset_);
    if (!isFade_ || !fill) return;
    const auto trail = create<BitmapView>(fill->bitmap());
    trail->setMatrix(fill->matrix());
    trail->setAlpha(0.5);
    addAt(trail, indexOf(fill));
    fadeMask_ = addMask(*this, *trail);
    fadeMask_->setX(mask_->x());
}

void ProgressBarII::draw(bool)
{
    if (!asset_) return;
    if (!asset_->parent()) add(asset_);
    if (background_)
        asset_->move(Point{background_->width() - asset_->width(), background_->height() - asset_->height()} * 0.5);
    if (!mask_) mask_ = addMask(*this, *asset_);
    cut(*mask_, *asset_, std::min(ratio(), 1.0), dir_);
    if (!isShowTxt_) return;
    showText(std::to_string(overFlow_ ? overFlowNum_ : currentValue_) + "/" + std::to_string(totalValue_));
    numTextField_->move((asset_->width() - numTextField_->width()) / 2, -1);
}

void ProgressBarII::expect(int value)
{
    if (fadeMask_ && fadeFlag_ < 0 && value < currentValue_) fadeFlag_ = SYNC_TIME;
    overFlowNum_ = value;
}

void ProgressBarII::setValue(int totalValue, int currentValue, bool isShowToOthers)
{
    expect(currentValue);
    ProgressBar::setValue(totalValue, currentValue, isShowToOthers);
}

void ProgressBarII::setCurrentValue(int value)
{
    expect(value);
    ProgressBar::setCurrentValue(value);
    if (fadeMask_) fadeMask_->setX(mask_->x());
}

void ProgressBarII::update(int, double)
{
    if (!fadeMask_ || fadeFlag_ < 0) return;
    if (fadeFlag_ > 0 || (fadeMask_->x() - mask_->x()) * dir_ >= 0)
        --fadeFlag_;
    else
        fadeMask_->setX(fadeMask_->x() + DELTA_WIDTH * dir_);
}

void ProgressBarII::dispose()
{
    fadeMask_ = mask_ = nullptr;
    ProgressBar::dispose();
}

// --- ProgressBarIII ---

ProgressBarIII::ProgressBarIII(int totalValue, int currentValue, Ref<DisplayObject> bg,
                               std::vector<Ref<DisplayObject>> assets, int split, int dir, bool, int)
    : bg_(std::move(bg)), assets_(std::move(assets)), dir_(dir == DirectType::LEFT ? 1 : -1)
{
    for (auto& layer : assets_) layer = orEmpty(layer);
    reset(totalValue, currentValue, split);
}

void ProgressBarIII::reset(int totalValue, int currentValue, int split)
{
    removeAll();
    mask_ = nullptr;
    splits_ = std::clamp(split, 0, static_cast<int>(assets_.size()));
    if (bg_) add(bg_);
    for (const auto& layer : assets_) layer->setMask(nullptr);
    for (int i = 0; i < splits_; ++i) add(assets_[static_cast<size_t>(i)]);
    setValue(totalValue, currentValue);
}

void ProgressBarIII::setValue(int totalValue, int currentValue)
{
    totalValue_ = totalValue;
    setCurrentValue(currentValue);
}

// A value between two layers shows the lower one full. When the total can't be divided evenly, the rest doesn't show.
void ProgressBarIII::setCurrentValue(int value)
{
    const int each = std::max(layerValue(), 0);
    const int shown = within(value, each * splits_);
    phase_ = shown > 0 ? (shown - 1) / each : 0;
    current_ = shown - phase_ * each;
    draw();
}

void ProgressBarIII::setTotalValue(int totalValue)
{
    totalValue_ = totalValue;
    draw();
}

void ProgressBarIII::draw()
{
    const auto phase = static_cast<size_t>(phase_);
    if (phase >= assets_.size()) return;
    auto& layer = *assets_[phase];
    if (!layer.parent()) add(&layer);
    if (!mask_ || mask_->masked() != &layer) {
        for (const auto& each : assets_) each->setMask(nullptr);
        remove(mask_);
        mask_ = addMask(*this, layer);
    }
    cut(*mask_, layer, std::min(share(current_, layerValue()), 1.0), dir_);
    for (size_t above = phase + 1; above < assets_.size(); ++above) remove(assets_[above]);
}

void ProgressBarIII::dispose()
{
    bg_ = mask_ = nullptr;
    assets_.clear();
}

} // namespace ui
