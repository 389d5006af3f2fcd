/*
 * Renders players, a mount, a monster and an NPC from puppet models and writes a package of frames
 * for each place where they appear. A Motion turns the elapsed part of a pass into a Pose, a Model
 * dresses the Puppet in that pose, and Figure hands the result to its FrameWriter. Frames are
 * drawn while they are added, so scale and riding must be settled before, and take() comes last.
 * writeFigures() goes through careers and sexes, and writePiece() through the kinds of figure.
 */
#include "atlas.h"
#include "game/world/figure/CharacterActionInfo.h"
#include "site/frames.h"
#include "site/puppets.h"

#include <numbers>

using namespace paint;
using namespace CharacterType;

namespace {

using Model = std::function<void(Puppet&)>;
using Motion = Pose (*)(double part);

// Where the feet stand in the picture frame, for each kind of figure.
constexpr Point onFoot{250, 257};
constexpr Point onSheet{250, 325};
constexpr Point onMount{415, 407};
// Room around the feet at scale 1: 110 to the left, 130 to the right, 170 above and 30 below.
constexpr Rect canvas{-110, -170, 240, 200};

double wave(double part)
{
    // Starts at 0 and comes back to it after a full pass, so a repeated motion has no jump.
    return std::sin(2 * std::numbers::pi * part);
}

Pose standing(double part)
{
    return {.lift = wave(part), .arm = 35 + 2 * wave(part)};
}

Pose walking(double part)
{
    // The body bobs twice in a pass, once for each step of the stride.
    return {.stride = wave(part), .lift = 1.5 * std::cos(4 * std::numbers::pi * part), .lean = 0.05};
}

// The figure draws back for half of the time, then strikes.
Pose striking(double part)
{
    // The backswing would be complete at part 0.4 and then hold. With the eight frames of
    // inBattle(), frame 3 reaches 0.375 * 2.5 = 0.94, and frame 4 already strikes.
    const double back = std::min(part * 2.5, 1.0);
    if (part < 0.5) return {.stride = -0.5 * back, .lean = -0.14 * back, .arm = 35 + 115 * back};
    return {.stride = 1, .lift = -4, .lean = 0.5 - 0.4 * part, .arm = 20 - 30 * part};
}

class Figure {
public:
    // The canvas grows with the figure, or the enlarged one would be cut off. At scale 1.25 it is
    // 300 by 250.
    Figure(Model model, Point anchor, double scale = 1)
        : model_(std::move(model)), scale_(scale), frames_(anchor, Matrix::scaling(scale, scale).apply(canvas))
    {
    }

    // Set this before adding frames; those already drawn don't change.
    bool riding = false;

