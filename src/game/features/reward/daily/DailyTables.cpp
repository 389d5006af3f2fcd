/*
 * Loads the tables of daily tasks, liveness boxes, sign-in awards and login rewards into one set
 * per game, and answers lookups in them. Each loader reads its columns in file order, so the order
 * of the reads is part of the format. The loaders only add rows and clear nothing. Where a drop
 * depends on the kind of server, the choice is made once, while loading, and the row keeps just
 * the chosen id.
 */
#include "game/features/reward/daily/DailyTables.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/rows.h"
#include "game/core/service/PathManager.h"
#include "runtime/base/numbers.h"
#include "runtime/base/text.h"

namespace {

// The containers differ in what they do with repeated ids: a Table keeps the later row, while
// `boxes` and `signRows` keep them all.
struct Tables {
    Table<int, LivenessTemplateInfo> tasks;
    RowList<LivenessAwardTemplateInfo> boxes;
    Table<int, SignTemplateInfo> signAwards;
    std::vector<SignTemplateInfo> signRows;
    Table<int, LoginRewardTemplateInfo> logins;
    Table<int, NewYearLoginTemplateInfo> newYear;
};
PerGame<Tables> tables;

// Reads "{1,5001},{2,9001}": drop 5001 is for ordinary servers, drop 9001 for test servers. A plain number is for both.
int chosenDrop(std::string_view text)
{
    const auto choices = intPairs(text);
    // A text such as "5001" yields no pairs and is read as one number.
    if (choices.empty()) return toInt(text);
    const int ours = api().pathManager->isTest() ? 2 : 1;
    // Stays 0 if no pair is meant for this kind of server: "{1,5001}" gives 0 on a test server. Of
    // several matching pairs the last one wins.
    int chosen = 0;
    for (const auto& [servers, dropId] : choices)
        if (servers == ours) chosen = dropId;
    return chosen;
}

} // namespace

// --- Liveness ---

void LivenessTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        LivenessTemplateInfo task;
        task.id = row.i32();
        task.system_id = row.i32();
        task.name = row.text();
        task.require = row.i32();
        task.liveness = row.i32();
        task.subType = row.i32();
        task.seq = row.i32();
        tables->tasks.add(task.id, task);
    });
}

const LivenessTemplateInfo* LivenessTemplateList::getById(int id)
{
    return tables->tasks.find(id);
}

const Table<int, LivenessTemplateInfo>& LivenessTemplateList::list()
{
    return tables->tasks;
}

DropList LivenessAwardTemplateInfo::award() const
{
    // The drop is looked up at each call and not while loading, so the boxes may be read before
    // the drops.
    const auto* drop = DropTemplateList::getTemplate(drop_id);
    return drop ? drop->getSelfDropList() : DropList{};
}

void LivenessAwardTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        LivenessAwardTemplateInfo box;
        box.id = row.i32();
        box.liveness = row.i32();
        box.drop_id = chosenDrop(row.text());
        tables->boxes.add(box);
    });
}

const LivenessAwardTemplateInfo* LivenessAwardTemplateList::getById(int id)
{
    // The search runs in file order, which is why the first of two rows with one id counts.
    return tables->boxes.first(&LivenessAwardTemplateInfo::id, id);
}

const RowList<LivenessAwardTemplateInfo>& LivenessAwardTemplateList::list()
{
    return tables->boxes;
}

// --- Sign-ins ---

void SignTemplatesList::parseData(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        SignTemplateInfo award;
        // The id and the count take one byte each, unlike the id columns of the other tables.
        // Reading them as i32 would shift everything after them.
        award.id = row.i8();
        award.signInCount = row.i8();
        award.dropID = row.i32();
        tables->signAwards.add(award.id, award);
        // If id 3 comes with 5 sign-ins and later with 7, getTemplate(3) returns the row with 7,
        // while array() has both.
        tables->signRows.push_back(award);
    });
}

const SignTemplateInfo* SignTemplatesList::getTemplate(int id)
{
    return tables->signAwards.find(id);
}

const Table<int, SignTemplateInfo>& SignTemplatesList::list()
{
    return tables->signAwards;
}

const std::vector<SignTemplateInfo>& SignTemplatesList::array()
{
    return tables->signRows;
}

// --- Logins ---

void LoginRewardTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        LoginRewardTemplateInfo reward;
        reward.rewardID = row.i32();
        reward.day = row.i32();
        reward.dropID = chosenDrop(row.text());
        // The key is the reward's id and not its day, so several rewards may share a day.
        tables->logins.add(reward.rewardID, reward);
    });
}

const LoginRewardTemplateInfo* LoginRewardTemplateList::getTemplateInfo(int rewardID)
{
    return tables->logins.find(rewardID);
}

const Table<int, LoginRewardTemplateInfo>& LoginRewardTemplateList::dict()
{
    return tables->logins;
}

void NewYearLoginTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        NewYearLoginTemplateInfo reward;
        reward.day = row.i32();
        reward.dropID = row.i32();
        // The day itself is the key here, so a day has at most one reward.
        tables->newYear.add(reward.day, reward);
    });
}

const NewYearLoginTemplateInfo* NewYearLoginTemplateList::getTemplateInfo(int day)
{
    return tables->newYear.find(day);
}

const Table<int, NewYearLoginTemplateInfo>& NewYearLoginTemplateList::dict()
{
    return tables->newYear;
}

std::vector<int> NewYearLoginTemplateList::getDays()
{
    // The keys are the days, so a day that the file repeats is returned once.
    return keysOf(tables->newYear);
}
