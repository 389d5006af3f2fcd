#include "runtime/display/render.h"

#include "runtime/display/Container.h"
#include "runtime/display/Painter.h"

#include <cmath>

namespace rt {

namespace {

class CairoPainter final : public Painter {
public:
    CairoPainter(Pixels& picture, const Rect& clip, bool smooth) : smooth_(smooth)
    {
        auto* surface =
            cairo_image_surface_create_for_data(reinterpret_cast<unsigned char*>(picture.row(0)), CAIRO_FORMAT_ARGB32,
                                                picture.width(), picture.height(), picture.stride() * 4);
        context_ = cairo_create(surface);
        cairo_surface_destroy(surface);
        cairo_rectangle(context_, clip.x, clip.y, clip.width, clip.height);
        cairo_clip(context_);
    }
    ~CairoPainter() override { cairo_destroy(context_); }
    CairoPainter(const CairoPainter&) = delete;
    CairoPainter& operator=(const CairoPainter&) = delete;

    void show(DisplayObject& object, const Matrix& matrix, double alpha)
    {
        matrix_ = matrix;
        alpha_ = alpha;
        object.paint(*this);
        if (auto* container = cast<Container>(&object))
            for (const auto& child : container->children())
                if (child->visible() && child->alpha() > 0 && !child->masked())
                    show(*child, child->matrixToParent().then(matrix), alpha * std::min(child->alpha(), 1.0));
    }

    void image(const PixelsRef& pixels, const Matrix& toNode, bool smooth) override
    {
        auto* surface = cairo_image_surface_create_for_data(
            reinterpret_cast<unsigned char*>(const_cast<uint32_t*>(pixels->row(0))), CAIRO_FORMAT_ARGB32,
            pixels->width(), pixels->height(), pixels->stride() * 4);
        cairo_save(context_);
        place(toNode.then(matrix_));
        cairo_set_source_surface(context_, surface, 0, 0);
        cairo_pattern_set_filter(cairo_get_source(context_),
                                 smooth && smooth_ ? CAIRO_FILTER_BILINEAR : CAIRO_FILTER_NEAREST);
        cairo_paint_with_alpha(context_, alpha_);
        cairo_restore(context_);
        cairo_surface_destroy(surface);
    }

    void fill(const Rect& area, uint32_t color, double alpha) override
    {
        cairo_save(context_);
        place(matrix_);
        cairo_set_source_rgba(context_, (color >> 16 & 0xFF) / 255.0, (color >> 8 & 0xFF) / 255.0,
                              (color & 0xFF) / 255.0, alpha * alpha_);
        cairo_rectangle(context_, area.x, area.y, area.width, area.height);
        cairo_fill(context_);
        cairo_restore(context_);
    }

    void draw(const Rect&, const std::function<void(cairo_t*)>& draw) override
    {
        cairo_save(context_);
        place(matrix_);
        if (alpha_ < 1) cairo_push_group(context_);
        draw(context_);
        if (alpha_ < 1) {
            cairo_pop_group_to_source(context_);
            cairo_paint_with_alpha(context_, alpha_);
        }
        cairo_restore(context_);
    }

private:
    Point scale() const override { return {std::hypot(matrix_.a, matrix_.b), std::hypot(matrix_.c, matrix_.d)}; }
    void place(const Matrix& m)
    {
        const cairo_matrix_t matrix{m.a, m.b, m.c, m.d, m.tx, m.ty};
        cairo_set_matrix(context_, &matrix);
    }

    cairo_t* context_;
    Matrix matrix_;
    double alpha_ = 1;
    bool smooth_;
};

} // namespace

void render(DisplayObject& object, Pixels& picture, const Matrix& matrix, const Rect& clip, bool smooth)
{
    CairoPainter(picture, clip, smooth).show(object, matrix, 1);
}

} // namespace rt
