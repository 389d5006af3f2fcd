#pragma once

#include "game/core/common/game.h"
#include "runtime/base/Xml.h"
#include "runtime/base/dates.h"

#include <limits>
#include <map>

// The constants of the core, and the switches and the size of the running game.
class CommonConfig {
public:
    // --- Packets ---
    static constexpr int PACKAGE_HEAD_SIZE = 7;         // length, flag, code
    static constexpr int PACKAGE_CACHE_SWITCH_SIZE = 8; // the head with one more byte, which may hold the packet back
    static constexpr int PACKAGE_COMRESS_LEN = 300;     // a longer packet is compressed

    // --- Sizes and distances, in pixels ---
    static constexpr int GAME_MAX_WIDTH = 2400;
    static constexpr int GAME_MAX_HEIGHT = 1350;
    static constexpr int BATTLE_MAX_WIDTH = 2400;
    static constexpr int BATTLE_MAX_HEIGHT = 1350;
    static constexpr int EFFECT_STEP_DISTANCE = 36;
    static constexpr int NPC_PANEL_DISTANCE = 200;
    static constexpr int GRID_SIZE = 40;
    static constexpr int WALK_STEP_DISTANCE = 6;
    static constexpr int MAP_9_GRID_WIDTH = 500;
    static constexpr int MAP_9_GRID_HEIGHT = 300;
    static constexpr int SCENEMAP_TILEWIDTH = 300;
    static constexpr int SCENEMAP_TILEHEIGHT = 300;
    static constexpr int PARTNER_FOLLOW_MAXDISTANCE = 160;
    static constexpr int PARTNER_FOLLOW_DISTANCE = 80;
    static constexpr int CAR_FOLLOW_MAXDISTANCE = 180;
    static constexpr int CAR_FOLLOW_DISTANCE = 120;
    static constexpr int BATTLE_FIELD_CAR_MAXDISTANCE = 200;
    static constexpr int BATTLE_FIELD_CAR_DISTANCE = 120;
    static constexpr int PARADE_CAR_MAXDISTANCE = 25;
    static constexpr int PARADE_CAR_DISTANCE = 0;
    static constexpr int TEAM_FOLLOW_MAXDISTANCE = 140;
    static constexpr int TEAM_FOLLOW_DISTANCE = 100;
    static constexpr int PICKUP_RADIUS = 120;
    static constexpr int SINGLE_JUMPPOINT_DISTANCE = 200;
    static constexpr int SPA_ACT_DISTANCE = 80;
    static constexpr int ATTACK_PLAYER_DISTANCE = 200;
    static constexpr Point ZHEN_SHUI_CENTER{2775, 1700};

    // --- Times, in milliseconds ---
    static constexpr int tick = 40;
    static constexpr int DOUBLE_CLICK_TIME = 300;
    static constexpr int COMMONCD = 1200;
    static constexpr int CLICK_INTERVAL = 500;
    static constexpr int AUTO_WALK_INTERVAL = 1000;
    // The daily reset; only its time of day counts.
    static Date REFRESH_TIME_3() { return localTime(2012, 12, 1); }

    // --- Rules ---
    static constexpr int dupPowerUse = 20;         // stamina for a dungeon
    static constexpr bool isBanShuVersion = false; // without souls, equipment and mounts
    static constexpr bool SHOP_TEMP_BTN = false;
    static constexpr int CLIENT_VERSION_1 = 1;
    static constexpr int CLIENT_VERSION_2 = 2;
    static constexpr int CLIENT_VERSION_3 = 3;
    static constexpr double MODE_ALPHA = 0.5;
    static constexpr int GAME_MODE = 1;

    // --- The running game ---
    // In debug mode, services throw again what they catch, and packets are logged.
    bool ISDEBUG = false;
    bool SHOW_DEBUG = true;
    bool CACHELOCAL = false;
    Xml document;         // the whole configuration; the launcher may write to it
    std::string LANGUAGE; // "" is the default one
    bool ISACTIVITY = true;
    bool beKick = false;   // the server has logged the client out
    int protocolSeer = -1; // key that masks the packets; below 0 they aren't masked
    int GAME_WIDTH = 1000;
    int GAME_HEIGHT = 500;
    int GAME_HALF_WIDTH = 500;
    int GAME_HALF_HEIGHT = 250;
    // Replace the game's own size when both are above 0.
    int FORCE_GAME_WIDTH = 0;
    int FORCE_GAME_HEIGHT = 0;
    double OPEN_SERVER_TIME = Date::now().milliseconds;
    double MERGE_SERVER_TIME = 0;

    // --- For the feature modules alone ---
    double DEBUGV = std::numeric_limits<double>::quiet_NaN();
    int WAITTINGBG = 0;
    int CLIENTNUM = 0;
    std::string DEFAULT_FONT;
    int DEFAULT_FONTSIZE = 0;
    int ROOT_X = 0;
    int ROOT_Y = 0;

    // Sets the size and emits GAME_SIZE_CHANGE, even if nothing has changed. A listener may answer with a size of its
    // own: a call from inside that event emits it again only for a change.
    void setGameSize(double width, double height);
    // A view on the stage reports the size of its map with addMap(), and calls removeMap() when it leaves. The game is
    // no larger than the smallest map, unless its size is forced. Both emit GAME_SIZE_CHANGE only for a change.
    void addMap(const Object* view, Point size);
    void removeMap(const Object* view);
    void initConfigData(const Xml& configuration);

private:
    // Works out the size and returns whether it has changed.
    bool fitGame();
    void announceSize();

    Point asked_{1000, 500};
    std::map<const Object*, Point> maps_; // by view
    bool announcing_ = false;
};

CommonConfig& config();
