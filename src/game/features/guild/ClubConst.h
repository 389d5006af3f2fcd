#pragma once

namespace ClubConst {

// Posts. In rank the elder stands between officer and vice master.
enum : int {
    POSITION_MEMBER = 1,
    POSITION_OFFICER = 2,
    POSITION_VICE_MASTER = 3,
    POSITION_MAIN_MASTER = 4,
    POSITION_ELDER = 5
};

} // namespace ClubConst
