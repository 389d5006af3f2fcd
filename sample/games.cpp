// Plays twenty short games in one process, and tells how much of the heap is in use after each. Fails when the last
// leaves a tenth more than the second.
//
//     games SITE-FOLDER

#include "Visitor.h"
#include "runtime/host/errors.h"

#include <cstdio>
#include <malloc.h>

namespace {

double heapMegabytes()
{
    const auto heap = mallinfo2();
    return static_cast<double>(heap.uordblks + heap.hblkhd) / 1e6;
}

void makeRole(Visitor& v)
{
    v.write("Digite seu login", "visita");
    v.write("Digite sua senha", "lanterna");
    v.click("JOGAR!");
    v.click("female");
    v.write("nick", "Luna");
    v.click("create");
}

// The village with its HUD, a fight, the role sheet and the bag; then back to the login.
void play(Visitor& v)
{
    v.wait("Lin Feng");
    v.pass(2000);
    v.click("Javali Sombrio");
    v.wait("Clique para fechar");
    v.pass(1500); // the title arrives
    v.click("Clique para fechar");
    v.click("Equipamento");
    v.wait("Personagem");
    v.pass(500);
    v.write("chat", "/sair");
    v.stage.key(key::enter);
    v.wait("O servidor encerrou a sua sessão.");
    v.click("OK");
    v.wait("JOGAR!");
    v.pass(1000);
    v.checkFaults();
}

} // namespace

int main(int count, char** arguments)
{
    if (count != 2) return 2;
    try {
        Visitor visitor(arguments[1]);
        double afterSecond = 0;
        makeRole(visitor);
        for (int number = 1; number <= 20; ++number) {
            if (number > 1) visitor.click("JOGAR!"); // the form is still filled in
            play(visitor);
            if (number == 2) afterSecond = heapMegabytes();
            std::printf("after game %2d: %.3f MB\n", number, heapMegabytes());
        }
        const double ratio = heapMegabytes() / afterSecond;
        std::printf("ratio to the second: %.3f\n", ratio);
        return ratio <= 1.1 ? 0 : 1;
    } catch (const std::exception& error) {
        trace(error.what());
        return 1;
    }
}
