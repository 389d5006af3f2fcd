#include "launcher/TarneStarter.h"
#include "runtime/host/Window.h"
#include "runtime/host/app.h"
#include "runtime/host/errors.h"
#include "runtime/host/loop.h"

int main(int count, char** arguments)
{
    rt::app::readParameters(count, arguments);
    try {
        const rt::Window window("Tarne", 1200, 675);
        window.stage().add(rt::create<launcher::TarneStarter>());
        rt::loop::run();
        return 0;
    } catch (const std::exception& error) {
        rt::trace(error);
        return 1;
    }
}
