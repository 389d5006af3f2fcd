/*
 * Builds the drawn figures by pairing a figure class with a FigureKind, which holds the layer
 * type, the function that lists the parts, and the number and place of the layers. The classes in
 * the unnamed namespace change single steps of LayerCharacter and MultiLayerCharacter: the order
 * of the layers, the place of a part, the action that is let through. A create method loads
 * nothing; loading begins with show().
 */
#include "game/world/figure/CharacterManager.h"

#include "game/core/common/types/LayerType.h"
#include "game/features/mount/RideTables.h"
#include "game/features/player/FigurePlayerInfo.h"
#include "game/world/figure/LayerCharacter.h"
#include "game/world/figure/actionSets.h"
#include "game/world/figure/figureParts.h"
#include "runtime/base/lists.h"

namespace {

using namespace DirectType;
using namespace LayerType;

// Figures in panels stand higher in their frame.
constexpr int showLift = 55;
// The picture frame of mounts is larger.
constexpr Point mountLoadingAt{354, 258};

// A player on foot.
class SceneCharacter : public MultiLayerCharacter {
public:
    // A change in the mount slot alone is left out when looks are compared, so it doesn't reload a
    // figure on foot.
    SceneCharacter(CharacterManager::Info info, const FigureKind& kind)
        : MultiLayerCharacter(info, kind, FigurePlayerInfo::mountSlot)
    {
    }

protected:
    // Indexes into the list that the kind's parts function returns, so both must keep the same
    // order. Part 0 leads: its frame is the one given to setFrame().
    enum : int { body, weapon, wing };

    // Whether the body covers the weapon when the figure is seen from the front.
    virtual bool bodyCoversWeapon() const { return info_->getCareer() == CareerType::WUSHENG; }

    Order layerSort() const override
    {
        // The first part named lies lowest, as drawParts() fills the layers from the bottom up.
        if (dir() < LEFT_BOTTOM) return {body, weapon, wing};
        return bodyCoversWeapon() ? Order{wing, weapon, body} : Order{wing, body, weapon};
    }
    Point placeOf(Point offset, int part) const override
    {
        // Added before the mirroring in the base method, so the wing moves 4 to the right, or 4 to
        // the left when mirrored: an offset of 100 in a width of 500 lands at 104 or 396.
        if (part == wing && info_->getCareer() == CareerType::FEIYU && info_->getSex() == CareerType::MALE)
            offset.x += 4;
        return MultiLayerCharacter::placeOf(offset, part);
    }
};

// A player in a panel, who only ever stands.
class ShowPlayerCharacter : public SceneCharacter {
public:
    using SceneCharacter::SceneCharacter;

    void doAction(const Ref<CharacterActionInfo>& action) override
    {
        if (action && action->actionType == CharacterType::STAND_TYPE) SceneCharacter::doAction(action);
    }

protected:
    bool bodyCoversWeapon() const override
    {
        return SceneCharacter::bodyCoversWeapon() && info_->getSex() != CareerType::MALE;
    }
};

// A player on a mount. The figure may walk straight down, but never stands facing that way.
class MountsCharacter : public MultiLayerCharacter {
public:
    MountsCharacter(CharacterManager::Info info, const FigureKind& kind)
        : MultiLayerCharacter(info, kind, FigurePlayerInfo::weaponSlot)
    {
    }

