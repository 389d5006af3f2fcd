/*
 * Defines the parameters that modules are opened with and the wrapper that carries them inside a
 * Value. openData() moves a plain struct into an OpenData object; the receiver gets the struct
 * back with readOpenData(), or asks for single fields by name, which goes through the struct's
 * fields(). The defaults of the members matter, because callers name just the fields that they
 * want to change. ToMultiPlayerBfData stands apart: it is an object itself, needs no wrapper and
 * changes while it is in use.
 */
#pragma once

#include "game/core/app/GlobalData.h"
#include "game/core/bus/DataEvent.h"
#include "game/core/clock/ITick.h"

// The parameters with which modules are opened: openData(ToRoleData{.partnerId = id}). A module reads the whole with
// readOpenData(), or single fields by name.
template <class T> class OpenData final : public Object {
public:
    explicit OpenData(T data) : data(std::move(data)) {}
    // Builds a new record for each read, so a change made to `data` shows in the next read by
    // name.
    Value property(std::string_view name) const override { return data.fields()->get(name); }

    T data;
};

// T needs a fields() that returns a record, as OpenData calls it for reads by name.
template <class T> Value openData(T data)
{
    return create<OpenData<T>>(std::move(data));
}

// Returns nullptr when the value holds something else.
template <class T> T* readOpenData(const Value& value)
{
    // The type has to be the very one that was wrapped: a ToBagData can't be read as ToRoleData,
    // even where names of fields agree.
    const auto held = value.as<OpenData<T>>();
    // The pointer leads into the wrapped object, so it must not be used after the last reference
    // to that object is gone.
    return held ? &held->data : nullptr;
}

// --- Player ---

struct ToRoleData {
    enum : int { ROLE_PANEL = 0, STRONG_PANEL = 1, TIANFU_PANEL = 2, WARDORBE_UP_PANEL = 3, FASHION = 4 };

    int panelId = ROLE_PANEL;
    int64_t playerId = 0;
    int64_t partnerId = 0; // 0 is the player
    bool remainOpen = false;
    // Taken from the running game whenever a ToRoleData is created without a platform, so game()
    // has to be usable by then.
    std::string platformCode = game().platform;
    int queryType = 0;

    // A member that is missing from this record can still be read through readOpenData(), but not
    // by name. The same holds for the other structs.
    Ref<Record> fields() const
    {
        return record({{"panelId", panelId},
                       {"playerId", playerId},
                       {"partnerId", partnerId},
                       {"remainOpen", remainOpen},
                       {"platformCode", platformCode},
                       {"queryType", queryType}});
    }
};

struct ToRoleChoiseData {
    Bytes playerData;

    Ref<Record> fields() const { return record({{"playerData", playerData}}); }
};

struct ToPersonalData {
    int64_t playerId = 0;

    Ref<Record> fields() const { return record({{"playerId", playerId}}); }
};

struct ToSkillData {
    int tabIndex = 0;

    Ref<Record> fields() const { return record({{"tabIndex", tabIndex}}); }
};

struct ToSoulData {
    int panelType = 0;
    int64_t userID = 0;
    // True unless the caller says otherwise, so a ToSoulData{} carries it as true.
    bool fouceOpen = true;

    Ref<Record> fields() const
    {
        return record({{"panelType", panelType}, {"userID", userID}, {"fouceOpen", fouceOpen}});
    }
};

struct ToSaintBeastData {
    enum : int {
        SAINT_BEAST_MAIN_PANEL_ID_ID = 1,
        SKILL_ILLUSTRATION_PANEL_ID = 2,
        SKILL_REFRESH_ONCE_PANEL_ID = 3,
        SKILL_REFRESH_MANY_PANEL_ID = 4,
        SAINT_BEAST_GROWTH = 5,
        SAINT_BEAST_UPGRADE = 6,
        SAINT_BEAST_APTITUDE = 7,
        TOWER_PANEL_ID = 8,
        BUY_PANEL = 9,
        AWAKE_PANEL = 10,
        SAINT_BEAST_FAIRY_PANEL = 11,
        SAINT_BEAST_SHOP_PANEL = 12
    };

    // Both members are const: they are set when the struct is created, as in
    // ToSaintBeastData{.panelId = BUY_PANEL}, and such a struct can't be assigned to afterwards.
    const int panelId = SAINT_BEAST_MAIN_PANEL_ID_ID;
    const Value data = nullptr;

