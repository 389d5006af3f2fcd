#pragma once

#include "game/core/bus/DataEvent.h"
#include "game/core/loader/PictureRef.h"
#include "runtime/display/Bitmap.h"

#include <array>

namespace rt {
class Domain;
}
class ILoader;

// The art of the weekly highlights. The panel also works while the art is missing. Emits "change" when a part has
// loaded.
class WeeklyArt : public Model {
public:
    WeeklyArt();
    ~WeeklyArt() override;

    // Requests the art that is neither loaded nor on its way.
    void request();

    bool hasSkin() const { return skin_ != nullptr; }
    // Returns a part of the skin, stretched over the area. The part ignores the pointer. Returns nullptr when the skin
    // lacks it.
    Ref<DisplayObject> skinPart(std::string_view name, const Rect& area) const;
    // Returns the seal for collected goals, or nullptr before it has loaded.
    const Ref<Bitmap>& seal() const { return seal_; }
    // Returns an animation that shines over special rewards, or nullptr before all its frames have loaded.
    Ref<DisplayObject> sparkle(const Rect& area) const;

private:
    static constexpr size_t frameCount = 19;

    void skinArrived(ILoader* loader);
    void skinFailed() { skinLoading_ = false; }
    bool hasFrames() const;

    Ref<Domain> skin_;
    bool skinLoading_ = false;
    bool picturesAsked_ = false;
    Ref<Bitmap> seal_;
    PictureRef sealFile_;
    std::array<Ref<Bitmap>, frameCount> frames_;
    std::array<PictureRef, frameCount> frameFiles_;
};
