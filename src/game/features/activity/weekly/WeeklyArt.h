#pragma once

#include "game/core/bus/DataEvent.h"
#include "game/core/loader/PictureRef.h"
#include "runtime/display/Bitmap.h"

#include <array>

namespace rt {
class Domain;
}
class ILoader;

// The art of the weekly highlights, which show without any of it too. Emits "change" when a part has come.
class WeeklyArt : public Model {
public:
    WeeklyArt();
    ~WeeklyArt() override;

    // Asks for what is neither there nor on its way.
    void request();

    bool hasSkin() const { return skin_ != nullptr; }
    // Stretched over the area, without pointer. None when the skin lacks it.
    Ref<DisplayObject> skinPart(std::string_view name, const Rect& area) const;
    // Of a collected goal; none before it is in.
    const Ref<Bitmap>& seal() const { return seal_; }
    // Shines over special rewards; none before all its frames are in.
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
