// Her first Summer Lights, and her first Sugar Fair: what lies behind the cards, and what they cost. The first one is a present.
#include "game/common/analytics/transaction.h"
#include "game/common/rewards/ftue_reward_popup.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/board_guide.h"
#include "game/events/festival/festival_card_flip_layer.h"
#include "game/events/festival/festival_module.h"

// Leads her through the board with two guides, one for festivals with lanterns and one for those
// without; they share Run and differ in the template argument of IsDue and IsPast. Run brings her
// to the board, ShowAround explains it and gives her the coins for a card, and then the hand leads
// her to pay and to choose. The saved tutorialCompleteList keeps the talk and the gift from coming
// twice, while the guide is past only when a card is open too.
constexpr StepReport told{"Tutorial step thematic event"};
static constexpr BoardGuide<FestivalCardFlipLayer> way{"Festival_PreviewPopup/goBtn"};
static const char* const play = "Festival_CardFlipLayer/play";

static FestivalEvent* Festival() { return GameEntry::GetModule<FestivalModule>().CurEvent(); }
static FestivalCardFlipLayer* Board() { return way.Board(); }
// Remembered by the type of the festival and not by its row, so a later one of the same type
// brings no second talk. It needs a current festival.
static bool WasShownAround() {
  return std::ranges::count(FestivalModule::Read().tutorialCompleteList, Festival()->Config().FestivalType);
}

// The hand leads from the announcement to the board only at her very first festival.
template <bool hasLanterns>
static bool IsDue() {
  if (!Festival() || Festival()->Config().HasLanterns() != hasLanterns) return false;
  const bool isFirst = FestivalModule::Read().tutorialCompleteList.empty();
  // On the board, whoever has heard the talk is led on only if she can pay for a card or has paid
  // for one. With too few coins she is left alone until she has enough.
  return (isFirst && FTUEUI::FindThing(way.go)) ||
         (Board() && (!WasShownAround() || Festival()->IsCanClaim() || Festival()->IsPaid()));
}

template <bool hasLanterns>
static bool IsPast() {
  return Festival() && Festival()->Config().HasLanterns() == hasLanterns && WasShownAround() &&
         Festival()->OpenCount() > 0;
}

// What a card costs is hers whenever the game ends from here on, and once only.
static Task<> GiveFirstCard() {
  const RewardList present = GameEntry::GetModule<RewardModule>().GenerateRewards(
      PropSource::MissionReward, {{std::string(Festival()->Config().Coin()), FestivalEvent::Price()}});
  // The gift and the mark stand together before the first co_await, so no wait comes between them.
  // The popup comes after both, and leaving it early changes neither.
  Give(present, {.button = "nice", .reason = "thematic_tutorial_reward"});
  FestivalModule::Edit().tutorialCompleteList.push_back(Festival()->Config().FestivalType);
  const Ref<FTUERewardPopup> popup = co_await FTUERewardPopup::Create(
      present, Festival()->name(), GameMultilingualModule::GetLocalizationText("txt_Festival_FreeGift"),
      "ui/Festival/Festival_FreeGift");
  if (popup && co_await popup->WaitForCollectAsync()) co_await popup->PlayMultiRewardAsync();
}

static Task<> ShowAround(FTUEUI& screen) {
  const bool hasLanterns = Festival()->Config().HasLanterns();
  co_await screen.Say(hasLanterns ? "txt_FTUE_Festival_01_A" : "txt_FTUE_Festival_01_B");
  told(1);
  co_await screen.Say("txt_FTUE_Festival_02", "Festival_CardFlipLayer/cards");
  told(2);
  co_await screen.Say("txt_FTUE_Festival_03", "Festival_CardFlipLayer/cards");
  told(3);
  co_await screen.Say(hasLanterns ? "txt_FTUE_Festival_04_A" : "txt_FTUE_Festival_04_B",
                      "MenuRoleView/" + std::string(GameEntry::GetModule<FestivalModule>().Currency()));
  told(4);
  co_await screen.Say("txt_FTUE_Festival_05");
  told(5);
  co_await GiveFirstCard();
  told(6);
}

static Task<> Run(FTUEUI& screen) {
  co_await way.Begin(screen);  // her first card waits for her
  if (!WasShownAround()) co_await ShowAround(screen);
  // The festival can end during the talk, so it is looked up again after the waits.
  if (!Festival() || (!Festival()->IsPaid() && !Festival()->IsCanClaim())) co_return;
  // A card paid for earlier still waits for its choice: then the play button is passed over. Steps
  // 7 and 8 are reported in both cases.
  if (!Festival()->IsPaid()) co_await screen.Point(play);
  told(7);
  told(8);
  // Any open card ends the wait, though the hand points to one of them. The end of the festival
  // ends it too, since no card could be opened after that.
  co_await screen.HelpUntil([] { return !Festival() || Festival()->OpenCount() > 0; },
                            [] { return std::string("Festival_CardFlipLayer/card[5]"); },
                            "txt_FTUE_Festival_06");
  told(9);
}

namespace lanterns {
EVENT_GUIDE("FestivalGuide_A", IsDue<true>, IsPast<true>, Run)
}
namespace bonbons {
EVENT_GUIDE("FestivalGuide_B", IsDue<false>, IsPast<false>, Run)
}
