/*
 * Shows one activity record as a button and keeps its parts in step with that record and with the
 * player's remaining turns. init() builds the parts that need no file and starts loading the
 * picture; the countdown follows only when the picture has come, since it is placed by the
 * picture's size. After that events drive everything: a finished countdown, a changed counter, an
 * effect that ends or a click, which goes to onClickIcon(). Effects are borrowed from a shared
 * pool, so each listener must come off before its effect is given back, and dispose() undoes what
 * init() attached.
 */
#include "game/features/activity/bar/OneActivityIcon.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/art/effectPools.h"
#include "game/core/bus/SceneModuleEvent.h"
#include "game/core/bus/bus.h"
#include "game/core/common/display.h"
#include "game/core/common/types/EffectType.h"
#include "game/core/module/SystemOpenTemplateList.h"
#include "game/core/service/PathManager.h"
#include "game/features/activity/ActivityIconType.h"
#include "game/features/activity/captions.h"
#include "game/features/activity/iconActions.h"
#include "game/features/battlefield/GodsBfMessages.h"
#include "game/features/hud/timers/CountDownView.h"
#include "game/features/player/PlayerEvents.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/widgets/ui/art.h"
#include "game/widgets/ui/label/MAssetLabel.h"
#include "game/widgets/ui/layout.h"
#include "game/world/effect/BaseLoadEffect.h"
#include "game/world/effect/MovieTemplateList.h"
#include "runtime/base/numbers.h"
#include "runtime/display/Bitmap.h"
#include "runtime/event/types.h"

using namespace ActivityIconType;
using ui::MAssetLabel;

namespace {

// Icons whose badge follows the turns that the player has left.
struct Counter {
    int id;
    // The event of SelfPlayerInfo after which the turns must be read again.
    std::string_view changed;
    int (SelfPlayerInfo::*turns)() const;
};
constexpr Counter counters[]{
    {ZHAOCAI, SelfPlayerInfoUpdateEvent::ZHAOCAI_NUM_UPDATE, &SelfPlayerInfo::zhaocaiRemainNum},
    {JUHUN, SelfPlayerInfoUpdateEvent::JUHUN_NUM_UPDATE, &SelfPlayerInfo::juhunRemainNum},
};

const Counter* counterOf(int id)
{
    // The null result doubles as the test for whether an icon counts turns at all, so callers
    // check it before they use the counter.
    const auto* found = std::ranges::find(counters, id, &Counter::id);
    return found == std::end(counters) ? nullptr : found;
}

int turnsLeft(const Counter& counter)
{
    return (selfPlayer().*counter.turns)();
}

// The weekly record is told by its timer and has a fixed picture. Other records take the number
// from their system's template, and "0" when there is no template.
std::string pictureName(const ActivityIconData& data)
{
    if (data.timerId == ActivityIconData::WEEKLY_TIMER) return "99001";
    const auto* system = data.getTemplate();
    return std::to_string(system ? system->iconPath : 0);
}

} // namespace

// The badge: a number in the middle of its background.
class OneActivityIcon::NumText : public Container {
public:
    void init() override
    {
        setTakesPointer(false);
        add(background_);
        add(label_);
    }

    int number() const { return toInt(label_->text()); }
    void setNumber(int number)
    {
        // A negative number empties the label; setNumLab() passes −1 to blank a badge that it
        // hides.
        label_->setText(number < 0 ? "" : std::to_string(number));
        // The label's width changes with its digits, so it has to be centred again after each new
        // text.
        ui::centreIn(*label_, {1, 0, background_->width(), background_->height()});
    }

private:
    const Ref<BitmapView> background_ = create<BitmapView>(ui::sharedPicture("SmallNumBgIcon"));
    const Ref<MAssetLabel> label_ = create<MAssetLabel>("", MAssetLabel::LABELTYPE_11, TextField::AutoSize::left);
};

OneActivityIcon::OneActivityIcon(Ref<ActivityIconData> iconData)
    : data(std::move(iconData)), picture_(create<BitmapView>()), badge_(create<NumText>()), timeStrip_(create<Shape>())
{
}

// Defined here because NumText is a complete type only in this file.
OneActivityIcon::~OneActivityIcon() = default;

