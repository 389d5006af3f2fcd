#pragma once

#include "game/features/skill/SkillItemInfo.h"

struct SkillListUpdateEvent {
    static constexpr std::string_view ADD_SKILL = "addSkill";
    static constexpr std::string_view REMOVE_SKILL = "removeSkill"; // template id
    static constexpr std::string_view UPDATE_SKILL_POINT = "updateSkillPoint";
    static constexpr std::string_view UPDATE_SKILL_NO = "UPDATE_SKILL_NO";
    static constexpr std::string_view UPDATE_SKILL_OPEN_STATE = "updateSkillOpenState";
};

// The player's learned skills.
class SkillItemList : public Model {
public:
    using Skills = std::vector<Ref<SkillItemInfo>>;

    const Skills& getSkills() const { return skillList; }
    void addSkill(Ref<SkillItemInfo> skill) { skillList.push_back(std::move(skill)); }
    void addSkillDispatchEvent() { emit(SkillListUpdateEvent::ADD_SKILL); }
    // Emits REMOVE_SKILL for each skill but removes none: the caller replaces the list.
    void removeAllSkill();

    // Also finds the assault skill of a partner in the team, and returns a new object of level 1 for it at each call.
    Ref<SkillItemInfo> getSkillByTempId(int templateId) const;
    Ref<SkillItemInfo> getSkillById(int templateId) const { return getSkillByTempId(templateId); }
    // Returns the skills in the order of `places`. A place without a skill adds nothing.
    Skills getSkillByPlace(std::span<const int> places) const;
    // Always returns nullptr, because the server names no default skill.
    static Ref<SkillItemInfo> getDefaultSkill() { return nullptr; }

    // These setters emit an event at every call.
    int restSkillPoint() const { return restSkillPoint_; }
    void setRestSkillPoint(int points);
    int skillScheme() const { return skillScheme_; }
    void setSkillScheme(int scheme);
    int openSkillState() const { return openSkillState_; }
    void setOpenSkillState(int state);

    // Makes the skill button of the main bar glow when there are unspent points.
    void showPointsEffect() const;

    Skills skillList;
    bool isFirstLogin = false; // true once the first list has come

private:
    int restSkillPoint_ = 0;
    int skillScheme_ = 0;
    int openSkillState_ = 0;
};

struct SkillShortCutListUpdateEvent {
    static constexpr std::string_view UPDATE_SHORTCUT = "updateShortCut"; // {type, place}
};

// The skill bar.
class SkillShortCutList : public Model {
public:
    struct Entry {
        int type = 0;
        int id = 0;
        bool operator==(const Entry&) const = default;
    };

    // An `id` of 0 or less empties the place. Emits an event at every call.
    void updateShortCut(int place, int type, int id);
    void announce(int place, int type);
    // Returns the entries by place.
    const std::map<int, Entry>& getItemList() const { return entries_; }
    const Entry* getItemIdByPlace(int place) const;

private:
    std::map<int, Entry> entries_;
};
