/*
 * Plays frame effects whose package may arrive later, and settles what happens when it comes,
 * fails or is no longer wanted. request() puts the effect in waitingEffects and starts the load;
 * the answer ends the wait, then runs getDataComplete(), getDataError() or the step for packages
 * not seen before. Only endWait() takes an effect out of that set, which may drop its last
 * reference, so clear() and dispose() first hold a Ref to themselves. gotoEndFrame() and
 * playOneTime() leave their wish in playType_, which getDataComplete() and checkEnd() read later.
 */
#include "game/world/effect/BaseLoadEffect.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/art/effectPools.h"
#include "game/core/clock/InfoTicker.h"
#include "game/core/clock/units.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/notice.h"
#include "game/core/common/types/LayerType.h"
#include "game/core/loader/ILoaderApi.h"
#include "game/core/service/PathManager.h"
#include "runtime/base/clock.h"

#include <unordered_set>

namespace {

// Effects that wait for a package. They are held here, for nobody else may hold them.
PerGame<std::unordered_set<Ref<BaseLoadEffect>>> waitingEffects;

} // namespace

// --- BaseLoadEffect ---

BaseLoadEffect::BaseLoadEffect(MovieRef info) : BaseEffect(std::move(info))
{
    // Step −1 lies before the order of frames, so indexAtStep() finds no frame for it.
    currentFrame_ = -1;
}

void BaseLoadEffect::play(int clearType, int priority)
{
    playType_ = NORMAL_PLAY;
    clearType_ = clearType;
    if (!info_) return getDataError();
    request(loadType == worldBossLoadType
                ? api().pathManager->getAddCharacterPath(info_->picPath, LayerType::SCENE_PLAYER)
                : info_->packagePath(),
            priority);
}

void BaseLoadEffect::request(const std::string& path, int priority, void (BaseLoadEffect::*unseen)())
{
    const Ref<BaseLoadEffect> held(this);
    filePath_ = path;
    // These are set before the load begins, because an answer that comes inside load() is dropped
    // unless waiting_ is true.
    waiting_ = true;
    stopped_ = false;
    waitingEffects->insert(held);

    // Only the first answer to the last request counts.
    const auto answer = [self = Weak<BaseLoadEffect>(this), number = ++request_](auto step) {
        return [self, number, step](const auto&... data) {
            const auto effect = self.lock();
            // After two requests in a row the first answer carries 1 while request_ is already 2,
            // so it is dropped.
            if (!effect || !effect->waiting_ || effect->request_ != number) return;
            effect->endWait();
            (effect.get()->*step)(data...);
        };
    };
    // An effect that lasts, such as the light of a door, is still wanted when its package comes after a failure.
    const bool lasts = info_->time >= 1000 * secondsPerHour;
    // A lasting effect passes no failure callback. After a failure it therefore stays in
    // waitingEffects until the package comes or endWait() is called.
    package_.load(path, info_->packageClass(), answer(&BaseLoadEffect::getDataComplete), priority, clearType_,
                  lasts ? nullptr : Callback<>(answer(&BaseLoadEffect::getDataError)),
                  unseen ? Callback<>(answer(unseen)) : nullptr);
}

void BaseLoadEffect::endWait()
{
    // The flag is cleared first, since the erase may destroy the effect. A second call does
    // nothing.
    if (std::exchange(waiting_, false)) waitingEffects->erase(this);
}

void BaseLoadEffect::stop()
{
    stopped_ = true;
    BaseEffect::stop();
}

bool BaseLoadEffect::isStopped() const
{
    // An effect that was put back into the tick manager counts as running, even without a new
    // play().
    return stopped_ && !api().tickManager->inTick(this);
}

void BaseLoadEffect::getDataComplete(const Ref<PackageData>& data)
{
    // This is asked before the effect starts, because the answer depends on whether the tick
    // manager has it.
    const bool wasStopped = isStopped();
    setData(data);
    if (playType_ == STOP_FRAME_TYPE)
        showLastStep();
    else
        BaseEffect::play(clearType_);
    if (wasStopped) BaseEffect::stop();
    emit(LOAD_DATA_COMPLETE);
}

void BaseLoadEffect::getDataError()
{
    announceEnd();
}

void BaseLoadEffect::gotoEndFrame()
{
    const Ref<BaseLoadEffect> held(this);
    playType_ = STOP_FRAME_TYPE;
    BaseEffect::stop();
    if (data_) showLastStep();
}

void BaseLoadEffect::showLastStep()
{
    startTime_ = clock::now();
    // With 8 steps this is step 7. Zero ticks are passed to update(), as the step is to be drawn
    // and not passed.
    currentFrame_ = stepCount() - 1;
    update(0, 0);
}

void BaseLoadEffect::playOneTime()
{
    playType_ = PLAY_ONE_TIME;
    stopped_ = false;
    if (data_) BaseEffect::play(EffectClearType::NORMAL_EFFECT);
}

