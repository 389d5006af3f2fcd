#pragma once

#include "game/core/common/game.h"
#include "runtime/display/Bitmap.h"
#include "runtime/display/Container.h"
#include "runtime/event/types.h"
#include "runtime/tween/Timeline.h"

#include <deque>
#include <map>

// Numbers that are drawn as by a slot machine.

struct RollNumBitmap : BitmapView {
    RollNumBitmap() : BitmapView(nullptr, true) {}
    int num = 0; // the face that it shows
};

// One reel: a strip of faces behind a window. When its time is up it runs on until it is three faces before the stop
// face, takes those slowly, and sends "complete".
class OneTweenRollNum : public Container, public virtual IDispose {
public:
    enum : int { UP = 1, DOWN = 2 };
    // The side from which the reels of a TweenRollNumeric stop, one after another.
    enum : int { RIGHT = 1, LEGT = 2 };

    explicit OneTweenRollNum(int showNum = 3, int direction = UP, double duration = 5, int oneNumWidth = 20,
                             int oneNumHeight = 20);
    void init() override;

    // setStartNum() brings that face into the centre row. Until then the reel is blank.
    int startNum() const { return startNum_; }
    void setStartNum(int face);
    // With a stop face below 0 the reel never stops.
    int stopNum() const { return stopNum_; }
    void setStopNum(int face);
    double duration;           // seconds from play() until it may stop; below 0 it may not
    int stopDirection = RIGHT; // for the owner; the reel doesn't read it

    void play(double delay = 0);

    // How many faces there are.
    virtual int rollNum() const { return 10; }
    int bitmapNum() const { return rows_ + 1; }
    // Returns nullptr after dispose().
    RollNumBitmap* getCenterNum() const { return strip_.empty() ? nullptr : strip_[centreRow()].get(); }

    // Stays in its parent: the owner removes it.
    void dispose() override;

protected:
    virtual Ref<DisplayObject> getBitmapDrawable(int value) const;
    virtual Ref<Bitmap> getBitmapData(int value);

    std::map<int, Ref<Bitmap>> sources; // the faces, each drawn once

private:
    int centreRow() const { return (rows_ - 1) / 2; }
    int wrapped(int face) const;
    // Returns the y of a place in the strip. The places −1 and `rows_` lie just outside the window.
    double yOf(int place) const;
    void lay(RollNumBitmap& bitmap, int face, int place);
    void step(double delay);
    void stepEnded();

    int rows_;
    int direction_;
    int cellWidth_;
    int cellHeight_;
    std::deque<Ref<RollNumBitmap>> strip_; // begins with the face that leaves the window next
    Ref<Timeline> timeline_;
    int startNum_ = 0;
    int stopNum_ = -1;
    int stopTailNum_ = -1; // the face in the last place of the strip when the stop face is in the centre
    int64_t playedAt_ = 0;
    double stepTime_ = 0;
    bool slowing_ = false;
};

// A reel of pictures; a face without one shows its number.
class OneTweenRollPic : public OneTweenRollNum {
public:
    using OneTweenRollNum::OneTweenRollNum;
    void init() override;

    // Sets the picture of a face for all picture reels. The pictures are dropped when the last of these reels is
    // disposed.
    static void pushSource(int value, Ref<Bitmap> image);

    int rollNum() const override;
    void dispose() override;

protected:
    Ref<DisplayObject> getBitmapDrawable(int value) const override;
};

// Shows a number with a reel for each decimal place. The reels stop one after another and flash yellow; then "complete"
// is sent.
class TweenRollNumeric : public Container, public virtual IDispose {
public:
    TweenRollNumeric(double duration, int placeNum, int showNum = 3, int direction = OneTweenRollNum::DOWN,
                     int oneNumWidth = 20, int oneNumHeight = 20, int stopDirection = OneTweenRollNum::RIGHT);
    void init() override;

    // Of a number with more places than there are reels, only the lowest places show.
    void setStartNum(uint32_t number) { spread(number, &OneTweenRollNum::setStartNum); }
    void setStopNum(uint32_t number) { spread(number, &OneTweenRollNum::setStopNum); }

    void play();
    // Lets the reels stop from now on.
    void stop() { letStop(0); }
    void dispose() override;

protected:
    virtual Ref<OneTweenRollNum> oneTweenRollClass(int showNum, int direction, int width, int height) const
    {
        return create<OneTweenRollNum>(showNum, direction, -1, width, height);
    }
    virtual void allStopped();
    void announce() { emit(ev::complete); }

private:
    void spread(uint32_t number, void (OneTweenRollNum::*set)(int));
    OneTweenRollNum& inStopOrder(size_t turn) const;
    void letStop(size_t turn);
    void reelStopped(Event& event);

    double duration_;
    int places_;
    int rows_;
    int direction_;
    int cellWidth_;
    int cellHeight_;
    int stopDirection_;
    std::vector<Ref<OneTweenRollNum>> reels_; // from the left
    Ref<Timeline> flash_;
};

// A TweenRollNumeric with picture reels, and without the flash.
class TweenRollPic : public TweenRollNumeric {
public:
    using TweenRollNumeric::TweenRollNumeric;

protected:
    Ref<OneTweenRollNum> oneTweenRollClass(int showNum, int direction, int width, int height) const override
    {
        return create<OneTweenRollPic>(showNum, direction, -1, width, height);
    }
    void allStopped() override { announce(); }
};
