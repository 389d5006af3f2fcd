/*
 * Handles the server's packets about the beasts. A handler reads its packet field by field in the
 * order of the wire, and then stores the values, emits an event on the saintBeast bus, shows a
 * notice, opens the beasts' module or queues a result panel. The player's own beasts live in the
 * shared game().saintBeastInfo, while data about other players and fights travels in new objects
 * that go out with the event. The reads have to keep their order, since a packet carries no field
 * names and a skipped value would shift all later ones.
 */
#include "game/features/beast/SaintBeastMessages.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/bus/bus.h"
#include "game/core/common/notice.h"
#include "game/core/module/ModuleOpenUtil.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/openData.h"
#include "game/core/net/ISocketManager.h"
#include "game/core/net/readList.h"
#include "game/core/service/ILayerManager.h"
#include "game/features/beast/SaintBeastInfo.h"
#include "game/features/deploy/PromptTipUtil.h"
#include "game/features/result/resultPanels.h"
#include "game/features/skill/SkillTemplateList.h"
#include "game/world/effect/SaintBeastLevelUpEffect.h"
#include "runtime/base/lists.h"

void SaintBeastInfoSocketHandler::handlePackage(PackageIn& in)
{
    using EnumSaintBeast::BEAST_TYPE_DRAGON;
    const Ref<SaintBeastInfo> beasts = game().saintBeastInfo;
    // Tells whether this very packet brought the dragon, as opposed to the dragon being known from
    // an earlier one.
    const bool carriesDragon = holds(beasts->parseData(in), BEAST_TYPE_DRAGON);
    PromptTipUtil::judgeSBSkillBookAll();
    bus::saintBeast().emit(SaintBeastModuleEvent::SAINT_BEAST_INFO_UPDATE);

    const auto* dragon = beasts->getSaintBeastItemById(BEAST_TYPE_DRAGON);
    // The packet that sets the flag can't play the effect. If the dragon has level 3 in the first
    // packet, the flag stays false. If it is missing or at 0, the flag is set, and a later packet
    // with lastLevel 0 and level 1 plays it. Testing carriesDragon first keeps packets about other
    // beasts from replaying the effect.
    if (!metWithoutLevel_)
        metWithoutLevel_ = !dragon || (dragon->lastLevel == 0 && dragon->level == 0);
    else if (carriesDragon && dragon->lastLevel == 0 && dragon->level > 0)
        create<SaintBeastLevelUpEffect>()->play(api().layerManager->getTipLayer());
}

void SaintBeastFightForceSocketHandler::handlePackage(PackageIn& in)
{
    const auto estimates = readList(in, [](PackageIn& entry) {
        // The id has its own statement because C++ doesn't fix the order in which the arguments of
        // one call are evaluated.
        const int id = entry.readByte();
        return std::pair(id, entry.readInt());
    });
    // A beast that the packet leaves out keeps its old force.
    for (const auto& [id, force] : estimates) game().saintBeastInfo->fightForce[id] = force;
    bus::saintBeast().emit(SaintBeastModuleEvent::SAINT_BEAST_FIGHT_FORCE_UPDATE);
}

void SaintBeastSkillLearnSocketHandler::handlePackage(PackageIn& in)
{
    auto* beast = game().saintBeastInfo->getSaintBeastItemById(in.readByte());
    // For an unknown beast the slots stay unread and the panel stays closed.
    if (!beast) return;
    beast->parseSkills(in);
    ModuleOpenUtil::open(ModuleType::SAINT_BEAST,
                         openData(ToSaintBeastData{ToSaintBeastData::SAINT_BEAST_MAIN_PANEL_ID_ID, beast->id}));
}

void SaintBeastSkillErrorSocketHandler::handlePackage(PackageIn& in)
{
    const int result = in.readByte();
    const int skillId = in.readInt();
    // Codes 50 to 52 share one text, which needs the skill's name, so an unknown skill shows
    // nothing. Codes 53 to 67 have a text each: 53 leads to "tarne.saintBeast.skill.error53".
    // Other codes are ignored.
    if (result >= 50 && result <= 52) {
        if (const auto* skill = SkillTemplateList::getSkillById(skillId))
            notice("tarne.saintBeast.skill.error50", skill->name);
    } else if (result >= 53 && result <= 67) {
        notice("tarne.saintBeast.skill.error" + std::to_string(result));
    }
}

void SaintBeastAwakeHandler::handlePackage(PackageIn& in)
{
    const Texts outcomes = split(LanguageManager::getWord("tarne.saintBeast.awake.result"), ",");
    // The result is an index from 0 into the comma-separated texts. With three texts, 0 to 2 show
    // a notice and 3 shows none.
    if (const int result = in.readByte(); result >= 0 && result < std::ssize(outcomes)) noticeText(outcomes[result]);
}

void SaintBeastPlayerInfoSocketHandler::handlePackage(PackageIn& in)
{
    // A separate object keeps the other player's beasts out of game().saintBeastInfo.
    const auto beasts = create<PlayerSaintBeastInfo>();
    beasts->userId = in.readNumber();
    beasts->platform = in.readString();
    beasts->parseData(in);
    bus::saintBeast().emit(SaintBeastModuleEvent::SAINT_BEAST_PLAYER_INFO, beasts);
}

void TempleChallengeResultSocketHandler::handlePackage(PackageIn& in)
{
    // These values are dropped, but have to be read because the rewards stand behind them.
    in.readByte(); // the tower
    in.readByte(); // who has won: the battle module knows
    in.readInt();  // the stage
    queueResult(create<PveBattleResultPanel>(), readRewards(in));
}

void IllusionResultSocketHandler::handlePackage(PackageIn& in)
{
    // Here a single byte precedes the rewards, with no tower or stage.
    in.readByte(); // who has won
    queueResult(create<PveBattleResultPanel>(), readRewards(in));
}

void SaintBeastFightingInfoSocketHandler::addSocket()
{
    api().socketManager->addSocketHandler(create<SaintBeastFightingInfoSocketHandler>());
}

void SaintBeastFightingInfoSocketHandler::handlePackage(PackageIn& in)
{
    const auto fighting = create<SaintBeastFightingVo>();
    fighting->beastId = in.readByte();
    fighting->level = in.readInt();
    fighting->doubled = in.readByte();
    bus::saintBeast().emit(SaintBeastModuleEvent::SAINT_BEAST_FIGHTING_INFO, fighting);
}
