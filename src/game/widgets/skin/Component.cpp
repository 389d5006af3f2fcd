/*
 * Builds a tree of widgets from a tree of layout nodes. setSkin() copies the node's name, place
 * and size, then has ComponentFactory make a widget for each child node, whose own setSkin()
 * builds the next level down. configChildren() runs last, when the parts can be looked up by name.
 * The art domain and the tooltip functions are shared by the components of a game, not kept in
 * each widget.
 */
#include "game/widgets/skin/Component.h"

#include "game/core/common/PerGame.h"
#include "game/widgets/skin/ComponentFactory.h"
#include "game/widgets/skin/layout/PubSkin.h"
#include "runtime/base/text.h"
#include "runtime/host/app.h"
#include "runtime/package/Domain.h"

namespace skin {

namespace {

PerGame<Ref<Domain>> artDomain;
PerGame<TipCalls> componentTips;

// Templates that layouts name, but that don't exist. Nothing is built for them.
bool isGone(const Node& node)
{
    return (node.type == "$Image" && node.type2 == "pubImage27")
           || (node.type == "$ScaleImage" && node.type2 == "pubScaleImg4");
}

void complain(const std::string& text)
{
    // Throws only while debugging, so the callers still have to return nullptr after it.
    if (platform::debugging) throw Error(text);
}

} // namespace

Domain* Component::domain()
{
    return artDomain().get();
}

void Component::setDomain(Ref<Domain> domain)
{
    artDomain() = std::move(domain);
}

void Component::setSkin(NodeRef node)
{
    skin_ = needed(std::move(node));
    setName(skin_->name);
    move(skin_->x, skin_->y);
    size_ = {skin_->width, skin_->height};
    buildChildren(*skin_);
    configChildren();
}

void Component::buildChildren(const Node& node)
{
    // Nodes are listed from the top down, while add() puts each widget above the earlier ones.
    // Nodes A, B, C are added as C, B, A, which leaves A on top.
    for (auto entry = node.children.rbegin(); entry != node.children.rend(); ++entry) {
        const NodeRef resolved = PubSkin::getSkinBy(*entry);
        if (isGone(*resolved)) continue;
        const auto child = ComponentFactory::createComponentByType(resolved->type);
        // The child is complete before it is added. In a Collection, add() calls joined(), which
        // can therefore read the child's name and parts, though configChildren() of the collection
        // itself hasn't run yet.
        cast<ISkinnable>(child)->setSkin(resolved);
        add(child.get());
    }
}

double Component::width() const
{
    const double drawn = rt::Container::width();
    return drawn > 0 ? drawn : size_.x;
}

void Component::setWidth(double width)
{
    rt::Container::setWidth(width);
    // Kept in step so that width() gives the new value even while nothing is drawn.
    size_.x = width;
}

double Component::height() const
{
    const double drawn = rt::Container::height();
    return drawn > 0 ? drawn : size_.y;
}

void Component::setHeight(double height)
{
    rt::Container::setHeight(height);
    size_.y = height;
}

void Component::setEnabled(bool enabled)
{
    enabled_ = enabled;
    setTakesPointer(enabled);
    setChildrenTakePointer(enabled);
}

bool Component::ownAreaHolds(Point point) const
{
    return rt::Container::ownAreaHolds(point) || (solid_ && bounds().contains(point));
}

void Component::setTooltip(std::string text)
{
    setTooltip([text = std::move(text)] { return text; });
}

void Component::setTooltip(std::function<std::string()> text)
{
    // The functions are looked up whenever the tip shows, so a tooltip may be set before
    // setupToolTip() is called. Replacing tip_ lets go of the earlier HoverTip.
    tip_ = textTip(*this, std::move(text), []() -> const TipCalls& { return componentTips(); });
}

void Component::setupToolTip(TipCalls::Show show, Callback<> hide)
{
    componentTips() = {std::move(show), std::move(hide)};
}

void Component::dispose()
{
    if (std::exchange(disposed_, true)) return;
    // The parent may hold the last reference, and the children are still to be disposed after
    // leaving it.
    const Ref<Component> held(this);
    removeTooltip();
    removeFromParent();
    // Each child is taken out before it is disposed, so the loop moves on even past one that isn't
    // IDispose.
    while (const Ref<DisplayObject> child = removeAt(0))
        if (auto* disposable = cast<IDispose>(child)) disposable->dispose();
}

DisplayObject* Container::getDescendant(std::string_view path) const
{
    DisplayObject* found = nullptr;
    for (const auto& name : split(path, "/")) {
        // The first name is looked up in this container, each later one in the object found before
        // it. For "a/b", "a" must itself be a container.
        const rt::Container* place = found ? cast<const rt::Container>(found) : this;
        if (!place) {
            complain("显示对象 " + found->name() + " 不是容器");
            return nullptr;
        }
        found = place->childByName(name);
        if (!found) {
            complain("显示对象 " + name + " 不存在!");
            return nullptr;
        }
    }
    return found;
}

// These functions hold the collection while they run: a listener that hears of the child may drop the last other
// reference.

void Collection::add(DisplayObject* child)
{
    const Ref<Collection> self(this);
    Container::add(child);
    joined(child);
}

void Collection::addAt(DisplayObject* child, int index)
{
    const Ref<Collection> self(this);
    Container::addAt(child, index);
    joined(child);
}

void Collection::remove(DisplayObject* child)
{
    const Ref<Collection> self(this);
    // Without this, removing the child could destroy it before left() gets the pointer.
    const Ref<DisplayObject> held(child);
    Container::remove(child);
    left(child);
}

Ref<DisplayObject> Collection::removeAt(int index)
{
    const Ref<Collection> self(this);
    auto child = Container::removeAt(index);
    // Component::dispose() calls removeAt(0) until it returns null, so left() must accept nullptr.
    left(child.get());
    return child;
}

} // namespace skin
