#pragma once

#include "game/core/clock/ITick.h"
#include "game/widgets/ui/label/MAssetLabel.h"
#include "runtime/display/Bitmap.h"
#include "runtime/display/Container.h"

namespace ui {

// Stretches its fill to the value's share of the total.
class ProgressBar : public Container, public virtual IDispose {
public:
    enum Type : int { plain = 1, framed = 2, inset = 3 }; // the fill's place on the background

    // `percentBD` is the mark that stands between each two of `pieceNum` pieces. `preStr` stands before a percentage.
    ProgressBar(Ref<DisplayObject> asset, int currentValue, int totalValue, int width, int height, bool isShowTxt,
                bool isShowPercent, Ref<DisplayObject> background = nullptr, Ref<Bitmap> percentBD = nullptr,
                int pieceNum = 1, int type = plain, std::string_view preStr = {});
    void init() override { setValue(totalValue_, currentValue_); }

    // When `isShowToOthers` is false, question marks stand for the numbers.
    virtual void draw(bool isShowToOthers = true);
    // The value is brought between 0 and the total.
    virtual void setValue(int totalValue, int currentValue, bool isShowToOthers = true);
    int currentValue() const { return currentValue_; }
    virtual void setCurrentValue(int value);
    int totalValue() const { return totalValue_; }
    void setTotalValue(int value);
    int totalWidth() const { return width_; }

    void setTextFormat(const TextFormat& format);
    // Moves the text away from the middle of the bar.
    void setLabelOffset(Point offset);
    void dispose() override;

protected:
    double ratio() const;
    void showText(const std::string& text);

    Ref<DisplayObject> asset_;
    Ref<DisplayObject> background_;
    Ref<MAssetLabel> numTextField_;
    int currentValue_;
    int totalValue_;
    bool isShowTxt_;

private:
    void drawFill();
    void drawMarks();

    int width_;
    int height_;
    bool isShowPercent_;
    Ref<Bitmap> percentBD_;
    std::vector<Ref<BitmapView>> percentBitmaps_;
    int pieceNum_;
    int type_;
    std::string preStr_;
    Point labelOffset_;
};

// A progress bar that cuts its fill instead of stretching it. With `isFade`, and a bitmap as the fill, a loss through
// setValue() leaves a trail, which follows a second later. For that the bar's owner must have it on the frame clock.
class ProgressBarII : public ProgressBar, public ITick {
public:
    static constexpr int SYNC_TIME = 25;   // frames
    static constexpr int DELTA_WIDTH = 10; // pixels a frame

    // `dir` is the side towards which the bar grows: DirectType's RIGHT or LEFT. With any other it stays full.
    // With `overflow`, the text also shows a value above the total.
    // `isShowPercent`, `percentBD`, `pieceNum`, `type` and `preStr` have no effect here.
    ProgressBarII(Ref<DisplayObject> asset, int currentValue, int totalValue, bool isShowTxt, bool isShowPercent,
                  Ref<DisplayObject> background = nullptr, Ref<Bitmap> percentBD = nullptr, int pieceNum = 1,
                  int type = plain, std::string_view preStr = {}, int dir = 1, bool isFade = false,
                  bool overflow = false);
    void init() override;

    void draw(bool isShowToOthers = true) override;
    void setValue(int totalValue, int currentValue, bool isShowToOthers = true) override;
    // Leaves no trail.
    void setCurrentValue(int value) override;
    void update(int times, double dt) override;
    void dispose() override;

private:
    void expect(int value);

    int dir_; // as the bar empties, its mask moves right (1), left (−1) or not at all (0)
    bool isFade_;
    bool overFlow_;
    int overFlowNum_;
    Ref<Shape> mask_;
    Ref<Shape> fadeMask_;
    int fadeFlag_ = -1; // −1 at rest, above 0 frames to wait, 0 following
};

// Shows a value that is several bars long, with one layer for each length. The topmost layer in use is cut to the
// value; those below show whole.
class ProgressBarIII : public Container, public ITick, public virtual IDispose {
public:
    // `assets` are the layers from the bottom up, of which `split` are used. The last two parameters have no effect:
    // the bar leaves no trail.
    ProgressBarIII(int totalValue, int currentValue, Ref<DisplayObject> bg = nullptr,
                   std::vector<Ref<DisplayObject>> assets = {}, int split = 1, int dir = 1, bool isFade = true,
                   int fadeSpeed = 10);

    void setValue(int totalValue, int currentValue);
    void setCurrentValue(int value);
    // Keeps the present layer, and the value within it.
    void setTotalValue(int totalValue);
    void reset(int totalValue, int currentValue, int split);
    // The topmost layer in use, from 0.
    int currentPhase() const { return phase_; }

    void update(int, double) override {}
    // Stays in its parent: the owner removes it.
    void dispose() override;

private:
    int layerValue() const { return splits_ > 0 ? totalValue_ / splits_ : 0; }
    void draw();

    Ref<DisplayObject> bg_;
    std::vector<Ref<DisplayObject>> assets_;
    Ref<Shape> mask_;
    int dir_;
    int splits_ = 0;
    int totalValue_ = 0;
    int phase_ = 0;
    int current_ = 0; // within the layer
};

} // namespace ui
