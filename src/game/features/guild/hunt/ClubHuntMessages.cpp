/*
 * Turns the hunt's packets into model changes, events and notices. The answer to entering fills in
 * the player's own values, opens the hunt and records the state of whoever came in; later updates
 * refresh game().clubHuntInfo. Life and state of monsters only go out as scene events and aren't
 * stored here. Leaving clears the map's states. Handlers must read the fields in the packet's
 * order, and addClubHuntHandlers has to register them before they can receive anything.
 */
#include "game/features/guild/hunt/ClubHuntMessages.h"

#include "game/core/bus/SceneModuleEvent.h"
#include "game/core/bus/bus.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/Registrar.h"
#include "game/core/common/numberedNotices.h"
#include "game/core/common/types/CategoryType.h"
#include "game/core/common/types/MoneyType.h"
#include "game/core/module/SetModuleUtils.h"
#include "game/core/module/modules.h"
#include "game/features/deploy/PromptTipUtil.h"
#include "game/features/guild/ClubEvents.h"
#include "game/features/guild/ClubMainInfo.h"
#include "game/features/guild/hunt/ClubHuntInfo.h"
#include "game/features/item/ItemTemplateInfo.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/result/resultPanels.h"

namespace {

struct ClubHuntInfoUpdateHandler : Handler<ProtocolType::PP_GUILD_HUNT_UPDATE> {
    void handlePackage(PackageIn& in) override
    {
        const int closeTime = in.readInt();
        const int wave = in.readShort();
        const int monsters = in.readInt();
        const int living = in.readInt();
        const int energy = in.readInt();
        const int money = in.readInt();
        std::array<int, 4> cooldowns{};
        for (int& cooldown : cooldowns) cooldown = in.readInt();
        const int players = in.readInt();
        // The packet has ten rows whatever the number of hunters, so the loop reads ten without a
        // count before them.
        std::vector<ClubHuntInfo::RankRow> best(10);
        for (auto& row : best) {
            row.nick = in.readString();
            row.point = in.readInt();
        }

        // The setters emit events, so they run only after the whole packet has been read. The
        // reference keeps this model alive even if a listener replaces game().clubHuntInfo
        // meanwhile.
        const Ref<ClubHuntInfo> hunt = game().clubHuntInfo;
        hunt->setCloseTime(closeTime);
        hunt->setMonsterWaveNum(wave);
        hunt->setMonsterTotalNum(monsters);
        hunt->setMonsterSurvivalNum(living);
        hunt->setSurvivalEnergyNum(energy);
        hunt->setGuildMoneyNum(money);
        hunt->setCDTime(cooldowns[0], cooldowns[1], cooldowns[2], cooldowns[3]);
        hunt->setTotalPlayerNum(players);
        hunt->setRankInfo(std::move(best));
    }
};

// Shows the player's rank and rewards at the end of the hunt.
struct ClubHuntResultHandler : Handler<ProtocolType::PP_GUILD_HUNT_SETTLE> {
    void handlePackage(PackageIn& in) override
    {
        const int rank = in.readInt();
        const int wave = in.readInt();
        const RewardList rewards = readRewards(in);

        AlertOptions box;
        box.text = LanguageManager::getWord("tarne.club.clubHuntResultTip1", wave, rank) + rewardsText(rewards);
        box.title = LanguageManager::getWord("qorv.core.socketHandlers.club.hunt.ClubHuntResultHandler.lan0");
        box.textType = AlertText::plain;
        alert(std::move(box));
    }

private:
    // Lists the items and closes the paragraph that the text before them has opened. The guild's money follows in a
    // text of its own.
    static std::string rewardsText(const RewardList& rewards)
    {
        constexpr int guildMoneyId = MoneyType::USER_GUILD_MONEY;
        int64_t guildMoney = 10; // when the list has none
        std::string text;
        for (const auto& reward : rewards) {
            if (reward.templateID == guildMoneyId) {
                guildMoney = reward.num;
            } else if (const auto* item = ItemTemplateList::getTemplate(reward.templateID)) {
                text += colouredName(*item) + 'X' + std::to_string(reward.num);
                if (&reward != &rewards.back()) text += ',';
            }
        }
        text += "</p>";
        // A list that names 0 guild money gets no line for it, whereas a list without such an
        // entry shows the 10 from above.
        if (guildMoney > 0 && ItemTemplateList::getTemplate(guildMoneyId))
            text += LanguageManager::getWord("tarne.club.clubHuntResultTip2", guildMoney);
        return text;
    }

