/*
 * Plays clips. The shared ClipFrames say how each part looks from which frame on, and show()
 * makes, places and removes a clip's own objects to match. playAll() moves the playing clips on by
 * one frame and goTo() jumps; both bring the parts up to date before they run the call set for the
 * frame. Such a call may change the clip or the list of playing clips, so references are held and
 * a clip that leaves the list leaves a gap. A new size reaches the parts through lay(), which
 * moves and stretches them along the grid.
 */
#include "runtime/package/Clip.h"

#include "runtime/display/Bitmap.h"
#include "runtime/host/errors.h"
#include "runtime/host/loop.h"

#include <algorithm>
#include <cmath>

namespace rt {

namespace {

// The clips that play, in the order in which they began. An entry is nullptr where a clip has left.
std::vector<Clip*>& playingClips()
{
    static auto& clips = *new std::vector<Clip*>;
    return clips;
}

// Moves the lines of one axis as the nine-slice grid does: those before its middle stay, those behind the middle move
// by `added`, and those in it are spread.
struct Stretched {
    double from;
    double to;
    double added;

    // With from 10, to 30 and added 20, a line at 5 stays, one at 20 goes to 30 and one at 40 goes
    // to 60. The two grid lines must differ, or this divides by zero.
    double operator()(double line) const { return line + added * std::clamp((line - from) / (to - from), 0.0, 1.0); }
};

// Returns the picture with its lines moved by the two axes.
Ref<Bitmap> stretched(const Bitmap& picture, const ClipFrames::Key& key, const Stretched& across, const Stretched& down)
{
    struct Cuts {
        double source[4];
        double target[4];
    };
    // Finds the four cuts of one axis in the picture's own pixels, before and after stretching.
    // With begin 10, scale 2, length 50, a grid from 30 to 70 and 40 added, the source cuts are 0,
    // 10, 30, 50 and the target cuts 0, 10, 50, 70. Grid lines beyond the picture are clamped to
    // its edge and leave empty slices, which are skipped below.
    const auto cut = [](const Stretched& axis, double begin, double scale, int length) {
        Cuts cuts;
        const double lines[] = {0, (axis.from - begin) / scale, (axis.to - begin) / scale, static_cast<double>(length)};
        for (size_t i = 0; i < 4; ++i) {
            cuts.source[i] = std::round(std::clamp<double>(lines[i], 0, length));
            cuts.target[i] = std::round((axis(begin + cuts.source[i] * scale) - axis(begin)) / scale);
        }
        return cuts;
    };
    const Cuts x = cut(across, key.x, key.scaleX, picture.width());
    const Cuts y = cut(down, key.y, key.scaleY, picture.height());

    auto result = Bitmap::make(x.target[3], y.target[3]);
    for (size_t row = 0; result && row < 3; ++row) {
        for (size_t column = 0; column < 3; ++column) {
            const Rect source{x.source[column], y.source[row], x.source[column + 1] - x.source[column],
                              y.source[row + 1] - y.source[row]};
            const Rect target{x.target[column], y.target[row], x.target[column + 1] - x.target[column],
                              y.target[row + 1] - y.target[row]};
            if (source.empty() || target.empty()) continue;
            // The slice is cut out first, or smoothing would mix in what lies beside it.
            const auto slice = Bitmap::make(source.width, source.height);
            slice->copy(picture, source, {});
            const Matrix matrix{target.width / source.width, 0, 0, target.height / source.height, target.x, target.y};
            result->draw(*slice, {.matrix = matrix, .clip = target, .smooth = true});
        }
    }
    return result;
}

} // namespace

const ClipFrames::Key* ClipFrames::Part::at(int frame) const
{
    if (frame > lastFrame) return nullptr;
    // Finds the first key after the frame; the one before it is in force. With keys at 1 and 5,
    // frame 4 gets the key of 1. If the first key is still to come, there is none.
    const auto next =
        std::upper_bound(keys.begin(), keys.end(), frame, [](int frame, const Key& key) { return frame < key.frame; });
    return next == keys.begin() ? nullptr : &next[-1];
}

// Without frames an empty description stands in, so content_ is never null. shown_ and the parts
// have the same length, as one index serves both.
Clip::Clip(std::shared_ptr<const ClipFrames> frames)
    : content_(frames ? std::move(frames) : std::make_shared<const ClipFrames>()), shown_(content_->parts.size()),
      size_(content_->size)
{
}

Clip::~Clip()
{
    // The list holds plain pointers, so a clip must not stay in it beyond its life.
    leavePlaying();
}

void Clip::init()
{
    // Shows the first frame but doesn't run its call, which first happens when the clip comes back
    // to frame 1.
    show();
    joinPlaying();
}

std::string Clip::className() const
{
    return content_->name.empty() ? Container::className() : content_->name;
}

// --- Playing ---

void Clip::playAll()
{
    auto& clips = playingClips();
    const size_t count = clips.size(); // clips that begin during this frame get the next one
    // Goes by index, since a call may add clips and so move the vector's storage. The reference
    // keeps a clip alive until its own call has returned.
    for (size_t i = 0; i < count; ++i)
        if (const Ref<Clip> clip = clips[i]) guarded([&] { clip->next(); });
    // The gaps are closed only after the round. Then each clip must learn its new place, as
    // leavePlaying() clears the entry at place_.
    std::erase(clips, nullptr);
    for (size_t i = 0; i < clips.size(); ++i) clips[i]->place_ = i;
}

void Clip::joinPlaying()
{
    // A place other than SIZE_MAX means that the clip is in the list already; a second entry would
    // make it play at double speed.
    if (!playing_ || frames() < 2 || place_ != SIZE_MAX) return;
    loop::hang(loop::Step::clips, playAll);
    place_ = playingClips().size();
    playingClips().push_back(this);
}

void Clip::leavePlaying()
{
    // Erasing the entry here would shift the places of later clips and upset a round of playAll()
    // that is under way.
    if (place_ != SIZE_MAX) playingClips()[std::exchange(place_, SIZE_MAX)] = nullptr;
}

void Clip::play()
{
    playing_ = true;
    joinPlaying();
}

void Clip::stop()
{
    playing_ = false;
    leavePlaying();
}

// --- Frames ---

void Clip::goTo(int frame)
{
    frame = std::clamp(frame, 1, frames());
    if (frame == frame_) return;
    // A call run below may drop the last other reference to this clip.
    const Ref<Clip> held(this);
    frame_ = frame;
    show();
    // Stops as soon as a nested clip's call has sent this clip to another frame, because that
    // inner goTo() has dealt with the parts already.
    for (size_t i = 0; i < shown_.size() && frame_ == frame; ++i) {
        const Ref<Clip> nested(cast<Clip>(shown_[i].object));
        if (nested && nested->playing())
            nested->goTo((frame - content_->parts[i].keys[0].frame) % nested->frames() + 1);
    }
    if (frame_ == frame) runCall(); // else a nested clip has made this one jump on
}

void Clip::next()
{
    // The last frame is followed by the first: of 3 frames, 1 leads to 2 and 3 to 1. Nested clips
    // aren't moved here, as they have their own entries in the list.
    frame_ = frame_ % frames() + 1;
    show();
    runCall();
}

void Clip::onFrame(int index, std::function<void()> call)
{
    if (call)
        calls_[index] = std::move(call);
    else
        calls_.erase(index);
}

void Clip::runCall()
{
    // Calls are numbered from 0, frames from 1.
    const auto it = calls_.find(frame_ - 1);
    if (it == calls_.end()) return;
    const auto call = it->second; // a copy: the call may replace itself
    call();
}

void Clip::show()
{
    // The child index just above the last part that was found, where a new part belongs. If A and
    // C are shown and B appears between them, A leaves 1 here, so B goes to 1 and C moves to 2. A
    // part that is no longer a child of this clip doesn't count.
    int above = 0;
    for (size_t i = 0; i < shown_.size(); ++i) {
        const auto& part = content_->parts[i];
        auto& [object, key] = shown_[i];
        const auto* now = part.at(frame_);
        // Keys are compared by address. While the same key is in force the part isn't touched, so
        // changes that the program made to the object last until the next key.
        if (now != key) {
            key = now;
            if (!key) {
                const Ref<DisplayObject> gone = std::exchange(object, nullptr);
                remove(gone);
                continue;
            }
            const bool isNew = !object;
            if (isNew) {
                object = part.make();
                object->setName(part.name);
            }
            place(i);
            if (isNew) addAt(object, above);
        }
        if (const int at = indexOf(object.get()); at >= 0) above = at + 1;
    }
}

void Clip::place(size_t index)
{
    const auto& [object, key] = shown_[index];
    // The scale comes before lay(), which may set a width and a height: a nested clip with a grid
    // divides these by its scale.
    object->setScaleX(key->scaleX);
    object->setScaleY(key->scaleY);
    object->setRotation(key->rotation);
    object->setAlpha(key->alpha);
    lay(index);
}

// --- Size ---

void Clip::lay(size_t index)
{
    const auto& [object, key] = shown_[index];
    const Point added = size_ - content_->size;
    // Without a grid the size never changes, so added is 0 and nothing moves; the unit square only
    // keeps the division in Stretched valid.
    const Rect grid = content_->grid.value_or(Rect{0, 0, 1, 1});
    const Stretched across{grid.x, grid.right(), added.x};
    const Stretched down{grid.y, grid.bottom(), added.y};
    object->move(across(key->x), down(key->y));

    // A turned or mirrored part is moved but not stretched, as its own axes don't run along those
    // of the grid.
    const bool upright = key->rotation == 0 && key->scaleX > 0 && key->scaleY > 0;
    const Point size = content_->parts[index].size;
    if (auto* view = cast<BitmapView>(object)) {
        const auto picture = Bitmap::of(key->picture);
        view->setBitmap(upright && !(added == Point{}) ? stretched(*picture, *key, across, down) : picture);
    } else if (content_->grid && upright && size.x > 0) {
        object->setWidth(across(key->x + size.x * key->scaleX) - across(key->x));
        object->setHeight(down(key->y + size.y * key->scaleY) - down(key->y));
    }
}

void Clip::stretch(Point size)
{
    constexpr double longest = 16384;
    if (!std::isfinite(size.x) || !std::isfinite(size.y)) return;
    // What surrounds the grid keeps its size and the middle keeps at least 1: a width of 100 with
    // a grid of 40 can't go below 61. Callers must make sure that there is a grid. The minimum is
    // applied last, so it wins over the upper limit.
    const Point smallest = content_->size - Point{content_->grid->width, content_->grid->height} + Point{1, 1};
    size_ = {std::max(std::min(size.x, longest), smallest.x), std::max(std::min(size.y, longest), smallest.y)};
    for (size_t i = 0; i < shown_.size(); ++i)
        if (shown_[i].object) lay(i);
}

double Clip::width() const
{
    return size_.x > 0 && !window() ? matrixToParent().apply(Rect{0, 0, size_.x, size_.y}).width : Container::width();
}

double Clip::height() const
{
    return size_.x > 0 && !window() ? matrixToParent().apply(Rect{0, 0, size_.x, size_.y}).height : Container::height();
}

void Clip::setWidth(double width)
{
    // With a grid the scale stays and the inner size changes: a width of 300 at scale 2 makes it
    // 150. Otherwise the scale changes and keeps its sign, so a mirrored clip stays mirrored: a
    // width of 50 for a size of 100 turns -1 into -0.5.
    if (content_->grid)
        stretch({width / std::abs(scaleX()), size_.y});
    else if (size_.x > 0 && !std::isnan(width))
        setScaleX(std::copysign(width / size_.x, scaleX()));
    else
        Container::setWidth(width);
}

void Clip::setHeight(double height)
{
    if (content_->grid)
        stretch({size_.x, height / std::abs(scaleY())});
    else if (size_.x > 0 && !std::isnan(height))
        setScaleY(std::copysign(height / size_.y, scaleY()));
    else
        Container::setHeight(height);
}

} // namespace rt
