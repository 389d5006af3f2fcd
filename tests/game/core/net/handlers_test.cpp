/*
 * Checks how packets find their handlers, without a network. Small handlers record what reaches
 * them, while the tests feed packets through a fake connection or straight into the sub-code
 * manager. One test compares the registered handlers with a table; others let a handler remove
 * itself or release its owner during a call.
 */
#include "game/core/common/Registrar.h"
#include "game/core/net/SetSocketHandler.h"
#include "game/core/net/SubCodeSocketHandlerManager.h"
#include "runtime/base/text.h"
#include "support/FakeConnection.h"
#include "support/TickingGame.h"

#include "registrations.h"

#include <cxxabi.h>
#include <gmock/gmock.h>
#include <set>

namespace {

using testing::ElementsAre;

// The demangler allocates with malloc, so free has to release the name. The table lists classes
// without the anonymous namespace.
std::string className(const Object& object)
{
    const std::unique_ptr<char, void (*)(void*)> name(
        abi::__cxa_demangle(typeid(object).name(), nullptr, nullptr, nullptr), std::free);
    return replaceFirst(name.get(), "(anonymous namespace)::", "");
}

struct Counting : Handler<5> {
    void handlePackage(PackageIn&) override { ++packets; }
    void dispose() override { ++disposals; }
    int packets = 0;
    int disposals = 0;
};

template <int SubCode> struct Sub : BaseSubCodeSocketHandler<5, SubCode> {
    void handlePackage(PackageIn& in) override { values.push_back(in.readInt()); }
    std::vector<int> values;
};

using Handlers = TickingGame;

} // namespace

TEST_F(Handlers, AreThoseThatTheServerKnows)
{
    std::set<std::pair<int, std::string>> known(std::begin(registrations), std::end(registrations));
    for (const auto make : features().handlers()) {
        const auto handler = make();
        const std::pair entry(handler->getCode(), className(*handler));
        // An unknown handler and a second one of the same code and class both find nothing to
        // erase.
        EXPECT_EQ(known.erase(entry), 1U) << entry.first << ' ' << entry.second << " is unknown, or there twice";
    }
    EXPECT_THAT(known, testing::IsEmpty()) << "not registered";
}

TEST_F(Handlers, AnswerTheirCode)
{
    const auto connection = create<FakeConnection>();
    const auto first = create<Counting>();
    const auto second = create<Counting>();
    connection->addSocketHandler(first);
    connection->addSocketHandler(second);
    connection->receive(5);
    // Clearing disposes of the handler but leaves it registered, so the next packet still reaches
    // it.
    connection->clear(5);
    connection->receive(5);
    EXPECT_EQ(first->packets, 2);
    EXPECT_EQ(first->disposals, 1);

    // Removal disposes of the first handler again and frees the code, which the second couldn't
    // take before.
    connection->removeSocketHandler(5);
    connection->addSocketHandler(second);
    connection->receive(5);
    EXPECT_EQ(first->packets, 2);
    EXPECT_EQ(first->disposals, 2);
    EXPECT_EQ(second->packets, 1);
}

TEST_F(Handlers, MayTakeThemselvesOffInTheirDisposal)
{
    struct Leaving : Handler<5> {
        Leaving(SocketManager& connection, bool& gone) : connection(connection), gone(gone) {}
        ~Leaving() override { gone = true; }
        void handlePackage(PackageIn&) override {}
        void dispose() override
        {
            connection.removeSocketHandler(5);
            // The removal may drop the last reference while this method runs, yet the handler has
            // to live until it returns.
            EXPECT_FALSE(gone);
        }
        SocketManager& connection;
        bool& gone;
    };
    const auto connection = create<FakeConnection>();
    bool gone = false;
    connection->addSocketHandler(create<Leaving>(*connection, gone));
    connection->clear(5);
    EXPECT_TRUE(gone);
}

TEST_F(Handlers, MayShareACodeBySubCodes)
{
    const auto manager = create<SubCodeSocketHandlerManager>(5);
    const auto one = create<Sub<1>>();
    const auto another = create<Sub<1>>();
    const auto receive = [&](int subCode, int value) {
        manager->handlePackage(*create<PackageIn>(packetBytes(5, subCode, value)));
    };
    receive(1, 10);
    // Packets without a handler are kept by sub code until handlerAddComplete, so 10 comes before
    // 11 and 20 waits for the second sub code.
    receive(2, 20);
    manager->addSocketHandler(one);
    manager->addSocketHandler(another);
    manager->handlerAddComplete();
    receive(1, 11);
    EXPECT_THAT(one->values, ElementsAre(10, 11));
    EXPECT_TRUE(another->values.empty());

    const auto two = create<Sub<2>>();
    manager->addSocketHandler(two);
    manager->handlerAddComplete();
    EXPECT_THAT(two->values, ElementsAre(20));
    manager->removeSocketHandler(5, 2);
    // This packet falls between removal and handlerRemoveComplete and must not reach the handler
    // when it is added again.
    receive(2, 21);
    manager->handlerRemoveComplete();
    manager->addSocketHandler(two);
    manager->handlerAddComplete();
    EXPECT_THAT(two->values, ElementsAre(20));
}

namespace {

// A handler that releases the object which hands it the packet, although that object isn't done yet.
template <class Owner, class Base> struct Ending : Base {
    explicit Ending(Ref<Owner>& holder) : holder(holder) {}
    void handlePackage(PackageIn&) override
    {
        const Weak<Owner> owner = holder;
        // This gives up the test's own reference in the middle of the owner's call.
        holder = nullptr;
        EXPECT_TRUE(owner);
    }
    Ref<Owner>& holder;
};

} // namespace

TEST_F(Handlers, MayReleaseTheObjectThatHoldsThem)
{
    auto connection = create<FakeConnection>();
    connection->addSocketHandler(create<Ending<FakeConnection, Handler<5>>>(connection));
    connection->receive(5);

    auto manager = create<SubCodeSocketHandlerManager>(5);
    // As the packet comes before its handler, it is delivered from within handlerAddComplete,
    // which has to outlast the release.
    manager->handlePackage(*create<PackageIn>(packetBytes(5, 1)));
    manager->addSocketHandler(create<Ending<SubCodeSocketHandlerManager, BaseSubCodeSocketHandler<5, 1>>>(manager));
    manager->handlerAddComplete();
}
