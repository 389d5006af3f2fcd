#pragma once

#include "game/core/clock/InfoTicker.h"
#include "game/core/loader/ILoader.h"

#include <vector>

// One smooth percentage of several downloads: it creeps on its own, runs after the bytes that arrive, and never gets to
// 100.
class ResourceLoadProgress : public Object, public virtual IDispose {
public:
    void init() override;

    // Gets 0 at once, then every new value.
    void progressCall(std::function<void(double)> call);
    void appendResource(Ref<ILoader> loader);
    void start() { ticker_->start(); }
    void stop() { ticker_->stop(); }
    // Gives back every loader.
    void dispose() override;

private:
    struct Part {
        Ref<ILoader> loader;
        double loaded = 0;
        double total = 0; // 0 until it is known
    };

    void progressed(LoaderEvent& event);
    void step(int passed);
    double arrived() const;
    void report(double value);

    std::function<void(double)> call_;
    std::vector<Part> parts_;
    double value_ = 1;
    double crept_ = 0;
    double target_ = 0; // while it is ahead of the value, that runs
    double speed_ = 0;  // percent a millisecond
    Ref<InfoTicker> ticker_;
};
