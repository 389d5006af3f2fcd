#pragma once

#include "game/core/net/PackageIn.h"
#include "game/core/net/sendPacket.h"
#include "server/Connection.h"
#include "server/World.h"

template <class... Fields> void writeFields(PackageOut& out, const Fields&... fields)
{
    (writeField(out, fields), ...);
}

// The connection of one player. It answers the logins, the making of a role and the few things that the sample offers,
// and ignores all other messages.
class GameConnection : public Connection {
public:
    GameConnection(int socket, Ref<World> world) : Connection(socket), world_(std::move(world)) {}

private:
    void received() override;
    void handle(PackageIn& in);

    void accountLogin(PackageIn& in);
    void passwordLogin(PackageIn& in);
    void guestLogin();
    void sendRoles();
    void createRole(PackageIn& in);
    void gameLogin(PackageIn& in);
    void enterGame();
    void recover(int64_t id);
    void chat(PackageIn& in);
    void keepSettings(PackageIn& in);
    void sendSettings();
    void refuse(std::string_view reason);

    void handleProgress(PackageIn& in);
    void sendProgress();
    void writeQuest(PackageOut& out) const;
    bool advanceQuest(int from);
    void rewardQuest();

    void enterMap(int doorId);
    void keepStep(PackageIn& in);
    void keepFog(PackageIn& in);
    void sendOthers();
    void startFight(int monster);
    void endFight();

    void pay(int coins);
    void give(int item, int count);
    void sendBelongings();
    void sendPlaces(const std::vector<Spot>& spots);
    void buy(PackageIn& in);
    void moveItem(PackageIn& in);
    void useItem(int64_t id);
    void describeItem(PackageIn& in);

    void reply(PackageOut& out);
    template <class... Fields> void reply(int code, const Fields&... fields)
    {
        PackageOut out(code);
        writeFields(out, fields...);
        reply(out);
    }

    Ref<World> world_;
    Player* player_ = nullptr; // nullptr before the account login
    std::string sign_;         // the game login has to repeat it
    bool fighting_ = false;
};
