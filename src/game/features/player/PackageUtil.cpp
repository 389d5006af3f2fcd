/*
 * Reads players, partners and items out of packets, field by field, and parses property lists out
 * of text. The packet carries no field names, so the order of the reads is the format: a read that
 * is added, dropped or moved shifts all fields after it. Larger records are built from smaller
 * ones. The login record, for example, is the sheet from readDetailPlayer(), then the scores, the
 * own player's values and the partners. The two text parsers share only the step that turns one
 * entry into a property.
 */
#include "game/features/player/PackageUtil.h"

#include "game/core/app/GlobalData.h"
#include "game/features/item/ItemInfo.h"
#include "game/features/partner/PartnerInfo.h"
#include "game/features/player/SelfPlayerInfo.h"

namespace PackageUtil {

namespace {

// Reserves no memory, because the count may be wrong. Reading then ends with the packet.
std::vector<int> readInts(PackageIn& in, int count)
{
    std::vector<int> numbers;
    // A count of zero or below gives an empty list.
    for (; count > 0; --count) numbers.push_back(in.readInt());
    return numbers;
}

// The part that the scene record and the sheet have in common: career, the six style ids, then the
// strength and godcast levels.
void readLook(FigurePlayerInfo& player, PackageIn& in)
{
    player.career = in.readByte();
    readStyle(player, in);
    player.updateStrengthLevel(in.readByte());
    player.updateGodcast(in.readByte());
}

void readPose(FigurePlayerInfo& player, PackageIn& in)
{
    // It still has to be read, or the sit state would be taken from this byte.
    in.readByte(); // unused
    player.setSit(in.readByte());
    player.updateDirection(in.readByte());
    player.isSweep = in.readByte();
    player.isTeam = in.readByte();
}

// Takes "5,100" as id 5 with value 100. The percentage keeps its default of -1, and
// parseRegularProperty() sets it afterwards.
PropertyInfo propertyOf(const Texts& fields)
{
    return {.propertyId = intAt(fields, 0), .propertyValue = numberAt(fields, 1)};
}

} // namespace

// --- Players ---

void readBasePlayer(BasePlayerInfo& player, PackageIn& in)
{
    player.nick = in.readString();
    // Only the byte 1 gives true; 2, or another number, gives false.
    player.setSex(in.readByte() == 1);
    player.setLevel(in.readUnsignedByte());
}

void readStyle(FigurePlayerInfo& player, PackageIn& in)
{
    // The six ids are read into locals first, because C++ doesn't fix the order in which the
    // arguments of a call are evaluated. Reads placed inside the call could swap the ids.
    const int cloth = in.readInt();
    const int weapon = in.readInt();
    const int mount = in.readInt();
    const int wing = in.readInt();
    const int fashionCloth = in.readInt();
    const int fashionWeapon = in.readInt();
    player.updateStyle(cloth, weapon, mount, wing, fashionCloth, fashionWeapon);
}

// The guild stands between the base data and the look, and the titles between the look and the
// pose. readDetailPlayer() reads the same three parts without these insertions, so neither
// function can stand in for the other.
void readFigurePlayer(FigurePlayerInfo& player, PackageIn& in)
{
    readBasePlayer(player, in);
    player.clubId = in.readNumber();
    player.clubName = in.readString();
    readLook(player, in);
    // The count is a short and is read before readInts() starts, as it is an argument of that
    // call.
    player.updateTitle(readInts(in, in.readShort()));
    readPose(player, in);
}

void readDetailPlayer(DetailPlayerInfo& player, PackageIn& in)
{
    readBasePlayer(player, in);
    readLook(player, in);
    readPose(player, in);
    player.transportInfo.readData(in);
    player.battlefieldInfo.readData(in);
    player.worldBossInfo.readData(in);
    player.dreamLakeInfo.readData(in);
    // Skips four bytes, so that the pet id is read from its own place.
    in.readInt(); // unused
    player.setSaintPetId(in.readByte());
    player.marryPlayerInfo.readData(in);
    player.readBaseValues(in);
    player.readBattleValues(in);
    player.fight = in.readInt();
}

void readPlayerScores(DetailPlayerInfo& player, PackageIn& in)
{
    player.teamFight = in.readInt();
    player.totalHuhua = in.readInt();
    player.totalMeili = in.readInt();
    player.todayHuhua = in.readInt();
    player.todayMeili = in.readInt();
}

// The record has no user id, so `player.userId` must be set before the call: the partners at the
// end get it as their owner.
void readSelfPlayer(SelfPlayerInfo& player, PackageIn& in)
{
    readDetailPlayer(player, in);
    readPlayerScores(player, in);
    player.userName = in.readString();
    player.currentExp = in.readNumber();
    player.bagMaxCount = in.readInt();
    player.wareHouseMaxCount = in.readInt();
    player.reputation = in.readInt();
    player.honor = in.readInt();
    player.currentPhysical = in.readShort();
    player.extraPhysical = in.readShort();
    player.userMoney->yuanBao = in.readInt();
    player.userMoney->copper = in.readInt();
    // Stands between the currencies because the record has it there.
    player.lifeExperiences = in.readInt();
    player.userMoney->liJin = in.readInt();
    player.userMoney->godStone = in.readInt();
    player.totalAmimaNum = in.readNumber();
    player.currentMapID = in.readInt();
    game().isFirstLogin = in.readByte() == 1;
    readPartners(*game().partnerList, in, player.userId);
}

// --- Partners and items ---

void readPartnerInfo(PartnerInfo& partner, PackageIn& in, int64_t ownerId)
{
    // One number serves as partner id and as template id. The owner isn't in the record and comes
    // from the caller.
    const int id = in.readInt();
    partner.partnerId = id;
    partner.userId = ownerId;
    partner.setTemplateId(id);
    partner.updatePartnerInfo(in);
}

void readPartners(PartnerList& list, PackageIn& in, int64_t ownerId)
{
    for (int left = in.readShort(); left > 0; --left) {
        const auto partner = create<PartnerInfo>();
        readPartnerInfo(*partner, in, ownerId);
        // A partner joins the list only after it is read in full. If the packet ends in the third
        // of five, the first two are in the list.
        list.addPartner(partner);
    }
}

void readRandomProps(RandomProps& props, PackageIn& in)
{
    for (int left = in.readShort(); left > 0; --left) {
        // Needs a statement of its own: within the assignment below, C++ would evaluate the right
        // side first and so read the value before the index.
        const int index = in.readByte();
        props.vals[index] = in.readInt();
    }
}

void readItem(ItemInfo& item, PackageIn& in, int64_t itemId)
{
    // With an id from the caller nothing is read here, and the record must begin with the user id.
    // With 0 the record's first number is the item id.
    item.itemId = itemId != 0 ? itemId : in.readNumber();
    item.userId = in.readNumber();
    item.templateId = in.readInt();
    item.level = in.readInt();
    item.quality = in.readInt();
    item.strengthenLevel = in.readInt();
    item.soulLevel = in.readInt();
    item.count = in.readInt();
    item.sellCopper = in.readInt();
    item.date = in.readDate();
    item.state = in.readInt();
    item.maxEnchaseNum = in.readInt();
    // The packet gives no count of sockets; the size of `enchase` decides how many numbers are
    // read.
    for (int& socket : item.enchase) socket = in.readInt();
    // The values come in the order of `ItemTemplateInfo::properties`, so the order and length of
    // that table are part of the packet's format.
    for (const auto& attribute : ItemTemplateInfo::properties) item.*attribute.field = in.readInt();
    item.max_addiskill_num = in.readInt();
    item.AddiSkillBin = in.readString();
    item.PropBin = in.readString();
    item.stallSellPrice = in.readInt();
    item.is_godcast = in.readBoolean();
    item.isRebuild = in.readBoolean();
    item.godcastLevel = in.readInt();
    item.starLv = in.readInt();
    item.dipLv = in.readInt();
    // Two lists follow each other, each with its own count.
    readRandomProps(*item.randomProps, in);
    readRandomProps(item.randomPropsPre, in);
    item.mapId = in.readInt();
    item.mapX = in.readInt();
    item.mapY = in.readInt();
}

// --- Lists ---

std::vector<PropertyInfo> parseProperty(std::string_view text)
{
    std::vector<PropertyInfo> properties;
    if (text.empty() || text == "undefined") return properties;
    // The number of fields isn't checked here, and a third field is ignored: "5,100|6,20,30" gives
    // 5 with 100 and 6 with 20, both without a percentage.
    for (const auto& entry : split(text, "|")) properties.push_back(propertyOf(split(entry, ",")));
    return properties;
}

std::vector<PropertyInfo> parseRegularProperty(std::string_view text)
{
    std::vector<PropertyInfo> properties;
    for (const auto& entry : split(text, "|")) {
        const auto fields = split(entry, ",");
        // "5,100" and "5,100,20" pass, "5" is skipped. An empty text yields no entry with two or
        // three fields, so it needs no check of its own.
        if (fields.size() != 2 && fields.size() != 3) continue;
        auto& property = properties.emplace_back(propertyOf(fields));
        if (fields.size() == 3) property.propertyPercent = intAt(fields, 2);
    }
    return properties;
}

std::vector<int> parseClubEnemyList(PackageIn& in)
{
    // This count is an int, while the one for the titles is a short.
    return readInts(in, in.readInt());
}

} // namespace PackageUtil