    static std::string colouredName(const ItemTemplateInfo& item)
    {
        const auto type = static_cast<unsigned>(item.templateId());
        // A type that MoneyType has a name for takes its colour from there; other items are
        // coloured by their quality.
        const std::string colour(MoneyType::getNameByType(type).empty()
                                     ? CategoryType::getQualityColorString(item.quality)
                                     : MoneyType::getEventColor(type));
        return "<font color='#" + colour + "'>" + item.name() + "</font>";
    }
};

struct ClubHuntBattleResultHandler : Handler<ProtocolType::PP_GUILD_HUNT_WIN> {
    void handlePackage(PackageIn& in) override
    {
        const bool won = in.readBoolean();
        // The rewards are read only after a win. After a defeat the panel is queued with an empty
        // list.
        queueResult(create<PveBattleResultPanel>(), won ? readRewards(in) : RewardList());
    }
};

struct UpdateClubHuntMonsterLifeHandler : Handler<ProtocolType::PP_GUILD_HUNT_BLOOD> {
    void handlePackage(PackageIn& in) override
    {
        const int monsterId = in.readInt();
        const int hundredthsOfPercent = in.readInt();
        // Whole percents are sent on, and the division drops the rest: 7,550 becomes 75.
        bus::scene().emit(SceneModuleEvent::UPDATE_CLUB_HUNT_MONSTER_LIFE,
                          record({{"monsterId", monsterId}, {"lifePrecent", hundredthsOfPercent / 100}}));
    }
};

// One throttle serves all monsters, so an attack on a second monster within the same second is
// dropped too.
struct Attacks {
    Throttle throttle{1000, Edge::at, First::counts};
};
PerGame<Attacks> attacks;

} // namespace

void OpenGuildHuntHandler::handlePackage(PackageIn& in)
{
    const Ref<ClubMainInfo> guild = game().clubInfo;
    // Without a guild there is no hunt to note, and the packet is ignored.
    if (!guild) return;
    guild->changeClubHuntOpenTime(in.readInt());
    // The new time is stored before this question, so the prompt is decided on the guild's latest
    // data.
    if (!guild->getClubHuntHadClose()) PromptTipUtil::waitSceneModule(PromptTipUtil::CLUB_HUNT, PromptTipUtil::openOne);
}

void EnterGuildHuntHandler::sendEnter()
{
    // An empty refusal means that nothing stands in the way.
    if (const auto refusal = saintBeastsRefusal(); !refusal.empty()) return notice(refusal);
    sendPacket(code);
}

void EnterGuildHuntHandler::handlePackage(PackageIn& in)
{
    const int64_t userId = in.readNumber();
    const std::string platform = in.readString();
    const int points = in.readInt();
    const int rebornSeconds = in.readInt();
    const int state = in.readByte();

    // Another player's entry must not touch this player's points, countdown or panels, so it skips
    // this block.
    if (userId == selfPlayer().userId) {
        game().clubHuntInfo->setSelfPointNum(points);
        game().clubHuntInfo->setRebornTime(rebornSeconds);
        SetModuleUtils::addClubBattle(ToClubBattleData{.panelType = ToClubBattleData::TO_HUNT_VIEW});
        // Comes after the points and the countdown are set, so that listeners find them already
        // filled in.
        bus::club().emit(ClubModuleEvent::ENTER_CLUB_HUNT_SCENE);
    }
    // Noted for every entry, not just the player's own, provided that the player's guild is known.
    if (game().clubInfo) game().clubInfo->clubHuntTipTime = GameTime::currServerTime();
    // A newcomer's first state is stored silently; for somebody already known, a changed state is
    // announced to the scene.
    ClubHuntScene::setClubHuntPlayerStatu(userId, state, platform);
}

void ClubHuntAttackHandler::sendAttackMonster(int monsterId)
{
    if (attacks->throttle.pass()) sendPacket(code, monsterId);
}

void ClubHuntAttackHandler::handlePackage(PackageIn& in)
{
    const int monsterId = in.readInt();
    const int state = in.readByte();
    bus::scene().emit(SceneModuleEvent::MONSTER_STATE_CHANGE, record({{"id", monsterId}, {"state", state}}));
}

void ClubHuntRebornHandler::handlePackage(PackageIn& in)
{
    constexpr Words word{"qorv.core.socketHandlers.club.hunt.ClubHuntRebornHandler."};
    const int result = in.readByte();
    const int seconds = in.readInt();
    // The packet carries the contribution only with result 0, so it must not be read after any
    // other result.
    const int contribute = result == 0 ? in.readInt() : 0;

    // The countdown follows the server's seconds whatever the result. With 0 seconds it stops, and
    // the event still goes out.
    game().clubHuntInfo->setRebornTime(seconds);
    if (const Ref<ClubMainInfo> guild = game().clubInfo; guild && result == 0) guild->changeSelfContribute(contribute);
    noticeNumbered(result, word, {.first = 0, .last = 2});
}

void ExitClubHuntHandler::handlePackage(PackageIn&)
{
    // Cleared before the event, so that listeners find no states from the hunt just left.
    // Afterwards players and monsters count as unknown again, with state −1 and monsters at 100
    // percent life.
    ClubHuntScene::resetClubHuntData();
    bus::clubBattle().emit(ClubBattleModuleEvent::EXIT_CLUB_HUNT_BATTLE);
}

void addClubHuntHandlers(Registrar& add)
{
    // ClubHuntUseSkillHandler isn't in this list because it only sends and handles no packet.
    add.handler<OpenGuildHuntHandler>();
    add.handler<EnterGuildHuntHandler>();
    add.handler<ClubHuntInfoUpdateHandler>();
    add.handler<ClubHuntRebornHandler>();
    add.handler<ExitClubHuntHandler>();
    add.handler<ClubHuntResultHandler>();
    add.handler<ClubHuntAttackHandler>();
    add.handler<ClubHuntBattleResultHandler>();
    add.handler<UpdateClubHuntMonsterLifeHandler>();
}
