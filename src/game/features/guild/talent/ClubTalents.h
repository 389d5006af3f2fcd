#pragma once

#include "game/features/guild/talent/ClubTalentTables.h"

class PackageIn;

// A talent of a guild or a player: in force until its time is up.
class TalentSkillInfo : public Object {
public:
    explicit TalentSkillInfo(int skillId = 0) : skillId(skillId) {}

    int skillId;
    int skillLev = 0;
    int validTime = 0; // server seconds

    // None for what the tables lack.
    ClubTalentSkillTemplateInfo* getTemplate() const;
    const ClubTalentUpgradeTemplateInfo* levTemplate() const;
    const ClubTalentUpgradeTemplateInfo* nextLevTemplate() const;

    bool isValid() const { return leftTime() > 0; }
    int leftTime() const;
};

// Begins with all the talents of the table, at level 0.
class TalentSkillList : public Model {
public:
    TalentSkillList();

    std::vector<Ref<TalentSkillInfo>> skillList;

    TalentSkillInfo* getSkill(int id) const;

protected:
    // Gives the talents that the packet names; the others stay as they are.
    std::vector<Ref<TalentSkillInfo>> readSkills(PackageIn& in);
};

// The player's own is game().playerClubTalentSkill; those of others only travel with their event.
class PlayerTalentSkillList : public TalentSkillList {
public:
    int64_t userId = 0;
    // What the talents in force add.
    int cri = 0;
    int criValue = 0;
    int reCri = 0;
    int block = 0;
    int reBlock = 0;

    void setData(int64_t id, PackageIn& in);

private:
    bool isOwn() const;
    void refresh();
    void sumEffects();
};

// That of the own guild is game().clubTalentSkill.
class ClubTalentSkillList : public TalentSkillList {
public:
    int64_t clubId = 0;

    void setData(int64_t id, PackageIn& in);
    // Factor of the guild transport's reward.
    double transportRatio() const;
    // Announces the end of every transport talent, in force or not.
    void clearSkill() const;
};
