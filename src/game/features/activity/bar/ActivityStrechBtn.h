#pragma once

#include "game/core/bus/DataEvent.h"
#include "runtime/display/Container.h"

namespace rt {
class Clip;
}

// Folds and unfolds the activity bar, and lights up when an icon arrives in the folded part. It only reports clicks,
// as events of the state that is asked for.
class ActivityStrechBtn : public Container, public virtual IDispose {
public:
    static constexpr std::string_view STRECH_OUT = "strechOut"; // unfolded
    static constexpr std::string_view STRECH_IN = "strechIn";   // folded

    ActivityStrechBtn();
    ~ActivityStrechBtn() override;
    void init() override;

    // Any other state shows nothing.
    void setState(std::string_view state);
    bool isFolded() const { return folded_; }

    void dispose() override;

private:
    Ref<Clip> addFace(std::string_view art, std::string_view asksFor);
    void iconAdded(DataEvent& event);

    Ref<Clip> foldFace_;
    Ref<Clip> unfoldFace_;
    Ref<Clip> flashFace_;
    bool folded_ = false;
};
