#include "Scene.h"

#include "atlas.h"
#include "map/findPath.h"
#include "sceneRoles.h"

#include "game/core/app/GlobalData.h"
#include "game/core/bus/SceneModuleEvent.h"
#include "game/core/bus/bus.h"
#include "game/core/loader/IPreLoader.h"
#include "game/core/module/openData.h"
#include "game/core/net/ISocketManager.h"
#include "game/core/net/messages/MapMessages.h"
#include "game/core/net/whenConnected.h"
#include "game/core/service/SoundManager.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/result/BattleMessages.h"
#include "game/world/scene/MapElementTables.h"
#include "game/world/scene/MapSearch.h"
#include "game/world/scene/MapTemplateList.h"
#include "game/world/scene/MonsterTables.h"
#include "game/world/scene/gpu/Context.h"
#include "game/world/scene/objects/walking.h"
#include "runtime/base/lists.h"
#include "runtime/event/types.h"

namespace {

constexpr double talkingDistance = 110;

Ref<Actor> playerAt(const Ref<FigurePlayerInfo>& player, Point at, uint32_t nameColor)
{
    const auto info = create<BaseScenePlayerInfo>(player, create<CharacterWalkActionII>());
    info->setScenePos(at.x, at.y);
    const auto& figures = *api().characterManager;
    const bool mounted = player->getMounts();
    return create<Player>(
        info, Actor::Look{mounted ? figures.createMountsChatacter(player) : figures.createSceneCharacter(player),
                          nameColor, mounted});
}

// Lets the rider go along the path and back, for ever.
void patrol(Actor& rider, WalkPath path)
{
    rider.walk(path, [&rider, path]() mutable {
        std::ranges::reverse(path);
        patrol(rider, path);
    });
}

} // namespace

void Scene::init()
{
    MapView::init();
    on(ev::pointerDown, this, &Scene::pressed);
    auto& commands = bus::scene();
    commands.on(SceneModuleEvent::WALKTOPOINT, this, &Scene::walkToPoint);
    commands.on(SceneModuleEvent::WALKTONPC, this, &Scene::walkToNpc);
    commands.on(SceneModuleEvent::ATTACKMONSTER, this, &Scene::attack);
    commands.on(SceneModuleEvent::SHOW_NPC_DIALOG, this, &Scene::showNpcDialog);
    commands.on(SceneModuleEvent::SHOW_PAOPAO, this, &Scene::showBubble);
    bus::task().on(TaskModuleEvent::TASK_SETSTATE, this, &Scene::markNpcs);
    bus::task().on(TaskModuleEvent::TASK_CHECKSTATE, this, &Scene::letNpcSpeak);
    api().socketManager->on(SocketEvent::SOCKET_DATA, this, &Scene::received);
}

void Scene::moveToGpu(Fn ready)
{
    game().is3DAvailable = true;
    auto& entry = acc::Entry3D::instance();
    entry.init(*this, {0, 0, 1.0 * stage()->stageWidth(), 1.0 * stage()->stageHeight()});
    off(ev::pointerDown, this, &Scene::pressed); // on the GPU map, the core turns clicks into commands
    if (entry.context()) return ready();         // an earlier scene of this game has started the GPU map
    gpu::Stage::current()->once(ev::rootCreated, std::move(ready));
}

void Scene::dispose()
{
    game().selfScenePlayer = nullptr;
    game().selfScenePlayerInfo = nullptr;
    player_ = nullptr;
    for (const auto& actor : std::exchange(actors_, {})) actor->dispose();
    MapView::dispose();
}

// --- Who is on the map ---

void Scene::enter(const ToSceneData& place)
{
    if (player_) player_->stopMoving();
    const Point birthplace{1.0 * place.bornX, 1.0 * place.bornY};
    MapView::enter(place.id, birthplace, place.fogData, [this, birthplace] { populate(birthplace); });
}

