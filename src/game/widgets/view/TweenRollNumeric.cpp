/*
 * Rolls digits or pictures through a window by moving a strip one cell at a time and putting the
 * bitmap that has left back at the other end. The timeline of a step calls stepEnded(), which
 * starts the next step or sends "complete". The roller starts its reels from the right, 0.1 s
 * apart, and gives a time limit to the first in the stop order; the "complete" of one reel then
 * frees the next. A stop number has to be set for the roll to end. Picture reels share one table
 * of pictures per game.
 */
#include "game/widgets/view/TweenRollNumeric.h"

#include "game/core/common/PerGame.h"
#include "game/widgets/ui/label/staticText.h"
#include "runtime/base/clock.h"
#include "runtime/base/numbers.h"

// --- A reel ---

OneTweenRollNum::OneTweenRollNum(int showNum, int direction, double duration, int oneNumWidth, int oneNumHeight)
    : duration(duration), rows_(std::max(showNum, 1)), direction_(direction), cellWidth_(oneNumWidth),
      cellHeight_(oneNumHeight)
{
}

void OneTweenRollNum::init()
{
    // One bitmap more than there are rows, so that the next face waits outside the window while
    // the strip moves.
    for (int i = 0; i < bitmapNum(); ++i) add(strip_.emplace_back(create<RollNumBitmap>()));
    setWindow(Rect{0, 0, 1.0 * cellWidth_, 1.0 * cellHeight_ * rows_});
    timeline_ = create<Timeline>();
    timeline_->onEnd = {this, &OneTweenRollNum::stepEnded};
}

Ref<DisplayObject> OneTweenRollNum::getBitmapDrawable(int value) const
{
    auto digit = ui::staticText(ui::formatWith(ui::textFormat(20, 0), {.bold = true}), {glow(0xFFFFFF, 1, 2, 2, 4)});
    digit->setAutoSize(TextField::AutoSize::left);
    digit->setText(std::to_string(value));
    return digit;
}

Ref<Bitmap> OneTweenRollNum::getBitmapData(int value)
{
    // A failed Bitmap::make() leaves a null entry here. The next call tries again, and dispose()
    // has to check for null.
    auto& face = sources[value];
    if (face) return face;
    face = Bitmap::make(cellWidth_, cellHeight_);
    if (!face) return nullptr;
    const auto drawable = getBitmapDrawable(value);
    face->draw(*drawable, {.matrix = Matrix::moving(halfDown(cellWidth_ - drawable->width()),
                                                    halfDown(cellHeight_ - drawable->height()))});
    return face;
}

int OneTweenRollNum::wrapped(int face) const
{
    const int faces = rollNum();
    // A C++ remainder keeps the sign, hence the second step: with 10 faces, −1 gives (−1 + 10) %
    // 10 = 9.
    return (face % faces + faces) % faces;
}

double OneTweenRollNum::yOf(int place) const
{
    // With three rows of 20 pixels, DOWN puts place −1 at y 60 and place 3 at y −20, so the strip
    // moves down as its places count down.
    return cellHeight_ * (direction_ == UP ? place : rows_ - 1 - place);
}

void OneTweenRollNum::lay(RollNumBitmap& bitmap, int face, int place)
{
    bitmap.num = wrapped(face);
    bitmap.setBitmap(getBitmapData(bitmap.num));
    bitmap.move(halfDown(cellWidth_ - bitmap.width()), yOf(place));
}

void OneTweenRollNum::setStartNum(int face)
{
    startNum_ = face;
    int place = 0;
    for (const auto& bitmap : strip_) {
        // With three rows and start face 0, the places 0 to 3 get the faces 9, 0, 1 and 2.
        lay(*bitmap, wrapped(face) - centreRow() + place, place);
        ++place;
    }
}

void OneTweenRollNum::setStopNum(int face)
{
    stopNum_ = std::max(face, -1);
    // With ten faces, three rows and stop face 7 this is 7 − 1 + 3 = 9, because the strip then
    // holds 6, 7, 8, 9. The number of faces is read here, so a picture reel needs its pictures
    // first. No face equals −1.
    stopTailNum_ = face < 0 ? -1 : wrapped(wrapped(face) - centreRow() + rows_);
}

void OneTweenRollNum::play(double delay)
{
    if (strip_.empty()) return;
    for (const auto& bitmap : strip_) bitmap->setFilters({}); // removes the flash of the last run
    slowing_ = false;
    stepTime_ = 0.07;
    // The time runs from here, so the delay counts towards the duration.
    playedAt_ = clock::millis();
    step(delay);
}

void OneTweenRollNum::step(double delay)
{
    timeline_->clear();
    // Beginning at −1 moves each bitmap one place on and the first one out of the window.
    int place = -1;
    for (const auto& bitmap : strip_) timeline_->add(Tween::to(bitmap, stepTime_, {.y = yOf(place++)}), delay);
    timeline_->restart();
}

