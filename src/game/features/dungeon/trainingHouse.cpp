/*
 * Manages the training rooms: their templates, the experience per level, the state of each room
 * and the summary shown among the scene's cooldowns. A room's state is either a marker, free or
 * locked, or the server time at which its cooldown ends. Rooms in cooldown join the frame clock,
 * free themselves when the time comes and have the list count again. Replies, single changes and
 * expiry all end in freeOpen, which keeps the counts and the summary in step.
 */
#include "game/features/dungeon/trainingHouse.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/bus/bus.h"
#include "game/core/clock/GameTime.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/rows.h"
#include "game/core/common/tables.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/SetModuleUtils.h"
#include "game/core/net/readList.h"
#include "game/core/service/LanguageManager.h"
#include "game/features/hud/SceneCDGlobal.h"
#include "game/features/partner/PartnerEvents.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "runtime/base/lists.h"

namespace {

struct House {
    RowList<ExerciseTemplateInfo> templates;
    Table<int, int> experience;
    ExerciseList rooms;
    int requestType = 0;
};
PerGame<House> house;

} // namespace

// --- Tables ---

void ExerciseTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        ExerciseTemplateInfo room;
        room.id = row.i32();
        room.name = row.text();
        room.cd = row.i32();
        room.modulus = row.i32();
        room.openCost = row.i32();
        house->templates.add(std::move(room));
    });
}

const ExerciseTemplateInfo* ExerciseTemplateList::getById(int id)
{
    return house->templates.first(&ExerciseTemplateInfo::id, id);
}

void ExpTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        const int lv = row.i32();
        const int exp = row.i32();
        house->experience.add(lv, exp);
    });
}

int ExpTemplateList::getByLv(int lv)
{
    const int* exp = house->experience.find(lv);
    // A level without a row gives 0, so callers needn't handle a missing entry.
    return exp ? *exp : 0;
}

// --- A room ---

void ExerciseInfo::readData(PackageIn& in)
{
    id = in.readByte();
    setNewState(in.readInt());
}

void ExerciseInfo::setNewState(int state)
{
    // changed comes first so that the new state is stored even if it needs no tick. Only an end in
    // the future joins the clock, and setting the same state again doesn't join it twice.
    if (changed(state_, state) && state > GameTime::currServerTime()) api().tickManager->addTick(this);
}

int ExerciseInfo::exp() const
{
    // Depends on the player's level alone, so every room gives the same value.
    return ExpTemplateList::getByLv(selfPlayer().level());
}

void ExerciseInfo::update(int, double)
{
    // A cooldown that ends at 500 goes on at 499 and is over at 500.
    if (state_ > GameTime::currServerTime()) return;
    // Happens when initList has replaced the rooms while an old one was still ticking. Without
    // this reference, removeTick could destroy the object before the lines below use it.
    const Ref<ExerciseInfo> held(this); // the frame clock may be its only owner
    api().tickManager->removeTick(this);
    setNewState(free);
    ExerciseList::inst().freeOpen();
}

// --- The rooms ---

ExerciseList& ExerciseList::inst()
{
    return house->rooms;
}

void ExerciseList::initList(PackageIn& in)
{
    // Read and sorted in a local list first, so rooms_ changes in one step.
    Rooms rooms = readObjects(in, &ExerciseInfo::readData);
    sortBy(rooms, asc(&ExerciseInfo::id));
    rooms_ = std::move(rooms);
    freeOpen();
}

ExerciseInfo* ExerciseList::getById(int id) const
{
    return firstWith(rooms_, &ExerciseInfo::id, id);
}

void ExerciseList::changeOneExercise(int id, int cdTime)
{
    if (auto* room = getById(id)) {
        // cdTime is the server time at which the cooldown ends, or a marker, not a duration.
        room->setNewState(cdTime);
        freeOpen();
    }
    // Sent even if no room has this id; listeners must cope with that.
    bus::matrix().emit(MatrixModuleEvent::UPDATE_EXERCISE, id);
}

void ExerciseList::freeOpen()
{
    openNum_ = freeNum_ = 0;
    for (const auto& room : rooms_) {
        // Frees expired rooms before they are counted, without waiting for their tick. At time
        // 400, rooms with the states free, 500 and locked give two open and one free, shown as
        // "1/2".
        if (room->state() > 0 && room->state() <= GameTime::currServerTime()) room->setNewState(ExerciseInfo::free);
        if (room->state() != ExerciseInfo::locked) ++openNum_;
        if (room->state() == ExerciseInfo::free) ++freeNum_;
    }
    const auto caption = LanguageManager::getWord("qorv.core.data.exerciseRoom.ExerciseList.lan0");
    SceneCDGlobal::addCD({.id = SceneCDId::EXERCISE_ROOM,
                          .moduleId = ModuleType::MATRIX,
                          .textArr = {caption + std::to_string(freeNum_) + "/" + std::to_string(openNum_)},
                          .openNum = freeNum_,
                          .clickHandler = [] { SetModuleUtils::addMatrix(true); }});
}

// --- The message ---

void ExerciseListSocketHandler::send(int type)
{
    // The handler finds no type in the reply, so it is kept here; the latest request decides how
    // the next reply is treated.
    house->requestType = type;
    sendPacket(code);
}

void ExerciseListSocketHandler::handlePackage(PackageIn& in)
{
    ExerciseList::inst().initList(in);
    // Type 0 only refreshes the rooms. The event follows initList, so listeners find the new list
    // in place.
    if (house->requestType != 0) bus::matrix().emit(MatrixModuleEvent::ENTER_EXERCISE);
}
