#pragma once

#include "site/paint.h"

// Figures made of balls and rods, which can be drawn from every side.
namespace paint {

// A place on a figure, measured from the ground between its feet.
struct Spot {
    double forward = 0;
    double up = 0;
    double right = 0;
};

struct Pose {
    double stride = 0; // −1 to 1, from one foot in front to the other
    double lift = 0;   // pixels by which all but the feet is raised
    double lean = 0;   // pixels forward for each pixel of height
    double arm = 35;   // degrees by which the arm with the weapon is raised
    bool riding = false;
};

class Puppet {
public:
    // `facing` is the direction in which the figure looks, in degrees clockwise from the right.
    Puppet(double facing, const Pose& pose) : pose(pose), facing_(facing) {}

    const Pose pose;

    void rod(Spot from, double fromRadius, Spot to, double toRadius, uint32_t color, double nearer = 0);
    void ball(Spot at, double radius, uint32_t color, double nearer = 0) { rod(at, radius, at, radius, color, nearer); }
    // Returns how far the spot lies towards the viewer.
    double depth(Spot spot) const;
    void draw(Container& parent, double scale = 1);

private:
    struct Rod {
        Point from;
        double fromRadius;
        Point to;
        double toRadius;
        uint32_t color;
        double depth;
    };

    Point project(Spot spot) const;

    double facing_;
    std::vector<Rod> rods_;
};

// Careers run from 1 to 4.
void hero(Puppet& puppet, int career, bool male);
void weaponOf(Puppet& puppet, int career);
void elder(Puppet& puppet);
void deer(Puppet& puppet);
void boar(Puppet& puppet);

} // namespace paint
