#pragma once

#include "game/core/bus/DataEvent.h"

#include <map>

// An entry of a ranking after a merge of servers.
struct MergeServerRankInfo {
    int rank = 0;
    int64_t userId = 0;
    int career = 0;
    int sex = 0;
    std::string name;
    int vipLv = 0;
    int fight = 0;
    int level = 0;
};

// The operator's events that run now.
class OperateInfo : public Model {
public:
    // In server seconds.
    struct Window {
        double start = 0;
        double end = 0;
    };

    // Ids, in the server's order; those that follow a merge stand apart.
    std::vector<int> actList;
    std::vector<int> mergeList;
    // By id, and never removed: of the events that repeat, and of those that follow a merge.
    std::map<int, Window> timeDic;
    std::map<int, Window> mergeTimeDic;

    // --- The modules' own ---
    Ref<Record> actAwardDic = record();
    std::vector<MergeServerRankInfo> fightRank;
    std::vector<MergeServerRankInfo> saintBeastRank;
    Date mergeRankUpdateTime;
};
