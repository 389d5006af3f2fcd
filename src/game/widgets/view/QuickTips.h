#pragma once

#include "game/core/clock/ITick.h"
#include "game/widgets/view/IQuickTips.h"
#include "runtime/display/Container.h"
#include "runtime/text/TextField.h"

#include <array>

// Three lines in the upper middle of the game that rise, hold and fade. Callers come through notice().
class QuickTips : public IQuickTips, public ITick {
public:
    void init() override;

    // Into the first free line. While the lowest is taken the texts move up instead, and lose their markup.
    void show(std::string_view html) override;
    void update(int times, double dt) override;

protected:
    virtual Container& layer() const;

private:
    // Its clock stays with the line when the texts move.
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
