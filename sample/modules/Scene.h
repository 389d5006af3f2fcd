#pragma once

#include "map/Actor.h"
#include "map/MapView.h"

class DoorTemplateInfo;
class PackageIn;
struct ToSceneData;

// Shows the map that the player is on and who else is there, and lets the player walk: by a click, or by a command on
// the scene's channel.
class Scene : public MapView {
public:
    Scene() : MapView(land) {}
    void init() override;
    void dispose() override;

    // Lets the GPU draw the land. `ready` is called on a later turn of the loop, or at once when the GPU map runs
    // already.
    void moveToGpu(Fn ready);
    void enter(const ToSceneData& place);
    bool isReady() const { return static_cast<bool>(player_); }

private:
    // A walk to a place, which may be on another map.
    struct Errand {
        int mapId = 0;
        Point goal;
        double reach = 0;
        Fn arrived = {};
    };

    void populate(Point birthplace);
    Actor& place(const Ref<Actor>& actor);
    void addPlayer(Point at);
    void addDoor(const DoorTemplateInfo& door);
    void addRider(PackageIn& in);
    void markNpcs() { grid().updateNpcState(); }
    void letNpcSpeak(DataEvent& event) { grid().checkNpcState(event.data.toInt()); }

    void pressed();
    void playerMoved();
    bool mayWalk() const;
    void travel(const Errand& errand);
    void walk(Point goal, double reach, Fn arrived);
    void goThrough(const DoorTemplateInfo& door);
    void visitNpc(int id);
    void attackMonster(int id);

    void walkToPoint(DataEvent& event);
    void walkToNpc(DataEvent& event) { visitNpc(event.data.toInt()); }
    void attack(DataEvent& event) { attackMonster(event.data["id"].toInt()); }
    void showNpcDialog(DataEvent& event);
    void showBubble(DataEvent& event);
    void received(DataEvent& event);
    Actor* find(int type, int64_t id) const;

    std::vector<Ref<Actor>> actors_;
    Ref<Actor> player_;
    std::optional<Errand> errand_; // continues on the next map
};