    Ref<Record> fields() const { return record({{"panelId", panelId}, {"data", data}}); }
};

// --- Items and shops ---

struct ToBagData {
    int moveX = 0; // offset of the panel
    int moveY = 0;

    Ref<Record> fields() const { return record({{"moveX", moveX}, {"moveY", moveY}}); }
};

// Sent with the event GAIN_ITEM_UPDATE.
struct ToBoxData {
    int type = 0;
    // The default of −1 keeps an omitted place apart from place 0.
    int place = -1;
    Ref<List> list;

    Ref<Record> fields() const { return record({{"type", type}, {"place", place}, {"list", list}}); }
};

struct ToStoreData {
    // Starts at 1, unlike the type in ToNpcStoreData, which starts at 0.
    int type = 1; // the shop
    int tabIndex = 0;

    Ref<Record> fields() const { return record({{"type", type}, {"tabIndex", tabIndex}}); }
};

struct ToNpcStoreData {
    int type = 0;
    int npcId = 0;

    Ref<Record> fields() const { return record({{"type", type}, {"npcId", npcId}}); }
};

struct ToStallData {
    int64_t playerId = 0;
    std::string playerName;

    Ref<Record> fields() const { return record({{"playerId", playerId}, {"playerName", playerName}}); }
};

struct ToWareHouseData {
    int npcId = 0;

    Ref<Record> fields() const { return record({{"npcId", npcId}}); }
};

struct ToConsignData {
    int type = 0;
    // As in ToBoxData, −1 stands until the caller gives a place.
    int place = -1;

    Ref<Record> fields() const { return record({{"type", type}, {"place", place}}); }
};

struct ToFurnaceData {
    int selectIndex = 0;
    int64_t itemId = 0;

    Ref<Record> fields() const { return record({{"selectIndex", selectIndex}, {"itemId", itemId}}); }
};

// --- Other players ---

struct ToClubData {
    enum : int {
        PT_MAIN_PANEL = 2,
        PT_DETAIL_PANEL = 3,
        PT_TREASURY_PANEL = 4,
        PT_DONATE_PANEL = 5,
        PT_ALTER_PANEL = 6,
        PT_TASK_PANEL = 7,
        PT_RENAME_PANEL = 8,
        PT_SKILL_PANEL = 9
    };
    // Values for `opt`, not for `panelType`. The numbers 2 and 3 occur in both enums, so a mix-up
    // compiles without an error.
    enum : int { NEVER = 0, DEFAULT = 1, OPEN = 2, CLOSE = 3 };

    int panelType = PT_MAIN_PANEL;
    int opt = DEFAULT;
    // May stay null. For the detail panel, addClub() then asks the server for the details first.
    Value data = nullptr; // the record that the detail panel shows
    int64_t clubID = 0;

    Ref<Record> fields() const
    {
        return record({{"panelType", panelType}, {"opt", opt}, {"data", data}, {"clubID", clubID}});
    }
};

struct ToMailData {
    bool isMainPanel = false;
    int serverId = 0; // of the recipient
    std::string nick;
    bool isClubMail = false;

    Ref<Record> fields() const
    {
        return record(
            {{"isMainPanel", isMainPanel}, {"serverId", serverId}, {"nick", nick}, {"isClubMail", isClubMail}});
    }
};

struct ToMarryData {
    enum : int {
        MARRY_MAIN_PANEL_ID_ID = 1,
        PASSIVE_PROPOSAL_PANEL_ID = 2,
        PROPOSAL_RESULT_PANEL_ID = 3,
        WEDDING_INVITATION_PANEL_ID = 4,
        WEDDING_PANEL_ID = 5,
        ASK_FOR_INVITATION_PANEL_ID = 6,
        WEDDING_PARADE_PANEL_ID = 7,
        WEDDING_SCENE_VIEW = 8,
        APPOINT_WEDDING_SUCESS_ALERT = 9,
        MARRY_DIVORCE_PANEL_ID = 10,
        MARRY_ASK_INVITATION = 11,
        PARADE_SCENE_VIEW = 12,
        MARRY_DATE_PANEL = 13
    };

    // Const like the members of ToSaintBeastData, so a different panel needs a new struct.
    const int panelId = MARRY_MAIN_PANEL_ID_ID;
    const Value data = nullptr;

