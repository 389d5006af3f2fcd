/*
 * Stores the server's answers about cultivation in the game's shared objects and announces them on
 * bus::cultivation(). The answer about the study also sets up a timer row, whose remaining time
 * then serves both the price of finishing early and the colour of the row. That colour is worked
 * out again when the player's life experience or attributes change.
 */
#include "game/features/player/cultivation/CultivationMessages.h"

#include "game/core/app/GlobalData.h"
#include "game/core/bus/bus.h"
#include "game/core/common/notice.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/SetModuleUtils.h"
#include "game/core/service/MentionCacheManager.h"
#include "game/core/service/Words.h"
#include "game/core/service/settings.h"
#include "game/features/hud/SceneCDGlobal.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/player/cultivation/CultivationInfo.h"
#include "game/features/player/cultivation/CultivationTables.h"

namespace {

constexpr int realmCount = 10;
// Below this level no row is added to the timers.
constexpr int firstLevelWithRow = 13;
constexpr int secondsPerIngot = 180;

// Words 0 to 9 are the names of the realms, word 10 is the text of the timer's row.
constexpr Words word{"qorv.core.socketHandlers.cultivation.CultivationInfoHandler."};

int secondsLeft()
{
    return SceneCDGlobal::getCDTime(SceneCDId::XIUWEI);
}

void askSpeedUp()
{
    // Each started block of 180 seconds costs one, and a full block already opens the next: 179
    // seconds give 1, 180 give 2 and 400 give 3.
    const int price = secondsLeft() / secondsPerIngot + 1;
    MentionCacheManager::mentionWarn(LanguageManager::getWord("tarne.Cultivation.ClearCd", price),
                                     std::to_string(SettingType::XIUWEI_FAST), {MAlertFlag::OK, MAlertFlag::CANCEL},
                                     {[] { SpeedUpCulHandler::speedUp(); }});
}

void addRow(int seconds)
{
    // The realm names have the indexes 0 to 9, so their count is also the index of the row's text.
    const auto text = word(realmCount);
    SceneCDGlobal::addCD({.id = SceneCDId::XIUWEI,
                          .moduleId = ModuleType::CULTIVATION,
                          .textArr = {text, text},
                          .time = seconds,
                          .clickHandler =
                              [] {
                                  SetModuleUtils::addCulvitation(record({{"index", 0}}));
                              },
                          .clearCDHandler = askSpeedUp});
}

bool canStudyNext()
{
    const auto& study = *game().cultivationInfo;
    // A template's id is the method times 100 plus the level: for method 3 at level 12 the next
    // step is 313. Without such a template there is nothing left to study.
    const auto* next = XinFaTemplateList::getXinFa(study.cul * 100 + study.lv + 1);
    return next && selfPlayer().lifeExperiences >= next->costLiLan && selfPlayer().level() >= next->needLv;
}

} // namespace

void CultivationInfoHandler::init()
{
    // These events cover what canStudyNext reads from the player: the first life experience, the
    // second the level that comes with a sheet.
    for (const auto type : {SelfPlayerInfoUpdateEvent::LIFEEXP_UPDATE, SelfPlayerInfoUpdateEvent::PROPERTY_UPDATE})
        selfPlayer().on(type, this, &CultivationInfoHandler::showReadiness);
}

void CultivationInfoHandler::handlePackage(PackageIn& in)
{
    const int seconds = in.readInt();
    const int realm = in.readByte();
    const int method = in.readByte();
    const int level = in.readByte();

    const int before = std::exchange(game().JingJieLv, realm);
    // A realm of 0 means none was known, so the first answer brings no notice. The range check
    // keeps the index within the names: realm 1 uses word 0, realm 10 word 9.
    if (before != 0 && before != realm && realm >= 1 && realm <= realmCount)
        notice("tarne.Cultivation.newJingJie", word(realm - 1));
    game().cultivationInfo->setData(seconds, method, level);
    bus::cultivation().emit(CultivationModuleEvent::CUL_INFO_UPDATE);

    if (selfPlayer().level() < firstLevelWithRow) return;
    // The row must exist before showReadiness, which reads the remaining time and sets the colour
    // under the same id.
    addRow(seconds);
    showReadiness();
}

void CultivationInfoHandler::showReadiness()
{
    // While a study is running, the colour is left alone.
    if (secondsLeft() <= 0) SceneCDGlobal::setColor(SceneCDId::XIUWEI, canStudyNext() ? 0x00FF00 : 0xFFFFFF);
}

void SpeedUpCulHandler::speedUp(int flag)
{
    const auto& study = *game().cultivationInfo;
    // Sends the method and level last received, so the study's data must have come before.
    sendPacket(code, i8(flag), i8(study.cul), i8(study.lv));
}

void SpeedUpCulHandler::handlePackage(PackageIn& in)
{
    const int result = in.readByte();
    // Results other than 0 and 2 are passed over in silence. The stored study isn't changed here.
    if (result == 0)
        notice(selfPlayer().vipPlayerInfo.isVip ? "tarne.Cultivation.VipClearCd" : "tarne.Cultivation.SpeedUp");
    else if (result == 2)
        notice("qorv.core.socketHandlers.cultivation.SpeedUpCulHandler.lan0");
}

void SpiritrootInfoHandler::handlePackage(PackageIn& in)
{
    // Both strings are read in separate statements because the order of evaluation between
    // function arguments isn't fixed, and the roots come first in the message.
    auto roots = split(in.readString(), ",");
    auto lucks = split(in.readString(), ",");
    // Replaces the whole object, so a reference kept from before still shows the old lists.
    game().spiritrootInfo = create<SpiritrootInfo>(std::move(roots), std::move(lucks));
    bus::cultivation().emit(CultivationModuleEvent::CUL_INFO_UPDATE);
}

void CultivationFightInfoHandler::handlePackage(PackageIn& in)
{
    // Fills the existing object, so references to it see the new values.
    game().cultivationFight->setData(in);
    bus::cultivation().emit(CultivationModuleEvent::FIGHT_INFO_UPDATE);
}