void BaseLoadEffect::checkEnd()
{
    if (playType_ != PLAY_ONE_TIME) return BaseEffect::checkEnd();
    // With 8 steps the run is over when the advance after step 7 makes this 8. The effect is then
    // stopped, not disposed of, so its picture stays.
    if (currentFrame_ < stepCount()) return;
    const Ref<BaseLoadEffect> held(this);
    BaseEffect::stop();
    emit(LOAD_ONE_TIME_COMPLETE);
}

void BaseLoadEffect::doBodyEffectScaleX(bool mirrored)
{
    isBaseScaleX_ = mirrored;
    setScaleX(mirrored ? -1 : 1);
}

void BaseLoadEffect::setToPos()
{
    BaseEffect::setToPos();
    // A mirrored picture extends to the left of its x, so the frame's offset is subtracted. With
    // scene x 100, frame x 30 and template offset −10, x becomes 80. A frame must be showing.
    if (isBaseScaleX_) setX(scene_.x - (shownFrame()->getX() + getXOffset()));
}

void BaseLoadEffect::clear()
{
    const Ref<BaseLoadEffect> held(this);
    endWait();
    BaseEffect::clear();
    package_.release();
    // The path is taken out of the field, so a second clear() doesn't give up the battle package
    // twice.
    const auto path = std::exchange(filePath_, {});
    if (clearType_ == EffectClearType::BATTLE_EFFECT && !path.empty()) api().loaderAPI->removeBattleEffectQuote(path);
    isBaseScaleX_ = false;
    loadType = commonLoadType;
}

void BaseLoadEffect::dispose()
{
    const Ref<BaseLoadEffect> held(this);
    endWait();
    BaseEffect::dispose();
}

// --- ImmediateEffect ---

ImmediateEffect::ImmediateEffect(MovieRef info)
    : BaseLoadEffect(std::move(info)), ticker_(create<OnceTicker>(750, Callback<>(this, &ImmediateEffect::timeOut)))
{
}

ImmediateEffect::~ImmediateEffect() = default;

void ImmediateEffect::play(int clearType, int priority)
{
    const Ref<ImmediateEffect> held(this);
    clearType_ = clearType;
    if (!info_) return getDataError();
    request(info_->packagePath(), priority,
            static_cast<void (BaseLoadEffect::*)()>(&ImmediateEffect::immediateCallback));
    // The package may have been answered inside request(); then there is nothing left to give up.
    if (waiting()) giveUpLater();
}

void ImmediateEffect::giveUpLater()
{
    ticker_->start();
}

void ImmediateEffect::endWait()
{
    ticker_->stop();
    BaseLoadEffect::endWait();
}

void ImmediateEffect::timeOut()
{
    // An effect stopped at 500 ms and set going at 1000 ms passes the check at 750 ms and gives up
    // at 1500 ms.
    if (isStopped()) return giveUpLater();
    endWait();
    immediateCallback();
}

void ImmediateEffect::immediateCallback()
{
    announceEnd();
}

void ImmediateEffect::update(int times, double)
{
    if (!goesOn()) return;
    // An empty frame leaves the last picture and its index in place. From step 2 a tick with times
    // 3 draws step 2 and goes on to 5, so steps 3 and 4 are skipped.
    if (const int index = indexAtStep(currentFrame_); index != currentIndex_ && frameAt(index)) {
        currentIndex_ = index;
        setBitmap(getDataBD());
        setSmoothing();
    }
    if (shownFrame()) setToPos();
    currentFrame_ += times;
    checkEnd();
}

// --- BaseLoadCallbackEffect ---

void BaseLoadCallbackEffect::getDataComplete(const Ref<PackageData>& data)
{
    BaseLoadEffect::getDataComplete(data);
    emit(loadComplete);
}

// --- BaseSceneLoadEffect ---

BaseSceneLoadEffect::BaseSceneLoadEffect(MovieRef info) : BaseLoadEffect(info), movie_(std::move(info))
{
    clearType_ = EffectClearType::NORMAL_EFFECT;
}

void BaseSceneLoadEffect::playEffect(int priority)
{
    const Ref<BaseSceneLoadEffect> held(this);
    if (handedBack_) {
        SceneEffectPoolManager::inst().remove(this);
        handOut();
        info_ = movie_; // an effect that the pool didn't keep has lost it
    }
    BaseLoadEffect::play(clearType_, priority);
}

void BaseSceneLoadEffect::play(int, int)
{
    alert({.text = LanguageManager::getWord("qorv.core.view.effects.BaseSceneLoadEffect.lan0")});
}

void BaseSceneLoadEffect::dispose()
{
    const Ref<BaseSceneLoadEffect> held(this);
    // Only a package still on its way is released; loaded frames stay for the next owner.
    if (waiting()) package_.release();
    endWait();
    stop();
    removeFromParent();
    // The flag is set before "complete" is sent, so a listener that calls dispose() again gets no
    // further than this.
    if (std::exchange(handedBack_, true)) return;
    announceEnd();
    if (handedBack_) SceneEffectPoolManager::inst().collect(this); // unless a listener has played it again
}

void BaseSceneLoadEffect::handOut()
{
    handedBack_ = false;
    // The last frame would still show at the previous owner's point.
    currentIndex_ = -1;
    setBitmap(nullptr);
}
