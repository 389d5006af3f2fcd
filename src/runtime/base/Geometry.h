#pragma once

#include <algorithm>
#include <cmath>
#include <numbers>

namespace rt {

struct Point {
    double x = 0;
    double y = 0;

    bool operator==(const Point&) const = default;
    Point operator+(Point o) const { return {x + o.x, y + o.y}; }
    Point operator-(Point o) const { return {x - o.x, y - o.y}; }
    Point operator*(double f) const { return {x * f, y * f}; }
    double length() const { return std::hypot(x, y); }
};

struct Rect {
    double x = 0;
    double y = 0;
    double width = 0;
    double height = 0;

    bool operator==(const Rect&) const = default;
    double right() const { return x + width; }
    double bottom() const { return y + height; }
    bool empty() const { return !(width > 0 && height > 0); }
    // The left and top edges belong to the rectangle, the right and bottom ones don't.
    bool contains(Point p) const { return p.x >= x && p.y >= y && p.x < right() && p.y < bottom(); }
    bool intersects(const Rect& o) const { return !intersection(o).empty(); }

    Rect intersection(const Rect& o) const
    {
        const double left = std::max(x, o.x);
        const double top = std::max(y, o.y);
        const Rect common{left, top, std::min(right(), o.right()) - left, std::min(bottom(), o.bottom()) - top};
        return common.empty() ? Rect{} : common;
    }
    // The smallest rectangle around both. An empty one adds nothing.
    Rect united(const Rect& o) const
    {
        if (o.empty()) return *this;
        if (empty()) return o;
        const double left = std::min(x, o.x);
        const double top = std::min(y, o.y);
        return {left, top, std::max(right(), o.right()) - left, std::max(bottom(), o.bottom()) - top};
    }
    Rect moved(double dx, double dy) const { return {x + dx, y + dy, width, height}; }
    Rect grown(double dx, double dy) const { return {x - dx, y - dy, width + 2 * dx, height + 2 * dy}; }
    // The smallest rectangle of whole pixels around this one.
    Rect wholePixels() const
    {
        const double left = std::floor(x);
        const double top = std::floor(y);
        return {left, top, std::ceil(right()) - left, std::ceil(bottom()) - top};
    }
};

// Maps a point so: x' = a·x + c·y + tx, y' = b·x + d·y + ty.
struct Matrix {
    double a = 1;
    double b = 0;
    double c = 0;
    double d = 1;
    double tx = 0;
    double ty = 0;

    bool operator==(const Matrix&) const = default;

    static Matrix moving(double x, double y) { return {1, 0, 0, 1, x, y}; }
    static Matrix scaling(double x, double y) { return {x, 0, 0, y, 0, 0}; }
    // Makes a matrix that scales first, then turns clockwise by `degrees`, then moves.
    static Matrix placing(double x, double y, double scaleX, double scaleY, double degrees)
    {
        if (degrees == 0) return {scaleX, 0, 0, scaleY, x, y};
        const double angle = degrees * std::numbers::pi / 180;
        const double sine = std::sin(angle);
        const double cosine = std::cos(angle);
        return {cosine * scaleX, sine * scaleX, -sine * scaleY, cosine * scaleY, x, y};
    }

    Point apply(Point p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
    // The smallest upright rectangle around the transformed one.
    Rect apply(const Rect& r) const
    {
        if (b == 0 && c == 0) {
            const double x0 = a * r.x + tx;
            const double x1 = a * r.right() + tx;
            const double y0 = d * r.y + ty;
            const double y1 = d * r.bottom() + ty;
            return {std::min(x0, x1), std::min(y0, y1), std::abs(x1 - x0), std::abs(y1 - y0)};
        }
        const Point p[] = {apply(Point{r.x, r.y}), apply(Point{r.right(), r.y}), apply(Point{r.x, r.bottom()}),
                           apply(Point{r.right(), r.bottom()})};
        const auto [left, right] = std::minmax({p[0].x, p[1].x, p[2].x, p[3].x});
        const auto [top, bottom] = std::minmax({p[0].y, p[1].y, p[2].y, p[3].y});
        return {left, top, right - left, bottom - top};
    }
    // The matrix that applies this one first, then `n`.
    Matrix then(const Matrix& n) const
    {
        return {n.a * a + n.c * b, n.b * a + n.d * b,          n.a * c + n.c * d,
                n.b * c + n.d * d, n.a * tx + n.c * ty + n.tx, n.b * tx + n.d * ty + n.ty};
    }
    double determinant() const { return a * d - b * c; }
    bool invertible() const { return std::isfinite(determinant()) && determinant() != 0; }
    // A matrix that can't be inverted gives one of zeros, which maps every point to the origin.
    Matrix inverse() const
    {
        if (!invertible()) return {0, 0, 0, 0, 0, 0};
        const double f = 1 / determinant();
        return {d * f, -b * f, -c * f, a * f, (c * ty - d * tx) * f, (b * tx - a * ty) * f};
    }
};

} // namespace rt
