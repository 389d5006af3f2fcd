/*
 * Builds the tree of nodes and draws it from the root down. show() combines a node's matrix and
 * alpha with its parent's, and images and batches turn the result into quads. Containers hold
 * references to their children, and parent_ leads back up until a removal clears it.
 */
#include "runtime/gpu/nodes.h"

#include "runtime/base/Error.h"
#include "runtime/gpu/Drawing.h"
#include "runtime/gpu/Stage.h"

#include <algorithm>
#include <utility>

namespace rt::gpu {

bool Node::onStage() const
{
    const Node* top = this;
    while (top->parent_) top = top->parent_;
    return Stage::current() && Stage::current()->root() == top;
}

void Node::removeFromParent()
{
    if (parent_) parent_->remove(this);
}

void Node::show(Drawing& drawing, const Matrix& parentMatrix, double parentAlpha) const
{
    // Alphas multiply on the way down: 0.5 inside a parent drawn at 0.5 gives 0.25. A hidden node
    // hides all that it holds.
    if (visible && alpha > 0) draw(drawing, matrix().then(parentMatrix), std::min(alpha, 1.0) * parentAlpha);
}

Container::~Container()
{
    removeAll();
}

void Container::addAt(Node* child, int index)
{
    if (!child) return;
    // The walk starts at this container, so it also refuses adding it to itself. A cycle would
    // keep onStage() climbing forever.
    for (const Node* above = this; above; above = above->parent())
        if (above == child) throw Error("a container can't be added into itself");
    // The old parent may hold the last reference, which removeFromParent() drops.
    const Ref<Node> held(child);
    child->removeFromParent();
    // The index counts after the child has left its old place: in A, B, C, moving A to 2 gives B,
    // C, A.
    children_.insert(children_.begin() + std::clamp(index, 0, count()), held);
    child->parent_ = this;
}

void Container::remove(Node* child)
{
    if (!child || child->parent_ != this) return;
    // Comes before the erase, which may destroy the child.
    child->parent_ = nullptr;
    children_.erase(std::find(children_.begin(), children_.end(), child));
}

void Container::removeAll()
{
    // children_ is already empty when the old list releases the children after the loop.
    for (const auto& child : std::exchange(children_, {})) child->parent_ = nullptr;
}

void Container::draw(Drawing& drawing, const Matrix& matrix, double alpha) const
{
    for (const auto& child : children_) child->show(drawing, matrix, alpha);
}

Image::Image(Ref<Texture> shown)
    : texture(std::move(shown)), width(texture ? texture->width() : 0), height(texture ? texture->height() : 0)
{
}

void Image::draw(Drawing& drawing, const Matrix& matrix, double alpha) const
{
    drawing.quad(texture.get(), matrix.apply(Rect{0, 0, width, height}), alpha);
}

// Takes the image's place and alpha as they are now; moving the image later doesn't move the quad.
void QuadBatch::add(const Image& image)
{
    quads_.push_back({image.texture, image.matrix().apply(Rect{0, 0, image.width, image.height}), image.alpha});
}

void QuadBatch::draw(Drawing& drawing, const Matrix& matrix, double alpha) const
{
    for (const auto& quad : quads_) drawing.quad(quad.texture.get(), matrix.apply(quad.area), quad.alpha * alpha);
}

} // namespace rt::gpu
