/*
 * Loads a figure's parts and draws them on a stack of layers. show() sets the direction and calls
 * load(); once the parts are there, loadComplete() gives the actions their frames, starts the
 * action controller and plays the action that was asked for meanwhile. A frame is drawn through
 * setFrame(), drawParts(), drawLayer() and placeOf(). MultiLayerCharacter keeps a frame for each
 * part, sorts the layers with layerSort() and loads again when the record's look changes. Setting
 * currentFrame_ to -1 makes the next setFrame() draw even if the number is the same.
 */
#include "game/world/figure/LayerCharacter.h"

#include "game/core/common/PerGame.h"
#include "game/world/figure/BaseActionController.h"
#include "game/world/figure/BodyCharacterInfo.h"
#include "runtime/base/numbers.h"
#include "runtime/event/types.h"

namespace {

// A pale silhouette that is shown while a figure loads. All figures share it.
struct CharacterLoaderAsset {
    CharacterLoaderAsset()
    {
        const auto shape = create<Shape>();
        auto& g = shape->graphics();
        g.fill(0xCFE4F5, 0.55);
        g.circle(46, 36, 14);
        g.moveTo(46, 52);
        g.curveTo(68, 52, 68, 74);
        g.lineTo(60, 128);
        g.curveTo(46, 136, 32, 128);
        g.lineTo(24, 74);
        g.curveTo(24, 52, 46, 52);
        g.endFill();
        shape->setFilters({glow(0x3A6EA5, 0.8, 8, 8, 1.5)});
        picture->draw(*shape);
    }

    Ref<Bitmap> picture = Bitmap::make(92, 140);
};

PerGame<CharacterLoaderAsset> loadingSourceAsset;

// Returns the action itself, or for a constant one a copy that can be written to.
Ref<CharacterActionInfo> writable(const Ref<CharacterActionInfo>& action)
{
    // An action that isn't constant is not copied: the figure writes its frames into the caller's
    // object.
    if (!action || !action->isConstant) return action;
    return create<CharacterActionInfo>(action->actionType, action->frames, action->directType, action->stopAtEnd,
                                       action->repeat, action->replaceSame, action->clearLastStep);
}

} // namespace

// --- LayerCharacter ---

LayerCharacter::LayerCharacter(Held<ICharacterInfo> info, const FigureKind& kind) : info_(std::move(info)), kind_(kind)
{
}

LayerCharacter::~LayerCharacter() = default;

// Not part of the constructor, because getDefaultActionInfo() is virtual and an override wouldn't
// be reached from there. It also reads info_, hence the test for a missing record.
void LayerCharacter::init()
{
    for (int i = 0; i < kind_.layerNum; ++i) add(layers_.emplace_back(create<BitmapView>()));
    actionController_ = create<BaseActionController>(this, info_ ? writable(getDefaultActionInfo()) : nullptr);
    if (info_) picWidth_ = info_->getPicWidth(kind_.layerType);
}

void LayerCharacter::dispose()
{
    // Removing the figure from its parent may drop the last reference, so this one keeps it alive
    // to the end.
    const Ref<LayerCharacter> held(this);
    info_ = nullptr;
    loadComplete_ = false;
    dispatchInNextFrame_ = false;
    recordAction_ = nullptr;
    actionController_->dispose();
    for (const auto& layer : std::exchange(layers_, {})) remove(layer);
    remove(std::exchange(loadingAsset_, nullptr));
    loader_.clearContent();
    removeFromParent();
}

// --- Loading ---

void LayerCharacter::show(int dir)
{
    if (!info_) return;
    updateDir(dir);
    load();
}

void LayerCharacter::load()
{
    loadComplete_ = false;
    dispatchInNextFrame_ = false;
    actionController_->stop();
    emptyLayers();
    // The callback may run before load() returns, when all parts are there already. loadComplete_
    // must therefore be cleared before, and is read afterwards to decide on the silhouette.
    loader_.load(kind_.parts(*info_.get()), [this] { loadComplete(); });
    if (!loadComplete_) showLoadingAsset();
}

void LayerCharacter::showLoadingAsset()
{
    if (!loadingAsset_) {
        loadingAsset_ = create<BitmapView>(loadingSourceAsset->picture);
        loadingAsset_->move(kind_.loadingAt);
        if (dir_ == DirectType::LEFT) {
            loadingAsset_->setScaleX(-1);
            // A mirrored picture is drawn leftwards from its x. At x 354 with a width of 92 it
            // moves to 446 and covers the same 354 to 446.
            loadingAsset_->setX(loadingAsset_->x() + loadingAsset_->width());
        }
    }
    loadingAsset_->setVisible(figureVisible_);
    add(loadingAsset_);
}

