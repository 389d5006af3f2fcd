#pragma once

#include "game/core/clock/ITick.h"
#include "game/core/common/types/EffectType.h"
#include "game/core/loader/loadedFiles.h"
#include "game/world/effect/MovieTemplateList.h"

struct IEffect : ITick, virtual IDispose {
    // Plays from the start. `clearType` is an EffectClearType, `priority` is that of the download.
    virtual void play(int clearType = EffectClearType::NORMAL_EFFECT, int priority = 3) = 0;
    // Stops the effect. Its picture stays.
    virtual void stop() = 0;
    // Sets the point in its parent at which the effect is drawn.
    virtual void move(double x, double y) = 0;
};

// Emits "complete" for an effect. Does nothing while that event is being sent, for its listeners dispose of the effect,
// which would send it again.
class EndSignal {
public:
    void send(Dispatcher& effect);

private:
    bool sending_ = false;
};

// Shows the frames of a package one after the other, either once or for the time in its template. Then it disposes of
// itself. Its own x and y follow the frames, so owners place it with move().
class BaseEffect : public BitmapView, public IEffect {
public:
    explicit BaseEffect(MovieRef info) : info_(std::move(info)) {}

    void setData(const Ref<PackageData>& data);
    void play(int clearType = EffectClearType::NORMAL_EFFECT, int priority = 3) override;
    void stop() override;
    // The effect moves only when its next new frame is drawn.
    using BitmapView::move;
    void move(double x, double y) override { scene_ = {x, y}; }
    void update(int times, double dt) override;
    // Leaves the tick manager and the parent, and emits "complete". An effect that was played as a BATTLE_EFFECT keeps
    // its frames and can be played again.
    void dispose() override;
    // Forgets template and frames.
    virtual void clear();

    const MovieTemplateInfo* info() const { return info_.get(); }
    double sceneX() const { return scene_.x; }
    double sceneY() const { return scene_.y; }
    // The template's offsets. For an actor effect they are 250 pixels less, because it is drawn in a figure's picture
    // frame.
    int getXOffset() const;
    int getYOffset() const;
    // Returns the number in the package of the frame that shows; −1 before the first.
    int getCurrentIndex() const { return currentIndex_; }
    // Returns all frames of the package; empty until the package is loaded.
    const std::vector<Ref<PacckageFileData>>& getDatas() const;
    // Returns nullptr for an empty frame and for an index outside the package.
    const PacckageFileData* frameAt(int index) const;
    const PacckageFileData* shownFrame() const { return frameAt(currentIndex_); }
    Bitmap* getDataBD() const;

protected:
    // Sets x and y for the frame that shows.
    virtual void setToPos();
    // Called after each advance. After the last step, ends the effect or begins again.
    virtual void checkEnd();
    // Turns smoothing on when the effect is scaled or rotated. Smoothing stays on afterwards.
    virtual void setSmoothing();

    // Called at the beginning of every tick. Returns false when there is nothing to play yet, or when this call has
    // ended the effect.
    bool goesOn();
    // Effects play the package's frames in an order of their own. stepCount() is the length of that order.
    // indexAtStep() returns the number of the frame at a step, or −1 for a step outside.
    int stepCount() const { return playerFrameIndex_ ? static_cast<int>(playerFrameIndex_->size()) : 0; }
    int indexAtStep(int step) const { return step >= 0 && step < stepCount() ? (*playerFrameIndex_)[step] : -1; }
    void announceEnd() { end_.send(*this); }

    int clearType_ = 0;
    MovieRef info_;
    Ref<PackageData> data_;
    const std::vector<int>* playerFrameIndex_ = nullptr; // the order of frames, in the package or in the template
    double startTime_ = 0;
    int currentFrame_ = 0; // step in the order of frames
    int currentIndex_ = -1;
    Point scene_;

private:
    bool heldBack_ = false; // a slow tick has left a frame undrawn
    EndSignal end_;
};
