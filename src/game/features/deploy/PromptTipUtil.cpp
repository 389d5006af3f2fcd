/*
 * Decides when something deserves the player's attention and tells the scene, with PROMPT_TIP to
 * show a prompt and PROMPT_CANCEL to take it back. setUp() listens to the bag, the player and the
 * club battle, while the judge functions are called on occasions such as a new level or a lost
 * fight. raisePrompt() and withdraw() wait for the scene module; openOne() and cancelOne() emit at
 * once. The State remembers what was counted, asked for or already shown, so that several checks
 * react to a change and not to a lasting condition.
 */
#include "game/features/deploy/PromptTipUtil.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/bus/SceneModuleEvent.h"
#include "game/core/bus/bus.h"
#include "game/core/clock/GameTime.h"
#include "game/core/clock/timers.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/types/CategoryType.h"
#include "game/core/module/IModuleManager.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/SetModuleUtils.h"
#include "game/core/module/SystemOpenTemplateList.h"
#include "game/core/module/busy.h"
#include "game/core/module/modules.h"
#include "game/core/service/MentionCacheManager.h"
#include "game/features/activity/ActivityIconData.h"
#include "game/features/beast/SaintBeastInfo.h"
#include "game/features/beast/SaintBeastTables.h"
#include "game/features/equip/GemWorkshop.h"
#include "game/features/equip/GodcastTables.h"
#include "game/features/guild/ClubEvents.h"
#include "game/features/guild/crossServer/GuildBattleModel.h"
#include "game/features/guild/war/ClubBattleInfo.h"
#include "game/features/guild/war/ClubBattleMessages.h"
#include "game/features/item/BagInfo.h"
#include "game/features/mount/RideInfo.h"
#include "game/features/mount/RideTables.h"
#include "game/features/partner/PartnerTables.h"
#include "game/features/player/PlayerEvents.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/skill/SkillTemplateList.h"
#include "runtime/base/clock.h"
#include "runtime/base/dates.h"
#include "runtime/base/lists.h"
#include "runtime/base/numbers.h"

using namespace PromptTipUtil;
using SystemOpenTemplateList::isOpen;

