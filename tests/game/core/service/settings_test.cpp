/*
 * Checks how player settings get their values from a lookup, the defaults table, the player or the
 * server, and what each route causes. The fixture records outgoing packets in a fake connection
 * and update events in announced. A change by the player should produce both, while a value from
 * the server normally produces neither.
 */
#include "game/core/service/settings.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/common/PerGame.h"
#include "game/core/service/MentionCacheManager.h"
#include "support/FakeConnection.h"
#include "support/services.h"

#include <gtest/gtest.h>

namespace {

struct Settings : testing::Test {
    Settings()
    {
        startServices();
        api().socketManager = connection;
        bus::setting().on(SettingModuleEvent::UPDATE_SETTING,
                          [this](DataEvent& event) { announced.push_back(event.data.as<SettingInfo>()->id); });
    }
    ~Settings() override { pergame::end(); }

    static FakeConnection::Sent saved(int id, int value)
    {
        // The setting's value travels as a single byte, after a 16-bit 1 and the setting's id.
        return FakeConnection::packet(ProtocolType::PP_SYS_SET, int16_t{1}, id, i8(value));
    }
    static int value(int id) { return game().setting->getById(id)->param(); }

    Ref<FakeConnection> connection = create<FakeConnection>();
    std::vector<int> announced;
};

void readDefaults(bool ok, std::initializer_list<std::pair<int, int>> rows)
{
    // The fields must be written in the order in which parseData reads them: success flag, text,
    // row count, then id, name, type and value for each row.
    ByteWriter out;
    out.flag(ok);
    out.text("");
    out.i32(static_cast<int64_t>(rows.size()));
    for (const auto& [id, value] : rows) {
        out.i32(id);
        out.text("setting " + std::to_string(value));
        out.i32(SettingType::TYPE_PAY);
        out.i32(value);
    }
    ByteReader in(out.take());
    SettingTemplateList::parseData(in);
}

} // namespace

TEST_F(Settings, AreMadeWhenTheyAreLookedUp)
{
    // Looking up an unknown id adds a setting with value 0, and later lookups return the same
    // object. Id 0 gives null and adds nothing.
    auto* setting = game().setting->getById(2005);
    EXPECT_EQ(setting->param(), 0);
    EXPECT_EQ(game().setting->getById(2005), setting);
    EXPECT_EQ(game().setting->getById(0), nullptr);
    EXPECT_EQ(game().setting->list().size(), 1U);
}

TEST_F(Settings, BeginWithTheDefaultsOfTheirTable)
{
    game().setting->getById(2001);
    // A table marked as failed is ignored as a whole, so only the setting looked up above exists.
    readDefaults(false, {{2005, 1}});
    EXPECT_EQ(game().setting->list().size(), 1U);

    // Of the two rows for 2005 the first wins. The list grows to four: 2001 from before and three
    // new ids. SKILL_EFFECT leads the list although its row comes last.
    readDefaults(true, {{2025, 1}, {2005, 1}, {2005, 2}, {SettingType::SKILL_EFFECT, 1}});
    EXPECT_EQ(game().setting->list().size(), 4U);
    EXPECT_EQ(game().setting->list().front()->id, SettingType::SKILL_EFFECT);
    EXPECT_EQ(value(2005), 1);
    EXPECT_EQ(game().setting->getById(2005)->getTemplate()->name, "setting 1");
    // A setting can exist without a template, as 2001 does here.
    EXPECT_EQ(SettingTemplateList::getInfoById(2001), nullptr);
    // Skill effects can't be hidden, and the server is told so.
    EXPECT_EQ(value(SettingType::SKILL_EFFECT), 0);
    EXPECT_EQ(connection->sent, std::vector{saved(SettingType::SKILL_EFFECT, 0)});
}

TEST_F(Settings, AreSavedWhenThePlayerChangesThem)
{
    auto* setting = game().setting->getById(2005);
    setting->setParam(1);
    // The value is already 1, so this sends and announces nothing.
    setting->setParam(1);
    EXPECT_EQ(connection->sent, std::vector{saved(2005, 1)});
    EXPECT_EQ(announced, std::vector{2005});
}

TEST_F(Settings, AreTakenFromTheServerSilently)
{
    int voiceChanges = 0;
    bus::common().on(CommonModuleEvent::VOICE_CHANGE, [&] { ++voiceChanges; });
    const std::pair<int, int> told[] = {{SettingType::NO_SOUND, 1}, {SettingType::MUSIC_TYPE, 7}, {2005, 1}};
    for (const auto& [id, value] : told) {
        auto* setting = game().setting->getById(id);
        setting->setData(id, value);
        game().setting->addData(*setting);
        EXPECT_EQ(setting->param(), value);
    }
    EXPECT_TRUE(connection->sent.empty() && announced.empty());
    // Three settings arrive but VOICE_CHANGE is raised only once.
    EXPECT_EQ(voiceChanges, 1);

    // This setting is the exception to silence: the 1 is turned back into 0, which is sent to the
    // server and announced.
    game().setting->getById(SettingType::SKILL_EFFECT)->setData(SettingType::SKILL_EFFECT, 1);
    EXPECT_EQ(connection->sent, std::vector{saved(SettingType::SKILL_EFFECT, 0)});
    EXPECT_EQ(announced, std::vector<int>{SettingType::SKILL_EFFECT});
}

TEST_F(Settings, KeepTheRemindersInStep)
{
    const auto change = [](int value) {
        // A separate object carries the new value, and setById applies it only to a setting
        // already in the list. The first change therefore leaves the list empty and sends nothing,
        // which is why only two packets are counted at the end.
        const auto entry = create<SettingInfo>();
        entry->setData(2025, value);
        game().setting->setById(*entry);
    };
    change(1);
    EXPECT_TRUE(game().setting->list().empty());

    game().setting->getById(2025);
    change(1);
    EXPECT_TRUE(MentionCacheManager::isNotMention("2025"));
    change(0);
    EXPECT_FALSE(MentionCacheManager::isNotMention("2025"));
    EXPECT_EQ(connection->sent.size(), 2U);
}
