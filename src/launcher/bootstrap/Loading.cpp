/*
 * Provides the captions and the two views for the time in which a game loads. Loading wraps a
 * finished view and finds its parts by name, while Preloading draws its own ring and, on each
 * frame, turns it by the time since it entered the stage. LoadingProgress::own() swaps captions of
 * the core for the launcher's.
 */
#include "launcher/bootstrap/Loading.h"

#include "game/core/app/LoadingProgress.h"
#include "runtime/base/clock.h"
#include "runtime/event/types.h"

#include <algorithm>
#include <numbers>

namespace launcher {

std::string_view LoadingProgress::own(std::string_view caption)
{
    namespace core = ::LoadingProgress;
    constexpr std::pair<std::string_view, std::string_view> captions[] = {
        {core::MAIN_APP2, MAIN_APP2}, {core::MAIN_APP3, MAIN_APP3},           {core::MAIN_APP4, MAIN_APP4},
        {core::MAIN_APP5, MAIN_APP5}, {core::PARSE_TEMPLATE, PARSE_TEMPLATE}, {core::LOGIN_REQUEST, LOGIN_REQUEST},
    };
    // The texts must match exactly, so a caption has to be passed before a percentage is appended
    // to it.
    for (const auto& [theirs, ours] : captions)
        if (caption == theirs) return ours;
    return caption;
}

void Loading::init()
{
    add(content);
    tip2 = cast<TextField>(content->childByName("tip2"));
    tip3 = cast<TextField>(content->childByName("tip3"));
    progressBar = cast<Clip>(content->childByName("progressBar"));
    bg = cast<Clip>(content->childByName("bg"));
}

namespace {

constexpr double side = 96;

// Twelve lights in a ring, the first one brightest.
void drawRing(Graphics& g)
{
    constexpr int lights = 12;
    for (int i = 0; i < lights; ++i) {
        // The lights run anticlockwise from the top: light 3 has the angle π/2, lies at (-42, 0)
        // and has the opacity 1 - 0.85 * 3 / 12 = 0.79. When the ring turns clockwise, the dimmer
        // lights trail behind the brightest.
        const double angle = 2 * std::numbers::pi * i / lights;
        const double radius = side / 2 - 6;
        g.fill(0xFFC861, 1 - 0.85 * i / lights);
        g.circle(-radius * std::sin(angle), -radius * std::cos(angle), 5);
        g.endFill();
    }
}

} // namespace

void Preloading::init()
{
    ring_ = create<Shape>();
    drawRing(ring_->graphics());
    // The ring is drawn around its own origin, so with that point in the middle it turns on the
    // spot.
    ring_->move(side / 2, side / 2);
    add(ring_);

    percent_ = create<TextField>();
    percent_->setSelectable(false);
    percent_->setAutoSize(TextField::AutoSize::left);
    percent_->setTextColor(0xFFFFFF);
    add(percent_);

    on(ev::enterStage, this, &Preloading::begin);
}

void Preloading::begin()
{
    begun_ = clock::millis();
    // Fills in the text and the angle at once instead of leaving them blank until the first frame
    // event.
    turn();
    on(ev::frame, this, &Preloading::turn);
}

void Preloading::turn()
{
    constexpr int64_t all = 8000;
    const int64_t passed = clock::millis() - begun_;
    // 0.36 degrees per millisecond make one turn a second. The percentage below is capped: 2000 ms
    // give 25, and 9000 ms still give 100.
    ring_->setRotation(static_cast<double>(passed) * 0.36);
    percent_->setText(std::to_string(std::min(passed, all) * 100 / all) + "%");
    // The text gets wider with each further digit, so it is centred anew after every change.
    percent_->move((side - percent_->width()) / 2, (side - percent_->height()) / 2);
}

void Preloading::dispose()
{
    off(ev::frame, this, &Preloading::turn);
    removeFromParent();
}

} // namespace launcher
