#pragma once

#include <string>

// One stage of the temple.
struct SaintBeastTowerTemplateInfo {
    int id = 0;
    int stageNum = 0;
    int monsterId = 0;
    int dropId = 0;
    std::string des; // of its boss
};
