#pragma once

#include "game/world/figure/BaseAction.h"
#include "game/world/scene/objects/BaseSceneObjInfo.h"

class BaseRoleInfo;
class InfoTicker;

// A position on its way along waypoints. It moves by whole pixels, and carries the fractions on from step to step and
// from path to path.
class PathStepper {
public:
    enum class Reached { nothing, waypoint, end };

    Point position;

    // Starts from `position` toward the first waypoint. The path must have at least one.
    void begin(WalkPath path);
    // Heads for the same waypoint again. Call this after setting `position`.
    void aim();
    // Moves by `length` pixels, but not beyond the next waypoint: what is left of the length is lost.
    Reached step(double length);
    // The waypoint that it walks to, and its place in the path.
    Point next() const { return path_[next_]; }
    int index() const { return static_cast<int>(next_); }

    // Returns how many steps a frame of `dt` milliseconds makes: one up to 55 ms, above that one for each 40 ms.
    static double stepsIn(double dt);

private:
    WalkPath path_;
    size_t next_ = 0;
    Point heading_;
    Point carry_;
};

// Walks one role along all its paths, without checking whether the way is free. The player's own walk is reported to
// the server every 160 pixels and at its end.
class CharacterWalkActionII : public BaseAction {
public:
    static constexpr int SYNCHRONISM_SIZE = 160;

    CharacterWalkActionII();
    ~CharacterWalkActionII() override;

    virtual void setPlayer(BaseRoleInfo* role);
    void setWalkComplete(Fn complete) { walkComplete_ = std::move(complete); }
    // Starts a walk from where the role stands, also in the middle of another walk. With an empty path the walk ends
    // inside the call.
    virtual void configure(const WalkPath& path);
    // Takes the path as a list of points.
    void configure(const Value& path) override;
    void update(int times, double dt) override;
    // Stops the walk where the role stands, and tells nobody.
    virtual void walkStop();
    void dispose() override;

private:
    struct Report {
        Point at;
        int index;
    };

    void countWalked(double length, std::vector<Report>& reports);
    void send(const BaseRoleInfo& role, const std::vector<Report>& reports) const;
    void turn(BaseRoleInfo& role) const;
    void end();

    Weak<BaseRoleInfo> player_;
    Fn walkComplete_;
    PathStepper stepper_;
    bool isSelf_ = false;
    bool walking_ = false;
    // Counts starts and stops: the role's listeners may do either in the middle of a frame.
    unsigned walk_ = 0;
    int sinceReport_ = 0; // pixels; runs on over paths and stops
};

// Walks a position that belongs to no role, as PathStepper does, every 80 ms.
class CharacterWalkComulator : public Object {
public:
    CharacterWalkComulator();
    ~CharacterWalkComulator() override;
    void init() override;

    // Starts at the first point and walks along the others. A path of one point only sets the position.
    void config(WalkPath path, double speed = 6);
    Point currentPos() const { return stepper_.position; }
    void start();
    void stop();

private:
    void walk(int milliseconds);

    Ref<InfoTicker> walkTicker_;
    PathStepper stepper_;
    double speed_ = 6;
    bool hasPath_ = false;
};
