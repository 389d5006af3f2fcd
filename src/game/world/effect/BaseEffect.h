#pragma once

#include "game/core/clock/ITick.h"
#include "game/core/common/types/EffectType.h"
#include "game/core/loader/loadedFiles.h"
#include "game/world/effect/MovieTemplateList.h"

struct IEffect : ITick, virtual IDispose {
    // From the start. `clearType` is an EffectClearType; the priority is that of its download.
    virtual void play(int clearType = EffectClearType::NORMAL_EFFECT, int priority = 3) = 0;
    // The picture stays.
    virtual void stop() = 0;
    // The point at which it is drawn, in its parent.
    virtual void move(double x, double y) = 0;
};

// Sends an effect's "complete", unless that is under way: its listeners dispose of the effect.
class EndSignal {
public:
    void send(Dispatcher& effect);

private:
    bool sending_ = false;
};

// Shows the frames of a package one after the other, once through or for its template's time. Then it disposes of
// itself. Its own x and y follow the frames: owners place it with move().
class BaseEffect : public BitmapView, public IEffect {
public:
    explicit BaseEffect(MovieRef info) : info_(std::move(info)) {}

    void setData(const Ref<PackageData>& data);
    void play(int clearType = EffectClearType::NORMAL_EFFECT, int priority = 3) override;
    void stop() override;
    // Shows with the next new frame.
    using BitmapView::move;
    void move(double x, double y) override { scene_ = {x, y}; }
    void update(int times, double dt) override;
    // Leaves clock and parent, and sends "complete". A battle effect can be played again.
    void dispose() override;
    // Forgets template and frames.
    virtual void clear();

    const MovieTemplateInfo* info() const { return info_.get(); }
    double sceneX() const { return scene_.x; }
    double sceneY() const { return scene_.y; }
    // The template's, with the shift of an actor effect.
    int getXOffset() const;
    int getYOffset() const;
    // Of the frame that shows, in the package; −1 before the first.
    int getCurrentIndex() const { return currentIndex_; }
    // All frames of the package; empty until it is in.
    const std::vector<Ref<PacckageFileData>>& getDatas() const;
    // None for an empty frame and outside the package.
    const PacckageFileData* frameAt(int index) const;
    const PacckageFileData* shownFrame() const { return frameAt(currentIndex_); }
    Bitmap* getDataBD() const;

protected:
    // Sets x and y; a frame is shown.
    virtual void setToPos();
    // After each advance.
    virtual void checkEnd();
    // Once scaled or turned, it stays smooth.
    virtual void setSmoothing();

    // How every tick begins. False while there is nothing to play, and when it has ended here.
    bool goesOn();
    // Length of the order of frames, and the package's frame for a step of it; −1 outside.
    int stepCount() const { return playerFrameIndex_ ? static_cast<int>(playerFrameIndex_->size()) : 0; }
    int indexAtStep(int step) const { return step >= 0 && step < stepCount() ? (*playerFrameIndex_)[step] : -1; }
    // Sends "complete".
    void announceEnd() { end_.send(*this); }

    int clearType_ = 0;
    MovieRef info_;
    Ref<PackageData> data_;
    const std::vector<int>* playerFrameIndex_ = nullptr; // the order of frames, in the package or in the template
    double startTime_ = 0;
    int currentFrame_ = 0; // step in that order
    int currentIndex_ = -1;
    Point scene_;

private:
    bool heldBack_ = false; // a slow tick has left a frame undrawn
    EndSignal end_;
};
