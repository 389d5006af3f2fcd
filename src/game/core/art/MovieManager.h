/*
 * Declares the movie manager that draws a clip into a sheet at once or in batches on a timer.
 */
#pragma once

#include "game/core/art/IMovieManager.h"

class MovieManager : public IMovieManager {
public:
    /* The tick is stored with BaseMovieWrapper, not in this object, so two managers would
       overwrite each other's value. */
    void setup(int tick) override { BaseMovieWrapper::defaultTick() = tick; }

    Ref<Bitmap> doRemance(const Ref<RemanceParam>& param) override;
    Ref<Bitmap> doTimeRemance(const Ref<RemanceParam>& param, int tick, int tickFrame) override;
    Ref<BaseMovieWrapper> getMovieWrapperByParam(const Ref<RemanceParam>& param) override;
    std::vector<Ref<BaseMovieWrapper>> createMoviesByParam(int count, const Ref<RemanceParam>& param) override;
    Ref<BDMovieWrapperFactory> getBDMovieWrapperFactory(const Ref<RemanceParam>& param, bool isTimer, int tick,
                                                        int tickFrame) override;
};