    Ref<Record> fields() const { return record({{"panelId", panelId}, {"data", data}}); }
};

struct ToRankData {
    int rankType = 0;
    int optType = 0;

    Ref<Record> fields() const { return record({{"rankType", rankType}, {"optType", optType}}); }
};

// --- World, battles and activities ---

struct ToSceneData {
    int id = 0; // of the map
    int bornX = 0;
    int bornY = 0;
    // Has no default list, so a reader has to reckon with an unset one.
    Ref<List> fogData;
    bool isBattle = false;

    Ref<Record> fields() const
    {
        return record({{"id", id}, {"bornX", bornX}, {"bornY", bornY}, {"fogData", fogData}, {"isBattle", isBattle}});
    }
};

struct ToTowerData {
    // The default panelType of 0 is none of these values; a caller who wants one of them has to
    // name it.
    enum : int { TOWER = 1, SHOP = 2, TOWER_AND_SHOP = 3, RECONNECT_OPEN = 4 };

    int panelType = 0;
    int templateID = 0;

    Ref<Record> fields() const { return record({{"panelType", panelType}, {"templateID", templateID}}); }
};

struct ToClubBattleData {
    enum : int { TO_NONE = -1, TO_DEFAULT = 0, TO_HUNT_VIEW = 1 };

    // A ToClubBattleData{} therefore asks for TO_DEFAULT; TO_NONE has to be given explicitly.
    int panelType = TO_DEFAULT;

    Ref<Record> fields() const { return record({{"panelType", panelType}}); }
};

struct ToBossWarIconData {
    std::string name;
    // A plain number that stays as it was sent; it doesn't count itself down as
    // ToMultiPlayerBfData does.
    int leftTime = 0;

    Ref<Record> fields() const { return record({{"name", name}, {"leftTime", leftTime}}); }
};

struct ToYuYueData {
    enum : int { SHENQING = 1, LINGQV = 2 };

    // Matches neither SHENQING nor LINGQV until the caller sets it.
    int panelType = 0;

    Ref<Record> fields() const { return record({{"panelType", panelType}}); }
};

struct ToActivityData {
    int tabIndex = 0;

    Ref<Record> fields() const { return record({{"tabIndex", tabIndex}}); }
};

struct ToSettingData {
    int tabIndex = 0;

    Ref<Record> fields() const { return record({{"tabIndex", tabIndex}}); }
};

// Unlike the others this is no plain record: it counts its seconds down, below 0 too, until somebody removes it from
// the tick manager.
class ToMultiPlayerBfData : public Model, public ITick {
public:
    enum : int {
        ENTER_BATTLE_FIELD = 1,
        ENTER_MAIN_PANEL = 2,
        ENTER_RESULT_PANEL = 3,
        EXIT_BATTLE_FIELD = 4,
        OPEN_SHOP_PANEL = 5,
        OPEN_HONOR_RANK_PANEL = 6,
        OPEN_MATCH_REPORT_PANEL = 7
    };
    // Emitted after each update that takes at least one full second off `leftTime`, not on every
    // tick.
    static constexpr std::string_view CHANGE_LEFT_TIME = "changeLeftTime";

    // Only stores the values. The countdown starts in init(), and only if `leftTime` is above 0 at
    // that moment.
    explicit ToMultiPlayerBfData(int enterType, int battleFieldType = 0, int campType = 0, int leftTime = 0,
                                 int subPanelIndex = 0)
        : enterType(enterType), battleFieldType(battleFieldType), campType(campType), leftTime(leftTime),
          subPanelIndex(subPanelIndex)
    {
    }
    void init() override;
    void update(int times, double dt) override;
    // Lets modules read the fields by name as with the wrapped structs. readOpenData() doesn't
    // find this class, because it looks for an OpenData.
    Value property(std::string_view name) const override;

    int enterType;
    int battleFieldType;
    int campType;
    int leftTime; // seconds
    int subPanelIndex;
    // Not a parameter of the constructor, so whoever has a result sets it afterwards.
    Value resultInfo = nullptr;
    bool isMixPlatform = false;

private:
    // Stays below 1000 between updates. Keeping the remainder prevents the countdown from losing
    // the parts of seconds between ticks.
    int passed_ = 0; // milliseconds of the running second
};
