#pragma once

#include "game/core/common/tables.h"

class DeployItemInfo;
class TaskItemInfo;

namespace SystemOpenConditionType {

enum : int { LEVEL = 0, TASK_ACCEPTE = 1, TASK_FINISH = 2 };

} // namespace SystemOpenConditionType

// When a system of the game or an activity opens, and how it is shown.
class SystemOpenTemplate : public Object {
public:
    SystemOpenTemplate();
    ~SystemOpenTemplate() override;

    int systemId = 0;
    std::string systemName;
    int type = 0;
    int iconPath = 0;                         // number of the icon's file
    int iconPos = 0;                          // the icon's place in the activity bar, or the furnace's tab
    int openConditionType = 0;                // −1: open from the start
    int64_t openValue = 0;                    // level, or id of a quest
    int tipType = 0;                          // 1: announced with a pop-up
    std::string shortCuts;                    // hint in the pop-up
    std::vector<Ref<DeployItemInfo>> deploys; // carried out when the system opens

    bool isNavigation() const { return type == 2; }
    bool isActivity() const { return type >= 3 && type <= 5; }
    bool isFurnaceTab() const { return type == 10; }
    bool isSubNavigation() const { return type == 10 || type == 11; }
};

// Knows which systems the player can use. The server tells which are open. When a system opens, the requests that were
// registered for it with Registrar::firstRequest() are sent.
namespace SystemOpenTemplateList {

using Templates = std::vector<Ref<SystemOpenTemplate>>;

// Requests registered under this id are sent with every call of initOpenSystems(), whatever its list holds.
inline constexpr int everySystem = 0;

void setup(ByteReader& in);
const Table<int, Ref<SystemOpenTemplate>>& templates();
SystemOpenTemplate* getTemplateById(int id);
Templates getTemplateByType(int type);

// Takes the list that the server sends at login, and adds the systems that are open from the start.
void initOpenSystems(const std::vector<int>& ids);
void addOpenSystem(int id);
// An id without a template counts as open.
bool isOpen(int id);
// Returns the ids of the open systems, in the order in which they opened.
const std::vector<int>& openSystems();
// Returns the open entries of the navigation bar for 0, and the open tabs of the furnace for 1.
Templates getOpenSystems(int kind);

// Works out the open systems from the player's level and main quests, in place of the server's list.
void checkOpenSystems();
void checkBetweenLevelSystems(int oldLevel, int nowLevel);
// Opens the systems that depend on this quest. Call it when the quest has just been accepted or finished.
void checkTaskRelatedSystems(const TaskItemInfo& task);

} // namespace SystemOpenTemplateList
