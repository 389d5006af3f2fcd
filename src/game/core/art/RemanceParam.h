#pragma once

#include "game/core/common/game.h"
#include "runtime/display/Bitmap.h"

// How the frames lie in a sheet: from 1 on, left to right, then top to bottom.
struct MovieWrapperInfo {
    int columns = 1;
    int mcWidth = 0;
    int mcHeight = 0;
    int totalFrames = 0;

    Rect cell(int frame) const;
};

// How a clip is to be drawn into a sheet.
class RemanceParam : public Object, public virtual IDispose {
public:
    // A display object or a Class that makes one; throws for anything else.
    RemanceParam(const Ref<Object>& source, int column, double width, double height, double alpha = 1,
                 double scaleX = 1, double scaleY = 1, std::optional<Rect> scale9Grid = {});

    // Its scale gives the size of the frames too. A mirrored clip is moved back into its frame.
    void setMatrix(Matrix matrix);
    void setScaleX(double scale) { setScaleXY(scale, matrix_.d); }
    void setScaleY(double scale) { setScaleXY(matrix_.a, scale); }
    void setScaleXY(double x, double y);
    const Matrix& matrix() const { return matrix_; }

    int width() const { return info_.mcWidth; }
    int height() const { return info_.mcHeight; }
    const MovieWrapperInfo& getMovieWrapperInfo() const { return info_; }

    // Throws when there can't be one of that size.
    Ref<Bitmap> makeSheet() const;
    // What is larger than its frame spills over.
    void drawFrame(Bitmap& sheet, int frame) const;

    // Lets go of the clip.
    void dispose() override;

    ColorTransform colorTransform;
    // In unscaled coordinates of the clip. What lies around it keeps its size.
    std::optional<Rect> scale9Grid;

private:
    void drawSlices(Bitmap& sheet, Point origin) const;

    Ref<DisplayObject> source_;
    Matrix matrix_;
    double defaultWidth_;
    double defaultHeight_;
    MovieWrapperInfo info_;
};
