/*
 * Reads a player's beasts from messages and answers questions about their levels, awakening and
 * attributes. Each beast in a message becomes a new object; reading its skills comes last and
 * makes refreshSkillAtt() add up randomPros from the template tables. The object then takes over
 * flags from the one it replaces. Attribute sums use the stored randomPros, so whoever changes a
 * level, step or awakening directly must call refreshSkillAtt() again. fightForce is read here but
 * not filled.
 */
#include "game/features/beast/SaintBeastInfo.h"

#include "game/core/common/rows.h"
#include "game/core/net/readList.h"
#include "game/features/beast/SaintBeastTables.h"
#include "game/features/item/ItemTemplateInfo.h"
#include "game/features/skill/SkillTemplateList.h"
#include "runtime/base/numbers.h"

#include <cmath>

namespace {

using namespace EnumSaintBeast;

SaintBeastSkillItem readSlot(PackageIn& in)
{
    SaintBeastSkillItem slot;
    slot.pos = in.readByte();
    slot.state = in.readByte();
    slot.id = in.readInt();
    slot.level = in.readInt();
    return slot;
}

Ref<SaintBeastItemInfo> readBeast(PackageIn& in)
{
    auto beast = create<SaintBeastItemInfo>();
    beast->parseData(in);
    return beast;
}

// When a type is listed twice, the last value counts.
RandomProps byType(const AttributeList& attributes)
{
    RandomProps props;
    for (const auto& attribute : attributes) props.vals[attribute.type] = attribute.attriValue;
    return props;
}

// Carries state across the replacement of a record. FLAG_AWAKE_UPDATE describes only the latest
// update and is dropped first, while FLAG_FINAL_NEED_UPDATE survives until its reader clears it:
// flags 3 become 1 after an update that leaves the awakening unchanged.
void inherit(SaintBeastItemInfo& beast, const SaintBeastItemInfo& old)
{
    beast.lastLevel = old.level;
    beast.flag = old.flag & ~FLAG_AWAKE_UPDATE;
    if (beast.wakeLevel == old.wakeLevel && beast.wakeValue == old.wakeValue) return;
    beast.flag |= FLAG_AWAKE_UPDATE;
    if (beast.isCurrentLevelAwake()) beast.flag |= FLAG_FINAL_NEED_UPDATE;
}

int nextOf(int number)
{
    return wrappedSum(number, 1);
}

// Returns the highest level of awakening that the beast has filled, or −1.
int64_t filledLevel(const SaintBeastItemInfo& beast)
{
    // A level still in progress doesn't count: wakeLevel 3 gives 3 when filled and 2 otherwise. In
    // 64 bits the subtraction can't overflow.
    return int64_t{beast.wakeLevel} - (beast.isCurrentLevelAwake() ? 0 : 1);
}

} // namespace

// --- One beast ---

void SaintBeastItemInfo::parseData(PackageIn& in)
{
    id = in.readByte();
    level = in.readInt();
    value = in.readInt();
    step = in.readInt();
    luck = in.readInt();
    quality = in.readInt();
    wakeLevel = in.readInt();
    wakeValue = in.readInt();
    // Integer division drops the remainder: 1250 becomes 12.
    wakeLuck = in.readInt() / 100;
    bloodStep = in.readByte();
    bloodLevel = in.readByte();
    bloodExp = in.readNumber();
    // Must follow the reads above, since refreshSkillAtt() looks up its rows by id, level, step,
    // awakening and bloodline.
    parseSkills(in);
}

void SaintBeastItemInfo::parseSkills(PackageIn& in)
{
    const auto slots = readList(in, readSlot);
    skillList.clear();
    // If two slots name the same position, the later one stays.
    for (const auto& slot : slots) skillList[slot.pos] = slot;
    refreshSkillAtt();
}

void SaintBeastItemInfo::refreshSkillAtt()
{
    randomPros = {};
    const auto add = [this](const RandomProps& more) { RandomProps::addPros(randomPros, more); };

    const auto bonuses = SaintBeastGrowthAdditionTemplateList::getInfoByBeastIdAndLevel(id, level);
    // Only the last of the returned rows is added, not their sum.
    if (!bonuses.empty()) add(bonuses.back()->randomPros);
    if (const auto* row = SaintBeastGrowthTemplateList::getInfoByIdAndLevel(id, level)) add(row->randomPros);
    if (const auto* row = SaintBeastUpgradeTemplateList::getInfoByIdAndStep(id, step)) add(row->randomPros);
    if (const auto* row = SaintBeastAwakeTemplateList::getAwakeInfo(id, wakeLevel, wakeValue))
        add(byType(row->attributesList));

    for (const auto& [pos, slot] : skillList) {
        if (slot.state == slot.STATE_EMPTY || slot.state == slot.STATE_LOCK || slot.level == 0) continue;
        if (const auto* skill = SkillTemplateList::getSkillByTemplateLv(slot.id, slot.level))
            add(byType(skill->attributesList));
    }

    const int exp = toInt32(bloodExp);
    for (const auto* row : SaintBeastBloodUpgradeTemplateList::getReachedTemplates(id, bloodStep, bloodLevel, exp))
        add(row->randomPros);
    // Multiplies the sum collected so far, so it has to come after every addition.
    if (const auto* row = SaintBeastBloodLevelTemplateList::getReachedTemplate(id, bloodStep, bloodLevel, exp))
        RandomProps::multiPros(randomPros, row->randomPros);
}

bool SaintBeastItemInfo::hasSkill(int templateID, int level) const
{
    return std::ranges::any_of(
        skillList, [&](const auto& slot) { return slot.second.id == templateID && slot.second.level >= level; });
}

