/*
 * Turns packets about players into calls on the model of the own player, which most of these
 * handlers reach through selfPlayer(). Two packets start with a user id instead, and may concern
 * somebody else. Fields have to be read in the order in which they were written, as nothing in a
 * packet marks where one begins.
 */
#include "game/core/net/messages/PlayerMessages.h"

#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/SceneModuleEvent.h"
#include "game/core/bus/bus.h"
#include "game/core/module/ModuleType.h"
#include "game/core/net/messages/MapMessages.h"
#include "game/features/friend/ImPlayerList.h"
#include "game/features/player/PackageUtil.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "runtime/base/numbers.h"

void DynUpdateUserInfoSocketHandler::handlePackage(PackageIn& in)
{
    std::vector<PlayerField> fields;
    for (int left = in.readShort(); left > 0; --left) {
        const int field = in.readShort();
        // The width depends on the field's code: these two take 8 bytes, the others 4. A packet
        // with EXP and one narrow field thus has 2 + (2 + 8) + (2 + 4) = 18 bytes. A new wide
        // field must be added here, or the reads after it start in the wrong place.
        const bool wide = field == PlayerFieldType::EXP || field == PlayerFieldType::AMIMA;
        fields.push_back({.code = field, .value = wide ? in.readNumber() : in.readInt()});
    }
    selfPlayer().DynUpdateUserInfo(fields);
}

void UpdateUserInfoSocketHandler::handlePackage(PackageIn& in)
{
    CombatSheet sheet;
    sheet.career = in.readByte();
    sheet.level = in.readInt();
    sheet.exp = in.readNumber();
    sheet.readBaseValues(in);
    sheet.readBattleValues(in);
    sheet.fight = in.readInt();
    sheet.teamFight = in.readInt();
    selfPlayer().updateUserInfo(sheet);
}

void UpdateSelfExpSocketHandler::handlePackage(PackageIn& in)
{
    selfPlayer().updateExp(in.readNumber());
}

void UpdateSelfReduceExpSocketHandler::handlePackage(PackageIn& in)
{
    // The number goes to updateExp() just as it does for UpdateSelfExpSocketHandler, without a
    // change of sign.
    selfPlayer().updateExp(in.readNumber());
}

void UpdateSelfPhysicalSocketHandler::handlePackage(PackageIn& in)
{
    selfPlayer().updatePhysical(in.readInt());
}

void PlayerSelfLifeexpSocketHandler::handlePackage(PackageIn& in)
{
    selfPlayer().updateLifeExp(in.readInt());
}

void YuanBaoScoreUpdateSocketHandler::handlePackage(PackageIn& in)
{
    selfPlayer().updateYuanBaoScore(in.readInt());
}

void ReputationUpdateSocketHandler::handlePackage(PackageIn& in)
{
    selfPlayer().updateReputation(in.readInt());
}

void PlayerDynamicInfoUpdateSocketHandler::handlePackage(PackageIn& in)
{
    selfPlayer().setFreePropertys(PackageUtil::parseProperty(in.readString()));
}

void PlayerUpdateSexSocketHandler::handlePackage(PackageIn& in)
{
    const int64_t userId = in.readNumber();
    const bool male = in.readByte() == 1;
    if (userId == selfPlayer().userId) {
        // The model changes before SEX_UPDATE is emitted, so listeners find the new value there.
        // The own player also enters the map anew, with −1 as no door is involved.
        selfPlayer().setSex(male);
        MapEnterSocketHandler::sendMapEnter(-1);
    }
    bus::common().emit(CommonModuleEvent::SEX_UPDATE, record({{"playerID", userId}, {"sex", male}}));
}

void SyncPlayerOnlineState::handlePackage(PackageIn& in)
{
    const int64_t userId = in.readNumber();
    // For a user who isn't in the list, the state byte stays unread.
    if (const auto contact = game().imPlayList->getPlayer(userId)) contact->changeState(in.readByte());
}

void TransportSecureHandler::handlePackage(PackageIn& in)
{
    auto& transport = selfPlayer().transportInfo;
    transport.secureType = in.readByte();
    // The ratio comes in ten-thousandths: 2500 becomes 0.25. The divisor is a real number, since
    // an integer division would give 0 here.
    transport.additionRatio = in.readInt() / 10000.0;
}

void TransportRobTimeHandler::handlePackage(PackageIn& in)
{
    selfPlayer().transportInfo.nextRobTime = in.readInt();
}

OffLineExpSocketHandler::OffLineExpSocketHandler()
    : gain_(moduleGate(ModuleType::SCENE),
            [](const Value& gain) { bus::scene().emit(SceneModuleEvent::OFF_LINE_EXP, gain); })
{
}

void OffLineExpSocketHandler::handlePackage(PackageIn& in)
{
    // Only the low 32 bits are kept: 4294967301 would become 5.
    const int exp = toInt32(in.readNumber());
    gain_.put(record({{"offLineExp", exp}, {"offLineTime", in.readInt()}}));
}
