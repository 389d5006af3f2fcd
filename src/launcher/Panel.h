#pragma once

#include "launcher/widgets.h"

namespace launcher {

// A framed box with a title, scaled to the stage and centred on it.
class Panel : public Container {
public:
    // The scale fills these shares of the stage, within its limits.
    struct Fit {
        double width;
        double height;
        double across;
        double down;
        double least;
        double most;
        // A shade over the whole stage, which takes every click beside the panel. 0 leaves the rest in use.
        double shade = 0;
    };

    Panel(const Fit& fit, std::string_view title, double titleSize = 26)
        : fit_(fit), title_(title), titleSize_(titleSize)
    {
    }
    void init() override;

    // On top, too. Nothing while it isn't shown.
    void layout();

    // What the panel has to say at its foot; none in some.
    Ref<TextField> status;

protected:
    double buttonSize = 14; // of the letters on buttons added from now on
    Ref<Container> addButton(std::string_view label, const Rect& place, std::function<void()> act);
    // Across the whole width.
    Ref<TextField> addText(std::string_view text, double y, double height, double size, uint32_t color = look::paper,
                           bool bold = false);

    const Fit fit_;

private:
    void cover();
    void uncover();

    std::string title_;
    double titleSize_;
    std::vector<Weak<Container>> covered_;
};

} // namespace launcher