void Scene::populate(Point birthplace)
{
    // The player's new figure is made before the old one is disposed of, so that its art stays loaded.
    const auto earlier = std::exchange(actors_, {});
    addPlayer(birthplace);
    for (const auto& actor : earlier) actor->dispose();
    for (const auto& npc : grid().showNpcList()) {
        npc->dir = npc->npcTemplate->defaultDir;
        place(create<Npc>(npc)).clicked = [this, id = npc->npcTemplate->templateId] { visitNpc(id); };
    }
    for (const auto& row : MonsterBattleTemplateList::mapMonsterList(grid().mapId())) {
        const auto monster = create<CreatureInfo>(MapElementType::MONSTER, row->monsterId, row->monsterName);
        monster->setScenePos(row->sceneX, row->sceneY);
        monster->dir = row->direction;
        const Actor::Look look{api().characterManager->createSceneMonsterCharacter(row), 0xFF9A80};
        place(create<Actor>(monster, look)).clicked = [this, id = row->monsterId] { attackMonster(id); };
    }
    for (const auto& door : DoorTemplateList::sceneDoorList(grid().mapId())) addDoor(*door);
    markNpcs();
    whenConnected([] { sendPacket(ProtocolType::MAP_ROUND_INFO); }); // asks who else is here
    api().preLoaderAPI->loadMapDataComplete();
    if (const auto* map = grid().mapTemplate()) SoundManager::instance().playBackgroup(map->music);
    bus::scene().emit(SceneModuleEvent::CHANGE_SCENE_COMPLETE);
    if (const auto errand = std::exchange(errand_, {})) travel(*errand);
}

Actor& Scene::place(const Ref<Actor>& actor)
{
    scene().addChild(actor.get());
    return *actors_.emplace_back(actor);
}

void Scene::addPlayer(Point at)
{
    player_ = &place(playerAt(&selfPlayer(), at, 0xB8F58C));
    player_->getBaseRoleInfo()->setSpeed(8);
    player_->info()->on(BaseSceneObjInfoUpdateEvent::MOVE, this, &Scene::playerMoved);
    game().selfScenePlayer = player_;
    game().selfScenePlayerInfo = player_->getBaseRoleInfo();
}

void Scene::addDoor(const DoorTemplateInfo& door)
{
    const auto* beyond = MapTemplateList::getMapTemplate(door.nextMapId);
    if (!beyond) return;
    const auto info = create<CreatureInfo>(MapElementType::DOOR, door.templateId, beyond->name);
    info->setScenePos(door.sceneX(), door.sceneY());
    place(create<Door>(info, MovieTemplateList::getMovie(atlas::doorEffect))).clicked = [this, &door] {
        goThrough(door);
    };
}

// Adds another player, who rides up and down between the points that the message lists.
void Scene::addRider(PackageIn& in)
{
    const auto player = create<FigurePlayerInfo>();
    player->userId = in.readNumber();
    player->nick = in.readString();
    player->career = in.readByte();
    player->setSex(in.readBoolean());
    player->updateStyle(0, 0, in.readInt(), 0, 0, 0);
    WalkPath path;
    for (int left = in.readShort(); left > 0; --left) path.push_back({1.0 * in.readInt(), 1.0 * in.readInt()});
    if (path.empty() || find(MapElementType::PLAYER, player->userId)) return;
    auto& rider = place(playerAt(player, path.front(), 0xFFFFFF));
    rider.on(BaseSceneObjectEvent::SCENEOBJ_CLICK, this, &Scene::pressed); // clicks that come from the GPU map
    patrol(rider, path);
}

void Scene::received(DataEvent& event)
{
    if (const auto in = event.data.as<PackageIn>(); in->code() == ProtocolType::MAP_USER_ADD) addRider(*in);
}

Actor* Scene::find(int type, int64_t id) const
{
    for (const auto& actor : actors_)
        if (actor->info()->getObjType() == type && actor->getObjId() == id) return actor.get();
    return nullptr;
}

// --- Walking ---

void Scene::pressed()
{
    errand_.reset();
    if (auto* object = pointedObject()) return object->doMouseClick();
    const Point goal{std::floor(pointedPlace().x), std::floor(pointedPlace().y)};
    const auto ring = create<BaseLoadEffect>(MovieTemplateList::getMovie(atlas::clickEffect));
    ring->move(goal);
    scene().addBottomEffect(ring.get());
    ring->play();
    walk(goal, 0, {});
}

