/*
 * Runs the countdown of the battlefield parameter and makes its fields readable by name.
 */
#include "game/core/module/openData.h"

#include "game/core/app/GlobalAPI.h"
#include "runtime/base/numbers.h"

void ToMultiPlayerBfData::init()
{
    // Without time left at the start, no countdown runs.
    if (leftTime > 0) api().tickManager->addTick(this);
}

void ToMultiPlayerBfData::update(int, double dt)
{
    passed_ = toInt32(passed_ + dt);
    if (passed_ < 1000) return;
    // With 400 ms saved and a dt of 700, one second is taken off and 100 ms stay. A dt of 2500
    // takes off two seconds but emits one event.
    leftTime -= passed_ / 1000;
    passed_ %= 1000;
    emit(CHANGE_LEFT_TIME);
}

Value ToMultiPlayerBfData::property(std::string_view name) const
{
    return record({{"enterType", enterType},
                   {"battleFieldType", battleFieldType},
                   {"campType", campType},
                   {"leftTime", leftTime},
                   {"subPanelIndex", subPanelIndex},
                   {"resultInfo", resultInfo},
                   {"isMixPlatform", isMixPlatform}})
        ->get(name);
}
