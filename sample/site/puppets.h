#pragma once

#include "site/paint.h"

// Figures of balls and rods, which can be seen from every side.
namespace paint {

// From between the feet.
struct Spot {
    double forward = 0;
    double up = 0;
    double right = 0;
};

struct Pose {
    double stride = 0; // −1 to 1
    double lift = 0;   // of all but the feet
    double lean = 0;   // forward, for each pixel of height
    double arm = 35;   // degrees from hanging down, of the arm with the weapon
    bool riding = false;
};

class Puppet {
public:
    // `facing`: degrees clockwise from the right.
    Puppet(double facing, const Pose& pose) : pose(pose), facing_(facing) {}

    const Pose pose;

    void rod(Spot from, double fromRadius, Spot to, double toRadius, uint32_t color, double nearer = 0);
    void ball(Spot at, double radius, uint32_t color, double nearer = 0) { rod(at, radius, at, radius, color, nearer); }
    // How far it lies towards the viewer.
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

// Careers from 1 to 4.
void hero(Puppet& puppet, int career, bool male);
void weaponOf(Puppet& puppet, int career);
void elder(Puppet& puppet);
void deer(Puppet& puppet);
void boar(Puppet& puppet);

} // namespace paint
