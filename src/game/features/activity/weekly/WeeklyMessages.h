#pragma once

#include "game/core/bus/DataEvent.h"
#include "game/core/net/Handler.h"

// An event of the week: a ladder of goals for one count of progress.
struct WeeklyEvent {
    struct Item {
        int id = 0; // id of the item template
        int amount = 0;
    };
    struct Tier {
        enum : int { OPEN = 0, CLAIMABLE = 1, COLLECTED = 2 };

        int threshold = 0;
        int state = OPEN;
        std::vector<Item> items;
    };

    int id = 0;
    bool enabled = false;
    std::string name;
    std::string description;
    int progress = 0;
    std::vector<Tier> tiers;
};

// Requests the weekly highlights and claims their rewards. The server answers a claim with the whole list, too.
struct RankMultiTestHandler : Handler<38900> {
    static constexpr int CLAIM_CODE = 38901;
    static constexpr std::string_view WEEKLY_UPDATE = "weeklyDestaquesUpdate";

    // weeklyEvents() returns the events of the last reply. weeklyDispatcher() emits WEEKLY_UPDATE after each reply.
    static const std::vector<WeeklyEvent>& weeklyEvents();
    static Model& weeklyDispatcher();

    static void sendWeeklyInfo() { sendPacket(code); }
    // Tiers count from 1.
    static void sendWeeklyClaim(int eventId, int tier) { sendPacket(CLAIM_CODE, eventId, i8(tier)); }
    // Requests the list in the way in which rankings are requested. The condition isn't sent.
    static void send(uint32_t /*condition*/) { sendWeeklyInfo(); }

    void handlePackage(PackageIn& in) override;
};
