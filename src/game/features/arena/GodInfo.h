#pragma once

#include "game/core/bus/DataEvent.h"

#include <vector>

class GodPlayerInfo;

// The phases of the heaven tournament. Only the server changes the phase.
namespace GodPhraseType {

enum : int { PHRASE_NONE = 0, PHRASE_PRE = 1, PHRASE_GAP = 2, PHRASE_FINAL = 3, PHRASE_OVER = 4 };

} // namespace GodPhraseType

// The places on which players can bet.
namespace ProphetType {

enum : int { TOP1 = 1, TOP2 = 2, TOP3 = 3 };

} // namespace ProphetType

// Events that GodInfo emits.
struct GodInfoEvent {
    static constexpr std::string_view BASE_INFO_UPDATE = "baseInfoUpdate";
    static constexpr std::string_view MY_PROPHET_UPDATE = "myProphetUpdate";
    static constexpr std::string_view TOP_GODS_UPDATE = "topGodsUpdate";
    static constexpr std::string_view PRE_GODS_UPDATE = "preGodsUpdate";
    static constexpr std::string_view MATCH_STATUS_UPDATE = "matchStatusUpdate";
    static constexpr std::string_view ROOM_INFO_UPDATE = "roomInfoUpdate";
};

using GodPlayers = std::vector<Ref<GodPlayerInfo>>;

// The player's bet on one place.
struct MyProphet {
    int prophetCost = 0;
    int prophetProfit = 0;
    GodPlayers prophets; // the players picked
};

// The player's state in the heaven tournament.
class GodInfo : public Model {
public:
    GodInfo();
    ~GodInfo() override;

    int phrase() const { return phrase_; }
    // Sets the phase. Matching is possible only in the preliminary and in the final, and any other phase stops it.
    void setPhrase(int phase);
    // Returns whether matching is running.
    bool isStart() const { return isStart_; }
    void setIsStart(bool matching);
    // Returns whether the player is in the tournament's room. Invitations and many features are refused there.
    bool isInRoom() const { return isInRoom_; }
    // Announces the change. When the player enters and the tournament's module isn't loaded, the module is opened
    // instead.
    void setIsInRoom(bool inRoom);

    // Returns the bet on a place, or nullptr when `slot` is no ProphetType.
    MyProphet* getMyProphet(int slot);
    int64_t prophetCost() const;
    int64_t totalHonor() const { return int64_t{battleHonor} + prophetHonor; }

    bool isSinglePlatform = true; // no players of other operators take part
    int preScore = 0;
    int preRank = 0;
    int finalScore = 0;
    int finalRank = 0;
    int restTimes = 0; // attempts left
    int totalScore = 0;
    int battleHonor = 0;
    int prophetHonor = 0;
    int curWinTimes = 0;
    int curLoseTimes = 0;
    int curHonor = 0;
    MyProphet myProphet1;
    MyProphet myProphet2;
    MyProphet myProphet3;
    GodPlayers topGods;
    GodPlayers preGods;       // players of the preliminary
    bool isAutoReady = false; // used only by the module

private:
    int phrase_ = GodPhraseType::PHRASE_NONE;
    bool isStart_ = false;
    bool isInRoom_ = false;
};
