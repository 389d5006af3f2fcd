/*
 * Connects the HUD with the game's tables and server messages. One message brings the whole list
 * of open systems and another adds a single system later; both go straight to
 * SystemOpenTemplateList. registerHud() has to run before the table is read or a message arrives,
 * or nothing here will receive them.
 */
#include "game/features/hud/register.h"

#include "game/core/common/Registrar.h"
#include "game/core/module/SystemOpenTemplateList.h"
#include "game/core/net/Handler.h"
#include "game/core/net/readList.h"
#include "game/features/hud/playtime/EnthralMessages.h"
#include "game/features/hud/prompts/BelowTexttemplateList.h"

namespace {

// Lists the systems that are open at the login.
struct InitOpenSystemHandler : Handler<ProtocolType::PP_PLAYER_SYSTEM_OPEN_INIT> {
    void handlePackage(PackageIn& in) override
    {
        SystemOpenTemplateList::initOpenSystems(readList(in, &PackageIn::readInt));
    }
};

struct AddOpenSystemHandler : Handler<ProtocolType::PP_PLAYER_SYSTEM_OPEN> {
    void handlePackage(PackageIn& in) override { SystemOpenTemplateList::addOpenSystem(in.readInt()); }
};

} // namespace

void registerHud(Registrar& add)
{
    add.table("BelowtextTemplateList.txt", 7, BelowTexttemplateList::setup);
    add.handler<InitOpenSystemHandler>();
    add.handler<AddOpenSystemHandler>();
    addEnthralHandlers(add);
}