// Only the first skill attached to the book counts. A book for level 3 needs the skill at level 2
// or higher; a book for level 1 needs an empty slot and a beast without the skill. An unknown
// book, or one that teaches nothing, gives false.
bool SaintBeastItemInfo::skillBookCanLearn(int skillBookID) const
{
    const auto* book = ItemTemplateList::getTemplate(skillBookID);
    const IntPairs taught = book ? intPairs(book->attachSkill) : IntPairs();
    if (taught.empty()) return false;
    const auto [skill, skillLevel] = taught.front();
    if (skillLevel > 1) return hasSkill(skill, skillLevel - 1);
    const auto empty = [](const auto& slot) { return slot.second.state == SaintBeastSkillItem::STATE_EMPTY; };
    return skillLevel == 1 && !hasSkill(skill, 1) && std::ranges::any_of(skillList, empty);
}

int SaintBeastItemInfo::getMaxLevel() const
{
    const auto* row = SaintBeastUpgradeTemplateList::getInfoByIdAndStep(id, step);
    return row ? row->maxGrowthLevel : 0;
}

int SaintBeastItemInfo::getMaxAptitude() const
{
    const auto* row = SaintBeastUpgradeTemplateList::getInfoByIdAndStep(id, step);
    return row ? row->maxQuality : 0;
}

bool SaintBeastItemInfo::isCurrentLevelAwake() const
{
    return wakeValue == SaintBeastAwakeTemplateList::MAX_VALUE;
}

bool SaintBeastItemInfo::isAwakeComplete() const
{
    return isCurrentLevelAwake() && wakeLevel == SaintBeastAwakeTemplateList::MAX_LEVEL;
}

// --- All beasts of a player ---

std::vector<int> SaintBeastInfo::parseData(PackageIn& in)
{
    std::vector<int> ids;
    for (const auto& beast : readList(in, readBeast)) {
        // For an id not held yet this creates a null entry, so a new beast keeps lastLevel 0 and
        // no flags. Beasts that the message leaves out stay as they are.
        auto& held = list_[beast->id];
        if (held) inherit(*beast, *held);
        held = beast;
        ids.push_back(beast->id);
    }
    return ids;
}

SaintBeastItemInfo* SaintBeastInfo::getSaintBeastItemById(int id) const
{
    return rowAt(list_, id);
}

int SaintBeastInfo::getUpgradeSaintId() const
{
    // At the highest level of its step a beast stays one feeding short of the next level.
    constexpr int64_t feeding = 10;
    for (const auto& [id, beast] : list_) {
        const auto* next = SaintBeastGrowthTemplateList::getInfoByIdAndLevel(id, nextOf(beast->level));
        // If the next level's maxValue is 500, the beast is ready at exactly 490. A row for the
        // next step must exist too, so a beast at its last step is passed over.
        if (next && beast->level == beast->getMaxLevel() && beast->value == next->maxValue - feeding
            && SaintBeastUpgradeTemplateList::getInfoByIdAndStep(id, nextOf(beast->step)))
            return id;
    }
    // Also returned when the player has no dragon, so the id alone doesn't prove that a beast is
    // held or ready.
    return BEAST_TYPE_DRAGON;
}

int SaintBeastInfo::getAttitudeSaintId() const
{
    constexpr int aptitudeOpens = 10;
    const auto force = [this](int id) { return fightForce.contains(id) ? fightForce.at(id) : 0; };
    int best = -1;
    // The comparison is strict and the map runs by ascending id, so on equal force the lower id
    // wins. A beast without an entry in fightForce counts as 0.
    for (const auto& [id, beast] : list_)
        if (beast->level >= aptitudeOpens && (best == -1 || force(id) > force(best))) best = id;
    return best;
}

int SaintBeastInfo::getSaintBeastAtt(int attType) const
{
    int total = 0;
    for (const auto& [id, beast] : list_) total = toInt32(total + beast->randomPros.at(attType));
    return total;
}

int SaintBeastInfo::getPlayerSaintBeastAtt(int attType) const
{
    double total = 0;
    for (const auto& [id, beast] : list_) {
        const auto* aptitude = SaintBeastQualTemplateList::getInfoByIdAndLevel(id, beast->quality);
        const double value = toInt32(beast->randomPros.at(attType));
        // Rounds to the nearest whole number, halves up. The product is a whole number itself, so that the sum is
        // exact.
        if (aptitude) total += std::floor((value * aptitude->transShare + 5000) / 10000);
    }
    return toInt32(total);
}

int SaintBeastInfo::totalFight() const
{
    int64_t total = 0;
    for (const auto& [id, force] : fightForce) total += force;
    return toInt32(total);
}

// Takes the minimum over the beasts in beastList order and stops at the first one missing. With 3
// for the dragon, 2 for the tiger and no third beast the result is 2; without a dragon it is 0.
int SaintBeastInfo::getTotalAwakeLevel() const
{
    std::optional<int64_t> lowest;
    for (const int id : beastList) {
        const auto* beast = getSaintBeastItemById(id);
        if (!beast) break;
        if (!lowest || filledLevel(*beast) < *lowest) lowest = filledLevel(*beast);
    }
    // filledLevel() is −1 for a beast still filling level 0, hence the lower bound.
    return toInt32(std::max<int64_t>(0, lowest.value_or(0)));
}

std::array<int, 5> SaintBeastInfo::getAwakeDetail(int lv) const
{
    std::array<int, 5> detail{};
    for (size_t i = 0; i < beastList.size(); ++i) {
        const auto* beast = getSaintBeastItemById(beastList[i]);
        // A missing beast gives 0. If the beasts have filled 3, 2 and 1 and the fourth is missing,
        // lv 2 gives {1, 1, 0, 0, 2}.
        detail[i] = beast && filledLevel(*beast) >= lv ? 1 : 0;
        detail.back() += detail[i];
    }
    return detail;
}
