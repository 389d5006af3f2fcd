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
    // `source` is a display object, or a Class that makes one. Throws Error for anything else.
    RemanceParam(const Ref<Object>& source, int column, double width, double height, double alpha = 1,
                 double scaleX = 1, double scaleY = 1, std::optional<Rect> scale9Grid = {});

    // The matrix's scale also sets the size of the frames. A mirrored clip is moved back into its frame.
    void setMatrix(Matrix matrix);
    void setScaleX(double scale) { setScaleXY(scale, matrix_.d); }
    void setScaleY(double scale) { setScaleXY(matrix_.a, scale); }
    void setScaleXY(double x, double y);
    const Matrix& matrix() const { return matrix_; }

    int width() const { return info_.mcWidth; }
    int height() const { return info_.mcHeight; }
    const MovieWrapperInfo& getMovieWrapperInfo() const { return info_; }

    // Makes an empty sheet for all frames. Throws Error when no bitmap can have that size.
    Ref<Bitmap> makeSheet() const;
    // Draws one frame of the clip into the sheet. A clip that is larger than its frame covers the neighbouring frames
    // too.
    void drawFrame(Bitmap& sheet, int frame) const;

    void dispose() override;

    ColorTransform colorTransform;
    // The part of the clip that is stretched, in the clip's unscaled coordinates. The edges around it keep their size.
    std::optional<Rect> scale9Grid;

private:
    void drawSlices(Bitmap& sheet, Point origin) const;

    Ref<DisplayObject> source_;
    Matrix matrix_;
    double defaultWidth_;
    double defaultHeight_;
    MovieWrapperInfo info_;
};
