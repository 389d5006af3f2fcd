#pragma once

#include "runtime/gpu/Texture.h"

#include <vector>

// What the GPU stage shows. Nodes take no pointer and are drawn anew in every frame, so their places are plain numbers.
namespace rt::gpu {

class Container;
class Drawing;

class Node : public Dispatcher {
public:
    // The node's place. Its pivot, a point in its own coordinates, lies there, and the node is scaled about it.
    double x = 0;
    double y = 0;
    double scaleX = 1;
    double scaleY = 1;
    double pivotX = 0;
    double pivotY = 0;
    double alpha = 1;
    bool visible = true;

    Container* parent() const { return parent_; }
    // Whether the node hangs on the root of the present GPU stage.
    bool onStage() const;
    void removeFromParent();

    // The matrix from the node's coordinates to its parent's.
    Matrix matrix() const { return {scaleX, 0, 0, scaleY, x - pivotX * scaleX, y - pivotY * scaleY}; }
    void show(Drawing& drawing, const Matrix& parentMatrix, double parentAlpha) const;

private:
    friend class Container;

    virtual void draw(Drawing& drawing, const Matrix& matrix, double alpha) const = 0;

    Container* parent_ = nullptr;
};

class Container : public Node {
public:
    ~Container() override;

    // Adds the child on top. A child of another container leaves that one. Throws when the child holds this container.
    void add(Node* child) { addAt(child, count()); }
    // An index outside the list becomes the nearest end.
    void addAt(Node* child, int index);
    // Does nothing for a node that isn't a child.
    void remove(Node* child);
    void removeAll();
    template <class T> void add(const Ref<T>& child) { add(child.get()); }
    template <class T> void addAt(const Ref<T>& child, int index) { addAt(child.get(), index); }
    template <class T> void remove(const Ref<T>& child) { remove(child.get()); }

    int count() const { return static_cast<int>(children_.size()); }
    const std::vector<Ref<Node>>& children() const { return children_; }

private:
    void draw(Drawing& drawing, const Matrix& matrix, double alpha) const override;

    std::vector<Ref<Node>> children_;
};

// A texture, stretched over the image's own width and height. These stay when the texture is replaced.
class Image : public Node {
public:
    explicit Image(Ref<Texture> texture = nullptr);

    Ref<Texture> texture;
    double width;
    double height;

private:
    void draw(Drawing& drawing, const Matrix& matrix, double alpha) const override;
};

// Many images as one node, cheap to empty and to fill again in every frame.
class QuadBatch : public Node {
public:
    // Copies the image as it looks and lies now.
    void add(const Image& image);
    template <class T> void add(const Ref<T>& image) { add(*image); }
    void clear() { quads_.clear(); }
    int count() const { return static_cast<int>(quads_.size()); }

private:
    struct Quad {
        Ref<Texture> texture;
        Rect area;
        double alpha;
    };

    void draw(Drawing& drawing, const Matrix& matrix, double alpha) const override;

    std::vector<Quad> quads_;
};

} // namespace rt::gpu