void LayerCharacter::loadComplete()
{
    // The current action may date from before this load, so it gets its frames first; the number
    // of steps follows from them.
    if (auto* action = currentAction()) setActionFrame(*action);
    actionController_->setActionStepLen();
    if (const auto resting = writable(getDefaultActionInfo())) {
        setActionFrame(*resting);
        actionController_->setDefaultAction(*resting);
    }
    currentFrame_ = -1;
    setFrame(0);
    // Set after setFrame(0), which would otherwise emit the event at once.
    dispatchInNextFrame_ = true;
    actionController_->start();
    loadComplete_ = true;
    remove(loadingAsset_);
    // Needs loadComplete_ to be true, or doAction() would only record the action again.
    if (const auto action = std::exchange(recordAction_, nullptr)) doAction(action);
}

// --- Actions ---

Ref<CharacterActionInfo> LayerCharacter::getDefaultActionInfo() const
{
    return info_->getDefaultAction(kind_.layerType, kind_.sceneType);
}

void LayerCharacter::setActionFrame(CharacterActionInfo& action) const
{
    // The first part with a table decides for the whole figure. Without any table the action keeps
    // its own frames; a table that lacks the action leaves it with none.
    const auto first = std::ranges::find_if(parts(), [](const auto& part) { return part->frameDic.has_value(); });
    if (first == parts().end()) return;
    const FrameTable& table = *(*first)->frameDic;
    if (const auto frames = table.find(tableKey(action.actionType)); frames != table.end())
        action.frames = frames->second;
    else
        action.frames.clear();
}

void LayerCharacter::doAction(const Ref<CharacterActionInfo>& action)
{
    if (!action || !info_) return;
    if (!loadComplete_) {
        recordAction_ = action;
        return;
    }
    const auto own = writable(action);
    setActionFrame(*own);
    actionController_->doAction(own);
}

CharacterActionInfo* LayerCharacter::currentAction() const
{
    return actionController_->getCurrentAction();
}

int LayerCharacter::currentStep() const
{
    return actionController_->getCurStep();
}

void LayerCharacter::actionStart(CharacterActionInfo&)
{
    emit(DataEvent(CharacterEvent::CHARACTER_ACTIONSTART));
}

void LayerCharacter::pauseAction()
{
    actionController_->stop();
}

void LayerCharacter::resumeAction()
{
    if (loadComplete_) actionController_->start();
}

void LayerCharacter::updateDir(int dir)
{
    dir_ = dir;
    // The same frame number must be drawn again, for the new direction may be mirrored or sort the
    // layers differently.
    currentFrame_ = -1;
    actionController_->setDir(dir);
}

// --- Drawing ---

void LayerCharacter::setFrame(int frame)
{
    // Tested before the range check, which would turn a negative mark into frame 0.
    if (frame == clearMark) {
        currentFrame_ = -1;
        return emptyLayers();
    }
    if (frame < 0 || parts().empty() || frame >= std::ssize(parts().front()->datas)) frame = 0;
    // Layers beyond those drawn are emptied: with two of three filled, the third loses its old
    // picture.
    if (std::exchange(currentFrame_, frame) != frame && figureVisible_) emptyLayers(drawParts(frame));
    if (std::exchange(dispatchInNextFrame_, false)) emit(ev::complete);
}

size_t LayerCharacter::drawParts(int frame)
{
    size_t layer = 0;
    // A part without this frame takes no layer: if only parts 0 and 2 have it, they fill layers 0
    // and 1.
    for (int part = 0; part < std::ssize(parts()); ++part)
        if (parts()[part]->frameAt(frame)) drawLayer(layer++, part, frame);
    return layer;
}

void LayerCharacter::drawLayer(size_t layer, int part, int frame)
{
    if (layer >= layers_.size()) return;
    BitmapView& view = *layers_[layer];
    const auto* picture = parts()[part]->frameAt(frame);
    if (!picture) return view.setBitmap(nullptr);
    view.setBitmap(picture->getBD());
    view.setScaleX(mirrored() ? -1 : 1);
    view.move(placeOf({picture->getX(), picture->getY()}, part));
}

Point LayerCharacter::placeOf(Point offset, int) const
{
    // Mirrored, an offset of 120 in a width of 500 becomes 380, and the picture runs leftwards
    // from there.
    return {mirrored() ? picWidth_ - offset.x : offset.x, offset.y - kind_.lift};
}

void LayerCharacter::emptyLayers(size_t from)
{
    for (; from < layers_.size(); ++from) layers_[from]->setBitmap(nullptr);
}

void LayerCharacter::setFigureVisible(bool visible)
{
    figureVisible_ = visible;
    if (loadingAsset_) loadingAsset_->setVisible(visible);
    if (!visible) return emptyLayers();
    currentFrame_ = -1;
    if (loadComplete_) setFrame(0);
}