    void doAction(const Ref<CharacterActionInfo>& action) override
    {
        if (!action) return;
        // updateDir() tests the action that still plays, perhaps walking, so the turn must be made
        // here before standing begins.
        if (action->actionType == CharacterType::STAND_TYPE && dir() == BOTTOM) updateDir(RIGHT_BOTTOM);
        const auto* look = card();
        const bool walksStanding = action->actionType == CharacterType::WALK_TYPE && look
                                   && look->posType == RideStyleCardTemplateInfo::standingPosType;
        MultiLayerCharacter::doAction(walksStanding ? SceneCharacterActions::walkStand() : action);
    }
    void updateDir(int dir) override
    {
        // Covers a turn while the figure already stands; doAction() covers a stop while it faces
        // down.
        MultiLayerCharacter::updateDir(dir == BOTTOM && plays(CharacterType::STAND_TYPE) ? RIGHT_BOTTOM : dir);
    }

protected:
    int tableKey(int actionType) const override
    {
        // The rider keeps the frames of standing, while WALK_STAND stays a type of its own that
        // can follow STAND_TYPE without being refused.
        return actionType == CharacterType::WALK_STAND ? CharacterType::STAND_TYPE : actionType;
    }
    Order layerSort() const override
    {
        // From the front and the sides the rider covers the rest; from behind the wing does. A
        // model in TOP_MODELS covers its rider only when seen straight from behind.
        if (dir() < RIGHT_TOP || dir() > LEFT_TOP) return {mount, wing, rider};
        const auto* look = dir() == TOP ? card() : nullptr;
        return look && holds(TOP_MODELS, look->picPath()) ? Order{rider, mount, wing} : Order{mount, rider, wing};
    }
    Point placeOf(Point offset, int part) const override
    {
        Point place = MultiLayerCharacter::placeOf(offset, part);
        place.x += mirrored() ? 20 : -10;
        const auto* look = card();
        if (!look) return place;
        place.y += look->yGrap;
        // The rider and the wing sit at the card's offset, mirrored with the picture. With yGrap 5
        // and manOffset {6, -8}, a rider at (100, 50) goes to (96, 47), or mirrored to (114, 47).
        if (part != mount) return place + Point{look->manOffset.x * (mirrored() ? -1 : 1), look->manOffset.y};
        // Tests WALK_TYPE, so a mount whose rider stands gets no lead: it plays WALK_STAND.
        const bool flies = plays(CharacterType::WALK_TYPE) && holds(BIRDS, look->cardId) && holds(DIR_ARR, dir());
        return flies ? place + birdLead[dir() - RIGHT] : place;
    }

private:
    enum : int { rider, mount, wing };

    // Cards of mounts that fly ahead of their rider, and how far in each direction.
    static constexpr int BIRDS[] = {18, 32, 35, 36, 38};
    // One entry for each direction, counted from RIGHT. They are added after the mirroring, so
    // those to the left are negative already.
    static constexpr Point birdLead[] = {{20, 0},  {10, -10}, {0, -20}, {-10, -10},
                                         {-20, 0}, {-10, 10}, {0, 20},  {10, 10}};
    // Models that hide their rider when seen from behind.
    static constexpr std::string_view TOP_MODELS[] = {"641141"};

    // Returns nullptr for a plain mount.
    const RideStyleCardTemplateInfo* card() const
    {
        constexpr size_t slot = FigurePlayerInfo::mountSlot;
        if (!info_ || info_->style().size() <= slot) return nullptr;
        return RideStyleCardTemplateList::getTemplateInfo(info_->style()[slot]);
    }
    bool plays(int actionType) const { return currentAction() && currentAction()->actionType == actionType; }
};

class ShowPartnerCharacter : public LayerCharacter {
public:
    using LayerCharacter::LayerCharacter;

protected:
    Ref<CharacterActionInfo> getDefaultActionInfo() const override { return ScenePartnerActions::SHOW_STAND; }
};

// A figure whose actions bring their own frames, even if its package has a frame table.
class NPCCharacter : public LayerCharacter {
public:
    using LayerCharacter::LayerCharacter;

protected:
    // The base method would put the table's frames in place of the action's own, or clear them
    // where the table lacks the action.
    void setActionFrame(CharacterActionInfo&) const override {}
};

// A figure whose labels keep one height, whichever picture is loaded or drawn.
class ParadeCharacter : public LayerCharacter {
public:
    using LayerCharacter::LayerCharacter;

    int currentY() const override { return 140; }
};

template <class Figure = LayerCharacter> Ref<ICharacter> make(CharacterManager::Info info, const FigureKind& kind)
{
    return create<Figure>(info, kind);
}

} // namespace

// --- Players ---

Ref<ICharacter> CharacterManager::createSceneCharacter(Info info) const
{
    return make<SceneCharacter>(info, {.layerType = SCENE_PLAYER, .parts = figureParts::scenePlayer, .layerNum = 3});
}

Ref<ICharacter> CharacterManager::createShowCharacter(Info info) const
{
    // The lift is taken from each part's y, so an offset of 200 is drawn at 145.
    return make<ShowPlayerCharacter>(
        info, {.layerType = SHOW_PLAYER, .parts = figureParts::showPlayer, .layerNum = 3, .lift = showLift});
}