namespace {

// Levels of the player.
constexpr int BATTLE_STRENTH_LV = 30;
// checkStamina() and loginPhysical() ask for at least this level, judgeLv() for exactly this one.
constexpr int FULL_PHYSICAL_LV = 20;
// checkMount() asks for at least this level. On reaching it, judgeLv() starts that check by hand.
constexpr int RIDE_PROMPT_LV = 27;
constexpr int FIRST_CHARGE_LV1 = 12;
constexpr int FIRST_CHARGE_LV2 = 29;
constexpr int newPartnerLevel = 30;
constexpr int clubBattleLevel = 20;
constexpr std::array GIFT_LV{20, 35, 50};
constexpr std::array matrixLevels{0, 1, 8, 30, 40, 45, 50, 60, 70, 80};

// The items with which the beasts 1 to 4 grow.
constexpr std::array SB_MATERIALS{321101, 321102, 321103, 321104};

struct State {
    // Set by the first defeat that counts, after which judgeFight() stays quiet. Callers can reset
    // it through the reference that hasShowBattleLose() returns.
    bool hasShowBattleLose = false;
    // True from the request in judgeActivity() until the next update of the opponents, which
    // checkClubBattle() uses up.
    bool needClubInfo = false;
    // Lets judgeSBSkillBookAll() do its work a single time.
    bool isFirst = true;
    // What the bag held at the last check: only a gain is worth a prompt.
    int gemRefineCount = 0;
    size_t sbSkillBookCount = 0;
    std::set<int> sBGrowthList; // beasts that have had their prompt
};
PerGame<State> state;

void raisePrompt(int id, const Value& data = nullptr)
{
    waitSceneModule(id, openOne, data);
}

void withdraw(int id)
{
    waitSceneModule(id, cancelOne);
}

// Returns the level at which a system opens; none without a row.
std::optional<int64_t> openLevel(int systemId)
{
    const auto* row = SystemOpenTemplateList::getTemplateById(systemId);
    return row ? std::optional(row->openValue) : std::nullopt;
}

// Returns the prompt of an activity, or 0 when it has none.
int promptOfActivity(int moduleId)
{
    // Activities may share a prompt, and closing either of them then withdraws it. judgeActivity()
    // treats CLUB_BATTLE by itself, so that row serves closeActivity().
    constexpr std::pair<int, int> prompts[]{{ModuleType::WORLD_BOSS, WORLDBOSS},
                                            {ModuleType::MULTI_ATHLETICS, MUTIATH},
                                            {ModuleType::KF_MULTI_ATHLETICS, MUTIATH},
                                            {ModuleType::BATTLE_FIELD, BATTLE_FIELD},
                                            {ModuleType::KF_BATTLE_FIELD, BATTLE_FIELD},
                                            {ModuleType::SPRING_WATER, SPA},
                                            {ModuleType::TRANSPORT, TRANS},
                                            {ModuleType::CLUB_BATTLE, CLUB_BATTLE},
                                            {ModuleType::SINGLE_SERVER_GODS_BF, GODS_BF},
                                            {ModuleType::OVER_SERVER_GODS_BF, GODS_BF},
                                            {ModuleType::GOD, GOD}};
    for (const auto& [activity, prompt] : prompts)
        if (activity == moduleId) return prompt;
    return 0;
}

// --- The player ---

void checkReputation(const DataEvent& before)
{
    // The event carries the reputation from before the change, so showPrompt() gets the old value
    // and the new one.
    if (PartnerTemplateList::showPrompt(before.data.toInt(), selfPlayer().reputation)
        && selfPlayer().level() >= newPartnerLevel)
        openOne(PARTNER_NEW);
}

bool hasFullStamina()
{
    // Leaves extra stamina out, unlike checkStamina().
    return selfPlayer().currentPhysical == selfPlayer().getMaxPhysical();
}

// Extra stamina counts here too, so a player who holds some on top of a full bar gets no prompt.
void checkStamina()
{
    const auto& self = selfPlayer();
    if (self.level() >= FULL_PHYSICAL_LV && self.physicalValue() == self.getMaxPhysical()) raisePrompt(FULL_PHYSICAL);
}

void checkMount(const DataEvent& before)
{
    const int64_t spirit = selfPlayer().totalAmimaNum;
    const int level = selfPlayer().level();
    const int mountLevel = game().rideInfo->lev();
    // A mount may not overtake its rider: at player level 30 a mount of level 30 ends here, while
    // one of level 29 goes on. Level 0 ends here too.
    if (!isOpen(ModuleType::RIDE) || mountLevel == 0 || level < RIDE_PROMPT_LV || mountLevel >= level) return;
    // The event carries the earlier amount, so a loss raises nothing. An equal amount passes,
    // which judgeLv() makes use of.
    if (spirit < before.data.toInt64() || spirit < RideUpLevTemplateList::getNeed(mountLevel)) return;
    // Takes the earlier prompt back first, so that repeated gains don't pile up prompts.
    withdraw(RIDE_LV_UP);
    raisePrompt(RIDE_LV_UP);
}

void checkClubBattle()
{
    // Clears the request even if the tests below fail. Updates that nobody asked for end here.
    if (!std::exchange(state->needClubInfo, false)) return;
    // The new version asks only for the player's level, the other one for a place of the club
    // among the opponents.
    if (GuildBattleModel::needNewVersion() ? selfPlayer().level() >= clubBattleLevel
                                           : game().clubBattleInfo->againstInfo.isMyClubInAgainstList())
        raisePrompt(CLUB_BATTLE);
}

void awaitEvening()
{
    // judgeExtraPhysical() removes this registration when it runs and has a new one made a minute
    // later.
    GameTime::registerTime(localTime(2012, 12, 1, 18), judgeExtraPhysical);
}

// --- The bag ---

void checkGemRefine()
{
    const int count = game().bagInfo->getItemCountById(GemRefineTemplateList::MATERIAL_ID);
    // Stores the count whether it rose or fell. After 5, 3 and 4 items the last step is a gain,
    // though 4 is less than 5.
    if (count <= std::exchange(state->gemRefineCount, count)) return;
    const auto& refining = *game().gemRefineInfo;
    const auto* next = GemRefineTemplateList::getTemplate(toInt32(refining.lv + 1.0));
    // Without a row for the system the required level is 0, so the level holds nothing back.
    if (!next || !refining.login || selfPlayer().level() < openLevel(ModuleType::GEM_REFINE).value_or(0)) return;
    // The old prompt goes in any case, and a new one comes only if the items suffice. If the next
    // level needs 100 and 30 are in already, that takes 70.
    withdraw(GEM_REFINE);
    if (count >= int64_t{next->count} - refining.curCount) raisePrompt(GEM_REFINE);
}

ItemList skillBooks()
{
    return game().bagInfo->getItemsByCategroy(CategoryType::OTHERS_TYPE, CategoryType::SB_SKill_BOOK);
}

void checkSkillBooks(const Value& changedPlaces)
{
    const ItemList books = skillBooks();
    // The number of books is stored before anything else can end the check. Only the first changed
    // place is looked at, and it has to hold one of the books.
    if (books.size() <= std::exchange(state->sbSkillBookCount, books.size()) || changedPlaces[0].isNothing()) return;
    const Ref<ItemInfo> item = game().bagInfo->getItem(changedPlaces[0].toInt());
    if (!holds(books, item)) return;
    // Modules set the mark when the player has just taken the book off a beast.
    if (!MentionCacheManager::getLoginMenetion("SB_SKILL_DEL")) judgeSBSKillBookOne(*item);
    // Cleared once a gained book has been handled, so the mark silences one book and not the later
    // ones.
    MentionCacheManager::setLoginCache("SB_SKILL_DEL", false);
}

void checkGrowth()
{
    constexpr double growthOfOne = 10;
    int id = 0;
    for (const int material : SB_MATERIALS) {
        // `id` has to advance before any `continue`, or the later materials would be paired with
        // the wrong beasts.
        const auto* beast = game().saintBeastInfo->getSaintBeastItemById(++id);
        if (!beast || state->sBGrowthList.contains(id)) continue;
        const auto* next = SaintBeastGrowthTemplateList::getInfoByIdAndLevel(id, toInt32(beast->level + 1.0));
        if (!next) continue;
        double missing = static_cast<double>(next->maxValue) - beast->value;
        // At the highest level that its step allows, a beast stops growing one item short of the next level.
        if (beast->level >= beast->getMaxLevel()) {
            // With 25 missing, 15 remain, so two items are enough. With 10 or less missing,
            // nothing can be fed any more.
            missing -= growthOfOne;
            if (missing <= 0) continue;
        }
        // The division keeps its fraction: 35 missing gives 3.5, so three items are too few and
        // four suffice.
        if (game().bagInfo->getItemCountById(material) < missing / growthOfOne) continue;
        // From now on this beast is skipped, however many items come in.
        state->sBGrowthList.insert(id);
        raisePrompt(SAINT_BEAST_GROWTH, record({{"id", id}}));
    }
}

} // namespace