    void add(int action, double facing, int frames, int ticks, Motion motion)
    {
        frames_.add(action, frames, ticks, [&](Container& c, double part) {
            constexpr double saddle = 26;
            Pose pose = motion(part);
            // A rider keeps only lift and lean from the motion, and is raised by the height of the
            // saddle. Stride and arm fall back to their defaults.
            if (riding) pose = {.lift = pose.lift + saddle, .lean = pose.lean, .riding = true};
            Puppet puppet(facing, pose);
            model_(puppet);
            puppet.draw(c, scale_);
        });
    }
    // Adds the directions from up to down. The game mirrors them for the left.
    Figure& onMap()
    {
        add(READY_TYPE, 45, 1, 1, standing); // every figure shows its first frame for a moment
        for (const double facing : {-90, -45, 0, 45, 90}) {
            add(STAND_TYPE, facing, 4, 7, standing);
            add(WALK_TYPE, facing, 8, 2, walking);
        }
        // Returning the figure lets take() follow in the same expression, even on a temporary.
        return *this;
    }
    Figure& inBattle()
    {
        constexpr double facing = 22;
        add(STAND_TYPE, facing, 4, 5, standing);
        add(WALK_TYPE, facing, 6, 2, walking);
        add(HIT_TYPE, facing, 8, 2, striking);
        add(BEHIT_TYPE, facing, 1, 1, [](double) { return Pose{.stride = 0.6, .lean = -0.25, .arm = 70}; });
        // The last of the four frames is drawn at part 0.75, so the figure ends at a lean of 0.75
        // and a lift of -12.
        add(HITDOWN_TYPE, facing, 4, 2, [](double part) { return Pose{.lift = -16 * part, .lean = part, .arm = 0}; });
        add(VICTOR_TYPE, facing, 6, 3, [](double part) { return Pose{.lift = 3 * part, .arm = 35 + 45 * part}; });
        return *this;
    }
    Figure& onShow()
    {
        add(STAND_TYPE, 108, 6, 5, standing);
        return *this;
    }
    Bytes take(const std::string& name) { return frames_.take(name); }

private:
    Model model_;
    double scale_;
    FrameWriter frames_;
};

constexpr double battleScale = 1.25;

// Writes one piece of a player's look, for each kind of figure that shows it.
void writePiece(const Folder& site, int id, int career, int sex, const Model& model)
{
    const std::string folder = "artResources/model/character/" + std::to_string(id) + "/" + std::to_string(career);
    const auto file = [&](const char* kind) { return folder + "/" + kind + "_" + std::to_string(sex) + ".swf"; };
    const std::string ofSex = "_" + std::to_string(id) + "_0" + std::to_string(sex);
    // Career 4 has its own folder, but its name inside the package ends in "_01", like that of
    // career 1.
    const std::string ofCareer = ofSex + "_0" + std::to_string(career == 4 ? 1 : career);

    site.write(file("scenePlayer"), Figure(model, onFoot).onMap().take("SceneItemSourceData" + ofCareer));
    site.write(file("battleScenePlayer"),
               Figure(model, onFoot, battleScale).inBattle().take("BattleSceneItemSourceData" + ofCareer));
    site.write(file("showPlayer"), Figure(model, onSheet, 2).onShow().take("ShowPlayerData" + ofCareer));
    // Weapons get no mounted version, so the package for riders is written for clothes alone.
    if (id == atlas::weapon) return;
    Figure rider(model, onMount);
    rider.riding = true;
    site.write(file("sceneMount"), rider.onMap().take("MountItemSourceData" + ofSex));
}

void writeOthers(const Folder& site)
{
    // The mount uses the same anchor, directions and timing as the riders in writePiece(), so
    // frames with equal numbers fit together. A change to one side must be made to both.
    const std::string mount = std::to_string(atlas::deer);
    site.write("artResources/model/character/" + mount + "/sceneMount.swf",
               Figure(deer, onMount).onMap().take("MountItemSourceData_" + mount + "_"));

    const std::string monster = std::to_string(atlas::boar);
    site.write("artResources/model/npc/" + monster + "/scenePlayer.swf",
               Figure(boar, onFoot).onMap().take("MonsterSourceData_" + monster));
    site.write("artResources/model/npc/" + monster + "/battleScenePlayer.swf",
               Figure(boar, onFoot, battleScale).inBattle().take("BattleMonsterSourceData_" + monster));

    // An NPC has six frames seen from the side and six from the front.
    const std::string npc = std::to_string(atlas::elder);
    Figure figure(elder, onFoot);
    // Both directions go under the same action, so its list holds frames 0 to 5 and then 6 to 11,
    // each three times: 36 entries.
    for (const double facing : {65, 90}) figure.add(COMMON_TYPE, facing, 6, 3, standing);
    site.write("artResources/model/npc/" + npc + "/scenePlayer.swf", figure.take("NpcSourceData_" + npc));
}

} // namespace

void writeFigures(const Folder& site)
{
    constexpr int undecided = 4; // number of the career that carries no weapon
    for (int career = 1; career <= undecided; ++career)
        for (const int sex : {1, 2}) {
            // The model captures by value, since Figure keeps a copy of it. Clothes are written
            // for all four careers, weapons for the first three.
            writePiece(site, atlas::cloth, career, sex, [=](Puppet& p) { hero(p, career, sex == 1); });
            if (career != undecided)
                writePiece(site, atlas::weapon, career, sex, [=](Puppet& p) { weaponOf(p, career); });
        }
    writeOthers(site);
}

void addShadow(PackageWriter& package)
{
    package.picture("qorv.scene.ShadowAsset", *picture(64, 24, [](Container& c) {
                        auto& g = shape(c);
                        // The black fades from half opaque in the middle to nothing at the rim, so
                        // the shadow has no hard edge.
                        g.fillRadial({0, 0, 0}, {0.5, 0.35, 0}, {0, 150, 255}, {0, 0, 64, 24});
                        g.ellipse(0, 0, 64, 24);
                    }));
}