void Scene::playerMoved()
{
    const Point at = player_->scenePos();
    player_->setAlpha(grid().isAlpha(toInt32(at.x), toInt32(at.y)) ? 0.55 : 1);
    follow(at);
}

bool Scene::mayWalk() const
{
    // While the next map loads, the server would take a step on this map for a step on the next one.
    return player_ && selfPlayer().canWalk() && !game().isInBattleScene && !isEntering();
}

// Calls `arrived` only if the player gets within `reach` of the goal.
void Scene::walk(Point goal, double reach, Fn arrived)
{
    if (!mayWalk()) return;
    player_->walk(findPath(grid(), player_->scenePos(), goal, reach), [this, goal, reach, then = std::move(arrived)] {
        if (player_->info()->getDistance(goal) > reach) return;
        player_->face(goal);
        if (then) then();
    });
}

void Scene::travel(const Errand& errand)
{
    errand_.reset();
    if (!mayWalk()) return;
    if (errand.mapId == grid().mapId()) return walk(errand.goal, errand.reach, errand.arrived);
    const auto doors = MapSearch::find(grid().mapId(), errand.mapId);
    if (!doors) return;
    errand_ = errand;
    goThrough(*DoorTemplateList::getDoorTemplate(doors->front()));
}

void Scene::goThrough(const DoorTemplateInfo& door)
{
    walk(door.scenePos(), 0, [id = door.templateId] { MapEnterSocketHandler::sendMapEnter(id); });
}

void Scene::visitNpc(int id)
{
    if (const auto* npc = NpcTemplateList::getNpc(id))
        travel({npc->sceneId, npc->scenePos(), talkingDistance,
                [id] { bus::scene().emit(SceneModuleEvent::SHOW_NPC_DIALOG, id); }});
}

// `id` is the monster's own id on the map, or that of a monster that takes part in its battle.
void Scene::attackMonster(int id)
{
    for (const auto& monster : MonsterBattleTemplateList::list())
        if (monster->monsterId == id || holds(monster->battleMonsterIds, std::to_string(id)))
            return travel({monster->mapId,
                           {1.0 * monster->sceneX, 1.0 * monster->sceneY},
                           talkingDistance,
                           [battle = monster->monsterId] { BattleInitSocketHandler::sendInitBattle(battle); }});
}

// --- Commands ---

void Scene::walkToPoint(DataEvent& event)
{
    const Value& order = event.data;
    const Errand errand{order["sceneId"].toInt(), order["target"].point(), 1.0 * order["stopAtDistance"].toInt(),
                        [call = order["walkComplete"]] { call(); }};
    // A click on the GPU map brings only a place, even when there is a door at it.
    for (const auto& door : actors_)
        if (errand.mapId == grid().mapId() && door->getObjType() == MapElementType::DOOR
            && door->bounds(door.get()).contains(errand.goal - door->scenePos()))
            return door->doMouseClick();
    // A player who is sent to exactly the place of a monster fights it. Links of quests rely on this.
    for (const auto& monster : MonsterBattleTemplateList::list())
        if (monster->mapId == errand.mapId && Point{1.0 * monster->sceneX, 1.0 * monster->sceneY} == errand.goal)
            return attackMonster(monster->monsterId);
    travel(errand);
}

// An NPC that has nothing to give or to take says its line. Quests are shown by the main bar.
void Scene::showNpcDialog(DataEvent& event)
{
    auto* npc = find(MapElementType::NPC, event.data.toInt());
    if (!npc) return;
    const auto& info = *cast<NpcRoleInfo>(npc->info());
    if (info.taskState() == NpcRoleInfo::NO_TASK || info.taskState() == NpcRoleInfo::UNDER_WAY)
        npc->showPaopao(info.npcTemplate->dialog);
    bus::task().emit(TaskModuleEvent::SHOW_NPCTASKPANEL, event.data);
}

void Scene::showBubble(DataEvent& event)
{
    if (auto* speaker = find(MapElementType::PLAYER, event.data["id"].toInt64()))
        speaker->showPaopao(event.data["message"].text());
}
