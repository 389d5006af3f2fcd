#pragma once

#include "site/site.h"

// Makes the frame package of a figure or an effect.
class FrameWriter {
public:
    // Each drawing is made around its origin, which is put at `anchor`. What lies outside `canvas` is cut off.
    FrameWriter(rt::Point anchor, const rt::Rect& canvas) : anchor_(anchor), canvas_(canvas) {}

    // Appends `frames` frames to an action, each shown for `ticks` ticks. `draw` is told how much of the action is
    // over, from 0 to 1.
    void add(int action, int frames, int ticks, const std::function<void(rt::Container&, double)>& draw);
    rt::Bytes take(const std::string& name);
    // Writes the package of the effect with that id.
    void writeEffect(const Folder& site, int id);

private:
    rt::Point anchor_;
    rt::Rect canvas_;
    rt::PackageWriter package_;
    rt::ByteWriter places_;
    rt::Ref<rt::Record> actions_ = rt::record();
    int count_ = 0;
};
