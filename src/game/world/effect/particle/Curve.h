#pragma once

#include "game/core/common/game.h"

#include <algorithm>
#include <vector>

// Goes from one state to another in a number of milliseconds. step() moves on by a time, at() returns the state at any
// moment.
template <class S> class Curve : public Object {
public:
    using State = S;

    // Also called at every restart. Subclasses work out their constants here.
    void init() override
    {
        pass_ = 0;
        over_ = false;
        now_ = from_;
    }

    double cost() const { return cost_; }
    // Milliseconds stepped so far.
    double pass() const { return pass_; }
    bool over() const { return over_; }
    const State& from() const { return from_; }
    const State& to() const { return to_; }
    // The last state before the end that step() has returned.
    const State& now() const { return now_; }

    // reverse() and back() restart from the other end: reverse() with the same course of speed, back() with the same
    // motion backwards in time.
    void reverse() { restart(false); }
    void back() { restart(true); }
    void restart(bool backwards)
    {
        turn(backwards);
        init();
    }

    // A curve without a duration stays at its start.
    State at(double passTime) { return cost_ > 0 ? compute(passTime) : from_; }
    // Moves on by `dtime` milliseconds. Returns to() from the end on.
    State step(double dtime)
    {
        pass_ += dtime;
        over_ = over_ || pass_ >= cost_;
        return pass_ >= cost_ ? to_ : now_ = at(pass_);
    }

protected:
    Curve(State from, State to, double cost) : from_(from), to_(to), cost_(cost) {}

    virtual State compute(double passTime) = 0;
    virtual void turn(bool /*backwards*/) { std::swap(from_, to_); }

    State from_;
    State to_;
    double cost_;

private:
    State now_;
    double pass_ = 0;
    bool over_ = false;
};

// A curve that stays at its start until its time is over.
template <class Base> class HeldCurve : public Base {
public:
    using State = typename Base::State;

    HeldCurve(State from, State to, double cost) : Base(from, to, cost) {}

protected:
    State compute(double) override { return this->from_; }
};

// A curve that changes evenly, also beyond its end.
template <class Base> class LinearCurve : public Base {
public:
    using State = typename Base::State;

    LinearCurve(State from, State to, double cost) : Base(from, to, cost) {}

protected:
    State compute(double passTime) override
    {
        return this->from_ + (this->to_ - this->from_) * (passTime / this->cost_);
    }
};

// Several curves, one after the other. The moment between two curves belongs to the later one.
template <class Base> class CurveChain : public Base {
public:
    using State = typename Base::State;
    using Members = std::vector<Ref<Base>>;

    explicit CurveChain(Members members) : Base({}, {}, 0), members_(std::move(members))
    {
        if (members_.empty()) return;
        this->from_ = members_.front()->from();
        this->to_ = members_.back()->to();
        for (const auto& member : members_) this->cost_ += member->cost();
    }

protected:
    State compute(double passTime) override
    {
        double before = 0;
        for (const auto& member : members_) {
            if (before + member->cost() > passTime) return member->at(passTime - before);
            before += member->cost();
        }
        return this->to_;
    }
    void turn(bool backwards) override
    {
        Base::turn(backwards);
        std::reverse(members_.begin(), members_.end());
        for (const auto& member : members_) member->restart(backwards);
    }

private:
    Members members_;
};
