#pragma once

#include "game/core/common/contracts.h"

// Identifies a player. FigurePlayerInfo, DetailPlayerInfo and SelfPlayerInfo build on this class, in that order.
class BasePlayerInfo : public Model, public IComparable {
public:
    int64_t userId = 0;
    std::string platform;     // the operator: part of the identity
    std::string platformCode; // the operator as lists across servers show it
    std::string nick;

    // Returns true for a male.
    bool sex() const { return sex_; }
    virtual void setSex(bool male) { sex_ = male; }
    int level() const { return level_; }
    // Emits PLAYER_LEVEL_CHANGED when a known level changes, but not when the first level is set.
    void setLevel(int level);
    int serverId() const { return serverId_; }
    // Reads the server's number from a text such as "S12". Any other form gives 0.
    void setSite(std::string_view site);

    int64_t digiId() const override { return userId; }
    const std::string& stringId() const override { return platform; }
    bool isSameId(int64_t id, std::string_view ofPlatform) const { return id == userId && ofPlatform == platform; }

private:
    bool sex_ = false;
    int level_ = 0;
    int serverId_ = 0;
};
