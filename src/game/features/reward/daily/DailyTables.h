#pragma once

#include "game/core/common/tables.h"
#include "game/features/loot/DropTemplateList.h"

// The tables of what each day brings. Of two rows with one id the later one counts, unless a comment says otherwise.

// Something to do each day. It earns points of liveness.
struct LivenessTemplateInfo {
    int id = 0;
    int system_id = 0; // the system that must be open
    std::string name;
    int require = 0; // how often it must be done
    int liveness = 0;
    int subType = 0;
    int seq = 0; // position within its kind
};

namespace LivenessTemplateList {

void setup(ByteReader& in);
const LivenessTemplateInfo* getById(int id);
const Table<int, LivenessTemplateInfo>& list();

} // namespace LivenessTemplateList

// A box that opens at a number of points.
struct LivenessAwardTemplateInfo {
    int id = 0;
    int liveness = 0;
    int drop_id = 0;

    // Returns what the box gives to the own player; an empty list for an unknown drop.
    DropList award() const;
};

// Of two rows with one id the first one counts.
namespace LivenessAwardTemplateList {

void setup(ByteReader& in);
const LivenessAwardTemplateInfo* getById(int id);
const RowList<LivenessAwardTemplateInfo>& list();

} // namespace LivenessAwardTemplateList

// The award for a number of sign-ins.
struct SignTemplateInfo {
    int id = 0;
    int signInCount = 0;
    int dropID = 0;
};

namespace SignTemplatesList {

void parseData(ByteReader& in);
const SignTemplateInfo* getTemplate(int id);
const Table<int, SignTemplateInfo>& list();
// Returns the rows in file order, replaced ones included.
const std::vector<SignTemplateInfo>& array();

} // namespace SignTemplatesList

struct LoginRewardTemplateInfo {
    int rewardID = 0;
    int day = 0;
    int dropID = 0;
};

namespace LoginRewardTemplateList {

void setup(ByteReader& in);
const LoginRewardTemplateInfo* getTemplateInfo(int rewardID);
const Table<int, LoginRewardTemplateInfo>& dict();

} // namespace LoginRewardTemplateList

struct NewYearLoginTemplateInfo {
    int day = 0;
    int dropID = 0;
};

namespace NewYearLoginTemplateList {

void setup(ByteReader& in);
const NewYearLoginTemplateInfo* getTemplateInfo(int day);
const Table<int, NewYearLoginTemplateInfo>& dict();
std::vector<int> getDays();

} // namespace NewYearLoginTemplateList
