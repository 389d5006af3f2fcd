/*
 * Moves positions along waypoints by whole pixels. PathStepper does the arithmetic, and two
 * drivers feed it: one walks a role on each update() and reports the player's own walk, the other
 * walks a bare position on its own ticker. The stepper's heading is fixed between calls of aim(),
 * so its position has to be set before begin() or aim(). The role's listeners can start or stop a
 * walk from inside update(), which is why it compares walk_ before it goes on.
 */
#include "game/world/scene/objects/walking.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalAPI.h"
#include "game/core/clock/InfoTicker.h"
#include "game/core/common/Geometry.h"
#include "game/core/common/characters.h"
#include "game/core/net/messages/MapMessages.h"
#include "game/world/scene/objects/BaseRoleInfo.h"
#include "runtime/base/numbers.h"

using Reached = PathStepper::Reached;

void PathStepper::begin(WalkPath path)
{
    path_ = std::move(path);
    next_ = 0;
    aim();
}

// Stores the unit vector toward the waypoint. If the position is already there, the direction
// means nothing, but step() then finds nothing left to walk and arrives.
void PathStepper::aim()
{
    heading_ = Geometry::getNextPoint({}, Geometry::getRadian(position, next()), 1);
}

Reached PathStepper::step(double length)
{
    const Point left = next() - position;
    // Rounding puts the position up to a pixel beside its line, so a step shorter than a pixel can pass the waypoint. A
    // position that was never set (not-a-number) arrives at once too.
    const bool passed = !(left.x * heading_.x + left.y * heading_.y > 0);
    // Arrival snaps to the waypoint, so rounding errors don't add up along the path.
    if (passed || left.length() <= length) {
        position = next();
        if (next_ + 1 == path_.size()) return Reached::end;
        ++next_;
        aim();
        return Reached::waypoint;
    }
    // Moving right by 2.5 gives 2 pixels and carries 0.5; the next step makes 3 and carries 0.
    // Because of floor, the carry stays between 0 and 1 to the left too: -2.5 gives -3 and carries
    // 0.5, then -2.
    const Point exact = heading_ * length + carry_;
    const Point whole{std::floor(exact.x), std::floor(exact.y)};
    carry_ = exact - whole;
    position = position + whole;
    return Reached::nothing;
}

double PathStepper::stepsIn(double dt)
{
    constexpr double longestStep = 55;
    // A frame of 50 ms makes 1 step, one of 100 ms makes 2.5.
    return dt > longestStep ? dt / CommonConfig::tick : 1;
}

// --- A role's walk ---

CharacterWalkActionII::CharacterWalkActionII() = default;
CharacterWalkActionII::~CharacterWalkActionII() = default;

void CharacterWalkActionII::setPlayer(BaseRoleInfo* role)
{
    player_ = role;
}

void CharacterWalkActionII::configure(const Value& path)
{
    WalkPath points;
    // A value that is no list leaves the path empty, which ends the walk at once.
    if (const auto given = path.list())
        for (const auto& point : *given) points.push_back(point.point());
    configure(points);
}

void CharacterWalkActionII::configure(const WalkPath& path)
{
    const auto role = player_.lock();
    if (!role) return;
    ++walk_;
    if (path.empty()) return end();
    walking_ = true;
    isSelf_ = role->isSelf();
    stepper_.position = role->scenePos();
    stepper_.begin(path);
    // On the first waypoint there is no direction to take; the role turns when step() reaches that
    // point.
    if (stepper_.position != stepper_.next()) turn(*role);
}

void CharacterWalkActionII::turn(BaseRoleInfo& role) const
{
    role.updateDir(DirectType::checkDir(stepper_.position, stepper_.next()));
}