// --- Where it is ---

int LayerCharacter::currentX() const
{
    return toInt32(!layers_.empty() && layers_[0]->bitmap() ? layers_[0]->x()
                                                            : (BodyCharacterInfo::usualPicSize - width()) / 2);
}

int LayerCharacter::currentY() const
{
    return toInt32(!layers_.empty() && layers_[0]->bitmap() ? layers_[0]->y()
                                                            : (BodyCharacterInfo::usualPicSize - height()) / 2);
}

bool LayerCharacter::getIsAlpha(double x, double y) const
{
    if (loadingAsset_ && loadingAsset_->stage())
        return !figureVisible_ || !loadingAsset_->ownAreaHolds(loadingAsset_->pointer());
    return std::ranges::none_of(layers_, [x, y](const auto& layer) {
        // A mirrored layer counts its columns leftwards: with the layer at x 380, the point 370 is
        // column 10.
        const double column = (x - layer->x()) * layer->scaleX();
        return layer->bitmap() && layer->bitmap()->pixel(toInt32(column), toInt32(y - layer->y())) >> 24 != 0;
    });
}

void LayerCharacter::setMouseEnabeld(bool enabled)
{
    setTakesPointer(enabled);
    setChildrenTakePointer(enabled);
}

// --- MultiLayerCharacter ---

void MultiLayerCharacter::load()
{
    look_ = lookOfRecord();
    info_->model().on(CharacterEvent::CHARACTER_UPDATE, this, &MultiLayerCharacter::recordChanged);
    LayerCharacter::load();
}

MultiLayerCharacter::Look MultiLayerCharacter::lookOfRecord() const
{
    Look look{info_->getCareer(), info_->getSex(), info_->style()};
    // With index 1 the styles {3, 7, 9} are kept as {3, 0, 9}, so a change of the 7 goes
    // unnoticed.
    if (exceptStyleIndex_ >= 0 && exceptStyleIndex_ < std::ssize(look.style)) look.style[exceptStyleIndex_] = 0;
    return look;
}

void MultiLayerCharacter::recordChanged()
{
    // The event also reports changes that aren't part of the look, such as sitting; those load
    // nothing.
    if (info_ && lookOfRecord() != look_) load();
}

void MultiLayerCharacter::dispose()
{
    // Must come before the base method, which lets go of the record.
    if (info_) info_->model().off(CharacterEvent::CHARACTER_UPDATE, this, &MultiLayerCharacter::recordChanged);
    LayerCharacter::dispose();
}

// A part whose table doesn't know the action keeps its frame.
void MultiLayerCharacter::fillCurFrame(const CharacterActionInfo& action)
{
    // Part 0 is left out, since drawParts() gives it the frame passed to setFrame().
    for (size_t part = 1; part < parts().size(); ++part) {
        const auto& table = parts()[part]->frameDic;
        if (!table) continue;
        const auto found = table->find(tableKey(action.actionType));
        if (found == table->end()) continue;
        const int steps = BaseActionController::getActionStepLen(found->second, action.directType);
        const int offset = BaseActionController::getDirOffset(action.directType, dir(), steps);
        // A part with fewer steps than the action shows its first step for the rest: with 2 steps,
        // step 3 becomes 0.
        const int step = currentStep() < steps ? currentStep() : 0;
        curFrame_[part] = BaseActionController::frameAt(found->second, offset + step);
    }
}

size_t MultiLayerCharacter::drawParts(int frame)
{
    if (parts().empty()) return 0;
    if (curFrame_.size() < parts().size()) curFrame_.resize(parts().size(), curFrame_.empty() ? currentStep() : -1);
    if (const auto* action = currentAction()) fillCurFrame(*action);
    curFrame_[0] = frame;

    size_t layer = 0;
    // A part that isn't in the list takes no layer, but one without a picture still does;
    // currentY() counts on this.
    for (const int part : layerSort())
        if (part < std::ssize(parts())) drawLayer(layer++, part, curFrame_[part]);
    return layer;
}

int MultiLayerCharacter::currentY() const
{
    if (parts().empty()) return LayerCharacter::currentY();
    const Order order = layerSort();
    // The layer of part 0 is the number of loaded parts sorted below it: for the order {2, 1, 0}
    // that is 2 with three parts and 1 with two.
    const auto below = std::count_if(order.begin(), std::ranges::find(order, 0),
                                     [this](int part) { return part < std::ssize(parts()); });
    const bool shows = below < std::ssize(layers_) && layers_[below]->bitmap();
    return shows ? toInt32(layers_[below]->y()) : LayerCharacter::currentY();
}
