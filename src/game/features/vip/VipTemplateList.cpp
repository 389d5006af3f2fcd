#include "game/features/vip/VipTemplateList.h"

#include "game/core/common/PerGame.h"
#include "runtime/base/numbers.h"

namespace VipTemplateList {

namespace {

PerGame<Table<int, VipTemplateInfo>> kinds;

} // namespace

void parseData(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        const auto next = [&] { return row.i32(); };
        const auto flag = [&] { return row.i32() == 1; };
        const auto share = [&] { return row.i32() / 10000.0; };
        VipTemplateInfo vip{next(), next(), next(), next(), next(),  next(), next(), next(), fixedText(next(), 1),
                            next(), flag(), flag(), flag(), flag(),  next(), next(), next(), flag(),
                            next(), flag(), flag(), next(), share(), share()};
        const int kind = vip.level;
        kinds->add(kind, std::move(vip));
    });
}

const VipTemplateInfo& getVipTemplateInfo(int type)
{
    const auto* vip = kinds->find(type);
    return vip ? *vip : notVipTmpInfo();
}

const VipTemplateInfo& notVipTmpInfo()
{
    static const VipTemplateInfo none;
    return none;
}

} // namespace VipTemplateList