// The infos of the bag, the player and the club battle have to exist by now, as listeners are
// attached to them.
void PromptTipUtil::setUp()
{
    game().bagInfo->on(BagInfoUpdateEvent::ITEM_UPDATE, [](DataEvent& places) {
        checkGemRefine();
        checkSkillBooks(places.data);
        checkGrowth();
    });
    auto& self = selfPlayer();
    self.on(SelfPlayerInfoUpdateEvent::SELFREPUTATION_UPDATE, [](DataEvent& before) { checkReputation(before); });
    self.on(SelfPlayerInfoUpdateEvent::PHYSICAL_UPDATE, [] { checkStamina(); });
    self.on(SelfPlayerInfoUpdateEvent::AMIMA_UPDATE, [](DataEvent& before) { checkMount(before); });
    game().clubBattleInfo->on(ClubBattleDataEvent::UPDATE_AGAINST_INFO, [] { checkClubBattle(); });
    awaitEvening();
}

// --- Announcing ---

void PromptTipUtil::openOne(int id, const Value& data)
{
    bus::scene().emit(SceneModuleEvent::PROMPT_TIP, record({{"id", id}, {"data", data}}));
}

void PromptTipUtil::cancelOne(int id, const Value& data)
{
    bus::scene().emit(SceneModuleEvent::PROMPT_CANCEL, record({{"id", id}, {"data", data}}));
}

