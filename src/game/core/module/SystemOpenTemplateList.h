#pragma once

#include "game/core/common/tables.h"

class DeployItemInfo;
class TaskItemInfo;

namespace SystemOpenConditionType {

enum : int { LEVEL = 0, TASK_ACCEPTE = 1, TASK_FINISH = 2 };

} // namespace SystemOpenConditionType

// How a system of the game, or an activity, opens and shows.
class SystemOpenTemplate : public Object {
public:
    SystemOpenTemplate();
    ~SystemOpenTemplate() override;

    int systemId = 0;
    std::string systemName;
    int type = 0;
    int iconPath = 0;                         // number of the icon's file
    int iconPos = 0;                          // its place in the activity bar, or the tab of the furnace
    int openConditionType = 0;                // −1: open from the start
    int64_t openValue = 0;                    // level or quest
    int tipType = 0;                          // 1: announced with a pop-up
    std::string shortCuts;                    // a hint in the pop-up
    std::vector<Ref<DeployItemInfo>> deploys; // run when it has opened

    bool isNavigation() const { return type == 2; }
    bool isActivity() const { return type >= 3 && type <= 5; }
    bool isFurnaceTab() const { return type == 10; }
    bool isSubNavigation() const { return type == 10 || type == 11; }
};

// Which systems the player can use. The server tells; a system that opens sends its first requests, those of
// Registrar::firstRequest.
namespace SystemOpenTemplateList {

using Templates = std::vector<Ref<SystemOpenTemplate>>;

// First requests under this id go out with every login's list, whatever that holds.
inline constexpr int everySystem = 0;

void setup(ByteReader& in);
const Table<int, Ref<SystemOpenTemplate>>& templates();
SystemOpenTemplate* getTemplateById(int id);
Templates getTemplateByType(int type);

// The list of a login. What is open from the start is added to it.
void initOpenSystems(const std::vector<int>& ids);
void addOpenSystem(int id);
bool isOpen(int id);
// In the order of their opening.
const std::vector<int>& openSystems();
// 0: entries of the navigation bar. 1: tabs of the furnace.
Templates getOpenSystems(int kind);

// From the player's own state, in place of the server's list.
void checkOpenSystems();
void checkBetweenLevelSystems(int oldLevel, int nowLevel);
// By a quest that has just been accepted or finished.
void checkTaskRelatedSystems(const TaskItemInfo& task);

} // namespace SystemOpenTemplateList
