/*
 * Turns drawing functions into cropped pictures, with a table of their places and a list of frames
 * for each action. add() draws at once and may be called repeatedly, as frame numbers run on
 * across actions. take() packs the tables with the pictures, so it must follow the last add().
 */
#include "site/frames.h"

#include "runtime/display/Bitmap.h"

using namespace rt;

void FrameWriter::add(int action, int frames, int ticks, const std::function<void(Container&, double)>& draw)
{
    const std::string key = std::to_string(action);
    if (actions_->get(key).isMissing()) actions_->set(key, list());
    auto& steps = actions_->get(key).list()->items;

    for (int frame = 0; frame < frames; ++frame, ++count_) {
        // A frame is repeated once per tick: three new frames of two ticks append 0, 0, 1, 1, 2,
        // 2.
        steps.insert(steps.end(), static_cast<size_t>(ticks), count_);
        const auto drawing = create<Container>();
        draw(*drawing, 1.0 * frame / frames);
        const auto whole = Bitmap::make(canvas_.width, canvas_.height);
        whole->draw(*drawing, {.matrix = Matrix::moving(-canvas_.x, -canvas_.y), .smooth = true});

        const Rect seen = whole->visibleBounds();
        const Rect place = seen.moved(anchor_.x + canvas_.x, anchor_.y + canvas_.y);
        for (const double number : {place.x, place.y, place.width, place.height}) places_.i16(std::lround(number));
        // An empty frame gets no picture, but keeps its number and its four entries in the table,
        // so later frames stay in step.
        if (!seen.empty()) package_.picture("frame" + std::to_string(count_), *whole->part(seen)->shown());
    }
}

Bytes FrameWriter::take(const std::string& name)
{
    ByteWriter table;
    table.text("frame");
    table.i16(count_);
    table.raw(places_.view());
    package_.data(name, record({{"data", table.take()}, {"actionFrame", actions_}}));
    return package_.take();
}

void FrameWriter::writeEffect(const Folder& site, int id)
{
    const std::string number = std::to_string(id);
    site.write("artResources/fx/other/" + number + ".swf", take("EffectSourceData_" + number));
}
