#pragma once

#include "game/world/figure/ICharacter.h"
#include "game/world/scene/objects/Role.h"

// The record of a role that is neither a player nor an NPC.
class CreatureInfo : public BaseRoleInfo {
public:
    CreatureInfo(int type, int64_t id, std::string name, bool inBattle = false);

    int getObjType() const override { return type_; }
    int64_t getObjId() const override { return id_; }
    std::string getName() const override { return name_; }

private:
    int type_;
    std::string name_;
};

// Shows a role's figure with the name above it, and walks when the role's record does.
class Actor : public Role {
public:
    struct Look {
        Ref<ICharacter> figure;
        uint32_t nameColor = 0xFFFFFF;
        bool mounted = false;
    };

    Actor(Ref<BaseRoleInfo> info, Look look) : Role(std::move(info)), look_(std::move(look)) {}

    // Called for a click on the actor. While it is empty, the click goes to the ground.
    Fn clicked;

    // Walks along the path from where the actor stands. `arrived` is called at its end and may begin the next walk; it
    // isn't called when the walk is stopped or replaced.
    void walk(WalkPath path, Fn arrived = {});
    void face(Point point);

    bool isMouseOver() override;
    void doMouseClick() override
    {
        if (clicked) clicked();
    }
    bool overBrost() const override { return true; }

protected:
    void newCharacter() override;
    void initEvent() override;
    void moveHandler() override;
    void walkComplete() override;
    virtual Ref<CharacterActionInfo> actionFor(bool walking) const;

private:
    void gaitChanged();

    Look look_;
    Fn arrived_;
};
