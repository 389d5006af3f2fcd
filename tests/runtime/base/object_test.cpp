/*
 * Checks counted references, weak references and what builds on them: maps keyed by objects,
 * callbacks bound to objects, values, records and the class registry. Thing counts its ends
 * through a pointer to the test's own integer, so a test can still read the count when the object
 * is gone. Blocks and temporaries set the moment at which the last reference goes.
 */
#include "runtime/base/Callback.h"
#include "runtime/base/Class.h"
#include "runtime/base/Value.h"
#include "runtime/base/WeakMap.h"
#include "runtime/base/lists.h"

#include <gtest/gtest.h>
#include <unordered_map>

using namespace rt;

namespace {

struct Thing : Object {
    explicit Thing(int* ends = nullptr) : ends(ends) {}
    ~Thing() override
    {
        // Takes the count up and down again while the object is ending. That must not end it a
        // second time, which `ends` would show as 2.
        const Ref<Thing> passing(this); // a destructor may hand `this` about
        if (ends) ++*ends;
    }
    // True only if create() already holds its reference while init() runs; a reference passed
    // about in init() would otherwise end the object.
    void init() override { ready = references() == 1; }
    void add(int n) { sum += n; }
    // Returns how many objects have ended by then.
    int drop(Ref<Thing>& last) const
    {
        // May release the caller's last reference to this very object, whose `ends` is read right
        // after.
        last = nullptr;
        return *ends;
    }

    bool ready = false;
    int sum = 0;
    int* ends;
};

struct SpecialThing : Thing {};

} // namespace

TEST(Object, EndsOnceWithItsLastReference)
{
    int ends = 0;
    Weak<Thing> weak;
    {
        const auto thing = create<Thing>(&ends);
        EXPECT_TRUE(thing->ready);
        weak = thing;
        const Ref<Object> other = thing;
        EXPECT_EQ(weak.lock(), thing);
    }
    EXPECT_EQ(ends, 1);
    EXPECT_FALSE(weak.lock());
}

TEST(Weak, KeepsItsObjectDuringACall)
{
    int ends = 0;
    auto thing = create<Thing>(&ends);
    const Weak<Thing> weak = thing;
    // The arrow of a Weak holds the object until the full expression is over: drop() still sees 0
    // ends, and the next line sees 1.
    EXPECT_EQ(weak->drop(thing), 0);
    EXPECT_EQ(ends, 1);
}

TEST(WeakMap, DropsEntriesWithTheirObjects)
{
    WeakMap<int> map;
    const auto kept = create<Thing>();
    map[kept.get()] = 1;
    // Each of these keys is a temporary that ends with its statement, and its entry must go with
    // it, leaving only that of `kept`.
    for (int i = 0; i < 100; ++i) map[create<Thing>().get()] = 2;
    EXPECT_EQ(map.size(), 1U);
    EXPECT_EQ(*map.find(kept.get()), 1);
}

TEST(Callback, ComparesWhatItCalls)
{
    const auto a = create<Thing>();
    const auto b = create<Thing>();
    const Callback<int> member(a.get(), &Thing::add);
    EXPECT_EQ(member, Callback<int>(a.get(), &Thing::add));
    EXPECT_FALSE(member == Callback<int>(b.get(), &Thing::add));
    const auto special = create<SpecialThing>();
    // The same object and method are equal whether reached through the derived or the base type.
    EXPECT_EQ(Callback<int>(special.get(), &Thing::add), Callback<int>(Ref<Thing>(special).get(), &Thing::add));

    int calls = 0;
    const Callback<int> closure = [&](int) { ++calls; };
    const Callback<int> copy = closure;
    EXPECT_EQ(closure, copy);
    // The same words in a second lambda make another closure; only copies of one closure are
    // equal.
    EXPECT_FALSE(closure == Callback<int>([&](int) { ++calls; }));

    // As keys, equal callbacks must also have equal hashes, or the lookups below would throw.
    std::unordered_map<Callback<int>, int> keys{{member, 1}, {closure, 2}};
    EXPECT_EQ(keys.at(Callback<int>(a.get(), &Thing::add)), 1);
    EXPECT_EQ(keys.at(copy), 2);
}

TEST(Callback, DoesNothingWhenItsObjectIsGone)
{
    Callback<int> call;
    // An empty callback may be called and does nothing.
    call(1);
    {
        const auto thing = create<Thing>();
        call = Callback<int>(thing.get(), &Thing::add);
        call(2);
        EXPECT_EQ(thing->sum, 2);
    }
    call(3);
    // Being set is not the same as having a living object: the callback stays true though its
    // calls do nothing.
    EXPECT_TRUE(call);
}

