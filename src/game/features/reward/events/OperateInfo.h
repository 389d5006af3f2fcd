#pragma once

#include "game/core/bus/DataEvent.h"

#include <map>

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
    // A period in server seconds.
    struct Window {
        double start = 0;
        double end = 0;
    };

    // Ids of the running events, in the server's order. Events that follow a merge of servers are in `mergeList`.
    std::vector<int> actList;
    std::vector<int> mergeList;
    // Periods by event id, which are never removed. `timeDic` is for events that repeat, `mergeTimeDic` for those that
    // follow a merge.
    std::map<int, Window> timeDic;
    std::map<int, Window> mergeTimeDic;

    // --- Used by modules only ---
    Ref<Record> actAwardDic = record();
    std::vector<MergeServerRankInfo> fightRank;
    std::vector<MergeServerRankInfo> saintBeastRank;
    Date mergeRankUpdateTime;
};
