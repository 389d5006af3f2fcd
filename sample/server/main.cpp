// The sample world's game server and web server, both for this machine only.
//
//     server SITE-FOLDER WEB-PORT GAME-PORT

#include "runtime/base/numbers.h"
#include "runtime/host/errors.h"
#include "runtime/host/loop.h"
#include "server/Servers.h"

int main(int count, char** arguments)
{
    if (count != 4) return 2;
    try {
        const Servers servers(arguments[1], rt::toInt(arguments[2]), rt::toInt(arguments[3]));
        rt::loop::run();
    } catch (const rt::Error& error) {
        rt::trace(error.what());
        return 1;
    }
}
