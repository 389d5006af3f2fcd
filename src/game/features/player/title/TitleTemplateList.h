#pragma once

#include "game/core/common/tables.h"

struct TitleTemplateEffect {
    int type = 0; // of the attribute
    int value = 0;
    std::string state; // "+" adds, any other sign takes away
};

struct TitleTemplateInfo {
    int id = 0;
    std::string name;
    std::string type; // number of its group
    int level = 0;
    int quality = 0;   // the same as the level
    int eventType = 0; // above 100: listed only while that event runs
    std::vector<TitleTemplateEffect> titleTemplateEffectArr;
    std::string icon;
    std::string descript;
    int panelType = 0;        // its tab in the title panel
    bool isShowOnOwn = false; // listed only for a player who holds the title
    bool isUsed = false;      // in use by the own player; set by TitleInfo

    void parseData(ByteReader& in);
    // Reads a text such as [{1,100,"+"},{2,50,"-"}].
    void parseEffects(std::string_view text);
};

using Titles = std::vector<TitleTemplateInfo*>;

// Of two rows with one id, the later one is found by id; the lists by group and by tab keep both, in file order.
namespace TitleTemplateList {

void setup(ByteReader& in);
// These return all titles by id, by group and by tab, and the names of the groups.
const std::map<int, TitleTemplateInfo*>& titles();
const std::map<int, Titles>& titleTypes();
const std::map<int, Titles>& indexTitleDic();
std::map<int, std::string> groupTitleNames();
TitleTemplateInfo* getTitle(int id);
// Returns an empty list for an unknown group.
const Titles& getTypeTitlesArr(int type);
// Returns "" for a group without titles.
std::string getGroupTitleName(int type);
// Returns the titles of a tab that need no event, or that belong to the event `appendId`.
Titles getIndexTitleArr(int panelType, int appendId);

} // namespace TitleTemplateList

// Groups, attributes and qualities of titles. For any other number the functions return "" or the colour 0.
namespace NameType {

enum : int { CAMP_NAME = 1, CLUB_NAME, LEVEL_NAME, EQUIP_NAME, COUPLES_NAME };
enum : int { ATTACK = 1, DEFENSE, HP, MP, FAR_HURT };
enum : int { QUALITY1 = 1, QUALITY2, QUALITY3, QUALITY4, QUALITY5 };

std::string getGroupName(int type);
std::string getPropertyName(int property);
uint32_t getNameColor(int quality);

} // namespace NameType