void OneActivityIcon::init()
{
    MSurfaceCoreButton::init();
    timeStrip_->graphics().fill(0x000000, 0.3);
    timeStrip_->graphics().roundRect(0, 0, 54, 18, 4, 4);
    timeStrip_->graphics().endFill();
    // The strip is drawn and placed now but joins the display only through showTimeStrip().
    timeStrip_->move(0, 49);
    add(picture_);
    badge_->move(1, 2);
    // Added after the picture, so that the badge lies on top of it.
    add(badge_);
    setNumLab(data->num);

    // It can be clicked before its picture is in.
    hitArea(graphics(), {10, 12, 35, 35});
    playEffect(loading_, EffectType::ITEM_LOADING, {10, 12});
    file_.load(api().pathManager->getActivityIconPath(pictureName(*data)),
               [this](const Ref<Bitmap>& picture) { pictureArrived(picture); });
    if (data->isEffect) showEffect(true);
    handler.click = {this, &OneActivityIcon::clicked};

    if (const auto* counter = counterOf(data->id)) {
        selfPlayer().on(counter->changed, this, &OneActivityIcon::followTurns);
        // followTurns() would hide a used-up icon. At the start such an icon is left as it is, and
        // the next change event decides.
        if (!isUsedUp()) followTurns();
    }
    if (isGodsBattle(data->id)) RequestGodsBFSocketHandler::sendRequest();
}

void OneActivityIcon::clicked()
{
    onClickIcon(*this);
}

// --- The picture and its countdown ---

void OneActivityIcon::pictureArrived(const Ref<Bitmap>& picture)
{
    // Without a picture the loading effect and the drawn hit area stay, no countdown is made, and
    // time() keeps returning −1.
    if (!picture) return;
    removeLoading();
    picture_->setBitmap(picture);

    // Made even for a record without a time limit. It is then neither started nor added, but
    // time() asks it from now on.
    countdown_ = create<CountDownView>(false, false, true);
    countdown_->setColor(0x00FF00);
    countdown_->setAlign(Align::centre);
    // Centres the label under the picture: a picture 54 wide and a label 40 wide give x = 7.
    countdown_->move((picture_->width() - countdown_->label().width()) / 2, picture_->height());
    if (data->validTime <= 0) return;
    countdown_->on(ev::complete, this, &OneActivityIcon::countdownEnded);
    // The record may have waited long: for the bar, for its system, for this picture.
    countdown_->start(data->secondsLeft());
    add(countdown_);
    showTimeStrip();
}

void OneActivityIcon::removeLoading()
{
    endEffect(loading_);
    // This wipes the hit area that init() drew, which is needed only until the picture is there.
    graphics().clear();
}

int OneActivityIcon::time() const
{
    // openSeason() in iconActions.cpp relies on the negative value to fall back on the record's
    // validTime.
    return countdown_ ? countdown_->getTimeToInt() : -1;
}

void OneActivityIcon::countdownEnded()
{
    // The record may have time left again, for its next period. The same countdown then runs on
    // with its listener in place; at 0 it is removed.
    if (const int nextDay = data->secondsLeft())
        countdown_->start(nextDay);
    else
        removeCountdown();
    // Sent after the countdown has been restarted or removed, so that listeners already read the
    // new time().
    data->emit(ev::complete);
    if (data->id != SPA) return;
    hideIcon(SPA);
    bus::scene().emit(SceneModuleEvent::LEAVE_SPA_COPY);
}

void OneActivityIcon::removeCountdown()
{
    timeStrip_->removeFromParent();
    // The member is emptied first, so time() reads −1 at once and a second call, as from
    // dispose(), ends at the check below.
    const auto countdown = std::exchange(countdown_, nullptr);
    if (!countdown) return;
    countdown->off(ev::complete, this, &OneActivityIcon::countdownEnded);
    countdown->dispose();
}

void OneActivityIcon::showTimeStrip()
{
    // Place 0 puts the strip behind the picture, the countdown and the caption.
    addAt(timeStrip_, 0);
}

// --- The badge ---

int OneActivityIcon::numLab() const
{
    return badge_->number();
}

void OneActivityIcon::setNumLab(int number)
{
    // With 1, an ordinary icon gets a blank, hidden badge; with 3 it shows "3". ZHAOCAI shows even
    // "0" and "1".
    const bool shown = number > 1 || data->id == ZHAOCAI;
    badge_->setNumber(shown ? number : -1);
    setNumVisible(shown);
}

