/*
 * Turns a record into the list of packages, each a path and a class name, that
 * LayerCharacterLoader fetches for a figure. For players, a public function fills a Dress with
 * layer, slots and priority; dressed() then walks the slots, asks layerOf() what is shown there,
 * and builds each part with avatar(), worn() or mount(). Other figures have one part, made by
 * single() or, for showMounts(), by mount(), with the model from the first style slot. Nothing is
 * kept between calls.
 */
#include "game/world/figure/figureParts.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/common/characters.h"
#include "game/core/common/types/CategoryType.h"
#include "game/core/common/types/LayerType.h"
#include "game/core/service/PathManager.h"
#include "game/features/mount/RideTables.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "runtime/base/numbers.h"

namespace figureParts {

namespace {

using namespace CharacterLoaderPriority;
using namespace LayerType;
using Part = FigureParts::Part;
using Player = FigurePlayerInfo;

const PathManager& paths()
{
    return *api().pathManager;
}

int styleAt(const ICharacterInfo& info, size_t slot)
{
    return slot < info.style().size() ? info.style()[slot] : -1;
}

std::string fileOfSex(std::string_view layer, const ICharacterInfo& info)
{
    return std::string(layer) + (info.getSex() == CareerType::MALE ? "_1" : "_2");
}

// --- Players ---

// How one kind of figure dresses a player.
struct Dress {
    std::string_view layer;
    // The order here becomes the order of the parts. Cloth has to come first, because resize(1) is
    // used to keep the body alone.
    std::vector<Player::Slot> slots;
    int priority;
    int mountType = -1;          // a rider's posture, which ends the file names
    bool avatarHasCareer = true; // false: a transformed player's frames are always named after the first career
};

// Returns what the player shows in a slot: a fashion that fits, else the item. Returns nullptr for an empty slot and
// for an unknown id.
const ILayerInfo* layerOf(const Player& player, Player::Slot slot)
{
    const int id = styleAt(player, slot);
    // Cloth passes even when its slot is empty: a fashion may still cover it, and id 0 has a
    // default body.
    if (slot != Player::clothSlot && (id == 0 || id == -1)) return nullptr;
    if (slot == Player::mountSlot) {
        const ILayerInfo* card = RideStyleCardTemplateList::getTemplateInfo(id);
        return card ? card : RideTemplateList::getInfo(id);
    }
    // Wings have no fashion here. For cloth and weapon, a fashion id that getFashionInfo() doesn't
    // know falls through to the item itself.
    if (slot != Player::wingSlot) {
        const int fashionId =
            styleAt(player, slot == Player::clothSlot ? Player::fashionClothSlot : Player::fashionWeaponSlot);
        if (const auto* fashion = fashionId != -1 ? player.getFashionInfo(fashionId) : nullptr) return fashion;
    }
    // Only cloth can arrive here with id 0, as the first check has ended the other slots.
    return id == 0 ? player.getDefaultLayer(CategoryType::CLOTH_LIUXING) : player.getLayerInfoById(id);
}

Part avatar(const Player& player, const Dress& dress)
{
    constexpr int career = CareerType::WUSHENG;
    // transformId() decides whether a player is transformed, but transformAvatar names the
    // picture. The path takes the fixed career in every case; only the class name can follow the
    // player's own.
    return {paths().getPlayerCharacterPath(std::to_string(player.transformAvatar), dress.layer, career),
            paths().getSourceClassName(dress.layer, player.transformAvatar, 0,
                                       PathManager::careerCode(dress.avatarHasCareer ? player.career : career))};
}

Part worn(const Player& player, const Dress& dress, const std::string& picture)
{
    // The picture goes into the path as text and into the class name as a number. While the player
    // is transformed the class name gets sex 0, though the file is still chosen by the record's
    // sex.
    return {paths().getPlayerCharacterPathByMountType(picture, fileOfSex(dress.layer, player), player.career,
                                                      dress.mountType),
            paths().getSourceClassName(dress.layer, toInt(picture), player.transformId() != 0 ? 0 : player.getSex(),
                                       PathManager::careerCode(player.career))};
}

// A mount is the same for every rider.
Part mount(const std::string& model)
{
    return {paths().getPlayerCharacterPath(model, SCENE_MOUNTS),
            paths().getSourceClassName(SCENE_MOUNTS, toInt(model))};
}

FigureParts dressed(const ICharacterInfo& info, const Dress& dress)
{
    FigureParts wanted{.priority = dress.priority};
    const auto* player = cast<const Player>(&info);
    // A record that is no player gives an empty list, with which the loader completes at once.
    if (!player) return wanted;
    // A transformation replaces the body alone; weapon, wing and mount are still added if the slot
    // list has them. A piece without a layer is skipped, so part numbers count what was found:
    // with cloth and a wing but no weapon, the wing is part 1.
    for (const auto slot : dress.slots) {
        if (slot == Player::clothSlot && player->transformId() != 0)
            wanted.parts.push_back(avatar(*player, dress));
        else if (const auto* layer = layerOf(*player, slot))
            wanted.parts.push_back(slot == Player::mountSlot ? mount(layer->picPath())
                                                             : worn(*player, dress, layer->picPath()));
    }
    return wanted;
}

// The player's own figure is loaded before the others.
int priorityOnMap(const ICharacterInfo& info)
{
    // selfPlayer must be set before a figure on the map asks for its parts.
    return game().selfPlayer->userId == info.characterId() ? HIGHT_PRIORITY : MEDIUM_PRIORITY;
}

FigureParts onFoot(const ICharacterInfo& info, std::string_view layer, int priority)
{
    Dress dress{layer, {Player::clothSlot, Player::weaponSlot, Player::wingSlot}, priority};
    dress.avatarHasCareer = false;
    const auto* player = cast<const Player>(&info);
    // Keeps the cloth slot alone, so that an INIT_CAREER or transformed player has neither weapon
    // nor wing.
    if (info.getCareer() == CareerType::INIT_CAREER || (player && player->transformId() != 0)) dress.slots.resize(1);
    return dressed(info, dress);
}

// --- Figures of one part ---

// The records of all but players have their model in the first slot.
int modelOf(const ICharacterInfo& info)
{
    return info.style().empty() ? 0 : info.style().front();
}

FigureParts single(std::string path, std::string_view layer, int model, int sex, int priority)
{
    return {{{std::move(path), paths().getSourceClassName(layer, model, sex)}}, priority};
}

// `file` names the package, `layer` the frames in it.
FigureParts amongNpcs(const ICharacterInfo& info, std::string_view file, std::string_view layer, int priority)
{
    return single(paths().getAddCharacterPath(std::to_string(modelOf(info)), file), layer, modelOf(info), 0, priority);
}

FigureParts amongObjects(const ICharacterInfo& info, std::string_view layer)
{
    return single(paths().getOtherCharacterPath(std::to_string(modelOf(info))), layer, modelOf(info), 0, LOW_PRIORITY);
}

FigureParts wedding(const ICharacterInfo& info, std::string_view model)
{
    // The fixed `model` picks the file, while the class name is built from the record's own first
    // slot and sex.
    return single(paths().getPlayerCharacterPath(model, fileOfSex(MARRY_PLAYER, info)), MARRY_PLAYER, modelOf(info),
                  info.getSex(), LAST_PRIORITY);
}

} // namespace

FigureParts scenePlayer(const ICharacterInfo& info)
{
    return onFoot(info, SCENE_PLAYER, priorityOnMap(info));
}

FigureParts showPlayer(const ICharacterInfo& info)
{
    return onFoot(info, SHOW_PLAYER, HIGHT_PRIORITY);
}

FigureParts sceneSit(const ICharacterInfo& info)
{
    return dressed(info, {SCENE_SIT, {Player::clothSlot, Player::weaponSlot}, priorityOnMap(info)});
}

FigureParts battlePlayer(const ICharacterInfo& info)
{
    // Without cloth the figure has no parts at all, even if it holds a weapon. A cloth id of 0
    // goes on, and can still get the default body.
    if (styleAt(info, Player::clothSlot) == -1) return {};
    Dress dress{BATTLE_SCENE_PLAYER, {Player::clothSlot, Player::weaponSlot}, MEDIUM_PRIORITY};
    if (info.getCareer() == CareerType::INIT_CAREER) dress.slots.resize(1);
    return dressed(info, dress);
}

FigureParts mounts(const ICharacterInfo& info)
{
    Dress dress{SCENE_MOUNTS, {Player::clothSlot, Player::mountSlot, Player::wingSlot}, priorityOnMap(info)};
    const int id = styleAt(info, Player::mountSlot);
    // A card counts here only for an id that RideTemplateList doesn't know. With the standing
    // posture the rider takes the on-foot layer and mountType stays −1, so the worn pieces are the
    // same packages as in scenePlayer(); any other card passes its posture on to the file names.
    // The mount itself keeps its own layer either way.
    const auto* card = RideTemplateList::getInfo(id) ? nullptr : RideStyleCardTemplateList::getTemplateInfo(id);
    if (card && card->posType == RideStyleCardTemplateInfo::standingPosType)
        dress.layer = SCENE_PLAYER;
    else if (card)
        dress.mountType = card->posType;
    return dressed(info, dress);
}

FigureParts spa(const ICharacterInfo& info)
{
    return single(paths().getSceneSpaPath(info.getSex()), SPA, modelOf(info), info.getSex(), HIGHT_PRIORITY);
}

FigureParts swim(const ICharacterInfo& info)
{
    return single(paths().getSceneSwimPath(info.getSex()), SWIM, modelOf(info), info.getSex(), HIGHT_PRIORITY);
}

FigureParts marry(const ICharacterInfo& info)
{
    return wedding(info, "860001");
}

FigureParts parade(const ICharacterInfo& info)
{
    return wedding(info, "860002");
}

FigureParts sceneMonster(const ICharacterInfo& info)
{
    return amongNpcs(info, SCENE_PLAYER, SCENE_MONSTER, MEDIUM_PRIORITY);
}

FigureParts worldBoss(const ICharacterInfo& info)
{
    // The file is chosen as for a scene monster, but the class name is built for the EFFECT layer.
    return amongNpcs(info, SCENE_PLAYER, EFFECT, HIGHT_PRIORITY);
}

FigureParts battleMonster(const ICharacterInfo& info)
{
    return amongNpcs(info, BATTLE_SCENE_PLAYER, BATTLE_SCENE_MONSTER, MEDIUM_PRIORITY);
}

FigureParts scenePartner(const ICharacterInfo& info)
{
    return amongNpcs(info, SCENE_PLAYER, SCENE_PARTNER, MEDIUM_PRIORITY);
}

FigureParts battlePartner(const ICharacterInfo& info)
{
    return amongNpcs(info, BATTLE_SCENE_PLAYER, BATTLE_PARTNER, MEDIUM_PRIORITY);
}

FigureParts showPartner(const ICharacterInfo& info)
{
    return amongNpcs(info, SHOW_PARTNER, SHOW_PARTNER, HIGHT_PRIORITY);
}

FigureParts npc(const ICharacterInfo& info)
{
    return amongNpcs(info, SCENE_PLAYER, SCENE_NPC, LOW_PRIORITY);
}

FigureParts showMounts(const ICharacterInfo& info)
{
    // Goes through mount(), so a mount on show and one under a rider share a package when their
    // picture numbers match.
    return {{mount(std::to_string(modelOf(info)))}, HIGHT_PRIORITY};
}

FigureParts collect(const ICharacterInfo& info)
{
    return amongObjects(info, COLLECT);
}

FigureParts car(const ICharacterInfo& info)
{
    return amongObjects(info, CAR);
}

FigureParts paradeCar(const ICharacterInfo& info)
{
    return single(paths().getPlayerCharacterPath(std::to_string(modelOf(info)), MARRY_PLAYER), MARRY_PLAYER,
                  modelOf(info), 0, LAST_PRIORITY);
}

FigureParts sceneEffect(const ICharacterInfo& info)
{
    return amongObjects(info, SCENE_EFF);
}

} // namespace figureParts
