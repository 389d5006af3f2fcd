/*
 * Replaces the model of the logged-in player. Most updates only write their numbers under a name,
 * where a newer one overwrites the last, so a test sees the latest values. The free info and the
 * remaining turns can also be read back through the interface.
 */
#pragma once

#include "game/core/app/GlobalData.h"
#include "game/core/net/PackageIn.h"
#include "game/features/player/ISelfPlayer.h"

#include <map>

// The logged-in player, without a model behind: notes the updates.
struct FakePlayer : ISelfPlayer {
    using Values = std::vector<int64_t>;

    // Takes only the string at the front, so the packet of a test needs nothing behind it.
    void readSelfPlayer(PackageIn& in) override { name = in.readString(); }
    void clearClubEnemyList() override { ++cleared; }

    // The bool is kept as 1 or 0.
    void setSex(bool male) override { updates["sex"] = {male}; }
    void DynUpdateUserInfo(const std::vector<int>& codes, const std::vector<int64_t>& values) override
    {
        updates["codes"] = Values(codes.begin(), codes.end());
        updates["values"] = values;
    }
    void updateUserInfo(const CombatSheet& sheet) override
    {
        // A test has to expect these six numbers in this order.
        updates["sheet"] = {sheet.career, sheet.level, sheet.exp, sheet.str, sheet.totalHP, sheet.teamFight};
    }
    void updateExp(int64_t value) override { updates["exp"] = {value}; }
    void updatePhysical(int value) override { updates["physical"] = {value}; }
    void updateLifeExp(int value) override { updates["lifeExp"] = {value}; }
    void updateYuanBaoScore(int value) override { updates["score"] = {value}; }
    void updateReputation(int value) override { updates["reputation"] = {value}; }
    void setFreePropertys(std::vector<PropertyInfo> properties) override
    {
        // Emptied first, so nothing of an earlier call is left. The properties 5 with 70 and 6
        // with 80 give {5, 70, 6, 80}.
        auto& values = updates["properties"] = {};
        for (const auto& property : properties)
            values.insert(values.end(), {property.propertyId, property.propertyValue});
    }
    void setFreeInfo(int type, int64_t value) override { freeInfo[type] = value; }
    void resetFreeInfo() override { freeInfo.clear(); }
    int getFreeInfo(int type) const override
    {
        const auto found = freeInfo.find(type);
        // A type that was never set gives 0 and isn't added to the map.
        return found == freeInfo.end() ? 0 : static_cast<int>(found->second);
    }
    int yuanBao() const override { return gold; }
    int zhaocaiRemainNum() const override { return zhaocai; }
    void setZhaocaiRemainNum(int turns) override { zhaocai = turns; }
    int juhunRemainNum() const override { return juhun; }
    void setJuhunRemainNum(int turns) override { juhun = turns; }

    std::string name;
    int cleared = 0;
    // Returned by yuanBao(). No update changes it, so a test sets it by hand.
    int gold = 0;
    int zhaocai = 0;
    int juhun = 0;
    std::map<std::string, Values> updates;
    std::map<int, int64_t> freeInfo;
};
