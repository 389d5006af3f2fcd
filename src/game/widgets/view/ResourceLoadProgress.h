#pragma once

#include "game/core/clock/InfoTicker.h"
#include "game/core/loader/ILoader.h"

#include <vector>

// One smooth percentage for several downloads. It follows the bytes that arrive, creeps on while none do, and never
// reaches 100.
class ResourceLoadProgress : public Object, public virtual IDispose {
public:
    void init() override;

    // `call` gets 0 at once, then every new value.
    void progressCall(std::function<void(double)> call);
    void appendResource(Ref<ILoader> loader);
    void start() { ticker_->start(); }
    void stop() { ticker_->stop(); }
    // Also disposes the loaders.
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
    double target_ = 0; // while this is above value_, value_ grows by speed_
    double speed_ = 0;  // percent a millisecond
    Ref<InfoTicker> ticker_;
};
