#pragma once

#include "game/core/clock/ITick.h"
#include "game/widgets/ui/label/MAssetLabel.h"
#include "runtime/display/Bitmap.h"
#include "runtime/display/Container.h"

namespace ui {

// Stretches its fill to the value's share of the total.
class ProgressBar : public Container, public virtual IDispose {
public:
    enum Type : int { plain = 1, framed = 2, inset = 3 }; // how the fill lies to the background

    // `percentBD` is a mark between each two of `pieceNum` pieces; `preStr` stands before a percentage.
    ProgressBar(Ref<DisplayObject> asset, int currentValue, int totalValue, int width, int height, bool isShowTxt,
                bool isShowPercent, Ref<DisplayObject> background = nullptr, Ref<Bitmap> percentBD = nullptr,
                int pieceNum = 1, int type = plain, std::string_view preStr = {});
    void init() override { setValue(totalValue_, currentValue_); }

    // Without `isShowToOthers` question marks stand for the numbers.
    virtual void draw(bool isShowToOthers = true);
    // The value is brought between 0 and the total.
    virtual void setValue(int totalValue, int currentValue, bool isShowToOthers = true);
    int currentValue() const { return currentValue_; }
    virtual void setCurrentValue(int value);
    int totalValue() const { return totalValue_; }
    void setTotalValue(int value);
    int totalWidth() const { return width_; }

    void setTextFormat(const TextFormat& format);
    // From the middle.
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

// Cuts its fill instead. With `isFade`, and a bitmap as the fill, a loss through setValue() leaves a trail that follows
// a second later, as long as the bar's owner has it on the frame clock.
class ProgressBarII : public ProgressBar, public ITick {
public:
    static constexpr int SYNC_TIME = 25;   // frames
    static constexpr int DELTA_WIDTH = 10; // pixels in each

    // `dir` is where it grows: DirectType's RIGHT or LEFT; with any other it stays full. `overflow`: the text tells a
    // value above the total. Percentage, marks and type change nothing here.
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

    int dir_; // where the mask moves as the bar empties
    bool isFade_;
    bool overFlow_;
    int overFlowNum_;
    Ref<Shape> mask_;
    Ref<Shape> fadeMask_;
    int fadeFlag_ = -1; // −1 at rest, above 0 frames to wait, 0 following
};

// A value of several bars' lengths, one layer for each. The topmost in use is cut, those below show whole.
class ProgressBarIII : public Container, public ITick, public virtual IDispose {
public:
    // The layers from the bottom up; `split` of them are used. It leaves no trail, whatever the last two say.
    ProgressBarIII(int totalValue, int currentValue, Ref<DisplayObject> bg = nullptr,
                   std::vector<Ref<DisplayObject>> assets = {}, int split = 1, int dir = 1, bool isFade = true,
                   int fadeSpeed = 10);

    void setValue(int totalValue, int currentValue);
    void setCurrentValue(int value);
    // The layer stays, and the value within it.
    void setTotalValue(int totalValue);
    void reset(int totalValue, int currentValue, int split);
    // The topmost layer in use, from 0.
    int currentPhase() const { return phase_; }

    void update(int, double) override {}
    // Its owner takes it away.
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
