/*
 * Shows a player's figure with its auras, and rebuilds only the parts that differ when another
 * player is set. setInfo() has updateInfo() compare both players and build the parts, and then
 * relocate() place them. The create functions work from info_, so it must hold the new player
 * before they run.
 */
#include "game/features/player/sheet/CharacterView.h"

#include "game/core/app/GlobalAPI.h"
#include "game/features/player/FigurePlayerInfo.h"
#include "game/features/player/sheet/sheetAuras.h"
#include "game/widgets/ui/layout.h"
#include "game/world/figure/CharacterManager.h"

namespace {

constexpr Point figureAt{-250, -270};
constexpr int aboveFigure = 1;

// With a player missing on either side the pointers themselves are compared: two missing players
// are the same, one missing player differs. std::invoke lets `aspect` be a lambda, a member
// function or a field.
template <class Aspect> bool sameIn(const FigurePlayerInfo* a, const FigurePlayerInfo* b, Aspect aspect)
{
    return a && b ? std::invoke(aspect, *a) == std::invoke(aspect, *b) : a == b;
}

} // namespace

CharacterView::CharacterView() = default;
CharacterView::~CharacterView() = default;

void CharacterView::setInfo(const Ref<FigurePlayerInfo>& info)
{
    updateInfo(info);
    relocate();
}

void CharacterView::updateInfo(const Ref<FigurePlayerInfo>& info)
{
    // All three comparisons look at info_, so they must be finished before it is replaced.
    const bool sameStyle = isSameStyle(info.get());
    const bool sameStrengthen = isSameStrengthenLv(info.get());
    const bool sameGodcast = isSameGodcastLv(info.get());
    info_ = info;
    if (!sameStyle) createCharacter();
    // Strengthening comes before god-casting, because building the aura for god-casting disposes
    // of this one.
    if (!sameStrengthen) createStrengthenEffect();
    if (sameGodcast) return;
    createGodcastEffect();
    // The aura for strengthening was replaced by that for god-casting, and comes back when the latter goes.
    if (!allGodcastEffectAdd_ && !allStrengEffect_) createStrengthenEffect();
}

bool CharacterView::isSameStyle(const FigurePlayerInfo* info) const
{
    return sameIn(info_.get(), info, [](const FigurePlayerInfo& player) {
        return std::tuple(player.style(), player.sex(), player.career);
    });
}

bool CharacterView::isSameStrengthenLv(const FigurePlayerInfo* info) const
{
    return sameIn(info_.get(), info, &FigurePlayerInfo::strengthLevel);
}

bool CharacterView::isSameGodcastLv(const FigurePlayerInfo* info) const
{
    return sameIn(info_.get(), info, &FigurePlayerInfo::godcastLevel);
}

void CharacterView::createCharacter()
{
    destoryCharacter();
    if (!info_) return;
    character_ = api().characterManager->createShowCharacter(info_);
    character_->show(DirectType::BOTTOM);
    character_->setMouseEnabeld(false);
    // Index 0 keeps the figure beneath the auras, which are inserted at index 1.
    addAt(character_, 0);
}

void CharacterView::destoryCharacter()
{
    ui::disposePart(character_);
}

void CharacterView::createStrengthenEffect()
{
    // The old aura goes even if no new one follows, so an empty view or a level without an aura
    // keeps nothing of the former player.
    ui::disposePart(allStrengEffect_);
    allStrengEffect_ = info_ ? sheetAuras::strength(info_->strengthLevel) : nullptr;
    if (!allStrengEffect_) return;
    addAt(allStrengEffect_, aboveFigure);
    allStrengEffect_->play();
}

void CharacterView::createGodcastEffect()
{
    ui::disposePart(allGodcastEffectAdd_);
    allGodcastEffectAdd_ = info_ ? sheetAuras::godcast(info_->godcastLevel) : nullptr;
    if (!allGodcastEffectAdd_) return;
    // Reached only when there is an aura for god-casting; at a level without one the aura for
    // strengthening stays.
    ui::disposePart(allStrengEffect_);
    addAt(allGodcastEffectAdd_, aboveFigure);
    allGodcastEffectAdd_->setBlendMode("add");
    allGodcastEffectAdd_->play();
}

void CharacterView::relocate()
{
    // Offsets count from the figure's position: {160, 90} would put an aura at -90, -180.
    const auto put = [](BaseEffect& aura, Point offset) { aura.move(figureAt.x + offset.x, figureAt.y + offset.y); };

    if (character_) character_->move(figureAt.x, figureAt.y);
    if (allStrengEffect_) put(*allStrengEffect_, sheetAuras::strengthOffset);
    if (!allGodcastEffectAdd_ || !info_) return;
    // There may be no offset for this player; the aura then stays where it is.
    if (const auto offset = sheetAuras::godcastOffset(*info_, {160, 90})) put(*allGodcastEffectAdd_, *offset);
}

void CharacterView::dispose()
{
    // Keeps the view alive to the end of this function, even if the last other reference to it
    // goes on the way.
    const Ref<CharacterView> held(this);
    destoryCharacter();
    ui::disposePart(allStrengEffect_);
    ui::disposePart(allGodcastEffectAdd_);
    info_ = nullptr;
    MSprite::dispose();
}
