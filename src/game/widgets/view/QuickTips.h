#pragma once

#include "game/core/clock/ITick.h"
#include "game/widgets/view/IQuickTips.h"
#include "runtime/display/Container.h"
#include "runtime/text/TextField.h"

#include <array>

// Shows up to three lines in the upper middle of the game, which rise, hold and fade. Game code calls notice() instead.
class QuickTips : public IQuickTips, public ITick {
public:
    void init() override;

    // Puts the text into the first free line. If the lowest line is taken, the texts move up by one line instead, and
    // lose their markup.
    void show(std::string_view html) override;
    void update(int times, double dt) override;

protected:
    virtual Container& layer() const;

private:
    // A line keeps its count of frames when the texts move up.
    struct Line {
        Ref<TextField> field;
        double holdY = 0;
        int frames = 0;

        bool empty() const { return field->text().empty(); }
        void advance(int times);
        void reset();
    };

    void place();

    Ref<Container> view_;
    std::array<Line, 3> lines_;
};
