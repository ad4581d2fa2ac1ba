/*
 * Checks first the list of reminders by itself, then the whole game, where a pause or the end of
 * the game fills the tray and a return or a new start empties it. RemindersTest sets options that
 * its destructor puts back for later tests.
 */
#include "game/common/reminders.h"

#include "game/core/saving/storage_manager.h"
#include "game/core/tables/multilingual_module.h"
#include "game/notices/reminders/system_notification_module.h"
#include "game/rewarded_video/ads/rewarded_ads.h"
#include "game/services/notifications/notification_tray.h"
#include "tests/game/whole_game.h"

TEST(Reminders, EachEveningHasOneAtMost) {
  // Evenings are at 20:00, so from 21:00 the first one is on the next day.
  const DateTime evening(2026, 3, 1, 21), week = evening + TimeSpan::FromDays(7);
  EXPECT_EQ(ReminderList::Evenings(DateTime(2026, 3, 1, 19), DateTime(2026, 3, 8, 19)).size(), 7u);
  EXPECT_EQ(PrintText(ReminderList::Evenings(evening, week).front()), "2026-03-02T20:00:00.0000000");
  EXPECT_TRUE(ReminderList::Evenings(week, evening).empty());

  ReminderList list(evening);
  list.AddEvenings("first", evening, evening + TimeSpan::FromDays(3), false);
  list.AddEvenings("second", evening, week, false);
  // The flag lets "covers" replace what was there: it takes 2 March from "first", which keeps the
  // 3rd and 4th. "second" was added without it and gets only the free evenings from the 5th to the
  // 8th.
  list.AddEvenings("covers", evening, evening + TimeSpan::FromDays(1), true);
  std::string texts;
  for (const SchedulingNotification& notification : list.notifications) texts += notification.text + " ";
  EXPECT_EQ(texts, "covers first first second second second second ");
}

class RemindersTest : public WholeGame {
 protected:
  RemindersTest() {
    Options().services = "http://127.0.0.1:1";  // as on a phone
    GameMultilingualModule::SetCurrentLanguage(GameLanguage::German);
  }
  ~RemindersTest() override {
    Options().services.clear();
    RewardedAds::ReportReady(true);  // on that phone there were none
  }
};

TEST_F(RemindersTest, WaitInTheTrayWhileSheIsAway) {
  GameEntry::OnApplicationPause(true);
  // A second pause must not double the reminders.
  GameEntry::OnApplicationPause(true);
  TrayContent tray = NotificationTray::Read();
  ASSERT_EQ(tray.waiting.size(), 7u);  // it is 9 o'clock
  EXPECT_EQ(PrintText(tray.waiting[0].fireTime), "2026-03-01T20:00:00.0000000");
  EXPECT_TRUE(tray.waiting[0].text.starts_with("Dein Geschenk")) << tray.waiting[0].text;
  // From 9:00 on 1 March to 9:00 on the 3rd two evenings have passed.
  now = now + TimeSpan::FromDays(2);
  EXPECT_EQ(NotificationTray::Read().shown.size(), 2u);

  GameEntry::GetModule<SystemNotificationModule>().InitModule();  // the game was ended meanwhile
  tray = NotificationTray::Read();
  EXPECT_EQ(tray.waiting.size() + tray.shown.size(), 0u);
  GameEntry::OnApplicationPause(true);
  GameEntry::OnApplicationPause(false);
  EXPECT_EQ(NotificationTray::Read().waiting.size(), 0u);
  GameEntry::OnApplicationQuit();  // by the back key, without a pause
  EXPECT_EQ(NotificationTray::Read().waiting.size(), 7u);
}