void PromptTipUtil::waitSceneModule(int id, void (*callBack)(int, const Value&), const Value& data)
{
    // The callback, the id and the data are copied, since the module may become ready long after
    // the caller has returned.
    whenModuleReady(ModuleType::SCENE, [=] { callBack(id, data); });
}

// --- Occasions ---

void PromptTipUtil::judgeLv(int level)
{
    // Several tests ask for one exact level, so a level that is skipped loses its prompts. The
    // player's own level must be up to date before this call, because the checks for stamina,
    // mount and gems read it from selfPlayer() and not from `level`.
    if (holds(GIFT_LV, level)) raisePrompt(LEVEL_GIFT);
    // A system without a row has no opening level, which equals no number, so no prompt comes.
    if (openLevel(ModuleType::TRANSPORT) == level) raisePrompt(TRANSPORT);
    // Looked at on every call, whatever the level. An id of 0 means that there is nothing to mix.
    if (const int64_t equip = game().bagInfo->checkMix()) judgeMix(equip);
    if (isOpen(ModuleType::RECRUIT_PARTNER) && holds(matrixLevels, level)) raisePrompt(MATRIX);
    // Both tests have to pass: the ordinary stamina is full here, and checkStamina() then counts
    // the extra stamina as well.
    if (level == FULL_PHYSICAL_LV && hasFullStamina()) checkStamina();
    if (level == EquipGodcastTemplateList::PLAYER_LV) raisePrompt(GODCAST);
    if (openLevel(ModuleType::GEM_REFINE) == level) checkGemRefine();
    // Sends the present amount as the earlier one. checkMount() then sees no loss and judges
    // spirit that was gathered before this level.
    if (level == RIDE_PROMPT_LV) selfPlayer().emit(SelfPlayerInfoUpdateEvent::AMIMA_UPDATE, selfPlayer().totalAmimaNum);
    if ((level == FIRST_CHARGE_LV1 || level == FIRST_CHARGE_LV2) && hasIcon(ModuleType::FIRST_CHARGE))
        SetModuleUtils::addFirstCharge(record({{"type", game().firstChargeState}}));
}

void PromptTipUtil::judgeFight(int result)
{
    constexpr int lost = 2;
    if (result != lost || state->hasShowBattleLose) return;
    const auto& modules = *api().moduleManager;
    // With curDupId at -1 a defeat counts only if one of the two modules is there or the tower
    // panel is busy. Other defeats leave the flag unset, so a later one can still bring the
    // prompt.
    if (game().curDupId == -1 && !modules.getModule(ModuleType::JJC) && !modules.getModule(ModuleType::THE_EIGHT)
        && !busy::towerPanel())
        return;

    struct Remedy {
        int system;
        int prompt;
    };
    std::vector<Remedy> remedies{
        {ModuleType::FURNACE, STRENGTH}, {ModuleType::RIDE, RIDE}, {ModuleType::CULTIVATION, CULTIVATION}};
    // From this level on a longer list replaces the first. The furnace is in it twice, with
    // different prompts, and so takes up two of the five places.
    if (selfPlayer().level() >= BATTLE_STRENTH_LV)
        remedies = {{ModuleType::FURNACE, STRENGTH},
                    {ModuleType::FURNACE, GEM},
                    {ModuleType::CULTIVATION, CULTIVATION},
                    {ModuleType::SOUL, SOUL},
                    {ModuleType::RIDE, RIDE}};
    std::erase_if(remedies, [](const Remedy& remedy) { return !isOpen(remedy.system); });

    // Set even when no remedy is open, so the next defeat isn't examined again.
    state->hasShowBattleLose = true;
    // Cuts the product down to an index: with five remedies a random number of 0.5 gives 2.5 and
    // so index 2, CULTIVATION.
    if (!remedies.empty())
        openOne(remedies[static_cast<size_t>(rt::random() * static_cast<double>(remedies.size()))].prompt);
}

