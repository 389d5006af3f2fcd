/*
 * Loads the skin and the pictures of the weekly highlights and makes display objects from them.
 * request() starts the loads; what arrives is stored in a member, and a "change" event tells
 * listeners to draw again. The frames of the animation are announced only when the set is
 * complete. Until their art is there, skinPart() and sparkle() return nullptr, so callers need a
 * substitute or must do without.
 */
#include "game/features/activity/weekly/WeeklyArt.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/art/AssetUtil.h"
#include "game/core/common/display.h"
#include "game/core/loader/ILoaderApi.h"
#include "game/core/service/PathManager.h"
#include "runtime/base/clock.h"
#include "runtime/display/Container.h"
#include "runtime/event/types.h"
#include "runtime/package/Domain.h"

#include <algorithm>
#include <span>

namespace {

constexpr int picturePriority = 3;

std::string pathOf(const std::string& file)
{
    return api().pathManager->getUiPath("weeklyHighlights/" + file);
}

// An animation that starts at a random frame and runs at half the frame rate until it leaves the stage.
class Sparkle : public BitmapView {
public:
    // The start is picked from twice the number of frames, because step() spends two phases on
    // each.
    Sparkle(std::span<const Ref<Bitmap>> frames, const Rect& area)
        : BitmapView(nullptr, true), frames_(frames.begin(), frames.end()), area_(area),
          phase_(static_cast<size_t>(rt::random() * 2 * static_cast<double>(frames.size())))
    {
    }

    void init() override
    {
        step();
        on(ev::frame, this, &Sparkle::step);
        on(ev::leaveStage, this, &Sparkle::stop);
    }

private:
    void step()
    {
        // Phases 6 and 7 both show frame 3, which halves the speed. The modulo starts over after
        // the last frame and needs at least one frame.
        setBitmap(frames_[phase_++ / 2 % frames_.size()]);
        setBox(*this, area_);
    }
    void stop() { off(ev::frame, this, &Sparkle::step); }

    std::vector<Ref<Bitmap>> frames_;
    Rect area_;
    size_t phase_;
};

// A bare picture would take the pointer's events for its parent, away from the cell beneath it.
Ref<DisplayObject> withoutPointer(const Ref<DisplayObject>& object)
{
    const auto holder = create<Container>();
    ignorePointer(*holder);
    holder->add(object);
    return holder;
}

} // namespace

WeeklyArt::WeeklyArt() = default;
WeeklyArt::~WeeklyArt() = default;

void WeeklyArt::request()
{
    // The flag keeps a second call from starting another load. It is cleared on arrival and on
    // failure, so a failed skin is tried again at the next request.
    if (!skin_ && !std::exchange(skinLoading_, true)) {
        const auto loader = api().loaderAPI->loadSwf(pathOf("painel.swf"), {this, &WeeklyArt::skinArrived}, 3);
        if (loader) loader->on(LoaderEvent::LOAD_ERROR, this, &WeeklyArt::skinFailed);
    }
    // Unlike the skin, the pictures are asked for only once in the life of this object.
    if (std::exchange(picturesAsked_, true)) return;

    const auto sealArrived = [this](Ref<Bitmap> picture) {
        seal_ = std::move(picture);
        emit(ev::change);
    };
    sealFile_.load(pathOf("collected.png"), sealArrived, picturePriority);
    for (size_t frame = 0; frame < frameCount; ++frame) {
        const auto arrived = [this, frame](Ref<Bitmap> picture) {
            frames_[frame] = std::move(picture);
            if (hasFrames()) emit(ev::change);
        };
        // The file numbers rise in twos: frame 0 is 166.png and frame 18 is 202.png.
        frameFiles_[frame].load(pathOf("effects/" + std::to_string(166 + 2 * frame) + ".png"), arrived,
                                picturePriority);
    }
}

void WeeklyArt::skinArrived(ILoader* loader)
{
    skinLoading_ = false;
    skin_ = loader ? loader->getDomain() : nullptr;
    emit(ev::change);
}

bool WeeklyArt::hasFrames() const
{
    return std::ranges::all_of(frames_, [](const auto& frame) { return frame != nullptr; });
}

Ref<DisplayObject> WeeklyArt::skinPart(std::string_view name, const Rect& area) const
{
    if (!skin_) return nullptr;
    const auto art = AssetUtil::getDomainAsset("asset.funny." + std::string(name), skin_.get());
    Ref<DisplayObject> part(cast<DisplayObject>(art));
    // The art may be a display object or a bare bitmap, which needs a view around it. Art that is
    // neither ends as nullptr.
    if (auto* picture = cast<Bitmap>(art)) part = create<BitmapView>(picture, true);
    if (!part) return nullptr;
    setBox(*part, area);
    return withoutPointer(part);
}

Ref<DisplayObject> WeeklyArt::sparkle(const Rect& area) const
{
    return hasFrames() ? withoutPointer(create<Sparkle>(frames_, area)) : nullptr;
}
