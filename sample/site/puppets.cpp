/*
 * Builds people and beasts from coloured rods with round ends, and paints them from far to near.
 * The figure functions only collect rods, given in places measured forward, up and right. Each rod
 * is projected as it is added, using the puppet's facing and pose, and draw() later sorts and
 * paints them all, so a figure must be complete before it is drawn. Body and weapon find the hand
 * through the same function, which keeps them together in every pose.
 */
#include "site/puppets.h"

#include <numbers>

namespace paint {

namespace {

constexpr double degree = std::numbers::pi / 180;
constexpr double tilt = 0.35; // the viewer looks down a little

// Fills two circles and the area between them.
void fillRod(Graphics& g, uint32_t color, Point from, double fromRadius, Point to, double toRadius)
{
    // Each part begins a fill of its own, so that overlapping outlines are not combined into one
    // area.
    for (const auto& [at, radius] : {std::pair{from, fromRadius}, std::pair{to, toRadius}}) {
        g.fill(color);
        g.circle(at.x, at.y, radius);
    }
    // A ball has both ends in one place. Skipping the middle part also avoids dividing by zero.
    if (const double length = (to - from).length(); length > 0) {
        // This is the rod's direction turned by a quarter, with length 1: from (0, 0) to (10, 0)
        // it is (0, 1).
        const Point side = Point{from.y - to.y, to.x - from.x} * (1 / length);
        g.fill(color);
        g.moveTo(from.x + side.x * fromRadius, from.y + side.y * fromRadius);
        for (const Point corner : {to + side * toRadius, to - side * toRadius, from - side * fromRadius})
            g.lineTo(corner.x, corner.y);
    }
    g.endFill();
}

} // namespace

double Puppet::depth(Spot spot) const
{
    // Facing 0 looks to the right of the picture, so the figure's right side is nearest; at 90 its
    // front is.
    return spot.forward * std::sin(facing_ * degree) + spot.right * std::cos(facing_ * degree);
}

Point Puppet::project(Spot spot) const
{
    constexpr double ankle = 12;
    spot.forward += spot.up * pose.lean;
    // Feet and hooves stay below 12 even when a step raises them, so a lift leaves them on the
    // ground. A rider is raised whole, feet included. The lean comes first, so it depends on the
    // height before the lift.
    if (spot.up > ankle || pose.riding) spot.up += pose.lift;
    // The picture's y grows downwards, so height is subtracted and nearness moves a spot down. At
    // facing 0, a spot 20 up and 10 to the right lands at y = 3.5 - 20 = -16.5.
    return {spot.forward * std::cos(facing_ * degree) - spot.right * std::sin(facing_ * degree),
            depth(spot) * tilt - spot.up};
}

void Puppet::rod(Spot from, double fromRadius, Spot to, double toRadius, uint32_t color, double nearer)
{
    // Height counts towards nearness because the viewer looks from above. `nearer` changes only
    // the order of painting, not the place, and lean and lift do not enter here.
    const double middle = (depth(from) + depth(to) + (from.up + to.up) * tilt) / 2;
    rods_.push_back({project(from), fromRadius, project(to), toRadius, color, middle + nearer});
}

void Puppet::draw(Container& parent, double scale)
{
    // The farthest rods come first, and rods of equal depth keep the order in which they were
    // added.
    std::ranges::stable_sort(rods_, {}, &Rod::depth);
    // All rods share one shape, so the glow surrounds the figure as a whole and not each rod.
    auto& g = shape(parent, {glow(night, 0.9, 2, 2, 3)});
    for (const auto& rod : rods_) {
        // Each rod is drawn dark, then slimmer and a little higher in its own colour, as if lit from above.
        const auto fill = [&](uint32_t color, double size) {
            // The slimmer copy moves up by what its radius loses, so both tops meet and the dark
            // rim shows below. A radius of 10 becomes 8.6 and moves up 1.4.
            const auto centre = [&](Point at, double radius) { return (at - Point{0, radius * (1 - size)}) * scale; };
            fillRod(g, color, centre(rod.from, rod.fromRadius), rod.fromRadius * size * scale,
                    centre(rod.to, rod.toRadius), rod.toRadius * size * scale);
        };
        fill(darker(rod.color, 0.22), 1);
        fill(rod.color, 0.86);
    }
}

// --- People ---

namespace {

constexpr uint32_t ivory = 0xF4EEDC;
constexpr Spot shoulder{0, 62, 11};

// Returns the spot at that distance from `from`, at that angle from hanging straight down.
Spot swung(Spot from, double degrees, double length)
{
    // An angle of 90 points straight ahead and 180 straight up; the distance to the side does not
    // change.
    return {from.forward + length * std::sin(degrees * degree), from.up - length * std::cos(degrees * degree),
            from.right};
}

Spot handOf(const Pose& pose, double side)
{
    // Side 1 is the weapon hand. The arms swing against each other and against the legs: at stride
    // 1 and arm 35 the angles are 17 and 43.
    const double angle = side > 0 ? pose.arm - pose.stride * 18 : 8 + pose.stride * 35;
    return swung({0, shoulder.up, side * 16}, pose.riding ? 55 : angle, 19);
}

void body(Puppet& p, uint32_t robe, bool longRobe)
{
    const Pose& pose = p.pose;
    for (const double side : {-1.0, 1.0}) {
        const double step = pose.stride * side;
        // The foot behind is the one that is raised: a step of -1 puts it 13 back and 9 up.
        const Spot foot =
            pose.riding ? Spot{8, 12, side * 17} : Spot{step * 13, 4 + std::max(-step, 0.0) * 5, side * 6};
        // The far leg of a rider is left out, since the mount hides it.
        if (!pose.riding || p.depth(foot) > -9) {
            // The negative value sorts the leg behind the robe, and the shoe's smaller one lets
            // the shoe cover the leg.
            p.rod({0, 34, side * (pose.riding ? 11 : 5)}, 5.5, foot, 4, darker(robe, 0.55), -12);
            p.rod(foot, 4.2, {foot.forward + 5, foot.up - 1, foot.right}, 3.4, wood, -6);
        }
        const Spot hand = handOf(pose, side);
        p.rod({0, shoulder.up, side * shoulder.right}, 4.5, hand, 5.5, lighter(robe, 0.12));
        p.ball({hand.forward + 2, hand.up - 2, hand.right}, 3.6, skinColor, 4);
    }
    const bool sweeps = longRobe && !pose.riding;
    p.rod({0, 44, 0}, 9, {-std::abs(pose.stride) * 2, sweeps ? 25.0 : 36.0, 0}, sweeps ? 14 : 12.5, darker(robe, 0.1));
    p.rod({0, 45, -4}, 6, {0, 45, 4}, 6, gold);
    p.rod({0, 60, 0}, 10.5, {0, 54, 0}, 9.5, robe);
    // Two bands meet in a V on the chest. They lie forward of the robe, so sorting hides them when
    // the figure faces away.
    for (const double side : {-1.0, 1.0}) p.rod({6, 68, side * 6}, 1.5, {9, 54, 0}, 1.5, paper, -2);
}

void head(Puppet& p, uint32_t hair)
{
    // The hair sits farther back than the face. Seen from the front the face covers it, with
    // depths of 34.2 against 27.1; from behind the hair wins, with 33.1 against 29.2.
    p.ball({-3, 86, 0}, 16.5, hair);
    p.ball({2.5, 82, 0}, 13.5, skinColor, 3);
    p.rod({5, 95, -6}, 6.5, {5, 95, 6}, 6.5, hair, 2);
    for (const double side : {-1.0, 1.0}) {
        p.rod({11.5, 86, side * 5.5}, 1.5, {11.5, 84, side * 5.5}, 1.5, night, 0.5);
        p.ball({9, 79.5, side * 8}, 2, 0xF0A088, 1);
    }
}

} // namespace

void hero(Puppet& p, int career, bool male)
{
    const uint32_t robe = lighter(careerColor(career), 0.08);
    body(p, robe, !male);
    head(p, hairColor);
    if (male) {
        p.ball({-3, 106, 0}, 6, hairColor);
        p.rod({-3, 102, -3}, 2.5, {-3, 102, 3}, 2.5, robe, 6);
        return;
    }
    // The hair down the back swings farther out the longer the stride is.
    p.rod({-13, 82, 0}, 7, {-15 - std::abs(p.pose.stride) * 5, 58, 0}, 3, hairColor);
    for (const double side : {-1.0, 1.0}) {
        p.ball({-3, 99, side * 13}, 6.5, hairColor);
        p.ball({1, 97, side * 14}, 2.8, robe, 4);
    }
}

// Draws a sword, a spear, or a staff with a lantern.
void weaponOf(Puppet& p, int career)
{
    const Spot hand = handOf(p.pose, 1);
    // A pole is carried upright and lowered for the blow.
    const double pole = p.pose.arm < 20 ? 98 : 155 + p.pose.arm * 0.35;
    // The sword follows the arm: 35 gives 120, which is 30 above level. A pole at 35 stands at
    // about 167, almost upright, and below 20 it drops to 98, nearly level.
    const double angle = career == 1 ? p.pose.arm + 85 : pole;
    const auto along = [&](double length) {
        return swung({hand.forward + 2, hand.up - 2, hand.right + length * (career == 1 ? 0 : 0.15)}, angle, length);
    };
    if (career == 1) {
        p.rod(along(-6), 1.8, along(6), 1.8, wood);
        p.rod(along(7), 3.2, along(48), 1.2, 0xDDE6EE);
        // The guard crosses the blade at a right angle, 5 to each side of the grip's end.
        return p.rod(swung(along(6), angle + 90, 5), 2, swung(along(6), angle - 90, 5), 2, gold, 30);
    }
    p.rod(along(-40), 1.7, along(62), 1.7, lightWood);
    if (career == 2) p.rod(along(64), 3.8, along(82), 0.6, 0xDDE6EE);
    p.ball(along(career == 2 ? 61 : 68), career == 2 ? 3.5 : 7.5, career == 2 ? red : 0xFFC765, 30);
}

void elder(Puppet& p)
{
    body(p, 0x7A5C8E, true);
    head(p, ivory);
    p.ball({-3, 106, 0}, 5.5, ivory);
    p.rod({12, 75, 0}, 5.5, {14, 58, 0}, 1.5, ivory, 8);
    // Career 3 gives the staff with the lantern.
    weaponOf(p, 3);
}

// --- Beasts ---

namespace {

void fourLegs(Puppet& p, double height, double radius, uint32_t color)
{
    for (const double end : {-1.0, 1.0})
        for (const double side : {-1.0, 1.0}) {
            // The product of both signs makes diagonal legs move together, the front right one
            // with the back left one.
            const double step = p.pose.stride * end * side;
            const Spot hoof{end * 20 + step * height * 0.35, 3 + std::max(step, 0.0) * 5, side * 9};
            // The large negative value keeps the legs behind the trunk.
            p.rod({end * 19, height, side * 9}, radius, hoof, 3, darker(color, 0.15), -24);
            p.ball(hoof, 3.6, wood, -14);
        }
}

} // namespace

void deer(Puppet& p)
{
    fourLegs(p, 36, 6.5, ivory);
    p.rod({-20, 42, 0}, 16, {18, 42, 0}, 16, ivory);
    p.rod({-2, 50, -11}, 9, {-2, 50, 11}, 9, red, 2);
    p.rod({-34, 50, 0}, 4, {-44, 54 + p.pose.stride * 3, 0}, 5.5, gold);
    p.rod({26, 46, 0}, 10, {42, 62, 0}, 7, ivory);
    p.rod({44, 65, 0}, 9, {59, 59, 0}, 4.5, ivory);
    p.ball({62, 60, 0}, 2.4, night, 3);
    for (const double side : {-1.0, 1.0}) {
        p.ball({49, 67, side * 6}, 1.7, night, 2);
        p.rod({42, 72, side * 4}, 2, {35, 92, side * 14}, 1.2, gold);
        p.rod({39, 81, side * 8}, 1.6, {48, 90, side * 12}, 1, gold);
    }
}

void boar(Puppet& p)
{
    constexpr uint32_t fur = 0x6A5068;
    fourLegs(p, 22, 8, fur);
    p.rod({-18, 31, 0}, 19, {10, 35, 0}, 23, fur);
    for (int tuft = 0; tuft < 5; ++tuft) {
        // The tufts run along the back from 16 to -20, each one leaning backwards and a little
        // lower than the one before.
        const double at = 16.0 - tuft * 9;
        p.rod({at, 54.0 - tuft, 0}, 5, {at - 7, 69 - tuft * 2.5, 0}, 0.8, 0xC8642A);
    }
    p.rod({-36, 36, 0}, 2.5, {-45, 44, 0}, 1.5, fur);
    p.rod({28, 32, 0}, 17, {45, 25, 0}, 9, lighter(fur, 0.1), 4);
    p.ball({51, 25, 0}, 6.5, 0xD89088, 4);
    for (const double side : {-1.0, 1.0}) {
        p.ball({37, 38, side * 10}, 2.6, 0xFFD24A, 2);
        p.rod({44, 22, side * 10}, 3, {54, 36, side * 14}, 0.8, ivory, 3);
        p.rod({25, 45, side * 12}, 5, {22, 57, side * 17}, 1, darker(fur, 0.2));
    }
}

} // namespace paint
