#pragma once

#include "game/core/common/contracts.h"

// Who a player is. The first record of the chain Base-, Figure-, Detail-, SelfPlayerInfo.
class BasePlayerInfo : public Model, public IComparable {
public:
    int64_t userId = 0;
    std::string platform;     // the operator: part of the identity
    std::string platformCode; // the operator as lists across servers show it
    std::string nick;

    // True is male.
    bool sex() const { return sex_; }
    virtual void setSex(bool male) { sex_ = male; }
    int level() const { return level_; }
    // Announces a change, but not the first level.
    void setLevel(int level);
    int serverId() const { return serverId_; }
    // "S12" is server 12; any other form is 0.
    void setSite(std::string_view site);

    int64_t digiId() const override { return userId; }
    const std::string& stringId() const override { return platform; }
    bool isSameId(int64_t id, std::string_view ofPlatform) const { return id == userId && ofPlatform == platform; }

private:
    bool sex_ = false;
    int level_ = 0;
    int serverId_ = 0;
};