void OneActivityIcon::setNumVisible(bool visible)
{
    badge_->setVisible(visible);
}

bool OneActivityIcon::isUsedUp() const
{
    const auto* counter = counterOf(data->id);
    return counter && turnsLeft(*counter) <= 0;
}

void OneActivityIcon::followTurns()
{
    if (isUsedUp()) return hideIcon(data->id);
    setVisible(true);
    // The lookup can't be null here: init() attaches and calls this method only for icons that
    // have a counter.
    setNumLab(turnsLeft(*counterOf(data->id)));
}

// --- Glow and caption ---

void OneActivityIcon::showEffect(bool isEffect)
{
    const int id = data->id;
    if (id != ONLINE_REWARDS_OPEN && id != LOGIN_REWARD && id != EVERYDAY_GUIDE) {
        // The old glow goes first, so that repeated calls never stack two effects.
        removeGlow();
        if (isEffect) playEffect(glow_, EffectType::ACTIVITY_ICON_EFFECT, {-12, -12});
        // glow_ is null when no glow is wanted and also when the pool had none to give.
        if (glow_) glow_->setBlendMode("add");
        return;
    }
    // The old caption goes in both cases, so that a second call with true does not leave two.
    ui::disposePart(caption_);
    if (!isEffect) {
        // The strip of a countdown goes too.
        timeStrip_->removeFromParent();
        return;
    }
    caption_ = create<MAssetLabel>(iconWord("lan0"), MAssetLabel::LABELTYPE_08, TextField::AutoSize::left);
    caption_->move(6, 50);
    add(caption_);
    // The caption lies on the same strip as a countdown; adding it again only puts it back at the
    // bottom.
    showTimeStrip();
}

// `effect` is the member that owns the result, glow_ or loading_. It is overwritten without ending
// what it held, so it must be empty before the call.
void OneActivityIcon::playEffect(Ref<BaseSceneLoadEffect>& effect, int movieId, Point at)
{
    const auto taken = SceneEffectPoolManager::inst().get(MovieTemplateList::getMovie(movieId));
    effect = taken;
    if (!taken) return;
    taken->move(at.x, at.y);
    add(taken);
    // Attached before the effect starts, so that its end can't be missed.
    taken->on(ev::complete, this, &OneActivityIcon::effectEnded);
    taken->playEffect();
}

void OneActivityIcon::endEffect(Ref<BaseSceneLoadEffect>& effect)
{
    // Emptying the member first makes a repeated call harmless. The listener comes off before
    // dispose(), so this icon hears nothing more from the effect.
    const auto ended = std::exchange(effect, nullptr);
    if (!ended) return;
    ended->off(ev::complete, this, &OneActivityIcon::effectEnded);
    ended->dispose();
}

// One that ends by itself is back in the pool, and soon another icon's.
void OneActivityIcon::effectEnded(Event& event)
{
    // Both effects share this handler. What isn't the glow must be the loading effect.
    endEffect(cast<BaseSceneLoadEffect>(event.target()) == glow_.get() ? glow_ : loading_);
}

void OneActivityIcon::doDefaultOverAction()
{
    picture_->setFilters(defaultOverFilters());
}

void OneActivityIcon::doDefaultOutAction()
{
    picture_->setFilters({});
}

void OneActivityIcon::dispose()
{
    // Keeps the icon alive to the end of this method, even if the steps below drop the last other
    // reference.
    const Ref<OneActivityIcon> held(this);
    MSurfaceCoreButton::dispose();
    removeLoading();
    file_.release();
    // Mirrors init(): only icons with a counter have listened to the player.
    if (const auto* counter = counterOf(data->id))
        selfPlayer().off(counter->changed, this, &OneActivityIcon::followTurns);
    removeCountdown();
    removeGlow();
    picture_->setBitmap(nullptr);
    removeAll();
}

int placeOfIcon(const ActivityIcons& icons, int id)
{
    const auto found = std::ranges::find(icons, id, [](const auto& icon) { return icon->data->id; });
    return found == icons.end() ? -1 : static_cast<int>(found - icons.begin());
}
