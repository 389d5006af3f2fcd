/*
 * Runs the client's side of the demon hunt: the monster table, the reply that starts a run and the
 * one that ends it. Entering stores a FumozhenInfo in the game object and hands a flag to the
 * hunt's module once its gate lets it through. Leaving announces the end, shows the awards, says
 * whether time ran out and then clears the run. That stored object is the shared state, and its
 * absence means that no run is active.
 */
#include "game/features/dungeon/demonHunt.h"

#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/clock/GameTime.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/notice.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/SetModuleUtils.h"
#include "game/features/chat/ChatItemInfo.h"
#include "game/features/item/ItemTemplateInfo.h"
#include "game/features/result/rewards.h"
#include "game/widgets/ui/label/MAssetLabel.h"

using LanguageManager::getWord;

namespace {

PerGame<Table<int, DemonHuntTemplateInfo>> monsters;

void showResult(int level, const RewardList& awards)
{
    std::string names;
    for (const auto& award : awards) {
        const auto* item = ItemTemplateList::getTemplate(award.templateID);
        if (!item) continue;
        // Added only before a known item that follows another, so skipped awards leave no stray
        // separator. With "," as the separator, two known awards give "AX2,BX1".
        if (!names.empty()) names += getWord("qorv.core.socketHandlers.fumozhen.LeaveFumozhenHandler.lan0");
        names += item->name() + "X" + std::to_string(award.num);
    }
    const auto title = create<ui::MAssetLabel>(getWord("qorv.common.alertTitle"), ui::MAssetLabel::PANEL_TITLE);
    alert({.text = getWord("tarne.fumozhen.resultTip", level, names), .textAlign = "left", .titleObject = title});
}

void tellTimeIsUp()
{
    const auto text = getWord("tarne.fumozhen.noTime");
    noticeText(text);
    chatModuleLine(MessageType::CHAT, getWord("qorv.core.socketHandlers.fumozhen.LeaveFumozhenHandler.lan1") + text);
}

} // namespace

// --- Monsters ---

void DemonHuntTemplateInfo::parseData(ByteReader& row)
{
    monsLv = row.i32();
    rewardDropID = row.i32();
    rewardAddiTime = row.i32();
}

void DemonHuntTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        DemonHuntTemplateInfo monster;
        monster.parseData(row);
        // The level is the key, so getInfoByLv needs no search through the rows.
        monsters->add(monster.monsLv, monster);
    });
}

const Table<int, DemonHuntTemplateInfo>& DemonHuntTemplateList::dict()
{
    return monsters();
}

const DemonHuntTemplateInfo* DemonHuntTemplateList::getInfoByLv(int lv)
{
    return monsters->find(lv);
}

// --- Messages ---

EnterFumozhenHandler::EnterFumozhenHandler()
    : needCountDownTip_(moduleGate(ModuleType::FUMOZHEN, [] { SetModuleUtils::addFumozhen(false); }), [](int flag) {
          // Unless the run has ended meanwhile.
          if (game().fumozhenInfo) bus::fumozhen().emit(FumozhenModuleEvent::ENTER_FUMOZHEN, flag);
      })
{
}

void EnterFumozhenHandler::handlePackage(PackageIn& in)
{
    // 1 tells the player that no chance is left, and 2 ends without a message; in both cases the
    // rest isn't read and the stored run stays. Any other value starts a run.
    const int result = in.readByte();
    if (result == 1) return notice("tarne.fumozhen.noChance");
    if (result == 2) return;

    const int needCountDownTip = in.readByte();
    const auto run = create<FumozhenInfo>();
    run->deadlineTime = in.readInt();
    run->anima = in.readInt();
    run->curLevel = in.readInt();
    run->exp = in.readInt();
    // Must come before put: the hand-over emits its event only while a run is stored, so the other
    // order could lose the event.
    game().fumozhenInfo = run;
    needCountDownTip_.put(needCountDownTip);
}

void LeaveFumozhenHandler::handlePackage(PackageIn& in)
{
    // Sent while the run is still stored, so listeners can read its last values.
    bus::fumozhen().emit(FumozhenModuleEvent::LEAVE_FUMOZHEN);
    // Level 0 means no result: the awards are then not read and no dialog appears.
    if (const int level = in.readInt()) showResult(level, readRewards(in));
    auto& run = game().fumozhenInfo;
    if (run && GameTime::currServerTime() >= run->deadlineTime) tellTimeIsUp();
    // run refers to the game's own field, so this ends the run for everyone and silences an entry
    // event that is still waiting. The deadline has to be compared before it.
    run = nullptr;
}
