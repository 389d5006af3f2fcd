#pragma once

#include "game/core/art/BaseMovieWrapper.h"
#include "game/core/art/RemanceParam.h"

// Makes any number of movies from one sheet. The movies may outlive the factory.
class BDMovieWrapperFactory : public Object, public virtual IDispose {
public:
    BDMovieWrapperFactory(Ref<Bitmap> sheet, const MovieWrapperInfo& info) : sheet_(std::move(sheet)), info_(info) {}

    // Returns a movie that stands still on frame 1, or nullptr after dispose().
    Ref<BaseMovieWrapper> getMovie() const;
    const Ref<Bitmap>& getBitmapData() const { return sheet_; }
    void dispose() override { sheet_ = nullptr; }

private:
    Ref<Bitmap> sheet_;
    MovieWrapperInfo info_;
};

// Draws all frames of a clip once into a bitmap, the sheet, and plays them from there. Throws Error when the sheet
// would be empty or too large. A new movie shows nothing until a frame is chosen.
class IMovieManager : public Object {
public:
    // Sets the usual milliseconds for each frame. Movies with this value follow the program's frames.
    virtual void setup(int tick = 40) = 0;

    // Each of these draws the clip of `param` and then releases the clip.
    virtual Ref<Bitmap> doRemance(const Ref<RemanceParam>& param) = 0;
    // Returns the sheet at once and fills it over time: `tickFrame` frames every `tick` milliseconds.
    virtual Ref<Bitmap> doTimeRemance(const Ref<RemanceParam>& param, int tick = 50, int tickFrame = 10) = 0;
    virtual Ref<BaseMovieWrapper> getMovieWrapperByParam(const Ref<RemanceParam>& param) = 0;
    virtual std::vector<Ref<BaseMovieWrapper>> createMoviesByParam(int count, const Ref<RemanceParam>& param) = 0;
    virtual Ref<BDMovieWrapperFactory> getBDMovieWrapperFactory(const Ref<RemanceParam>& param, bool isTimer = false,
                                                                int tick = 50, int tickFrame = 10) = 0;

    // The source is a display object (a Clip, or anything else as one frame) or a Class that makes one.
    Ref<RemanceParam> getRemanceParam(const Ref<Object>& source, int column, double width, double height,
                                      double alpha = 1, double scaleX = 1, double scaleY = 1,
                                      std::optional<Rect> scale9Grid = {})
    {
        return create<RemanceParam>(source, column, width, height, alpha, scaleX, scaleY, scale9Grid);
    }
    Ref<BaseMovieWrapper> getMovieWrapper(const Ref<Object>& source, double width, double height, int column = 1,
                                          double alpha = 1)
    {
        return getMovieWrapperByParam(getRemanceParam(source, column, width, height, alpha));
    }
    std::vector<Ref<BaseMovieWrapper>> createMovies(int count, const Ref<Object>& source, double width, double height,
                                                    int column = 1, double alpha = 1)
    {
        return createMoviesByParam(count, getRemanceParam(source, column, width, height, alpha));
    }
};
