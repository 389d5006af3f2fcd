#pragma once

#include "game/core/bus/DataEvent.h"

#include <vector>

class GodPlayerInfo;

// The phases of the heaven tournament. Only the server moves it on.
namespace GodPhraseType {

enum : int { PHRASE_NONE = 0, PHRASE_PRE = 1, PHRASE_GAP = 2, PHRASE_FINAL = 3, PHRASE_OVER = 4 };

} // namespace GodPhraseType

// The place that a prophecy is about.
namespace ProphetType {

enum : int { TOP1 = 1, TOP2 = 2, TOP3 = 3 };

} // namespace ProphetType

// On GodInfo.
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
    GodPlayers prophets; // those picked
};

// The player's state in the heaven tournament.
class GodInfo : public Model {
public:
    GodInfo();
    ~GodInfo() override;

    int phrase() const { return phrase_; }
    // Matching runs only in the preliminary and in the final: any other phase stops it.
    void setPhrase(int phase);
    // Matching is running.
    bool isStart() const { return isStart_; }
    void setIsStart(bool matching);
    // While it is so, invitations and many features are refused.
    bool isInRoom() const { return isInRoom_; }
    // Entering opens the tournament's module where it isn't there to be told.
    void setIsInRoom(bool inRoom);

    // None for what is no ProphetType.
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
    GodPlayers preGods;       // of the preliminary
    bool isAutoReady = false; // the module's own

private:
    int phrase_ = GodPhraseType::PHRASE_NONE;
    bool isStart_ = false;
    bool isInRoom_ = false;
};
