#pragma once

#include "game/core/common/game.h"

#include <vector>

// The player's settings, kept by the server for each character.
namespace SettingType {

enum : int {
    NO_SOUND = 1001,
    MUSIC_TYPE = 1002,     // volume in tenths
    SOUND_TYPE = 1003,     // volume in tenths
    SKILL_EFFECT = 1004,   // 1 would hide them, but is set back to 0 at once
    SCENE_EFFECT = 1005,   // 1 hides them
    CHUANWEN = 1006,       // 1 keeps rolling system messages out of the chat
    REJUEST_FRIEND = 1007, // 1 ignores friend requests
    REJUEST_ROOM = 1008,   // 1 ignores invitations to rooms
    REJUEST_QIECUO = 1009, // 1 ignores duels

    // 1: the player is asked before the action. 0: the action goes ahead.
    LIEHUN = 2001,
    BOSS_RELIVE = 2002,
    BOOS_SHIQI = 2003,
    BOSS_CHONGSHENG = 2004,
    JJC_CD = 2005,
    JJC_BUYTIMES = 2006,
    XUANSHANG_FINISH = 2007,
    XUANSHANG_REFRESH = 2008,
    LIANLU_XILIAN = 2009,
    LIANLU_SUODING = 2010,
    LIANLU_CHONGZHU = 2011,
    RIDE_TRAIN_ONE = 2012,
    RIDE_TRAIN_MORE = 2013,
    BAOSHI_HECHENG = 2014,
    BUY_SPEAKER = 2016,
    SHOP_BUY = 2018,
    LINGGENDAN_BUY = 2019,
    XIUWEI_FAST = 2020,
    GARDEN_XUANYAN = 2021,
    BAOSHI_DAKONG = 2022,
    MYSTIC_BUY = 2023,
    MYSTIC_REFRESH = 2024,
    FEIXIE_BUY = 2025,
    TASK_POP_TIP = 2026,
    TRANSPORT_SECURE = 2027,
    TRANSPORT_TOKEN = 2028,
    TIANFU_COMMON = 2029,
    TIANFU_YUANBAO = 2030,
    CLUB_TASK_REFRESH = 2031,
    CLUB_TASK_SPEEDUP = 2032,
    IMMORTALS_MELT = 2033,
    IMMORTALS_MELT_LOCK = 2034,
    RIDE_PRACTISE = 2035,
    MATRIX_CLEAR_CD = 2036,
    WING_TRANS_AUTO_BUY = 2037,
    QIANGGOU_PAGE = 2038,
    SATIN_BEAST_VISIT = 2038,
    LUCK_SCROLL_SINGLE = 2039,
    LUCK_SCROLL_BATCH = 2040,
    WORLD_BOSS_AUTO_RUN = 2041,
    HAPPY_SCROLL_SINGLE = 2042,
    HAPPY_SCROLL_BATCH = 2043,

    // These questions have no setting
    LIANLU_RONGLIAN = -1,
    TOWER_RELIVE = -1,

    // Kinds of settings
    TYPE_BASIC = 0,
    TYPE_PAY = 1
};
inline constexpr std::string_view BACK = "back";
inline constexpr std::string_view SAVE = "save";

} // namespace SettingType

struct SettingTemplateInfo {
    int templateId = 0;
    std::string name;
    int type = 0;
    int param = 0; // the default
};

// Names and defaults of the settings. Of two rows with one id the first counts.
namespace SettingTemplateList {

// Reads the table, and fills the player's list anew with the defaults.
void parseData(ByteReader& in);
const SettingTemplateInfo* getInfoById(int id);
// Returns the rows, sorted by id.
const std::vector<SettingTemplateInfo>& getList();

} // namespace SettingTemplateList

class SettingInfo : public Object {
public:
    explicit SettingInfo(int id = 0) : id(id) {}

    int id;
    int param() const { return param_; }
    // Takes over the player's own change, sends it to the server and emits UPDATE_SETTING.
    void setParam(int value);
    // Takes over a value from the server or the table. Emits UPDATE_SETTING only if `sendEvent` is true.
    void setData(int newId, int value, bool sendEvent = false);
    const SettingTemplateInfo* getTemplate() const { return SettingTemplateList::getInfoById(id); }

private:
    void apply(bool sendEvent);

    int param_ = 0;
};

class SettingList : public Object {
public:
    // Returns the setting with this id. A setting that isn't in the list is added with the value 0. Returns nullptr for
    // the id 0.
    SettingInfo* getById(int id);
    // Takes over a value that the server has told.
    void addData(const SettingInfo& entry);
    // Takes over the player's change of a setting that is in the list, and updates its flag in MentionCacheManager.
    void setById(const SettingInfo& entry);

    // Returns the settings, sorted by id.
    const std::vector<Ref<SettingInfo>>& list();
    void setList(std::vector<Ref<SettingInfo>> entries) { list_ = std::move(entries); }

private:
    SettingInfo* find(int id) const;

    std::vector<Ref<SettingInfo>> list_;
};
