#pragma once

#include "game/features/guild/talent/ClubTalentTables.h"

class PackageIn;

// A talent of a guild or a player: in force until its time is up.
class TalentSkillInfo : public Object {
public:
    explicit TalentSkillInfo(int skillId = 0) : skillId(skillId) {}

    int skillId;
    int skillLev = 0;
    int validTime = 0; // its end, in server seconds

    // Each returns nullptr when the tables have no such row.
    ClubTalentSkillTemplateInfo* getTemplate() const;
    const ClubTalentUpgradeTemplateInfo* levTemplate() const;
    const ClubTalentUpgradeTemplateInfo* nextLevTemplate() const;

    bool isValid() const { return leftTime() > 0; }
    int leftTime() const;
};

// At first the list has all talents of the table, at level 0.
class TalentSkillList : public Model {
public:
    TalentSkillList();

    std::vector<Ref<TalentSkillInfo>> skillList;

    TalentSkillInfo* getSkill(int id) const;

protected:
    // Updates the talents that the packet names, and returns them. The others stay as they are.
    std::vector<Ref<TalentSkillInfo>> readSkills(PackageIn& in);
};

// A player's talents. game().playerClubTalentSkill has the player's own; those of others come only with
// ClubModuleEvent::CHANGE_PLAYER_CLUB_TALENT_INFO.
class PlayerTalentSkillList : public TalentSkillList {
public:
    int64_t userId = 0;
    // What the talents in force add to attributes.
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

// A guild's talents. game().clubTalentSkill has those of the player's guild.
class ClubTalentSkillList : public TalentSkillList {
public:
    int64_t clubId = 0;

    void setData(int64_t id, PackageIn& in);
    // Returns the factor by which the talents raise the reward of guild transports; 1 without such a talent.
    double transportRatio() const;
    // Announces the end of every transport talent, in force or not.
    void clearSkill() const;
};
