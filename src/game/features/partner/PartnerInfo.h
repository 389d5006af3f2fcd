#pragma once

#include "game/core/bus/DataEvent.h"
#include "game/features/partner/PartnerEvents.h"
#include "game/features/player/CombatValues.h"

#include <optional>

class PartnerTemplateInfo;
class SkillTemplateInfo;

// The values that the server sends for a partner, after the id.
struct PartnerRecord : CombatValues {
    static PartnerRecord read(PackageIn& in);

    bool isInTeam = false;
    int level = 0;
    int64_t exp = 0;
    // Levels and experience of the two talents.
    int giftLv1 = 0;
    int giftExp1 = 0;
    int giftLv2 = 0;
    int giftExp2 = 0;
    int hasInherit = 0; // has inherited from another
    int beInherit = 0;  // has been inherited from
};

// A companion who fights beside a player.
class PartnerInfo : public Model, public PartnerRecord {
public:
    int64_t partnerId = 0;   // the same as the template's id
    int64_t userId = 0;      // the owner
    int64_t skill = 0;       // id of the battle skill
    bool isInMatrix = false; // stands in the formation
    int matrixPos = -1;

    // Kept for the modules; no message fills them.
    int fury = 0;
    int sp = 0;
    int sp_Speed = 0;
    int hurtFloat = 0;
    int reDef = 0;
    int hurtAdd = 0;
    int hurtCut = 0;

    // Emits PROPERTY_UPDATE on bus::partner() at every call, for other players' partners too.
    void updatePartnerInfo(PackageIn& in);
    // These emit an event only when the value changes.
    void updateLevel(int value);
    void updateHP(int value);
    void updateExp(int64_t value);
    void updateTotalHP(int value);

    // --- Values of the template. Without one: male, first career, and otherwise 0, "" or none. ---
    int templateId() const { return templateId_; }
    // Also sets `skill` to the template's battle skill.
    void setTemplateId(int id);
    PartnerTemplateInfo* templateInfo() const;
    const SkillTemplateInfo* battleSkill() const;
    int battleCastFury() const;
    int getSex() const;
    int sex() const { return getSex(); }
    int getCareer() const;
    int needReputation() const;
    std::string partnerName() const;
    int modelId() const;

    // --- In the shown battle. Current values stay between 0 and the total; each setter always emits an event. ---
    int64_t battleTotalHp() const { return battleTotalHp_.value_or(0); }
    void setBattleTotalHp(int64_t value);
    int64_t battleCurrentHp() const { return battleCurrentHp_; }
    void setBattleCurrentHp(int64_t value);
    int battleTotalFury() const { return battleTotalFury_; }
    void setBattleTotalFury(int value);
    int battleCurrentFury() const { return battleCurrentFury_; }
    void setBattleCurrentFury(int value);

private:
    int templateId_ = 0;
    std::optional<int64_t> battleTotalHp_; // no value: no limit
    int64_t battleCurrentHp_ = 0;
    int battleTotalFury_ = 0;
    int battleCurrentFury_ = 0;
};

// A player's partners, in the order in which they came. Searches return the first partner with an id.
class PartnerList : public Model {
public:
    using Partners = std::vector<Ref<PartnerInfo>>;

    const Partners& getList() const { return list_; }
    void setList(Partners list) { list_ = std::move(list); }
    int partnerCount() const { return static_cast<int>(list_.size()); }
    int partnerInTeamCount() const;
    // These return copies. sortAndGetInTeamList() puts those in the formation first, then the highest level, experience
    // and id.
    Partners getInTeamList() const;
    Partners sortAndGetInTeamList() const;

    PartnerInfo* getPartnerById(int64_t id) const;
    PartnerInfo* getPartnerByTempId(int id) const;
    // Returns the id of the partner whose talent a talent item should train; 0 without partners.
    int getPartnerByTianfu() const;

    void addPartner(Ref<PartnerInfo> partner) { list_.push_back(std::move(partner)); }
    // Replaces the partner who has the same id. Does nothing when there is none.
    void setPartnerById(Ref<PartnerInfo> partner);
    void removeParnterById(int64_t id);
    void setIsInMatrix(int64_t id, bool inMatrix);
    void setMatrixPos(int64_t id, int place);

private:
    Partners list_;
};