Ref<ICharacter> CharacterManager::createMountsChatacter(Info info) const
{
    return make<MountsCharacter>(
        info, {.layerType = SCENE_MOUNTS, .parts = figureParts::mounts, .layerNum = 3, .loadingAt = mountLoadingAt});
}

Ref<ICharacter> CharacterManager::createSceneSitCharacter(Info info) const
{
    return make<MultiLayerCharacter>(info, {.layerType = SCENE_SIT, .parts = figureParts::sceneSit, .layerNum = 2});
}

Ref<ICharacter> CharacterManager::createBattleSceneCharacter(Info info) const
{
    return make<MultiLayerCharacter>(
        info, {.layerType = BATTLE_SCENE_PLAYER, .parts = figureParts::battlePlayer, .layerNum = 2});
}

Ref<ICharacter> CharacterManager::createSpaCharacter(Info info) const
{
    // A plain LayerCharacter doesn't listen to its record, so a changed look appears only after
    // another show().
    return make(info, {SPA, figureParts::spa});
}

Ref<ICharacter> CharacterManager::createSwimCharacter(Info info) const
{
    return make(info, {SWIM, figureParts::swim});
}

Ref<ICharacter> CharacterManager::createMarryCharacter(Info info) const
{
    return make(info, {MARRY_PLAYER, figureParts::marry});
}

Ref<ICharacter> CharacterManager::createParadeCharacter(Info info) const
{
    // Shares its layer type with createMarryCharacter(), so a record gives both the same width and
    // default action.
    return make<ParadeCharacter>(info, {MARRY_PLAYER, figureParts::parade});
}

// --- Monsters and partners ---

Ref<ICharacter> CharacterManager::createSceneMonsterCharacter(Info info) const
{
    return make(info, {SCENE_MONSTER, figureParts::sceneMonster});
}

Ref<ICharacter> CharacterManager::createWorldBossCharacter(Info info) const
{
    // The silhouette of 92 by 140 covers 225 to 317 across and 160 to 300 down.
    return make(info, {.layerType = SCENE_WORLDBOSS, .parts = figureParts::worldBoss, .loadingAt = {225, 160}});
}

Ref<ICharacter> CharacterManager::createBattleMonster(Info info) const
{
    return make(info, {BATTLE_SCENE_PLAYER, figureParts::battleMonster});
}

Ref<ICharacter> CharacterManager::createPartnerCharacter(Info info) const
{
    return make(info, {SCENE_PARTNER, figureParts::scenePartner});
}

Ref<ICharacter> CharacterManager::createBattlePartner(Info info) const
{
    return make(info, {.layerType = BATTLE_SCENE_MONSTER, .parts = figureParts::battlePartner, .sceneType = 1});
}

Ref<ICharacter> CharacterManager::createShowParnterCharacter(Info info) const
{
    return make<ShowPartnerCharacter>(info,
                                      {.layerType = SHOW_PARTNER, .parts = figureParts::showPartner, .lift = showLift});
}

// --- All else ---

Ref<ICharacter> CharacterManager::createSceneNpcCharacter(Info info) const
{
    return make<NPCCharacter>(info, {SCENE_NPC, figureParts::npc});
}

Ref<ICharacter> CharacterManager::createShowMountsCharacter(Info info) const
{
    auto figure =
        make(info, {.layerType = SCENE_MOUNTS, .parts = figureParts::showMounts, .loadingAt = mountLoadingAt});
    figure->setMouseEnabeld(false);
    return figure;
}

Ref<ICharacter> CharacterManager::createCollectCharacter(Info info) const
{
    return make(info, {COLLECT, figureParts::collect});
}

Ref<ICharacter> CharacterManager::createCarCharacter(Info info) const
{
    return make(info, {CAR, figureParts::car});
}

Ref<ICharacter> CharacterManager::createParadeCarCharacter(Info info) const
{
    // Differs from createCarCharacter() only in the function that lists the parts.
    return make(info, {CAR, figureParts::paradeCar});
}

Ref<ICharacter> CharacterManager::createSceneEffectCharacter(Info info) const
{
    return make(info, {SCENE_EFF, figureParts::sceneEffect});
}