bool& PromptTipUtil::hasShowBattleLose()
{
    return state->hasShowBattleLose;
}

void PromptTipUtil::judgeMix(int64_t itemId, int type)
{
    // The cancellation goes out at once, while the new prompt waits for the scene module.
    cancelOne(type);
    raisePrompt(type, itemId);
}

void PromptTipUtil::loginPhysical()
{
    // The level is tested now, but the stamina only at the next change of the VIP state, and only
    // at that one.
    if (selfPlayer().level() < FULL_PHYSICAL_LV) return;
    selfPlayer().once(VipCommonEvent::VIPSTATECHANGE, [] {
        if (hasFullStamina()) raisePrompt(FULL_PHYSICAL);
    });
}

// The clock calls this at two seconds in a row, so the next evening is registered only after a minute.
void PromptTipUtil::judgeExtraPhysical()
{
    // Without this the call in the following second would raise the prompt again.
    GameTime::unregisterTime(judgeExtraPhysical);
    raisePrompt(EXTRA_PHYSICAL);
    afterInGame(60'000, awaitEvening);
}

void PromptTipUtil::judgeActivity(int moduleId)
{
    if (moduleId == ModuleType::CLUB_BATTLE) {
        // The prompt has to wait for the opponents. checkClubBattle() decides when their update
        // arrives, and this flag tells it that the update was asked for.
        state->needClubInfo = true;
        GetClubBattleList::send();
    } else if (const int prompt = promptOfActivity(moduleId)) {
        raisePrompt(prompt);
    }
}

void PromptTipUtil::closeActivity(int moduleId)
{
    if (const int prompt = promptOfActivity(moduleId)) withdraw(prompt);
}

bool& PromptTipUtil::needClubInfo()
{
    return state->needClubInfo;
}

void PromptTipUtil::judgeGarden()
{
    raisePrompt(GARDEN);
}

void PromptTipUtil::judgeGardenLv()
{
    raisePrompt(GARDEN_UP_LAND);
}

void PromptTipUtil::judgeSBSkillBookAll()
{
    // Later calls do nothing, as checkSkillBooks() and checkGrowth() follow the bag from then on.
    if (!std::exchange(state->isFirst, false)) return;
    for (const auto& book : skillBooks()) judgeSBSKillBookOne(*book);
    checkGrowth();
}

void PromptTipUtil::judgeSBSKillBookOne(ItemInfo& info)
{
    const auto* book = info.getTemplate();
    // Other items may be passed in and are ignored.
    if (!book || book->sub_category_id != CategoryType::SB_SKill_BOOK) return;
    const IntPairs taught = intPairs(book->attachSkill);
    if (taught.empty()) return;
    // Only the first pair counts, as the skill and its level.
    const auto* skill = SkillTemplateList::getSkillByTemplateLv(taught[0].first, taught[0].second);
    // A beast's skill names its beast in place of a level.
    const auto* beast = skill ? game().saintBeastInfo->getSaintBeastItemById(skill->needLevel) : nullptr;
    if (beast && beast->skillBookCanLearn(info.templateId)) raisePrompt(SB_SKILL_BOOK, &info);
}