TEST(Value, TellsFiveNothingsApart)
{
    // In order: missing, null, false, zero and the empty text. All are untrue, but same() finds
    // each equal only to itself.
    const Value values[] = {Value(), Value(nullptr), Value(false), Value(0), Value("")};
    for (size_t i = 0; i < 5; ++i) {
        EXPECT_FALSE(values[i].truth());
        for (size_t j = 0; j < 5; ++j) EXPECT_EQ(values[i].same(values[j]), i == j) << i << " " << j;
    }
    EXPECT_TRUE(std::isnan(Value().real()));
    EXPECT_EQ(Value(nullptr).real(), 0);
    EXPECT_EQ(Value(8010).text(), "8010");
    EXPECT_TRUE(Value(3.0).isWhole());
    EXPECT_TRUE(Value(3.0).same(Value(3)));
    // alike() converts between kinds, where same() below tells the text "1" from the number 1.
    EXPECT_TRUE(Value(1).alike("1"));
    EXPECT_TRUE(Value("1").alike(true));
    EXPECT_FALSE(Value("1").same(1));
    EXPECT_EQ(Value("9007199254740993").toInt64(), 9007199254740993);
}

TEST(Value, SharesListsAndCopiesDeep)
{
    const auto items = list({1, list({2})});
    const Value shared = items;
    const Value copy = shared.copy();
    // Changes the inner list in place: `shared` sees the 3, while the deep copy has an inner list
    // of its own.
    items->items[1].list()->items.push_back(3);
    EXPECT_EQ(shared[1].list()->size(), 2U);
    EXPECT_EQ(copy[1].list()->size(), 1U);

    items->items.push_back(items); // the list holds itself
    EXPECT_TRUE(shared.same(items));
    EXPECT_NO_THROW(shared.copy());
    // Breaks the circle, as a list that holds a reference to itself would never reach a count of
    // zero.
    items->items.clear();
    EXPECT_EQ(shared.list()->size(), 0U);
}

TEST(Record, KeepsItsOrderAndReplaces)
{
    // The second "b" replaces the value but keeps the first place, so the record begins with b =
    // 3.
    const auto map = record({{"b", 1}, {"a", 2}, {"b", 3}});
    EXPECT_EQ(map->size(), 2U);
    EXPECT_EQ(map->begin()->second.toInt(), 3);
    EXPECT_TRUE(Value(map)["x"].isMissing());
    EXPECT_FALSE(map->remove("x"));

    for (int i = 0; i < 100; ++i) map->set(std::to_string(i), i);
    map->remove("b");
    map->set("50", "fifty");
    map->set("new", 1);
    // Two entries and a hundred make 102; "b" goes, "50" is only replaced, and "new" is added.
    EXPECT_EQ(map->size(), 102U);
    EXPECT_EQ(map->begin()->first, "a");
    EXPECT_EQ(map->get("99").toInt(), 99);
    EXPECT_EQ(map->get("50").text(), "fifty");
    EXPECT_TRUE(map->has("new"));
    EXPECT_FALSE(map->has("b"));
    map->clear();
    EXPECT_FALSE(map->has("99"));
    // A number as index finds the key written with the same digits.
    EXPECT_EQ(Value(record({{"5", "five"}}))[5].text(), "five");
}

TEST(Classes, KeepTheFirstDefinition)
{
    ASSERT_TRUE(classes::add<Thing>("test.Thing"));
    // The refused maker would return null, so the object made below proves that the first
    // definition stayed.
    EXPECT_FALSE(classes::add("test.Thing", typeid(Object), [](const auto&) { return nullptr; }));
    const auto made = classes::find("test.Thing")->make();
    EXPECT_TRUE(cast<Thing>(made));
    EXPECT_EQ(made->className(), "test.Thing");
    // The registry outlives the test, so the name is taken out again.
    classes::remove("test.Thing");
    EXPECT_FALSE(classes::find("test.Thing"));
}

TEST(Lists, SortByKeysInTurn)
{
    struct Row {
        int a;
        double b;
    };
    std::vector<Row> rows{{1, 1}, {2, 5}, {1, 2}, {2, 9}};
    // The second key decides only where the first is equal: a falls from 2 to 1, and b rises
    // within each.
    sortBy(rows, desc(&Row::a), asc(&Row::b));
    std::string order;
    for (const auto& row : rows) order += std::to_string(row.a) + std::to_string(static_cast<int>(row.b)) + " ";
    EXPECT_EQ(order, "25 29 11 12 ");
    double field = 1;
    EXPECT_FALSE(changed(field, 1));
    EXPECT_TRUE(changed(field, 2));
}
