#pragma once

#include "site/site.h"

// Makes the frame package of a figure or an effect.
class FrameWriter {
public:
    // Drawings stand on their origin, which comes to lie at `anchor`; nothing outside `canvas` is kept.
    FrameWriter(rt::Point anchor, const rt::Rect& canvas) : anchor_(anchor), canvas_(canvas) {}

    // Appends `frames` frames to an action, each for that many ticks. `draw` gets the part of the action that is over.
    void add(int action, int frames, int ticks, const std::function<void(rt::Container&, double)>& draw);
    rt::Bytes take(const std::string& name);
    // As the package of that row in the table of effects.
    void writeEffect(const Folder& site, int id);

private:
    rt::Point anchor_;
    rt::Rect canvas_;
    rt::PackageWriter package_;
    rt::ByteWriter places_;
    rt::Ref<rt::Record> actions_ = rt::record();
    int count_ = 0;
};
