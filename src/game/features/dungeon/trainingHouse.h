#pragma once

#include "game/core/clock/ITick.h"
#include "game/core/net/Handler.h"

// The training house: rooms in which the player trains for experience. The formation's module shows them.

struct ExerciseTemplateInfo {
    int id = 0;
    std::string name;
    int cd = 0;
    int modulus = 0;
    int openCost = 0;
};

// Of two rows with one id the first counts.
namespace ExerciseTemplateList {

void setup(ByteReader& in);
const ExerciseTemplateInfo* getById(int id);

} // namespace ExerciseTemplateList

// The experience of one training, by the player's level. Of two rows with one level the later one counts.
namespace ExpTemplateList {

void setup(ByteReader& in);
// Returns 0 for a level without a row.
int getByLv(int lv);

} // namespace ExpTemplateList

// One of the player's rooms. A busy one frees itself when its time has come.
class ExerciseInfo : public Object, public ITick {
public:
    // Any state above these is the server second until which the room is busy.
    enum : int { locked = -1, free = 0 };

    void readData(PackageIn& in);
    int state() const { return state_; }
    void setNewState(int state);

    const ExerciseTemplateInfo* getTemplate() const { return ExerciseTemplateList::getById(id); }
    int exp() const;

    void update(int times, double dt) override;

    int id = 0;

private:
    int state_ = free;
};

// The rooms, and their line on the timers panel.
class ExerciseList {
public:
    using Rooms = std::vector<Ref<ExerciseInfo>>;

    static ExerciseList& inst();

    void initList(PackageIn& in);
    // Returns the held rooms by ascending id; none before the first reply.
    const Rooms& list() const { return rooms_; }
    ExerciseInfo* getById(int id) const;
    // Notes that the module has begun a training, which ends at the server second `cdTime`.
    void changeOneExercise(int id, int cdTime);
    // Counts the open and the free rooms anew, and updates their line on the timers panel.
    void freeOpen();

    int openNum() const { return openNum_; }
    int freeNum() const { return freeNum_; }

private:
    Rooms rooms_;
    int openNum_ = 0;
    int freeNum_ = 0;
};

struct ExerciseListSocketHandler : Handler<ProtocolType::PP_MATRIX_TRAINING_HOUSE> {
    // After a request with a type other than 0, the replies lead into the house, until the next request.
    static void send(int type = 0);
    void handlePackage(PackageIn& in) override;
};
