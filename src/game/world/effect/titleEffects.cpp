/*
 * Animates title pictures tick by tick. play() clears the views of an earlier run, lets begin()
 * make new ones and joins the tick manager. update() then shifts alpha and scale through change()
 * until it calls stop(), which ends the ticks but leaves the title in the container.
 */
#include "game/world/effect/titleEffects.h"

#include "game/core/app/GlobalAPI.h"

void TitleEffect::play()
{
    remove(title_);
    remove(copyTitle_);
    begin();
    api().tickManager->addTick(this);
}

Ref<BitmapView> TitleEffect::picture(double alpha, double scale) const
{
    auto view = create<BitmapView>(bmd_, true);
    view->setAlpha(alpha);
    view->setScaleX(scale);
    change(*view, 0, 0);
    return view;
}

void TitleEffect::change(BitmapView& view, double alphaBy, double scaleBy) const
{
    const double scale = view.scaleX() + scaleBy;
    view.setAlpha(view.alpha() + alphaBy);
    view.setScaleX(scale);
    view.setScaleY(scale);
    // Keeps centerPoint_ in place, since a point p lands at p * (1 - scale) + p * scale = p. For x
    // = 100 at scale 2 the view moves to -100.
    view.move(centerPoint_ * (1 - scale));
}

void TitleEffect::stop()
{
    api().tickManager->removeTick(this);
}

void TitleEffect::dispose()
{
    bmd_ = nullptr;
    title_ = nullptr;
    copyTitle_ = nullptr;
    stop();
}

// --- Victory ---

void TitleVictEffect::begin()
{
    add(title_ = picture(0.75, 2));
    // update() tells its two phases apart by this reference; a leftover copy would make a replay
    // skip the drop.
    copyTitle_ = nullptr;
    count_ = 0;
}

void TitleVictEffect::update(int, double)
{
    if (copyTitle_) {
        change(*copyTitle_, -0.125, 0.055);
        if (++count_ < 8) return;
        remove(copyTitle_);
        return stop();
    }
    change(*title_, 0.05, -0.2);
    if (title_->alpha() < 1 && title_->scaleX() > 1) return;
    // Either limit can end the drop, so both values are set to exactly 1 here.
    change(*title_, 1 - title_->alpha(), 1 - title_->scaleX());
    add(copyTitle_ = picture(1, 1));
}

// --- Defeat ---

void TitleFailEffect::begin()
{
    add(title_ = picture(0.1, 1));
}

void TitleFailEffect::update(int, double)
{
    change(*title_, 0.05, 0);
    if (title_->alpha() >= 1) stop();
}

// --- Esoteric skills ---

void TitleEsotericEffect::begin()
{
    add(copyTitle_ = picture(0.75, 0.6));
    add(title_ = picture(1, 0.3));
    count_ = 0;
    step_ = Step::grow;
}

void TitleEsotericEffect::update(int, double)
{
    switch (step_) {
    case Step::grow:
        change(*copyTitle_, 0, 0.2);
        // The title's scale runs 0.3, 0.5, 0.7, 0.9, 1.1, so growth takes four ticks and leaves
        // the copy at 1.4.
        change(*title_, 0, 0.2);
        if (title_->scaleX() >= 1) step_ = Step::shedCopy;
        break;
    case Step::shedCopy:
        change(*copyTitle_, -0.2, 0.1);
        if (copyTitle_->alpha() > 0) break;
        remove(copyTitle_);
        step_ = Step::stand;
        break;
    case Step::stand:
        if (++count_ > lastTime_) step_ = Step::dissolve;
        break;
    case Step::dissolve:
        change(*title_, -0.2, 0.1);
        if (title_->alpha() <= 0) step_ = Step::done;
        break;
    case Step::done:
        stop();
    }
}

void TitleEsotericEffect::dispose()
{
    // Comes before the base call, which drops both references.
    remove(title_);
    remove(copyTitle_);
    TitleEffect::dispose();
}
