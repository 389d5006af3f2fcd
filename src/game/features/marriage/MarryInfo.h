#pragma once

#include "game/core/bus/DataEvent.h"

#include <array>
#include <map>

class PackageIn;

// Events on bus::marry(), all without data.
struct MarryModuleEvent {
    static constexpr std::string_view ENTER_MARRY_SCENE = "enterMarryScene";
    static constexpr std::string_view LEAVE_MARRY_SCENE = "leaveMarryScene";
    static constexpr std::string_view MARRY_STAGE_UPDATE = "marryStageUpdate";
    static constexpr std::string_view MARRY_KISS = "marryKiss";
    static constexpr std::string_view UPDATE_GUEST_LIST = "updateGuestList";
    static constexpr std::string_view UPDATE_MARRY_STATE = "updateMarryList";
    static constexpr std::string_view PARADE_STAGE_UPDATE = "paradeStageUpdate";
    static constexpr std::string_view UPDATE_MARRY_DATE = "updateMarryDate";
    static constexpr std::string_view MARRY_DOUBLE_SIT = "marryDoubleSit";
    static constexpr std::string_view REMOVE_YINGQIN_AREA = "removeYingQinArea";
    static constexpr std::string_view UPDATE_MARRY_WEDDING_LITTER = "updateMarryWeddingLitter";
    static constexpr std::string_view MARRY_PARADE_GIVE_CANDY_UPDATE = "marryParadeGiveCandyUpdate";
    static constexpr std::string_view MARRY_WEDDING_TIME_OVER = "marryWeddingTimeOver";
};

// The player's part in a wedding or a parade.
namespace MarryIdentityType {

enum : int { IDENTITY_NONE = 0, IDENTITY_GROOM = 1, IDENTITY_BRIDE = 2, IDENTITY_GUEST = 3 };

} // namespace MarryIdentityType

namespace MarryStageType {

// Yingqin is the procession that fetches the bride, baitang the bowing, dongfang the bridal chamber.
enum : int {
    MARRY_STAGE_UNSTART = 0,
    MARRY_STAGE_BEFORE_YINGQIN = 1,
    MARRY_STAGE_DURING_YINGQIN = 2,
    MARRY_STAGE_BEFORE_BAITANG = 3,
    MARRY_STAGE_DURING_BAITANG = 4,
    MARRY_STAGE_BEFORE_DONGFANG = 5,
    MARRY_STAGE_DURING_DONGFANG = 6,
    MARRY_STAGE_DOUBLE_SIT = 7,
    MARRY_STAGE_END = 8
};
enum : int { PARADE_STAGE_UNSTART = 1, PARADE_STAGE_STARTED = 2 };

} // namespace MarryStageType

// What the couple and the guests do at a wedding.
namespace MarryActionType {

enum : int {
    QINRE_ACTION = 10, // intimacy
    CANDIES_ACTION = 11,
    FIREWORKS_ACTION = 12,
    FLOWER_ACTION = 13,
    BLESS_ACTION = 14,
    DOUBLE_SIT_ACTION = 15
};

} // namespace MarryActionType

// The player's own engagement or marriage. Stamps and ids of bookings are kept as the server sends them.
struct MarrySelfInfo {
    int state = 0; // as in MarryPlayerInfo

    // --- Engaged, and the booked wedding ---
    int64_t engageId = 0;
    std::string engageNick;
    int64_t engageTimeStam = 0;
    int weddingTimeId = 0;
    int weddingKindId = 0;
    int64_t weddingAppointId = 0;
    int weddingAppointTimeStam = 0; // the low 32 bits

    // --- Married, and the booked parade ---
    int64_t spouseId = 0;
    std::string spouseNick;
    int64_t marryTimeStam = 0; // milliseconds
    int paradeEver = 0;
    int paradeTimeId = 0;
    int paradeKindId = 0;
    int64_t paradeAppointId = 0;
    int64_t paradeTimeStam = 0;

    // --- Guests. inviteLeft() and buyInviteLeft() may be below 0. ---
    std::vector<int64_t> guestList;
    int maxInviteNum = 0;
    int maxBuyInvitaion = 0;
    int hasBuyInvitaion = 0;
    int inviteLeft() const { return maxInviteNum - static_cast<int>(guestList.size()); }
    int buyInviteLeft() const { return maxBuyInvitaion - hasBuyInvitaion; }

    // --- Anniversaries ---
    std::map<int, int> dateState; // by the gift's index
    bool hasDateGift = false;     // the last list had a gift in state 0

    // Clears the engagement and the marriage. Guests, anniversaries and `paradeEver` stay.
    void clearMarryStateData();
    // Reads the engagement, and asks the server for the guests of the wedding.
    void engageData(PackageIn& in);
    void marryData(PackageIn& in);
    // Reads the guests, and announces them on bus::marry().
    void guestData(PackageIn& in);
};

// The groom and the bride of a wedding or a parade.
struct MarryCouple {
    int64_t groomId = 0; // 0 is nobody
    std::string groomName;
    int64_t brideId = 0;
    std::string brideName;

    // What the player is to them: a MarryIdentityType.
    int identity() const;
    bool includesSelf() const { return identity() != MarryIdentityType::IDENTITY_GUEST; }
};

// The wedding that the player is at. The marriage module makes and fills it.
class MarryWeddindSceneInfo : public Model, public MarryCouple {
public:
    int period = 0;
    int type = 0;
    int stage = MarryStageType::MARRY_STAGE_UNSTART;
    Ref<List> doubleSitArea;
    Ref<List> yingqinArea;
    int collectCandiesCount = 0;
    bool isKissing = false;
    bool isGroomReady = false;
    bool isBridgeReady = false;
    // Where the groom and the bride stand.
    std::array<Value, 2> yingqinPoints;
    std::array<Value, 2> baitangPoints;
    std::array<Value, 2> dongfangPoints;
    std::map<int, int> actionDic{{MarryActionType::QINRE_ACTION, 0},
                                 {MarryActionType::CANDIES_ACTION, 0},
                                 {MarryActionType::FIREWORKS_ACTION, 0},
                                 {MarryActionType::FLOWER_ACTION, 0},
                                 {MarryActionType::BLESS_ACTION, 0}};
};

// A waypoint of the parade.
struct MarryWeddingPath {
    int mapId = 0;
    Point point;
    int stayTime = 0; // milliseconds
};

struct MarryParade : MarryCouple {
    int id = 0;
    int type = 0;
    int groomCareer = 0;
    int brideCareer = 0;
    int stage = 0; // 0 while only the candies are known
    bool isGroomReady = false;
    bool isBrideReady = false;
    std::vector<MarryWeddingPath> paradePaths;
    // The waypoints that the groom and the bride have reached.
    int groomPathIndex = 0;
    int bridePathIndex = 0;

    // True when the player is groom or bride, and ready.
    bool isSelfReady() const;
};

// The parade as the server tells it, and the player's counts in it.
class MarryWeddingParadeSceneInfo : public Model, public MarryParade {
public:
    int giveCandyCount = 0; // left to give
    // Set by the marriage module.
    int buyCandyCount = 0;
    int collectCandyCount = 0;
    int showLoveCount = 0;
    int buyLoveCount = 0;
};

class MarryInfo : public Model {
public:
    Ref<MarryWeddindSceneInfo> marryWeddingSceneInfo;             // none outside a wedding
    Ref<MarryWeddingParadeSceneInfo> marryWeedingParadeSceneInfo; // none while there is no parade
    MarrySelfInfo marrySelfInfo;
};