void CharacterWalkActionII::update(int, double dt)
{
    const auto role = player_.lock();
    if (!role) return api().tickManager->removeTick(this); // dropped without dispose()
    if (!walking_) return;
    role->doWalkAction();
    // A listener of doWalkAction() may have stopped the walk. If it started another, this frame
    // already walks the new path, because walk_ is read below.
    if (!walking_) return;

    const unsigned walk = walk_;
    std::vector<Report> reports;
    bool arrived = false;
    const double steps = PathStepper::stepsIn(dt);
    for (int done = 0; done < steps && !arrived; ++done) {
        // The last round takes the rest: at speed 4 and 2.5 steps the lengths are 4, 4 and 2.
        const double length = role->speed() * std::min(steps - done, 1.0);
        if (!(length > 0)) continue;
        const Reached reached = stepper_.step(length);
        arrived = reached == Reached::end;
        if (reached == Reached::waypoint) turn(*role);
        // turn() let a listener start or stop a walk. The role keeps its position from before this
        // frame, from which a new walk has also started.
        if (walk != walk_) return;
        if (!isSelf_) continue;
        if (arrived)
            reports.push_back({stepper_.position, stepper_.index()});
        else
            countWalked(length, reports);
    }
    role->setScenePos(stepper_.position.x, stepper_.position.y);
    send(*role, reports);
    // Setting the position may have started a new walk, which must not be ended here.
    if (arrived && walk == walk_) end();
}

void CharacterWalkActionII::countWalked(double length, std::vector<Report>& reports)
{
    // The fraction is dropped at each step. At speed 5 the count passes 160 with the 33rd step, at
    // 165.
    sinceReport_ = toInt32(sinceReport_ + length);
    if (sinceReport_ <= SYNCHRONISM_SIZE) return;
    sinceReport_ = 0;
    reports.push_back({stepper_.position, stepper_.index()});
}

void CharacterWalkActionII::send(const BaseRoleInfo& role, const std::vector<Report>& reports) const
{
    if (role.isBattleRole()) return;
    std::pair<int, int> last;
    for (const auto& [at, index] : reports) {
        const std::pair pixel{toInt32(at.x), toInt32(at.y)};
        // Reports in a row on the same pixel are sent once.
        if (std::exchange(last, pixel) != pixel)
            PlayerMoveStepSocketHandler::send(role.getObjId(), pixel.first, pixel.second, index);
    }
}

void CharacterWalkActionII::end()
{
    walking_ = false;
    // Calls a copy, because the callback may replace or clear walkComplete_ while it runs.
    // walking_ is cleared first, so that a walk started by the callback stays on.
    if (const Fn complete = walkComplete_) complete();
}

void CharacterWalkActionII::walkStop()
{
    isFinished = true;
    walking_ = false;
    // Keeps an update() that is still running from calling end().
    ++walk_;
}

void CharacterWalkActionII::dispose()
{
    walkStop();
    player_ = nullptr;
    walkComplete_ = nullptr;
    BaseAction::dispose();
}

// --- A bare position ---

CharacterWalkComulator::CharacterWalkComulator() = default;

CharacterWalkComulator::~CharacterWalkComulator()
{
    stop();
}

void CharacterWalkComulator::init()
{
    constexpr int period = 80;
    walkTicker_ = create<InfoTicker>(period, Callback<int>(this, &CharacterWalkComulator::walk), true);
}

void CharacterWalkComulator::config(WalkPath path, double speed)
{
    if (path.empty()) return;
    stepper_.position = path.front();
    path.erase(path.begin());
    if (path.empty()) {
        // The old heading was taken from another position. Without a path there is no waypoint to
        // aim at.
        if (hasPath_) stepper_.aim();
        return;
    }
    speed_ = speed;
    hasPath_ = true;
    stepper_.begin(std::move(path));
    start();
}

void CharacterWalkComulator::start()
{
    // Without a path, step() would read a waypoint that doesn't exist.
    if (hasPath_) walkTicker_->start();
}

void CharacterWalkComulator::stop()
{
    walkTicker_->stop();
}

void CharacterWalkComulator::walk(int milliseconds)
{
    // A tick of 80 ms makes two steps, so speed 6 moves up to 12 pixels.
    const double steps = PathStepper::stepsIn(milliseconds);
    for (int done = 0; done < steps; ++done) {
        const double length = speed_ * std::min(steps - done, 1.0);
        if (length > 0 && stepper_.step(length) == Reached::end) return stop();
    }
}