void OneTweenRollNum::stepEnded()
{
    strip_.push_back(strip_.front());
    strip_.pop_front();
    auto& tail = *strip_.back();
    // With 6, 7, 8, 9 in the strip and ten faces, the 6 comes back as 6 + 4 = 10, which lay()
    // wraps to 0.
    lay(tail, tail.num + bitmapNum(), rows_);

    if (duration >= 0 && static_cast<double>(clock::millis() - playedAt_) > duration * 1000) {
        // For a stop tail of 9 this is true at tail 6; the last three steps then take 0.17, 0.27
        // and 0.37 s.
        if (wrapped(tail.num + 3) == stopTailNum_) slowing_ = true;
        if (slowing_) stepTime_ += 0.1;
    }
    if (duration >= 0 && slowing_ && tail.num == stopTailNum_)
        emit(ev::complete);
    else
        step(0);
}

void OneTweenRollNum::dispose()
{
    // Comes before the strip is emptied, because stepEnded() takes its first bitmap without a
    // check.
    timeline_->clear();
    strip_.clear();
    // These are the reel's own drawings. The pictures in the shared table are not disposed here.
    for (const auto& [value, face] : std::exchange(sources, {}))
        if (face) face->dispose();
}

// --- A reel of pictures ---

namespace {

struct ReelPictures {
    std::map<int, Ref<Bitmap>> byFace;
    std::vector<Weak<OneTweenRollPic>> reels;
};
PerGame<ReelPictures> pictures;

} // namespace

void OneTweenRollPic::init()
{
    OneTweenRollNum::init();
    pictures->reels.emplace_back(this);
}

void OneTweenRollPic::pushSource(int value, Ref<Bitmap> image)
{
    if (value >= 0 && image) pictures->byFace[value] = std::move(image);
}

int OneTweenRollPic::rollNum() const
{
    // Pictures for 0 and 4 alone give five faces.
    return pictures->byFace.empty() ? bitmapNum() : pictures->byFace.rbegin()->first + 1;
}

Ref<DisplayObject> OneTweenRollPic::getBitmapDrawable(int value) const
{
    const auto found = pictures->byFace.find(value);
    if (found == pictures->byFace.end()) return OneTweenRollNum::getBitmapDrawable(value);
    return create<BitmapView>(found->second);
}

void OneTweenRollPic::dispose()
{
    OneTweenRollNum::dispose();
    auto& reels = pictures->reels;
    // A repeated dispose() stops here, so it can't drop pictures that were pushed for later reels.
    if (std::erase(reels, this) == 0) return;
    std::erase_if(reels, [](const auto& reel) { return !reel; });
    if (reels.empty()) pictures->byFace.clear();
}

// --- The roller ---

TweenRollNumeric::TweenRollNumeric(double duration, int placeNum, int showNum, int direction, int oneNumWidth,
                                   int oneNumHeight, int stopDirection)
    : duration_(duration), places_(placeNum), rows_(showNum), direction_(direction), cellWidth_(oneNumWidth),
      cellHeight_(oneNumHeight), stopDirection_(stopDirection)
{
}

void TweenRollNumeric::init()
{
    for (int i = 0; i < places_; ++i) {
        const auto& reel = reels_.emplace_back(oneTweenRollClass(rows_, direction_, cellWidth_, cellHeight_));
        reel->on(ev::complete, this, &TweenRollNumeric::reelStopped);
        reel->move(i * cellWidth_, 0);
        add(reel);
    }
    flash_ = create<Timeline>();
    flash_->onEnd = {this, &TweenRollNumeric::announce};
}

void TweenRollNumeric::spread(uint32_t number, void (OneTweenRollNum::*set)(int))
{
    // With three reels, 1234 sets 4, 3 and 2 from the right and shows 234; 7 shows 007.
    for (auto reel = reels_.rbegin(); reel != reels_.rend(); ++reel, number /= 10)
        (reel->get()->*set)(static_cast<int>(number % 10));
}

OneTweenRollNum& TweenRollNumeric::inStopOrder(size_t turn) const
{
    return *reels_[stopDirection_ == OneTweenRollNum::RIGHT ? reels_.size() - 1 - turn : turn];
}

void TweenRollNumeric::play()
{
    flash_->clear();
    double delay = 0;
    // Only the first reel in the stop order gets the time limit. With −1 the others roll until
    // letStop() sets their duration to 0.
    for (auto reel = reels_.rbegin(); reel != reels_.rend(); ++reel) {
        (*reel)->duration = *reel == &inStopOrder(0) ? duration_ : -1;
        (*reel)->play(std::exchange(delay, delay + 0.1));
    }
}

void TweenRollNumeric::letStop(size_t turn)
{
    if (turn < reels_.size()) inStopOrder(turn).duration = 0;
}

void TweenRollNumeric::reelStopped(Event& event)
{
    // The loop leaves out the last reel in the stop order, whose end is the end of the whole roll.
    for (size_t turn = 0; turn + 1 < reels_.size(); ++turn)
        if (event.target() == &inStopOrder(turn)) return letStop(turn + 1);
    allStopped();
}

void TweenRollNumeric::allStopped()
{
    const Filter yellow = colorAdjust(0, 2, 2, 0xFFFF00, 1);
    flash_->clear();
    for (const auto& reel : reels_)
        flash_->add(Tween::to(reel->getCenterNum(), 0.4, {.filter = yellow}, {.repeat = 6, .reverse = true}), 0);
    flash_->restart();
}

void TweenRollNumeric::dispose()
{
    flash_->clear();
    for (const auto& reel : std::exchange(reels_, {})) {
        reel->off(ev::complete, this, &TweenRollNumeric::reelStopped);
        reel->dispose();
    }
}
