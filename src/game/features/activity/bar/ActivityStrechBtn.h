#pragma once

#include "game/core/bus/DataEvent.h"
#include "runtime/display/Container.h"

namespace rt {
class Clip;
}

// The button that folds and unfolds the activity bar. It lights up when an icon arrives in the folded part. A click
// only emits an event named after the wanted state, STRECH_OUT or STRECH_IN; the listener then calls setState().
class ActivityStrechBtn : public Container, public virtual IDispose {
public:
    static constexpr std::string_view STRECH_OUT = "strechOut"; // unfolded
    static constexpr std::string_view STRECH_IN = "strechIn";   // folded

    ActivityStrechBtn();
    ~ActivityStrechBtn() override;
    void init() override;

    // Shows the button for one of the states above. With any other state nothing is shown.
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
